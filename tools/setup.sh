# Sourced by ./play, ./serve and ./test: installs what the machine lacks, or says what that is.
# Debian and Ubuntu names; elsewhere the list tells what to look for.

need() { # need "a check that succeeds when it is there" package what-for
    eval "$1" >/dev/null 2>&1 || { missing+=("$2"); reasons+=("  $2: $3"); }
}

has_file() { compgen -G "$1"; }

has_library() { has_file "/usr/lib/*/$1*" || has_file "/usr/lib64/$1*" || has_file "/usr/lib/$1*" || has_file "/lib/*/$1*"; }

setup() { # setup play|serve|test
    missing=() reasons=()
    if ! dotnet --list-sdks 2>/dev/null | grep -q '^10\.'; then
        echo "The .NET 10 SDK is missing (https://dot.net)." >&2
        exit 1
    fi
    if [ "$(uname)" = Linux ] && [ "$1" != serve ]; then
        need 'has_library libGL.so.1' libgl1 "drawing"
        need 'has_library libX11.so.6' libx11-6 "the window"
        need 'has_library libXcursor.so.1' libxcursor1 "the window"
        need 'has_library libXrandr.so.2' libxrandr2 "the window"
        need 'has_library libXinerama.so.1' libxinerama1 "the window"
        need 'has_library libXi.so.6' libxi6 "the window"
        need 'has_library libasound.so.2' libasound2 "sound"
        need 'command -v fc-list' fontconfig "finding fonts"
        need '[ -n "$(fc-list :lang=zh-cn family)" ]' fonts-noto-cjk "Chinese text"
        if [ "$1" = test ]; then
            need 'command -v Xvfb' xvfb "a screen for the tests"
            need 'has_file "/usr/lib/*/dri/*_dri.so"' libgl1-mesa-dri "drawing without a graphics card"
        fi
    fi
    [ ${#missing[@]} -eq 0 ] && return

    if ! command -v apt-get >/dev/null; then
        echo "Missing on this machine (Debian's names):" >&2
        printf '%s\n' "${reasons[@]}" >&2
        exit 1
    fi
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    if [ -t 0 ]; then
        echo "To be installed:"
        printf '%s\n' "${reasons[@]}"
        read -r -p "Install now? [Y/n] " answer
        case "$answer" in [Nn]*) exit 1 ;; esac
    elif [ ${#as_root[@]} -gt 0 ] && ! sudo -n true 2>/dev/null; then
        echo "Missing, and nobody is here to allow its installation: apt-get install ${missing[*]}" >&2
        exit 1
    fi
    "${as_root[@]}" apt-get update -qq
    # Newer releases know the sound library by another name.
    apt-cache show libasound2t64 >/dev/null 2>&1 && missing=("${missing[@]/%libasound2/libasound2t64}")
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null
}
