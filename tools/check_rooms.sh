#!/usr/bin/env bash
# Names every include that goes against the order of the rooms in game/rooms.h: a file includes only its own room and
# those that it stands on, no leaf includes another, and the engine knows nothing of the game. A tour may go anywhere
# but to launch. Exceptions stand in tools/room_exceptions.txt; one that is not needed any more is named too.
# Also names components that only the tests would know, because no source of the program includes their header, and what
# builds on a spare/ folder.
cd "$(dirname "$0")/.."
code=0
for header in $(git grep --untracked -lE '^ +COMPONENT(_NAMED)?\(' -- 'engine/*.h' 'game/*.h' |
    grep -vxFf <(git grep --untracked -hE '^#include "' -- 'engine/*.cpp' 'game/*.cpp' | cut -d '"' -f 2)); do
    echo "$header: no source file includes it, so templates can't name its components"
    code=1
done

if git grep --untracked -n '^#include "game/.*/spare/' -- engine game stand_ins ':!game/*/spare/*'; then
    echo "A spare/ folder holds what no screen uses. Move what you need out of it, into its room"
    code=1
fi

git grep --untracked -n '^#include "game/' -- engine game | awk '
    function room(path, parts, count) {
        count = split(path, parts, "/")
        if (parts[1] == "engine" || count == 2) return "engine"
        return parts[2] == "events" && count > 3 ? "events/" parts[3] : parts[2]
    }
    function standsOn(own, other) {
        if (own == "debug" || own == "launch") return other != "launch" || own == other
        for (; own != ""; own = own ~ /^events\// && own != "events/shared" ? "events/shared" : below[own])
            if (own == other) return 1
        return 0
    }
    FILENAME ~ /rooms.h$/ {
        if ($1 == "namespace" && $4 == "using") below[$2] = substr($6, 1, length($6) - 1)
        below["events/shared"] = below["events"]
        below["merge"] = "events/shared"  # it is a live event too
        next
    }
    FILENAME ~ /exceptions.txt$/ {
        if ($1 ~ /^game\//) unused[$1 " " $2] = allowed[$1 " " $2] = 1
        next
    }
    {
        split($0, field, /[:"]/)
        own = room(field[1]); other = room(field[4])
        if (field[1] ~ /^game\// && (standsOn(own, other) || field[1] ~ /tour\.cpp$/ && other != "launch")) next
        if (field[1] == "game/precompiled.h" && other == "core") next
        if ((field[1] " " other) in allowed) { delete unused[field[1] " " other]; next }
        print field[1] ":" field[2] ": " own " does not stand on " other "; move the file, raise an event, or use a hook"
        failed = 1
    }
    END {
        for (exception in unused) { print "tools/room_exceptions.txt: nothing needs " exception; failed = 1 }
        exit failed
    }' game/rooms.h tools/room_exceptions.txt - || code=1

# Templates, stops and windows know a component by its name alone.
twice=$(grep -rhoP '^ +COMPONENT\(\K\w+' engine game stand_ins | sort | uniq -d)
[ -z "$twice" ] || { echo "Two components have this name; give one another with COMPONENT_NAMED:" $twice; code=1; }
exit $code
