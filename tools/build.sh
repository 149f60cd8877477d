# Shared by the commands in the main folder: what a new machine lacks, and how the game is built.

packages=(g++ cmake ninja-build ccache mold pkg-config qt6-base-dev libgl1-mesa-dev libopenal-dev
          libsndfile1-dev libsodium-dev libsecret-1-dev libgtest-dev ca-certificates nodejs fonts-motoya-l-maruberi fonts-noto-cjk)

install_packages() {
  local missing=() name
  for name in "${packages[@]}"; do
    # A program that is already here may have come another way.
    [ "$name" = nodejs ] && command -v node >/dev/null && continue
    dpkg-query -W -f='${Status}' "$name" 2>/dev/null | grep -q 'ok installed' || missing+=("$name")
  done
  [ ${#missing[@]} = 0 ] && return
  echo "Installing ${missing[*]}"
  local root=()
  [ "$(id -u)" = 0 ] || root=(sudo)
  "${root[@]}" apt-get update -qq
  DEBIAN_FRONTEND=noninteractive "${root[@]}" apt-get install -y -qq --no-install-recommends \
    "${missing[@]}" >/dev/null
}

# build FOLDER TARGET [CMAKE OPTIONS]: the compiler's results are shared by all copies of the project.
build() {
  local folder=$1 target=$2
  shift 2
  export CCACHE_BASEDIR=${CCACHE_BASEDIR:-$PWD} CCACHE_NOHASHDIR=1
  export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
  [ -f "$folder/build.ninja" ] ||
    cmake -G Ninja -B "$folder" -DCMAKE_CXX_COMPILER_LAUNCHER=ccache "$@" >"$folder.log" 2>&1 ||
    { cat "$folder.log"; return 1; }
  echo "Building $target" >&2
  ninja -C "$folder" ${JOBS:+-j "$JOBS"} "$target" >"$folder.log" 2>&1 ||
    { grep -v '^\[' "$folder.log"; return 1; }
}
