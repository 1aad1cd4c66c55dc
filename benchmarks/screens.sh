#!/usr/bin/env bash
# screens.sh PROGRAM: what the game takes on the screens of a phone, each in a window of its own. Prints a line a figure
# as the others do, and nothing where no window can be had.
set -euo pipefail
program=$1 seconds=12
type Xvfb > /dev/null 2>&1 || { echo "No Xvfb here: memory and drawing of the screens are not measured"; exit 0; }

places=$(mktemp -d) over=0
export XDG_DATA_HOME=$places SDL_AUDIODRIVER=dummy
trap 'kill $(jobs -p) 2> /dev/null || true; rm -r "$places"' EXIT
Xvfb -displayfd 3 -screen 0 2400x1080x24 -nolisten tcp 3> "$places/display" 2> /dev/null &
until [ -s "$places/display" ]; do sleep 0.1; done
DISPLAY=:$(cat "$places/display")
export DISPLAY

# figure NAME VALUE MOST
figure() {
    awk -v name="$1" -v value="$2" -v most="$3" 'BEGIN {
        over = value > most
        printf "%-50s %6s %12s %8.2f%s\n", name, value, most, value / most, over ? "  over its limit" : ""
        exit over }' || over=1
}

# measure NAME MEGABYTES PAINTED SENT PICTURES OPTIONS...: of the last seconds, in which nobody touches it, the one with the
# middle number of pictures. In another one somebody may wave.
measure() {
    local name=$1 megabytes=$2 painted=$3 sent=$4 pictures=$5 line
    shift 5
    line=$("$program" "$@" --costs --seconds $seconds 2> /dev/null | tail -n 7 |
        sort -t : -k 4 -n | sed -n 4p)
    part() { sed "s/.*\"$1\":\([0-9.]*\).*/\1/" <<< "$line"; }
    figure "$name: megabytes" "$(part megabytes)" "$megabytes"
    figure "$name: pixels painted for each one shown" "$(part paintedPerShown)" "$painted"
    figure "$name: kilobytes sent a picture" "$(part kilobytesSent)" "$sent"
    figure "$name: pictures a second" "$(part pictures)" "$pictures"
}

# A kitchen's guests walk: all others are calm.
measure "the town" 160 8 100 32 --window HomeBuiltUp
measure "a kitchen" 160 6 100 62 --level 1011
measure "the merge board" 160 14 100 32 --event 60
measure "a puzzle" 160 8 100 32 --puzzle 18
measure "the wardrobe" 160 8 100 32 --window Wardrobe
measure "the shop, over the town" 160 8 20 32 --window Shop
measure "the town, on a large phone" 220 8 100 32 --window HomeBuiltUp --size 2400x1080
measure "a puzzle, on a large phone" 220 8 100 32 --puzzle 18 --size 2400x1080

# Of windows that open with many pictures, a large one, a background as wide as the screen, dressed figures, and a photo;
# and of the town and a puzzle behind their curtains. The lowest of three each, since others work on the machine too.
slowest=$(for window in {ShopMore,DailyBonus,NoticeOfItem,StoryAtFeast,WardrobeHats,TownPhoto,HomeBuiltUp,PuzzlePause}{,,}; do
    "$program" --headless --tour $window --costs 2> /dev/null
done | sort -k 2 -n | awk '!known[$1]++' | tail -n 1)
figure "the longest frame of an opening: ${slowest%% *}" "$(awk '{ print $2 }' <<< "$slowest")" 16
exit $over
