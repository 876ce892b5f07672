# What ./play and ./test share: the Debian packages of tools/packages.txt, and the build. Sourced with the project as the current folder.
set -euo pipefail

install_missing() {
    local wanted missing rights=()
    if ! type -P apt-get dpkg-query > /dev/null; then # another system than Debian: its player installs them himself
        local tools=(cmake ninja)
        type -P "${tools[@]}" > /dev/null && compgen -G 'build/*/build.ninja' > /dev/null && return 0
        {
            echo "There is no apt here to install what the game is built with. On Debian 12 that is called:"
            cat tools/packages.txt
        } >&2
        type -P "${tools[@]}" > /dev/null || exit 1
        return 0
    fi
    wanted=$(sed 's/#.*//' tools/packages.txt)
    missing=$(comm -23 <(printf '%s\n' $wanted | sort -u) \
        <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' $wanted 2>/dev/null | awk '$1 == "ii" { print $2 }' | sort -u))
    [ -n "$missing" ] || return 0
    echo "Installing what is missing:" $missing
    [ "$(id -u)" = 0 ] || rights=(sudo)
    "${rights[@]}" apt-get update -qq
    "${rights[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing > /dev/null
}

show_progress() { # of the build whose words come in: one line that counts on a terminal, a line every half minute elsewhere
    local line shown= next=0
    while IFS= read -r line; do
        [[ $line =~ ^\[([0-9]+)/([0-9]+)\]\ (Building|Linking) ]] || continue
        if [ -t 2 ]; then
            printf '\rBuilding: %d of %d ' "${BASH_REMATCH[@]:1:2}" >&2
            shown=1
        elif ((SECONDS >= next)); then
            printf 'Building: %d of %d\n' "${BASH_REMATCH[@]:1:2}" >&2
            next=$((SECONDS + 30))
        fi
    done
    [ -z "$shown" ] || echo >&2
}

build() { # preset, targets
    local preset=$1 compiler=()
    shift
    if [ ! -f "build/$preset/build.ninja" ]; then
        echo "The first build takes a few minutes; later ones take seconds." >&2
        type -P clang++-19 > /dev/null || compiler=(-D CMAKE_CXX_COMPILER=clang++) # other systems name it without its number
        cmake --preset "$preset" "${compiler[@]}" > /dev/null
    fi
    cmake --build --preset "$preset" --target "$@" 2>&1 | tee "build/$preset/log.txt" | show_progress ||
        { grep -E 'error|undefined|FAILED' -A 8 "build/$preset/log.txt" | head -n 80; echo "The build fails; all it says is in build/$preset/log.txt"; exit 1; }
}
