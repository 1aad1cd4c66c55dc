#!/bin/sh
# Runs the compiler for the precompiled header. Beside the result it notes a checksum of what the header holds: the result
# itself names folders, and ccache would take that of another worktree for a different one.
set -e
"$@"
for argument; do
    [ "$previous" = -o ] && result=$argument
    previous=$argument
done
"$@" -E -P -o "$result.text"
sha256sum < "$result.text" > precompiled.pch.sum
rm "$result.text"
