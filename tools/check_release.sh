#!/usr/bin/env bash
# Builds the release and starts it once: it says nothing, writes no log, and has nothing of the developer's in it.
set -euo pipefail
source "$(dirname "$0")/workshop.sh"

home=$(mktemp -d)
trap 'rm -r "$home"' EXIT
build build saffron_release -DQUICK=ON
said=$(XDG_DATA_HOME=$home ./play --quick --release --headless --seconds 10 2>&1) || fail "The release has failed: $said"
[ -z "$said" ] || fail "The release says: $said"
[ -z "$(find "$home" -name '*log*')" ] || fail "The release has written a log"
found=$(nm -C --defined-only build/saffron_release.debug | grep -v 'debug::EnterFeature' |
    grep -E ' (debug|stand_ins|server|ImGui)::|LocalServer|TourStop' | head) || true
[ -z "$found" ] || fail "The release has: $found"
