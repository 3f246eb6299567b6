# Functions for ./play, ./check and other scripts, which install the packages in packages.txt, and configure and build
# the game. Scripts source this file in the project's folder.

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

# configure SOURCES FOLDER SETTING... runs CMake if the build folder is new, or if the project's folder has been moved
# or copied. Settings in an existing build folder are kept.
configure() {
  local sources folder=$2
  sources=$(realpath "$1")
  shift 2
  if [ -f "$folder/CMakeCache.txt" ] && ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$sources" "$folder/CMakeCache.txt"; then
    sed -i '/^CMAKE_HOME_DIRECTORY:/d; /^CMAKE_CACHEFILE_DIR:/d' "$folder/CMakeCache.txt"
    rm -f "$folder/build.ninja"
  fi
  [ -f "$folder/build.ninja" ] || cmake -S "$sources" -B "$folder" -G Ninja "$@"
}

# build KIND TARGET... builds in the folder build/KIND. KIND is "play", "check" or "sanitised".
build() {
  local kind=$1
  shift
  configure . "build/$kind" -DCMAKE_CXX_COMPILER=clang++-19 -DQUARROW_BUILD="$kind"
  cmake --build "build/$kind" --target "$@"
}
