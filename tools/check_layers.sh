#!/usr/bin/env bash
# The ground knows nothing of what stands on it: src/engine includes only itself and libraries.
cd "$(dirname "$0")/.." || exit 1
if grep -rnE '#include "' src/engine | grep -v '#include "engine/'; then
  echo "src/engine may include only engine/ headers."
  exit 1
fi
