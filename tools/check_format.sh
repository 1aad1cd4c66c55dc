#!/usr/bin/env bash
# check_format.sh NOTES: names the sources that are not formatted as .clang-format asks. Those that are fine are noted
# by their checksums, and not read again.
set -euo pipefail
cd "$(dirname "$0")/.."
notes=$1.$(md5sum < .clang-format | cut -c1-8)
touch "$notes"
sums=$(git ls-files -co --exclude-standard '*.h' '*.cpp' | xargs md5sum 2> /dev/null | sort || true)
unformatted=$(comm -23 - "$notes" <<< "$sums" | cut -c35- | xargs -r -P "$(nproc)" -n 50 clang-format-19 --dry-run 2>&1 |
    sed -n 's/^\([^:]*\):.*clang-format-violations.*/\1/p' | sort -u)
if [ -n "$unformatted" ]; then
    echo "Not formatted as .clang-format asks. Mend it with: clang-format-19 -i" $unformatted
    exit 1
fi
echo "$sums" > "$notes"
