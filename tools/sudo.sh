# Sourced by setup.sh for who calls a script with sudo. He means the packages: the game and its files are to be his, not root's.

find_caller() { # fills as_caller, which runs a command as him
    local pid=$PPID entry
    as_caller=(setpriv --reuid "$SUDO_UID" --regid "$SUDO_GID" --init-groups env "HOME=$(getent passwd "$SUDO_UID" | cut -d: -f6)")
    # sudo hides where his screen, his sound and his .NET are, but its own process still knows.
    while grep -qsz '^SUDO_UID=' "/proc/$pid/environ"; do pid=$(sed -n 's/^PPid:\t//p' "/proc/$pid/status"); done
    while IFS= read -rd '' entry; do
        case $entry in
            HOME=* | PATH=* | USER=* | LOGNAME=* | MAIL=* | SHELL=*) as_caller+=("$entry") ;;
            *=*) printenv -- "${entry%%=*}" >/dev/null || as_caller+=("$entry") ;;
        esac
    done < <(cat "/proc/$pid/environ" 2>/dev/null)
    names_home && as_caller+=("HOME=$HOME")
    # Without setpriv, or in a place that is closed to him, root goes on.
    "${as_caller[@]}" test -r "$script" 2>/dev/null || as_caller=()
}

names_home() { [ -n "${HOME:-}" ] && [ "$HOME" != ~root ]; } # as sudo HOME=DIR does

# Earlier versions went on as root. What that left where only the game writes is his, and so is the player whom he began.
give_back() { # give_back play|serve|test|publish
    local home data old folder before= own=(chown -h --from=0 "$SUDO_UID:$SUDO_GID")
    home=$("${as_caller[@]}" printenv HOME)
    data=$("${as_caller[@]}" printenv XDG_DATA_HOME) || data=$home/.local/share
    folder=$data/Kestrune old=~root/.local/share/Kestrune
    [ ! -e "$folder" ] || folder+=-of-root
    if ! names_home && [ -e "$old/server" ] && [ ! -e "$folder" ] && ! is_open "$old"; then
        "${as_caller[@]}" mkdir -p "$data"
        mv "$old" "$folder" && "${own[@]}" -R "$folder" &&
            echo "The player of earlier starts with sudo is no longer root's: ./play --data $(printf %q "$folder")"
    fi
    mkdir -p "$root/artifacts"
    "${own[@]}" -R "$root/artifacts"
    if is_his "$root"; then "${own[@]}" -R "$root"; fi
    if is_his "$home"; then
        "${own[@]}" "$home/.local" "$home/.local/share"
        "${own[@]}" -R "$home/.nuget" "$home/.dotnet" "$home/.local/share/NuGet" "$data/Kestrune"
    fi
    for folder in "${arguments[@]}"; do
        if [ "$before" = --data ] || [ "$1" = publish ]; then
            "${as_caller[@]}" mkdir -p "$folder" || mkdir -p "$folder"
            if is_ours "$folder"; then "${own[@]}" -R "$folder"; fi
        fi
        before=$folder
    done
} 2>/dev/null

is_his() { [ "$(stat -c %u "$1")" = "$SUDO_UID" ]; }

is_open() { [ -n "$(find /proc/[0-9]*/fd -lname "$1/*" -print -quit)" ]; }

is_ours() { [ -z "$(ls -A "$1")" ] || [ -e "$1/players.db" ] || [ -e "$1/server/players.db" ] || [ -e "$1/kestrune.dll" ]; }
