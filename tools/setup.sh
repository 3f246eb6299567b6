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

# configure SOURCES FOLDER SETTING...: the first time, and again when the project's folder was moved or copied since.
# The settings that a player chose stay.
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

# build KIND TARGET...: KIND is "play", "check" or "sanitised"; each has a folder of its own.
build() {
  local kind=$1
  shift
  configure . "build/$kind" -DCMAKE_CXX_COMPILER=clang++-19 -DQUARROW_BUILD="$kind"
  cmake --build "build/$kind" --target "$@"
}
