# What `run` and `test` share: the packages, the build, the generated pictures and tables.
cd -P "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1

packages=(g++ cmake ninja-build ccache lld pkg-config libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev
  libcurl4-openssl-dev libssl-dev libjpeg-dev libcairo2-dev libpango1.0-dev libmp3lame-dev libgtest-dev
  fonts-lxgw-wenkai xvfb xdotool)

# Packages that are being installed take no notice of Ctrl+C: it ends what would follow.
trap 'exit 130' INT

say() { printf '\e[1m%s\e[0m\n' "$*"; }

install_packages() {
  # It also knows packages that were removed, or that others only mention.
  local states root=
  states=$(dpkg-query -W -f='${db:Status-Status}\n' "${packages[@]}" 2>/dev/null) &&
    [ "$(sort -u <<<"$states")" = installed ] && return
  if ! command -v apt-get >/dev/null; then
    command -v cmake >/dev/null && configure Release && return
    say "Something is missing, and there is no apt-get to install it. Debian calls what is needed: ${packages[*]}"
    return 1
  fi
  [ "$(id -u)" = 0 ] || root=sudo
  if [ "$root" ] && ! command -v sudo >/dev/null; then
    say "Packages are missing, and there is no sudo. Let root type: apt-get install ${packages[*]}"
    return 1
  fi
  say "Installing what is missing"
  $root apt-get update -qq && $root env DEBIAN_FRONTEND=noninteractive apt-get install -y "${packages[@]}"
}

# configure TYPE: TYPE is Release, or Debug with the sanitizers on.
configure() {
  local folder=build/${1,,}
  # A build names its files by their whole paths, and what one compiler has prepared its successor refuses: who moved
  # the game or brought the system up to date builds anew. A new compiler is dated long before it is installed.
  [ -f "$folder/build.ninja" ] && grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt" &&
    [ -z "$(find -L "$(command -v c++)" -cnewer "$folder/CMakeFiles/engine.dir/cmake_pch.hxx")" ] && return
  rm -rf "$folder"
  cmake -S . -B "$folder" -G Ninja -DCMAKE_BUILD_TYPE="$1" >/dev/null
}

# build TYPE TARGET...
build() {
  local type=$1
  shift
  say "Building ($type)"
  configure "$type"
  cmake --build "build/${type,,}" --target "$@"
}

# Who begins as root can't go on as himself: what was built is root's, and so is the lord.
refuse_sudo() {
  [ "$(id -u)" = 0 ] && [ "${SUDO_UID:-0}" != 0 ] && [ "$(stat -c %u .)" = "$SUDO_UID" ] || return 0
  chown -R "$SUDO_UID:$SUDO_GID" build
  say "Type this without sudo: it calls sudo by itself when packages are missing"
  return 1
}

# make_game TYPE TARGET...: installs what is missing, and makes what changed of the pictures, the tables and the targets.
make_game() {
  mkdir -p build
  refuse_sudo
  # Two that build in one folder spoil each other's files.
  {
    flock -n 9 || { say "Waiting for another ./run or ./test, which is building" && flock 9; }
    # A service that comes with a package may outlive this, and would keep the lock.
    install_packages 9>&-
    build Release art maketables
    say "Drawing pictures, playing sounds, writing tables"
    build/release/art/tables/maketables res build/res
    build/release/art/art res build/res
    build "$@"
  } 9>build/lock
}
