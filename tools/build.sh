# Shared by the commands in the main folder: what a new machine lacks, and how the game is built.

packages=(clang-19 libclang-rt-19-dev lld-19 llvm-19 g++ cmake ninja-build ccache pkg-config
          qt6-base-dev libgl1-mesa-dev libopenal-dev libsndfile1-dev libsodium-dev libsecret-1-dev
          libgtest-dev ca-certificates nodejs fonts-motoya-l-maruberi fonts-noto-cjk)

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

# Passes on what the compiler has to say, and tells how far the build is: on a terminal in one line
# that changes, elsewhere in a line for each quarter of a long build.
show_progress() {
  local line quarter=0
  while IFS= read -r line; do
    if [[ ! $line =~ ^\[([0-9]+)/([0-9]+)\] ]]; then
      [[ $line == ninja:\ [En]* || $line == --\ * ]] || echo "$line"
    elif [ -t 1 ]; then
      printf '  %s of %s \r' "${BASH_REMATCH[1]}" "${BASH_REMATCH[2]}"
    elif ((BASH_REMATCH[2] > 40 && 4 * BASH_REMATCH[1] / BASH_REMATCH[2] > quarter)); then
      echo "  $((25 * ++quarter)) %"
    fi
  done
}

# build FOLDER TARGET [CMAKE OPTIONS]: the compiler's results are shared by all copies of the project.
build() {
  local folder=$1 target=$2
  shift 2
  mkdir -p build
  [ -f "$folder/build.ninja" ] ||
    cmake -G Ninja -B "$folder" -DCMAKE_CXX_COMPILER_LAUNCHER="$PWD/tools/compile" "$@" \
      >"$folder.log" 2>&1 ||
    { cat "$folder.log"; return 1; }
  echo "Building $target" >&2
  ninja -C "$folder" -j "${JOBS:-$(nproc)}" -k 4 $target 2>&1 | show_progress >&2
  return "${PIPESTATUS[0]}"
}
