#!/usr/bin/env bash
# Deals the levels of restaurants from their plans, or lets the robot tell how hard they are:
#
#     tools/levels.sh deal 2        writes restaurant 2's levels anew, but those that a person has edited
#     tools/levels.sh table         the curve of all restaurants, from some ten thousand plays
#     tools/levels.sh stages 2 3    the same stage by stage, of these two
set -euo pipefail
source "$(dirname "$0")/workshop.sh"

command=${1:-table}
shift || true
[ $# -gt 0 ] || set -- 1 2 3 4 5
build build-fast level_dealer
[ "$command" != table ] ||
    printf '%s\n' '| restaurant | stages | slow | ordinary | quick | slow, stuck after six tries | without upgrades |' \
        '|---|---|---|---|---|---|---|'
results=$(mktemp -d)
trap 'rm -r "$results"' EXIT
printf '%s\n' "$@" | nice xargs -P 3 -I{} sh -c "build-fast/level_dealer $command {} | tee '$results/{}' >&2"
