#!/usr/bin/env bash
# Runs the optimised game without a display for some seconds, as a new player's, and ends it as a system would.
# Fails unless it is still there until then, exits cleanly, and has logged no error.
set -euo pipefail
cd "$(dirname "$0")/.."
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
env -u XDG_DATA_HOME -u XDG_CONFIG_HOME -u XDG_CACHE_HOME HOME="$home" SDL_VIDEODRIVER=offscreen \
  build/play/quarrow "$@" 2> "$home/log" &
game=$!
sleep "${SMOKE_SECONDS:-5}"
kill -TERM "$game" 2> /dev/null || true
code=0
wait "$game" || code=$?
cat "$home/log"
if [ "$code" != 0 ]; then
  echo "smoke run: the game ended with $code"
  exit 1
fi
if grep -q '^error: ' "$home/log"; then
  echo "smoke run: the game logged errors"
  exit 1
fi
echo "smoke run: fine"
