# What `run` and `test` share: the packages, the build, the generated pictures and tables.
cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1

packages=(g++ cmake ninja-build ccache lld pkg-config libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev
  libcurl4-openssl-dev libssl-dev libjpeg-dev libcairo2-dev libpango1.0-dev libmp3lame-dev libgtest-dev
  fonts-lxgw-wenkai xvfb xdotool)

say() { printf '\e[1m%s\e[0m\n' "$*"; }

# Two that build in one folder spoil each other's files.
begin_building() {
  mkdir -p build
  exec 9>build/lock
  flock -n 9 && return
  say "Waiting for another ./run or ./test, which is building"
  flock 9
}

end_building() { exec 9>&-; }

install_packages() {
  # It also knows packages that were removed, or that others only mention.
  local states
  states=$(dpkg-query -W -f='${db:Status-Status}\n' "${packages[@]}" 2>/dev/null) &&
    [ "$(sort -u <<<"$states")" = installed ] && return
  local root=
  [ "$(id -u)" = 0 ] || root=sudo
  if [ "$root" ] && ! command -v sudo >/dev/null; then
    say "Packages are missing, and there is no sudo. Let root type: apt-get install ${packages[*]}"
    return 1
  fi
  say "Installing what is missing"
  $root apt-get update -qq && $root env DEBIAN_FRONTEND=noninteractive apt-get install -y "${packages[@]}"
}

# build TYPE TARGET...: TYPE is Release, or Debug with the sanitizers on.
build() {
  local type=$1 folder=build/${1,,}
  shift
  [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja -DCMAKE_BUILD_TYPE="$type" >/dev/null
  say "Building ($type)"
  cmake --build "$folder" --target "$@"
}

# The generated files lie in build/res; only what changed is made again.
make_resources() {
  build Release art maketables
  say "Drawing pictures, playing sounds, writing tables"
  build/release/art/tables/maketables res build/res
  build/release/art/art res build/res
}
