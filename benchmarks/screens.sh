#!/usr/bin/env bash
# screens.sh PROGRAM: what the game takes on five screens of a phone, each in a window of its own. Prints a line a figure
# as the others do, and nothing where no window can be had.
set -euo pipefail
program=$1 seconds=12
type Xvfb > /dev/null 2>&1 || { echo "No Xvfb here: memory and drawing of the screens are not measured"; exit 0; }

places=$(mktemp -d) over=0
trap 'kill $(jobs -p) 2> /dev/null || true; rm -r "$places"' EXIT
Xvfb -displayfd 3 -screen 0 1334x750x24 -nolisten tcp 3> "$places/display" 2> /dev/null &
until [ -s "$places/display" ]; do sleep 0.1; done

# figure NAME VALUE MOST
figure() {
    awk -v name="$1" -v value="$2" -v most="$3" 'BEGIN {
        over = value > most
        printf "%-44s %12s %12s %8.2f%s\n", name, value, most, value / most, over ? "  over its limit" : ""
        exit over }' || over=1
}

measure() {
    local name=$1 painted=$2 sent=$3 line
    shift 3
    line=$(DISPLAY=:$(cat "$places/display") SDL_AUDIODRIVER=dummy XDG_DATA_HOME=$places \
        "$program" "$@" --costs --seconds $seconds 2> /dev/null | tail -n 1)
    part() { sed "s/.*\"$1\":\([0-9.]*\).*/\1/" <<< "$line"; }
    figure "$name: megabytes" "$(part megabytes)" 160
    figure "$name: pixels painted for each one shown" "$(part paintedPerShown)" "$painted"
    figure "$name: kilobytes sent a picture" "$(part kilobytesSent)" "$sent"
}

measure "the town" 8 100 --window HomeBuiltUp
measure "a kitchen" 8 100 --level 1011
measure "the merge board" 8 100 --event 60
measure "a puzzle" 8 100 --puzzle 18
measure "the wardrobe" 8 100 --window Wardrobe
measure "the shop, over the town" 4 10 --window Shop
exit $over
