#!/usr/bin/env bash
# Lists the source files that clang-format would change. Leaves out Ref.h, since clang-format breaks its concepts.
cd "$(dirname "$0")/.." || exit 1
unlike=$(find src tests bench tools -name '*.h' -o -name '*.cpp' | grep -v core/Ref.h | xargs -P "$(nproc)" -n 40 clang-format --dry-run 2>&1 |
  sed -n 's/:[0-9]*:[0-9]*: warning:.*//p' | sort -u)
[ -z "$unlike" ] && exit 0
echo "Not formatted; mend it with clang-format -i:"
echo "$unlike"
exit 1
