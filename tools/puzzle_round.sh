#!/usr/bin/env bash
# Proves that every level of the sorting puzzle can be won, and prints how many of 100 games a careless player wins and
# how many taps the proof took. With --deal, all levels are dealt anew from tools/puzzle_dealer/level_plans.h first.
set -euo pipefail
source "$(dirname "$0")/workshop.sh"

build build-fast puzzle_dealer
if [ "${1:-}" = --deal ]; then
    build-fast/puzzle_dealer > build-fast/game.json
    mv build-fast/game.json content/Tessart/game.json
fi
build-fast/puzzle_dealer --check
