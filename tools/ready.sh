# Read by the commands in the root folder: finds what the machine lacks, and builds when sources have changed.

fail() { echo "$*" >&2; exit 1; }

needSdk() {
  PATH="$PATH:$HOME/.dotnet:/usr/share/dotnet"
  # A new machine may lack the library for languages, without which the SDK stops unless it is told to do without.
  export PATH DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
  command -v dotnet > /dev/null || fail "The .NET 10 SDK is missing. Get it from https://dotnet.microsoft.com/download/dotnet/10.0"
  # What is built looks for its runtime only where systems usually have it.
  sdk=$(dirname "$(readlink -f "$(command -v dotnet)")")
  [ ! -d "$sdk/host/fxr" ] || export DOTNET_ROOT="${DOTNET_ROOT:-$sdk}"
  [ -w "${HOME:-/none}" ] || export DOTNET_CLI_HOME="$PWD/build/home"
}

# What a window, a picture or a test needs, as library=package. Newer systems know some packages by another name.
painting="libfontconfig.so.1=libfontconfig1"
libraries="$painting libGL.so.1=libgl1 libGLX_mesa.so.0=libglx-mesa0 swrast_dri.so=libgl1-mesa-dri libEGL.so.1=libegl1 libEGL_mesa.so.0=libegl-mesa0
  libgbm.so.1=libgbm1 libX11.so.6=libx11-6 libXext.so.6=libxext6 libXcursor.so.1=libxcursor1 libXi.so.6=libxi6 libXrandr.so.2=libxrandr2
  libXfixes.so.3=libxfixes3 libXss.so.1=libxss1 libXtst.so.6=libxtst6"
sound="libasound.so.2=libasound2t64 libasound.so.2=libasound2"

# The packages of those libraries that are not there: missing LIBRARY=PACKAGE ...
missing() {
  present=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p 2> /dev/null; ls /usr/lib/*/dri /usr/lib/dri /usr/lib64/dri 2> /dev/null)
  for each in "$@"; do
    case "$present" in *"${each%%=*}"*) ;; *) printf ' %s' "${each#*=}" ;; esac
  done
}

# How this user installs packages: byHand PACKAGE ...
byHand() {
  if [ "$(id -u)" = 0 ]; then echo "apt-get update && apt-get install -y $*"
  elif [ -z "$alone" ] && command -v sudo > /dev/null; then echo "sudo apt-get update && sudo apt-get install -y $*"
  else echo "as root: apt-get update && apt-get install -y $*"; fi
}

needLibraries() {
  [ "$(uname)" = Linux ] || return 0
  # shellcheck disable=SC2086
  lacks=$(missing $libraries)
  # shellcheck disable=SC2086
  silent=$(missing $sound)
  [ -n "$lacks$silent" ] || return 0
  if ! command -v apt-get > /dev/null; then
    echo "These libraries may be missing; their Debian packages are called:$lacks$silent" >&2
    return 0
  fi
  root=
  if [ "$(id -u)" != 0 ]; then
    # Some people have that command and may not use it.
    if ! command -v sudo > /dev/null || ! sudo -v; then
      alone=true
      hint="${silent:+The game has no sound before one of these packages is installed:$silent}"
      [ -z "$lacks" ] || fail "Libraries are missing. Please install them $(byHand "${lacks# }")
$hint"
      echo "$hint" >&2
      return 0
    fi
    root=sudo
  fi
  echo "Installing the system libraries$lacks$silent" >&2
  log=$(mktemp)
  install() { $root env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends "$@"; }
  # shellcheck disable=SC2086
  { $root apt-get update -q && { [ -z "$lacks" ] || install $lacks; }; } > "$log" 2>&1 ||
    { cat "$log" >&2; fail "That failed. Please install them yourself: $(byHand "${lacks# }")"; }
  # Only one of these names exists, and a silent game is better than none.
  for package in $silent; do install "$package" >> "$log" 2>&1 && break; done
  rm -f "$log"
}

# Builds a project unless it is newer than all sources: build PROJECT PROGRAM
build() {
  stamp="build/$(basename "$1").stamp"
  few=
  sources() { find src tools tests content Directory.* global.json \( -name bin -o -name obj \) -prune -o -type f "$@" -print 2> /dev/null; }
  # A file that is gone is newer than nothing, so the stamp knows which ones there were.
  names=$(sources | sort | cksum)
  if [ -x "$2" ] && [ -f "$stamp" ]; then
    changed=$(sources -newer "$stamp")
    [ "$changed$names" != "$(cat "$stamp")" ] || return 0
    # After a small change one process is faster than many that have to start first, and packages matter only to project files.
    few=-m:1
    case "$changed" in *.csproj* | *Directory.* | *global.json*) ;; *) few="$few --no-restore" ;; esac
  fi
  # Root may have built here, and then only what lies deep inside is his.
  foreign=$(find . -maxdepth 0 ! -user "$(id -u)"; find build src/*/obj src/*/bin tools/*/obj tools/*/bin tests/obj tests/bin ! -user "$(id -u)" 2> /dev/null)
  echo "$foreign" | while read -r each; do [ -z "$each" ] || [ -w "$each" ] || exit 1; done ||
    fail "This folder, or what was built in it, belongs to somebody else. To make it yours: sudo chown -R $(id -un) '$PWD'"
  echo "Building $1" >&2
  mkdir -p build
  echo "$names" > "$stamp.new"
  # shellcheck disable=SC2086
  compile "$1" $few || {
    # What was published or copied lies elsewhere now than packages remember.
    [ "${few%--no-restore}" != "$few" ] && ! grep -q 'error CS' build/build.log && compile "$1"
  } || {
    ! grep -q NU1301 build/build.log || fail "The packages of the game could not be fetched. Is there a network?"
    ! grep -qi 'no space left\|not enough space' build/build.log || fail "The build failed: the disk is full."
    # The SDK complains about itself without any of these words, if it is too old for example.
    grep -E 'error|warn' build/build.log | grep -v MSB3073 | sort -u | grep . >&2 || cat build/build.log >&2
    fail "The build failed."
  }
  mv "$stamp.new" "$stamp"
}

# Only before a change is accepted is the form of the code examined as well; that takes half of the time: compile PROJECT [OPTION ...]
compile() { dotnet build "$@" -c Release -v q -nologo -p:RunAnalyzers="${ANALYZE:-false}" > build/build.log 2>&1; }
