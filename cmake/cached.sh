#!/usr/bin/env bash
# cached.sh FOLDER INPUT... -- COMMAND...: puts into a folder what a command makes of its inputs. The command gets the
# folder to write to as its last word, and runs once for all build folders and worktrees of a machine.
set -euo pipefail
folder=$1 inputs=()
shift
while [ "$1" != -- ]; do inputs+=("$1"); shift; done
shift

cache=${XDG_CACHE_HOME:-$HOME/.cache}/saffron
made=$cache/$(cat "${inputs[@]}" | sha256sum | cut -c1-32)
if [ ! -d "$made" ]; then
    mkdir -p "$cache"
    fresh=$(mktemp -d "$made.XXXXXX")
    trap 'rm -rf "$fresh"' EXIT
    "$@" "$fresh"
    mv -T "$fresh" "$made" 2> /dev/null || [ -d "$made" ]  # another build may have been quicker
fi
# Several write to one folder at the same time, and `cp` fails when another makes a folder in it first.
(cd "$made" && find . -type d -print0) | (mkdir -p "$folder" && cd "$folder" && xargs -0 mkdir -p)
cp -r "$made/." "$folder"
