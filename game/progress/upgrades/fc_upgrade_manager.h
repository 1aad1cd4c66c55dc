// Keeps the level of every dish and cooker, and the timers of the upgrades that take time. They run on the server's
// clock, in milliseconds. What was never upgraded has no record, and reading makes none.
#pragma once

#include "engine/base/list.h"
#include "game/core/singletons.h"

// clang-format off
namespace config { struct UpgradeConfig; }
namespace save { struct StorageCookUpgradeShopItem; }
// clang-format on

namespace progress {

enum class UpgradeState { Ready, Upgrading, Finished };

// An upgrade that the player has yet to be congratulated on.
struct FinishedUpgrade {
    int MapId = 0, UpgradeId = 0, Level = 0;
};

class FCUpgradeManager : public Manager<FCUpgradeManager> {
    COMPONENT(FCUpgradeManager)
public:
    int GetUpgradeItemLevel(int mapId, int itemId) const;
    // Also into the restaurant's own record, where other features read it.
    void SetUpgradeItemLevel(int mapId, int itemId, int level);
    // The row of its present level, or of a given one; null without one.
    const UpgradeConfig* GetUpgradeConfig(int mapId, int itemId) const;
    const UpgradeConfig* GetUpgradeConfig(int mapId, int itemId, int level) const;

    // Completes a timer that is due, and raises no event for that.
    UpgradeState GetUpgradeState(int mapId, int itemId);
    // 0 stands for no timer.
    uint64_t GetStartUpgradeTime(int mapId, int itemId) const;
    void SetStartUpgradeTime(int mapId, int itemId, uint64_t time);
    // Negative once it has run out.
    int64_t LeftAutoUpgradeTime(int mapId, int itemId) const;
    bool IsTimeToAutoUpgrade(int mapId, int itemId) const;
    // From now on timers complete by themselves, each with an FCUpgradeEvent.
    void OnGameResReady() { isReady = true; }

    // In the order in which they were bought.
    List<FinishedUpgrade> CheckShowUpgradeFinishedPopupData() const;
    // They count as shown: those of all restaurants, or of one.
    void UpdateShowUpgradeFinishedPopupData();
    void UpdateShowUpgradeFinishedPopupData(int mapId);

    bool IsUpgradeItemPlayedUnlockAnimation(int mapId, int itemId) const;
    // Nothing for an item without a record.
    void SetUpgradeItemPlayedUnlockAnimation(int mapId, int itemId, bool played);

    // For developers: every kitchen is as it was at first.
    void ResetFCUpgradeData();

    void Frame() override;

private:
    void TryAutoUpgrade();
    // True when its timer was due, and it has risen by a level.
    bool CompleteIfDue(int mapId, int itemId, StorageCookUpgradeShopItem& item);

    List<std::pair<int, int>> begun;  // of this run: restaurants and items, the latest last
    bool isReady = false;
    float autoUpgradeCheckDelta = 0;
};

}  // namespace progress
