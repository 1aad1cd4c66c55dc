/*
 * Applies RECORD to the home-side types and splits and rejoins currency amounts.
 */
#include "game/save/merge/storage_kd4_home.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/record.h"

namespace save {

RECORD(StorageKD4Currency)
RECORD(StorageKD4Guide)
RECORD(StorageCoolTime)
RECORD(StorageKD4Home)

constexpr double KD4RestScale = 8;

int StorageKD4Currency::GetValue() const { return RoundToInt(_vc1 + _vc0 * KD4RestScale); }

// For 100 and a draw of 0.25, _vc1 is 25 and _vc0 is 75 / 8 = 9.375; GetValue gives 25 + 75.
void StorageKD4Currency::SetValue(int value) {
    if (value == GetValue()) return;
    if (value < 0) value = 0;
    _vc1 = value == 0 ? 0 : ToInt(SharedRandom().Unit() * static_cast<float>(value));
    _vc0 = (value - _vc1) / KD4RestScale;
    ReportChange({.writeNow = true});
}

}  // namespace save
