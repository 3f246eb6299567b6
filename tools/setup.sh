# Shared by ./play and ./check: the packages of packages.txt, and one way to configure and build.
# Sourced from the project's folder.

install_missing_packages() {
  local wanted missing="" package
  wanted=$(grep -v '^#' packages.txt)
  for package in $wanted; do
    [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing="$missing $package"
  done
  [ -z "$missing" ] && return 0
  echo "Installing, which may take some minutes:$missing"
  local install="apt-get update -qq &&
    DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing > /dev/null"
  if [ "$(id -u)" = 0 ]; then
    bash -c "$install"
  elif command -v sudo > /dev/null; then
    sudo bash -c "$install"
  else
    echo "That needs the password of root."
    su - -c "$install"
  fi
}

# build KIND TARGET...: KIND is "play", "check" or "sanitised"; each has a folder of its own.
build() {
  local kind=$1
  shift
  [ -f "build/$kind/build.ninja" ] || cmake -S . -B "build/$kind" -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 -DQUARROW_BUILD="$kind"
  cmake --build "build/$kind" --target "$@"
}
