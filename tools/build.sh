# Shared by the commands in the main folder: what a new machine lacks, and how the game is built.

packages=(clang-19 libclang-rt-19-dev lld-19 llvm-19 g++ cmake ninja-build ccache pkg-config
          qt6-base-dev libgl1-mesa-dev libopenal-dev libsndfile1-dev libsodium-dev libsecret-1-dev
          libgtest-dev ca-certificates nodejs fonts-motoya-l-maruberi fonts-noto-cjk)

# A gigabyte for each job, and one for all else that runs.
jobs=$((($(getconf _PHYS_PAGES) * $(getconf PAGE_SIZE) >> 30) - 1)) cores=$(nproc)
export JOBS=${JOBS:-$((jobs < 1 ? 1 : jobs < cores ? jobs : cores))}

mkdir -p build
# It fails when a file goes meanwhile, as they do while another build runs.
owner=$(find build ! -user $UID ! -type l ! -writable -printf %u -quit 2>/dev/null || true)
if [ -n "$owner" ]; then
  echo "What $owner has built here is in the way, as after a start with sudo. This deletes it:
  sudo rm -r ${PWD@Q}/build" >&2
  exit 1
fi

install_packages() {
  local missing=() root=() name
  local present=$(dpkg-query -W -f='${Package}:${db:Status-Status} ' "${packages[@]}" 2>/dev/null)
  for name in "${packages[@]}"; do
    # A program that is already here may have come another way.
    [ "$name" = nodejs ] && command -v node >/dev/null && continue
    [[ " $present" == *" $name:installed "* ]] || missing+=("$name")
  done
  [ ${#missing[@]} = 0 ] && return
  echo "Installing ${missing[*]}"
  [ "$(id -u)" = 0 ] || root=(sudo)
  # It waits while another apt is at work. A source that can't be reached may not be needed.
  "${root[@]}" true &&
    while LC_ALL=C "${root[@]}" apt-get update -qq 2>&1 | grep 'get lock' >/dev/null; do sleep 2; done &&
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
      -o DPkg::Lock::Timeout=600 "${missing[@]}" >/dev/null && return
  echo "Nothing can be built without these packages. As root (su -), this installs them:
  apt-get update; apt-get install --no-install-recommends ${missing[*]}" >&2
  exit 1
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
  # CMake notes whole paths, and what was written just before a power cut may be empty or half there. So
  # only what was made in this place is built on, and was saved or belongs to this run of the machine.
  local place=$(pwd -P) run=$(</proc/sys/kernel/random/boot_id)
  mkdir -p "$folder"
  # What was unpacked over an older version has its commit's date, which may be from before that one was built.
  find CMakeLists.txt bench src tests tools -type f -cnewer "$folder/made" ! -newer "$folder/made" \
    -exec touch {} + 2>/dev/null || true
  # Ninja goes by dates, and headers that a system update brings have old ones. What was built before it still
  # plays, but nothing can be added: as soon as anything has to be compiled, all has.
  if [ -n "$(find /var/lib/dpkg/info -name '*-dev*.list' -newer "$folder.log" -print -quit 2>/dev/null)" ] &&
    ! COMPILE=no ninja -C "$folder" $target >/dev/null 2>&1; then
    rm -f "$folder/made"
  fi
  if ! grep -sqxF -e "$place" -e "$place $run" "$folder/made"; then
    rm -f "$folder"/.ninja_*
    cmake --fresh -G Ninja -B "$folder" -DCMAKE_CXX_COMPILER_LAUNCHER="$PWD/tools/compile" "$@" \
      >"$folder.log" 2>&1 || { cat "$folder.log"; return 1; }
  fi
  echo "$place $run" >"$folder/made"
  echo "Building $target" >&2
  ninja -C "$folder" -j "$JOBS" -k 4 $target 2>&1 | show_progress >&2
  local status=${PIPESTATUS[0]}
  { sync -f "$folder" && echo "$place" >"$folder/made"; } 2>/dev/null &
  return "$status"
}
