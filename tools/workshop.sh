# What the commands test, play and bench share: install what is missing, configure, build.
set -o pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

fail() {
    echo "$*" >&2
    exit 1
}

install_packages() {
    local missing
    missing=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null |
        sed -n 's/^installed //p' | sort -u | comm -13 - <(sort -u cmake/packages.txt))
    [ -n "$missing" ] || return 0
    echo "Installing" $missing
    local root=""
    if [ "$(id -u)" != 0 ]; then
        command -v sudo > /dev/null || fail "These packages are missing, and installing them takes root or sudo:" $missing
        root=sudo
    fi
    local log
    log=$(mktemp)
    $root apt-get -qq -o DPkg::Lock::Timeout=600 update > "$log" 2>&1 &&
        $root env DEBIAN_FRONTEND=noninteractive apt-get -qq -y -o DPkg::Lock::Timeout=600 \
            install --no-install-recommends $missing >> "$log" 2>&1 ||
        { tail -n 20 "$log" >&2; fail "Installing failed; the whole log is in $log"; }
    rm "$log"
}

# Reads what ninja prints. A terminal gets a bar that goes when the build is over; anything else a line a minute.
show_progress() {
    local line filled full=############################## told=$SECONDS
    while IFS= read -r line; do
        [[ $line =~ ^\[([0-9]+)/([0-9]+)\]\  && $line != *Re-checking* ]] || continue
        local made=${BASH_REMATCH[1]} all=${BASH_REMATCH[2]}
        if [ -t 2 ]; then
            filled=$((${#full} * made / all))
            printf '\r\e[KBuilding [%-*s] %d of %d' ${#full} "${full:0:filled}" "$made" "$all" >&2
        elif ((SECONDS - told >= 60)); then
            told=$SECONDS
            echo "Building: $made of $all" >&2
        fi
    done
    [ ! -t 2 ] || printf '\r\e[K' >&2
}

# build FOLDER TARGET [CMake settings...]
build() {
    local folder=$1 target=$2
    shift 2
    install_packages
    if [ ! -f "$folder/build.ninja" ] || [ "$(cat "$folder/settings" 2> /dev/null)" != "$*" ]; then
        mkdir -p "$folder"
        echo "Preparing $folder/; the first build takes some minutes" >&2
        cmake -S . -B "$folder" -G Ninja "$@" > "$folder/build.log" 2>&1 ||
            { cat "$folder/build.log" >&2; fail "Configuring failed"; }
        echo "$*" > "$folder/settings"
    fi
    NINJA_STATUS='[%f/%t] ' ninja -C "$folder" "$target" 2>&1 | tee "$folder/build.log" | show_progress && return
    grep -vE '^\[[0-9]+/[0-9]+\] |^ninja: |^env |^: &&' "$folder/build.log" >&2
    fail "The build failed; the whole log is in $folder/build.log"
}
