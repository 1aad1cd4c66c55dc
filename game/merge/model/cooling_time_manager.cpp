/*
 * Each key has a start time in one of two saved maps, and IsCooling compares it with the present,
 * by calendar day or by elapsed time.
 */
#include "game/merge/model/cooling_time_manager.h"

#include "game/merge/common/common_utils.h"
#include "game/merge/event/merge_activity_model.h"

namespace merge {

static SavedMap<Text, int64_t>& MarksOf(CoolingTimeManager::CDType type) {
    StorageCoolTime& record = MergeHome().CoolTimeData;
    return type == CoolingTimeManager::CDType::OtherDay ? record.OtherDay : record.LossTime;
}

void CoolingTimeManager::UpdateCoolTime(CDType type, const Text& key, int64_t time, int64_t interval) {
    MarksOf(type).Set(key, time);
    // OtherDay has no use for the interval, so it is dropped there.
    if (type == CDType::LossTime) MergeHome().CoolTimeData.IntervalTime.Set(key, interval);
}

bool CoolingTimeManager::IsCooling(CDType type, const Text& key) {
    const int64_t* mark = MarksOf(type).Find(key);
    if (!mark) return false;
    if (type == CDType::OtherDay) return KD4::CommonUtils::IsSameDayWithToday(*mark);
    // A mark at 10,000 with an interval of 5,000 cools through 14,999 and is free at 15,000.
    return KD4::CommonUtils::GetTimeStamp() - *mark < GetIntervalTime(key);
}

int64_t CoolingTimeManager::GetIntervalTime(const Text& key) { return MergeHome().CoolTimeData.IntervalTime.Get(key); }

void CoolingTimeManager::RemoveCooling(CDType type, const Text& key) {
    // The interval stays behind, but without a mark IsCooling doesn't read it.
    if (MarksOf(type).contains(key)) MarksOf(type).Remove(key);
}

}  // namespace merge
