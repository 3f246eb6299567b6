#!/usr/bin/env bash
# Plays as a new player without a display: runs the optimised game for some seconds, ends it as a system would, and
# starts it again. Fails unless it is there until it is ended, exits cleanly, logs no error, and comes back as it was.
set -euo pipefail
cd "$(dirname "$0")/.."
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT

fail() {
  echo "smoke run: $1"
  exit 1
}

# run SECONDS [ARGUMENT...]
run() {
  local seconds=$1 code=0 game
  shift
  env -u XDG_DATA_HOME -u XDG_CONFIG_HOME -u XDG_CACHE_HOME HOME="$home" SDL_VIDEODRIVER=offscreen \
    build/play/quarrow "$@" 2> "$home/log" &
  game=$!
  sleep "$seconds"
  kill -TERM "$game" 2> /dev/null || true
  wait "$game" || code=$?
  cat "$home/log"
  [ "$code" = 0 ] || fail "the game ended with $code"
  ! grep -q '^error: ' "$home/log" || fail "the game logged errors"
}

# Only a game that finds nothing saved reports a new player.
reports="$home/.cache/quarrow/reports.log"
run "${SMOKE_SECONDS:-5}" "$@"
[ $# -gt 0 ] || grep -q newUserInstall "$reports" || fail "the game has not started"
run 2 "$@"
[ $# -gt 0 ] || ! grep -q newUserInstall "$reports" || fail "the game was not saved"
echo "smoke run: fine"
