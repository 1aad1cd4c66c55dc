// Tunes ordinary levels to the player. A saved mode climbs with a run of wins and falls with a run of losses; one roll
// a level turns it into the mode that is played, whose row changes patience, tips, combos, arrivals and orders.
#pragma once

#include "game/config/cooking/difficulty_rows.h"
#include "game/core/singletons.h"

namespace save {
struct StorageCookAdjustLevel;
}

namespace cooking {

// A customer to come, as far as the difficulty changes it.
struct PlannedCustomer {
    int CustomerIndex = 0;
    TimelineCustomerInfo TimelineInfo;
    bool IsAdjustShuffle = false;  // it was drawn to trade places
};

class AdjustLevelManager : public Singleton<AdjustLevelManager> {
public:
    StorageCookAdjustLevel& Storage() const;
    // Not for beginners, in an event's restaurant or in a challenge level.
    bool CheckIfCanOpen() const;

    // The mode that this level is played in, or with false the saved one. Normal while the feature is closed.
    AdjustLevelMode GetAdjustLevelMode(bool resetCurrentMode);
    AdjustLevelMode GetUpgradeNextAdjustLevelMode() const;
    AdjustLevelMode GetDowngradeNextAdjustLevelMode() const;

    // Both end the level: they count it, Refresh and Clear.
    void Win();
    void Lose();
    // Moves the saved mode when a streak is long enough.
    void Refresh();
    // Forgets the level's restaurant and roll.
    void Clear();
    void Reset();
    void UpgradeLevel_Debug();
    void DowngradeLevel_Debug();

    // The first question of a level: it also notes the restaurant.
    int GetAdjustPatienceChangeValue(const CopyConfig& levelConfig);
    float GetAdjustTipsChangeValue(const CopyConfig& levelConfig);
    int GetAdjustComboChangeValue(const CopyConfig& levelConfig);
    // The count from which combos are changed, or 0.
    int GetAdjustComboStartValue(const CopyConfig& levelConfig);

    bool CheckIfCanAdjustTimeline(const List<PlannedCustomer>& customers);
    bool CheckIfCanShuffle(int levelId) const;
    // Moves some arrivals, makes some orders larger or smaller, and lets some customers trade places in the list.
    void AdjustTimeline(const CopyConfig& levelConfig, List<PlannedCustomer>& customers);

private:
    AdjustLevelMode SavedMode() const;
    void MoveTo(AdjustLevelMode mode);
    void SetStreaks(int wins, int losses);
    void EndLevel(int wins, int losses);
    AdjustLevelMode RolledMode();
    const DifficultyConfig* DifficultyOf(const CopyConfig& levelConfig);

    bool isActivityRestaurant = false;
    int currentMapId = 0;
    int randomProbability = 0;  // 1 to 100, once it is rolled
};

}  // namespace cooking
