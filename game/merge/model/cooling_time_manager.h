// Named marks in the merge save that cool until tomorrow, or for an interval. Milliseconds of the merge clock.
#pragma once

namespace merge {

class CoolingTimeManager {
public:
    enum class CDType { OtherDay, LossTime };

    static void UpdateCoolTime(CDType type, const Text& key, int64_t time, int64_t interval);
    static bool IsCooling(CDType type, const Text& key);
    static int64_t GetIntervalTime(const Text& key);
    static void RemoveCooling(CDType type, const Text& key);
};

}  // namespace merge
