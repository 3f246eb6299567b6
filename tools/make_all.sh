#!/usr/bin/env bash
# Builds the programs in tools/ and runs them, which makes the assets and generated headers in build/made. Takes only a
# moment if nothing has changed. A lock keeps two builds from doing this at the same time.
#   make_all.sh COMPILER
set -euo pipefail
cd "$(dirname "$0")/.."
. tools/setup.sh
mkdir -p build/tools build/made
exec 9> build/tools.lock
flock 9
configure tools build/tools -DCMAKE_BUILD_TYPE=Release -DCMAKE_CXX_COMPILER="$1" \
  > build/tools/configure.log || { cat build/tools/configure.log; exit 1; }
cmake --build build/tools
