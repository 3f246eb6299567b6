#!/usr/bin/env bash
# Compiles with ccache, so that all work trees share its cache. For this, paths are made relative, and a precompiled
# header is identified by a hash of its sources, since the header itself contains the path of its tree.
# Runs in the build folder. CCACHE_BASEDIR is the work tree.
set -euo pipefail
arguments=()
add() {
  local argument
  for argument in "$@"; do
    if [[ $argument == [/-]* ]]; then  # relative paths stay, even if they contain the path of the tree
      argument=${argument//"$PWD/"/}
      argument=${argument//"$CCACHE_BASEDIR/"/../../}
    fi
    arguments+=("$argument")
  done
}
for argument in "$@"; do
  if [[ $argument == @* ]]; then
    eval "add $(<"${argument:1}")"
  else
    add "$argument"
  fi
done

if [[ $* != *cmake_pch.hxx.cxx* ]]; then
  exec ccache "${arguments[@]}"
fi
"${arguments[@]}"
for ((i = 0; i < ${#arguments[@]}; i++)); do
  case ${arguments[i]} in
    -o) header=${arguments[i + 1]} ;;
    -MF) dependencies=${arguments[i + 1]} ;;
  esac
done
{
  printf '%s\n' "${arguments[@]}"
  sed 's/^[^:]*://; s/\\$//' "$dependencies" | tr -s ' ' '\n' | grep -v -e '^$' -e cmake_pch | sort -u | xargs cat
} | sha256sum > "$header.sum"
