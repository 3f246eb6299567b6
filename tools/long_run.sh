#!/usr/bin/env bash
# Tests that take too long for ./check, with the optimised build. The game runs on a full disk, without a home folder,
# and beside a second copy. Then a random player plays thousands of deals, and the game is killed a thousand times.
# DEALS and KILLS set these numbers, and FIRST the first seed of the random player.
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

# start [VARIABLE=VALUE...] GAME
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
  unset "games[-1]"  # another process may soon get this number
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
wait "${games[-1]}" 2> /dev/null || true  # waits, since a busy machine may need some time to end the game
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
