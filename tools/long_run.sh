#!/usr/bin/env bash
# What nobody waits for in ./check, with the optimised build: a random player goes through thousands of deals and is
# killed a thousand times, and the game itself runs on a full disk, without folders and beside another copy.
# DEALS and KILLS say how often, FIRST which games.
set -euo pipefail
cd "$(dirname "$0")/.."
. tools/setup.sh
build play quarrow quarrow_tests
export SDL_VIDEODRIVER=offscreen
unset XDG_DATA_HOME XDG_CONFIG_HOME XDG_CACHE_HOME

place=$(mktemp -d)
games=()
end() {
  [ ${#games[@]} = 0 ] || kill -KILL "${games[@]}" 2> /dev/null || true
  umount "$place/full" 2> /dev/null || true
  rm -rf "$place"
}
trap end EXIT
fail() {
  tail -n 5 "$place/log"
  echo "long run: $1"
  exit 1
}

# start [VARIABLE=VALUE...] [ADDRESS]
start() {
  env "$@" 2>> "$place/log" &
  games+=($!)
}
runs_for() {
  sleep "$1"
  kill -0 "${games[-1]}" 2> /dev/null || fail "the game ended: $2"
}
ends_well() {
  kill -TERM "${games[-1]}"
  wait "${games[-1]}" || fail "the game ended badly: $1"
  unset "games[-1]"  # its number may soon be another's
}

echo "A full disk, no folder at all, and broken preferences"
mkdir "$place/full"
if mount -t tmpfs -o size=64k none "$place/full" 2> /dev/null; then
  head -c 1M /dev/zero > "$place/full/file" 2> /dev/null || true
  start HOME="$place/full" build/play/quarrow
  runs_for 8 "full disk"
  ends_well "full disk"
fi
start HOME=/proc/none build/play/quarrow
runs_for 8 "no folder"
ends_well "no folder"
mkdir -p "$place/home/.config/quarrow"
echo "[]" > "$place/home/.config/quarrow/preferences.json"

echo "Two copies"
start HOME="$place/home" build/play/quarrow
for ((tenths = 0; tenths < 600; ++tenths)); do
  [ -S "$place/home/.local/share/quarrow/running" ] && break
  sleep 0.1
done
runs_for 8 "broken preferences"
HOME="$place/home" timeout 60 build/play/quarrow quarrow://play 2>> "$place/log" || fail "a second copy didn't make room"
kill -KILL "${games[-1]}"
wait "${games[-1]}" 2> /dev/null || true  # a busy machine takes its time to end it
unset "games[-1]"
start HOME="$place/home" build/play/quarrow
runs_for 4 "after a kill"
ends_well "after a kill"

test_of_player() {
  build/play/quarrow_tests --gtest_brief=1 --gtest_filter="RandomPlayerTest.$1"
}
DEALS=${DEALS:-3000} test_of_player GoesThroughManyDealsInTheSameMemory
KILLS=${KILLS:-1000} test_of_player LosesNothingWhenTheGameIsKilled
echo "long run: fine"
