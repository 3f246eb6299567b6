#!/usr/bin/env bash
# Compiles through ccache so that all work trees share what it keeps: paths become relative, and a precompiled header,
# which names its own tree, counts as what went into it. Started in the build folder, with the tree in CCACHE_BASEDIR.
set -euo pipefail
arguments=()
add() {
  local argument
  for argument in "$@"; do
    if [[ $argument == [/-]* ]]; then  # a relative path to an object can have that of the tree within it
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
