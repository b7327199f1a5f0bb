# Sourced by the scripts that build: installs what the machine lacks, or says what that is.
# Debian and Ubuntu names; elsewhere the list tells what to look for.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
script=$(readlink -f "$0")

# The script's first comment, and what its program says itself.
if [[ " $* " = *" --help "* || ${1:-} = -h ]]; then
    sed -n '2,/^[^#]/s/^# //p' "$script"
    case $script in
        "$root/play") cat "$root/desktop/help.txt" ;;
        "$root/serve") cat "$root/server/help.txt" ;;
    esac
    exit
fi

# Without the system's library for all the world's languages (ICU) the SDK's tools would end. Neither they nor the game need it.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
# Nor does a player need the SDK's greeting, its certificate for developers and its reports home.
export DOTNET_NOLOGO=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

need() { # need "a check that succeeds when it is there" package what-for
    eval "$1" >/dev/null 2>&1 || { missing+=("$2"); reasons+=("  $2: $3"); }
}

has_file() { compgen -G "$1"; }

has_library() { has_file "/usr/lib/*/$1*" || has_file "/usr/lib64/$1*" || has_file "/usr/lib/$1*" || has_file "/lib/*/$1*"; }

may_install() { # as root, or through sudo, which may ask for a password
    command -v apt-get && { [ "$(id -u)" -eq 0 ] || { command -v sudo && { [ -t 0 ] || sudo -n true; }; }; }
}

install() {
    local as_root=() answer=
    # Without a terminal nobody can be asked, and a bare test server needs them.
    if [ -t 0 ]; then read -r -p "Install now, up to 150 MB? [Y/n] " answer || return 1; fi
    [[ $answer =~ ^([Yy]|[Yy][Ee][Ss])?$ ]] || return 1
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    "${as_root[@]}" apt-get update -qq &&
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq $(packages) 2>&1 >/dev/null |
        awk '!/Failed to fetch/ || !seen++' >&2  # Without the internet each of sixty files has such a line.
}

packages() { # Newer releases know the sound library by another name.
    apt-cache show libasound2t64 >/dev/null 2>&1 && missing=("${missing[@]/%libasound2/libasound2t64}")
    echo "${missing[*]}"
}

setup() { # setup play|serve|test|publish
    if [ "$(id -u)" -eq 0 ] && [ "${SUDO_UID:-0}" -ne 0 ]; then
        # Who works as root for a while, in a checkout and a home of root's, takes nothing from himself.
        if ! { [ -O "$root" ] && [ -O ~ ]; }; then
            echo "Call $0 without sudo, or what it makes is root's. It asks for sudo itself where it needs that." >&2
            [ "$1" = play ] && [ -e ~root/.local/share/Kestrune ] && tell_of_player
            exit 1
        fi
        [ "$1" != play ] || tell_of_player
    fi
    # The build would read these as signs of its own.
    local signs='[;|"\*?:]|%[0-9A-Fa-f]{2}|[@$]\('
    if [[ $root =~ $signs ]]; then
        echo "The folder $root can't be built in, because of the ${BASH_REMATCH[0]} in its name. Rename or move it." >&2
        exit 1
    fi
    if ! dotnet --list-sdks 2>/dev/null | grep -q '^10\.'; then
        echo "The .NET 10 SDK is missing (https://dot.net)." >&2
        exit 1
    fi
    # HOME=DIR may name a new folder, and one beside the caller.
    [ -z "${HOME:-}" ] || HOME=$(realpath -m "$HOME")
    home=${DOTNET_CLI_HOME:-${HOME:-}}
    if ! mkdir -p "$home" 2>/dev/null || [ ! -w "$home" ]; then
        echo "The home folder${home:+ $home} can't be written, where .NET keeps what it needs to build. HOME=DIR $0 takes another one." >&2
        exit 1
    fi
    add_missing "$1"
}

tell_of_player() { # ~ alone would be another home in a shell of root's, and a checkout of root's is closed to the player.
    cat >&2 <<END
A player whom you begin with sudo is root's, too. To take him over:
  sudo mv -T ~root/.local/share/Kestrune ~$SUDO_USER/Kestrune && sudo chown -R $SUDO_USER ~$SUDO_USER/Kestrune
Then play without sudo, in a checkout of your own: ./play --data ~/Kestrune
END
}

