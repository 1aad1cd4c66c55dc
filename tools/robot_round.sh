#!/usr/bin/env bash
# Lets the robot play every level with several seeds, and prints a line a level: how often it won, and the mean of what
# it scored, lost and took. Further options go to the game:  tools/robot_round.sh 5 --skill 0.5
set -euo pipefail
source "$(dirname "$0")/workshop.sh"

seeds=${1:-5}
shift || true
build build-fast saffron

printf '%5s %7s %6s %6s %5s %7s %9s\n' level won score target lost seconds real-time
for level in $(grep -ohP '"LevelId": \K\d+' content/Configs/Cooking/Map?Config/level.json); do
    for seed in $(seq "$seeds"); do
        build-fast/saffron --level "$level" --seed "$seed" --robot --headless "$@"
    done | awk -F '[:,}]' '
        { won += $4 == "\"won\""; score += $6; lost += $14; played += $16; real += $18 }
        END { printf "%5d %3d/%-3d %6.0f %6d %5.1f %7.0f %8.0fx\n", $2, won, NR, score / NR, $8, lost / NR, played / NR, played / real }'
done
