# Shared by ./play and ./check: the packages of packages.txt, and one way to configure and build.
# Sourced from the project's folder.

install_missing_packages() {
  local wanted missing="" package
  wanted=$(grep -v '^#' packages.txt)
  for package in $wanted; do
    [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing="$missing $package"
  done
  [ -z "$missing" ] && return 0
  echo "Installing:$missing"
  local as_root=""
  [ "$(id -u)" = 0 ] || as_root=sudo
  $as_root apt-get update -qq
  # shellcheck disable=SC2086
  DEBIAN_FRONTEND=noninteractive $as_root apt-get install -y -qq --no-install-recommends $missing
}

# build KIND TARGET...: KIND is "check" (sanitised) or "play" (optimised); each has a folder of its own.
build() {
  local kind=$1
  shift
  [ -f "build/$kind/build.ninja" ] || cmake -S . -B "build/$kind" -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 -DQUARROW_BUILD="$kind"
  cmake --build "build/$kind" --target "$@"
}
