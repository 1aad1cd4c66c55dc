#!/usr/bin/env bash
# package.sh FOLDER: how large the game is that a phone installs: the release, and all that it is shipped with.
set -euo pipefail
cd "$1"
du -cLb saffron_release packed/written-content | awk 'END {
    size = $1 / 1e6
    over = size > 75
    printf "%-50s %6.1f %12s %8.2f%s\n", "the package: megabytes", size, 75, size / 75, over ? "  over its limit" : ""
    exit over }'