add_missing() { # add_missing play|serve|test|publish
    local missing=() reasons=()
    if [ "$(uname)" = Linux ]; then
        need 'has_library libssl.so' libssl3 "fetching what the build needs"
        need 'has_file "/etc/ssl/certs/*"' ca-certificates "fetching it safely"
    fi
    if [ "$1" = publish ]; then
        need 'has_file /usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc' fonts-noto-cjk "Chinese text for machines without it"
    elif [ "$(uname)" = Linux ] && [ "$1" != serve ]; then
        need 'has_library libGL.so.1' libgl1 "drawing"
        need 'has_library libX11.so.6' libx11-6 "the window"
        need 'has_library libXcursor.so.1' libxcursor1 "the window"
        need 'has_library libXrandr.so.2' libxrandr2 "the window"
        need 'has_library libXinerama.so.1' libxinerama1 "the window"
        need 'has_library libXi.so.6' libxi6 "the window"
        need 'has_library libXss.so.1' libxss1 "holding off the screen saver"
        need 'has_library libasound.so.2' libasound2 "sound"
        need 'command -v fc-list' fontconfig "finding fonts"
        if [ "$1" = play ]; then
            need '[ -n "$(fc-list :charset=6218 family)" ]' fonts-noto-cjk "Chinese text"
        else
            need '[ -n "$(fc-list "Noto Sans CJK SC" family)" ]' fonts-noto-cjk "the letters that the tests measure"
            need 'command -v Xvfb' xvfb "a screen for the tests"
            need 'has_library "dri/*_dri.so"' libgl1-mesa-dri "drawing without a graphics card"
        fi
    fi
    [ ${#missing[@]} -eq 0 ] && return

    echo "Missing on this machine:" >&2
    printf '%s\n' "${reasons[@]}" >&2
    may_install >/dev/null 2>&1 && install && return
    if command -v apt-get >/dev/null; then
        echo "An administrator installs it with: apt-get install $(packages)" >&2
    else
        echo "These are Debian's names." >&2
    fi
    case $1 in
        # The rest costs sound or comfort, and the game says itself when it finds no Chinese letter.
        play) has_library libGL.so.1 >/dev/null && has_library libX11.so.6 >/dev/null || exit 1 ;;
        publish | serve) ;;
        *) exit 1 ;;
    esac
    echo "Going on without." >&2
}

compile() { # compile publish|build project...: silent, unless it fails
    local output reason folder locked=()
    [ -d "${NUGET_PACKAGES:-$home/.nuget/packages}/google.protobuf" ] || echo "The first time takes some minutes and fetches some 360 MB."
    # Build servers would stay for a quarter of an hour and hold up to 1.2 GB, beside the game.
    output=$(cd "$root" && dotnet "$@" --disable-build-servers -v q -nologo -clp:ErrorsOnly) && return
    # The system kills the build or a tool of its.
    if [ $? -eq 137 ] || [[ $output = *"exited with code 137"* ]]; then
        output="The machine ran out of memory. Close other programs and call $0 again; it goes on from there."
    # Of a tool that breaks off, the build tells only the number.
    elif [[ $output = *"No space left"* ]] ||
        { [[ $output = *"exited with code 134"* ]] && [ "$(df -kP "$root" | awk 'END { print $4 }')" -lt 1000 ]; }; then
        output="The disk is full. Make room and call $0 again; it goes on from there."
    elif [[ $output = *NU1301* ]]; then
        reason=$(sed -n '/.*NU1301:   /{s///;p;q}' <<<"$output")
        output="The first build fetches its libraries from the internet, and that fails: ${reason%% [*}"
    elif [[ $output = *"is denied"* ]]; then
        for folder in "$root" "$home/.nuget" "$home/.local/share/NuGet" "$home/.local/share/Kestrune"; do
            [ -z "$(find "$folder" ! -user "$(id -u)" -print -quit 2>/dev/null)" ] || locked+=("$folder")
        done
        [ ${#locked[@]} -eq 0 ] || output="Files belong to somebody else, as after a start with sudo. An administrator gives them back with: chown -R $(id -un)$(printf ' %q' "${locked[@]}")"
    fi
    echo "$output" >&2
    return 1
}
