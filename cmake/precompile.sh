#!/bin/sh
# precompile.sh NAME.pch COMPILER...: runs the compiler for a precompiled header. Beside the result it notes a checksum
# of what the header holds: the result itself names folders, and ccache would take that of another worktree for a
# different one.
set -e
name=$1
shift
"$@"
for argument; do
    [ "$previous" = -o ] && result=$argument
    previous=$argument
done
"$@" -E -P -dD -o "$result.text"
sha256sum < "$result.text" > "$name.sum"
rm "$result.text"
