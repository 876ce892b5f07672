#!/usr/bin/env bash
# Reads each file without the neighbours with which the build compiles it, so that none lives on what they include:
#     tools/compile_alone.sh           all
#     tools/compile_alone.sh FILES     some, named from the project's folder
set -euo pipefail
cd "$(dirname "$0")/.."

flags="$(< compile_flags.txt) $(pkg-config --cflags dbus-1)" # part of its headers lies elsewhere on each machine
precompiled=$(mktemp)
trap 'rm "$precompiled"' EXIT
read_each() { # pattern of the files' names, further flags
    sed -nE "\#$1#p" <<< "$files" |
        xargs -r -P "${CMAKE_BUILD_PARALLEL_LEVEL:-$(nproc)}" -n 4 clang++-19 $flags -fsyntax-only -w "${@:2}"
}
read_with() { # header that the build precompiles for these files
    clang++-19 $flags -x c++-header "$1" -o "$precompiled" && read_each "$2" -include-pch "$precompiled"
}

files=$(if [ $# -gt 0 ]; then printf '%s\n' "$@"; else find source tests benchmarks -name '*.cpp'; fi)
failed=0
read_with source/engine/Precompiled.h '^(source/(engine|game)|benchmarks)/' || failed=1
read_with tests/Precompiled.h '^tests/' || failed=1
read_each '^source/platform/' || failed=1
exit $failed
