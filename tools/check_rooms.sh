#!/usr/bin/env bash
# Names every include that goes against the order of the rooms (game/rooms.h): the engine knows nothing of the game, a
# header includes only the rooms that its own stands on, and nobody includes launch.
# Also names components that only the tests would know, because no source of the program includes their header.
cd "$(dirname "$0")/.."
code=0
for header in $(git grep --untracked -lE '^ +COMPONENT(_NAMED)?\(' -- 'engine/*.h' 'game/*.h' |
    grep -vxFf <(git grep --untracked -hE '^#include "' -- 'engine/*.cpp' 'game/*.cpp' | cut -d '"' -f 2)); do
    echo "$header: no source file includes it, so templates can't name its components"
    code=1
done

git grep --untracked -n '^#include "game/' -- engine game | awk -F '[:"]' '
    function room(path, parts) { split(path, parts, "/"); return parts[1] == "engine" ? "engine" : parts[2] }
    function storey(name) { return name in storeys ? storeys[name] : storeys["features"] }
    BEGIN {
        count = split("engine rooms.h precompiled.h core save config net assets framework ui features debug launch", order, " ")
        for (i = 1; i <= count; ++i) storeys[order[i]] = i
    }
    {
        own = room($1); other = room($4)
        mayReachUp = $1 ~ /\.cpp$/ && own != "engine" && other != "launch"
        if (own == other || storey(other) < storey(own) || mayReachUp) next
        print $1 ":" $2 ": " own " does not stand on " other "; declare what the header needs, include it in the source"
        failed = 1
    }
    END { exit failed }' || code=1
exit $code
