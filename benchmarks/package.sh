#!/usr/bin/env bash
# package.sh FOLDER: how large the game is that a phone installs: the release, and all that it is shipped with.
set -euo pipefail
cd "$1"
size=$(du -cLb --apparent-size saffron_release packed/written-content | awk 'END { printf "%.1f", $1 / 1e6 }')
awk -v size="$size" 'BEGIN {
    printf "%-50s %6s %12s %8.2f%s\n", "the package: megabytes", size, 75, size / 75, size > 75 ? "  over its limit" : ""
    exit size > 75 }'
