# What ./play and ./test share: the Debian packages of tools/packages.txt, and the build. Sourced with the project as the current folder.
set -euo pipefail

install_missing() {
    local wanted missing rights=()
    wanted=$(sed 's/#.*//' tools/packages.txt)
    missing=$(comm -23 <(printf '%s\n' $wanted | sort -u) \
        <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' $wanted 2>/dev/null | awk '$1 == "ii" { print $2 }' | sort -u))
    [ -n "$missing" ] || return 0
    echo "Installing what is missing:" $missing
    [ "$(id -u)" = 0 ] || rights=(sudo)
    "${rights[@]}" apt-get update -qq
    "${rights[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing > /dev/null
}

build() { # preset, targets
    local preset=$1
    shift
    export CCACHE_SLOPPINESS=include_file_mtime,include_file_ctime
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" > /dev/null
    cmake --build --preset "$preset" --target "$@" > "build/$preset/log.txt" 2>&1 ||
        { grep -E 'error|undefined|FAILED' -A 8 "build/$preset/log.txt" | head -n 80; echo "The build fails; all it says is in build/$preset/log.txt"; exit 1; }
}
