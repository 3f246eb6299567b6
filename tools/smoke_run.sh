#!/usr/bin/env bash
# Runs the optimised game for some seconds, without a display and as a new player. Then ends the game with a signal, and
# starts it again. Fails if the game crashes, logs an error, or hasn't saved its state.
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

# The game reports a new player only if it finds no saved game.
reports="$home/.cache/quarrow/reports.log"
run "${SMOKE_SECONDS:-5}" "$@"
[ $# -gt 0 ] || grep -q newUserInstall "$reports" || fail "the game has not started"
run 2 "$@"
[ $# -gt 0 ] || ! grep -q newUserInstall "$reports" || fail "the game was not saved"
echo "smoke run: fine"
