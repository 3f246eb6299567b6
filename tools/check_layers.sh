#!/usr/bin/env bash
# Checks which folders include which headers. src/engine may use only itself and libraries, and only src/quarrow may use
# headers of src/quarrow.
cd "$(dirname "$0")/.." || exit 1
if grep -rnE '#include "' src/engine | grep -v '#include "engine/'; then
  echo "src/engine may include only engine/ headers."
  exit 1
fi
if grep -rnE '#include "quarrow/' src | grep -v '^src/quarrow/'; then
  echo "Only src/quarrow may include quarrow/ headers: give ZAV and ZOR classes a virtual function for what they need."
  exit 1
fi
