# Shared by ./play and ./test: makes sure that this machine can build the game and open its window.
set -u
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 TESTINGPLATFORM_TELEMETRY_OPTOUT=1

fail() { echo "$*" >&2; exit 1; }

# Runs a build and tells only what is wrong, in CI warnings too.
quietly() {
  local told wrong
  if told=$("$@" 2>&1); then
    [ "${CI:-}" != true ] || grep warning <<<"$told" | sort -u
    return 0
  fi
  wrong=$(grep error <<<"$told" | sort -u | head -n 20)
  # what the SDK says of itself names no error
  echo "${wrong:-$(tail -n 20 <<<"$told")}" >&2
  fail "The build failed"
}

# Runs a build once no other one is at work here. The lock is Perl's, because macOS has no other.
alone() {
  mkdir -p "$root/.build" 2>/dev/null && [ -w "$root/.build" ] || fail "Nothing can be written to $root, where the game is built."
  {
    ! command -v perl >/dev/null || perl -MFcntl=:flock -e '
      open my $lock, ">&=9";
      flock $lock, LOCK_EX | LOCK_NB or print(STDERR "Waiting for another build\n"), flock $lock, LOCK_EX'
    "$@" 9>&-    # build servers live on and must not keep it
  } 9>"$root/.build/lock"
}

# The built programs look for .NET where an installer puts it or DOTNET_ROOT says, but the one that builds them may be in PATH
# alone, and there a link or a script. Windows has backslashes, and ends its lines with a CR.
DOTNET_ROOT=$(dotnet --list-sdks 2>/dev/null | sed -n 's|^10\.[0-9.]* \[\(.*\)[/\\]sdk\].*|\1|p' | tail -n 1)
[ -n "$DOTNET_ROOT" ] || fail "Install the .NET SDK 10 first: https://dotnet.microsoft.com/download"
export DOTNET_ROOT

# ldconfig lies where the PATH of ordinary users does not lead
has_library() { PATH="$PATH:/usr/sbin:/sbin" ldconfig -p 2>/dev/null | grep -q "$1" || [ -e "/usr/lib/$1" ]; }

# The libraries that the window needs and the packages that bring them on Debian and Ubuntu.
prepare_linux() {
  local missing=() pair
  for pair in libGL.so.1:libgl1 libX11.so.6:libx11-6 libXrandr.so.2:libxrandr2 libXinerama.so.1:libxinerama1 libXcursor.so.1:libxcursor1 libXi.so.6:libxi6; do
    has_library "${pair%%:*}" || missing+=("${pair#*:}")
  done
  [ -n "$(compgen -G '/usr/lib/*/dri/swrast_dri.so' || compgen -G '/usr/lib/dri/swrast_dri.so' || compgen -G '/usr/lib/*/libgallium*.so')" ] || missing+=(libgl1-mesa-dri)
  has_display || command -v Xvfb >/dev/null || missing+=(xvfb)
  # one small font that has all of Chinese, Japanese and Korean, where the machine has none
  [ -n "$(find /usr/share/fonts /usr/local/share/fonts ~/.fonts ~/.local/share/fonts -iname '*cjk*' -o -iname 'wqy*' 2>/dev/null | head -n 1)" ] ||
    missing+=(fonts-wqy-microhei)
  [ ${#missing[@]} = 0 ] && return
  command -v apt-get >/dev/null || { echo "These may be missing for the window: ${missing[*]}" >&2; return; }
  [ "$(id -u)" = 0 ] || fail "Please install what the window needs: sudo apt-get install ${missing[*]}"
  echo "Installing ${missing[*]}"
  { apt-get -qq update && DEBIAN_FRONTEND=noninteractive apt-get -qq install --no-install-recommends "${missing[@]}"; } >/dev/null 2>&1 </dev/null ||
    fail "Could not install ${missing[*]}"
}

has_display() { [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# Runs a command with a window to draw in: a virtual screen where there is no real one.
with_screen() {
  if [ "$(uname)" != Linux ] || has_display; then "$@"; return; fi
  local number screen
  number=$(mktemp -u)
  mkfifo "$number"
  Xvfb -displayfd 3 -screen 0 1920x1080x24 -nolisten tcp 3>"$number" >/dev/null 2>&1 &
  trap "kill $! 2>/dev/null" EXIT
  read -r screen <"$number"
  rm "$number"
  [ -n "$screen" ] || fail "The virtual screen does not start"
  DISPLAY=:$screen "$@"
}

[ "$(uname)" != Linux ] || prepare_linux
