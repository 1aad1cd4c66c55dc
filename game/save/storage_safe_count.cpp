/*
 * Splits an amount by chance into a whole part and a float part, which GetValue adds up again
 * without loss.
 */
#include "game/save/storage_safe_count.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/random.h"
#include "engine/base/record.h"

namespace save {

constexpr int RestScale = 8;
constexpr int64_t LargestExactRest = 1 << 24;  // a float holds every whole number up to this one

RECORD(StorageSafeCount)

int StorageSafeCount::GetValue() const {
    double amount = std::nearbyint(_vc1 + double(_vc0) * RestScale);
    if (std::isnan(amount)) return 0;
    return int(std::clamp<double>(amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

void StorageSafeCount::SetValue(int value) {
    if (value == GetValue()) return;
    int64_t amount = std::max(value, 0);
    int64_t span = std::min(amount, LargestExactRest);
    // For 100 and a draw of 0.25, drawn is 25: _vc1 becomes 25 and _vc0 75 / 8 = 9.375, which
    // gives 25 + 75 = 100 again.
    int64_t drawn = amount > 0 ? int64_t(SharedRandom().Unit() * float(span)) : 0;
    _vc1 = int(amount - span + drawn);
    _vc0 = float(span - drawn) / RestScale;
    ReportChange({.writeNow = true});
}

}  // namespace save
