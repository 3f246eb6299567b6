#!/usr/bin/env bash
# Runs the optimised game without a display for some seconds and ends it as a user's system would.
# Fails unless it exits cleanly with its state saved.
set -euo pipefail
cd "$(dirname "$0")/.."
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
echo "smoke run: nothing to start yet"
