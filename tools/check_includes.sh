#!/usr/bin/env bash
# Names every source that compiles only because of what its neighbours in a shared compile unit include: each is checked
# by itself, with its unit's command. ./test must have built; ccache knows what hasn't changed since.
set -euo pipefail
cd "$(dirname "$0")/../build"

# A line for each source: its name, and its unit's command with the source in place of the unit.
each_source() {
    ninja -t compdb | sed -n 's/^    "command": "\(.*\) -MD .* -c \(.*_cxx\.cxx\)",$/\2 \1/p' |
        while read -r unit command; do
            [ ! -f "$unit" ] || sed -n "s|^#include \"\(.*\.cpp\)\"$|$command -fsyntax-only \1|p" "$unit"
        done
}

sources=$(each_source)
[ -n "$sources" ] || { echo "There are no compile units in build/"; exit 1; }
xargs -d '\n' -P "$(nproc)" -n 1 sh -c '
    said=$($1 2>&1) && exit
    echo "${1##* } lacks an include, unless a neighbour brings it: $(echo "$said" | grep -m 1 error:)"
    exit 1' - <<< "$sources"
