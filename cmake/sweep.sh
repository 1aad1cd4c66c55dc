#!/usr/bin/env bash
# sweep.sh FOLDER INDEX...: removes what lies in a folder of the build and no index names. Recipes change, and what they
# made before would be shipped with the rest.
set -euo pipefail
folder=$1
shift
{ cat "$@"; printf '%s\n' "$@"; } | tr -s ' "/.' '\n' |
    awk -F/ 'FILENAME == "-" { named[$0]; next } { name = $NF; sub(/\..*/, "", name) } !(name in named)' \
        - <(find "$folder" -type f) | tr '\n' '\0' | xargs -0r rm
