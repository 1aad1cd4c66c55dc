// Where the player stands: world, restaurant and level. It knows only the first world, its levels and rounds yet.
#pragma once

#include <memory>

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace framework {
struct FsmParamDecoration;
}

namespace progress {

class UpgradeShopModel;

class ClientMgr : public Manager<ClientMgr> {
    COMPONENT(ClientMgr)
public:
    int CurrWorldId = 1;
    int MainCurrentLevelId = 1;  // the first sub-level of the level after the highest passed one
    // What the town was last entered with, until the home screen has shown it.
    std::shared_ptr<framework::FsmParamDecoration> EnterWorldParm;

    int PlayLevelId = 0;
    // How the last level ended.
    bool IsFinishLevelJustNow = false, IsLastLevelSuccess = false, IsDoubleCoin = false;

    // Reads the save, after the login.
    void Init();

    // The highest passed level.
    int MainMaxLevel() const;
    // The level that was played last.
    int MainLastFightLevelId() const;
    void SetMainLastFightLevelId(int levelId);
    // Books a win.
    void FinishLevel(int levelId);
    // Pays the keys for the round of that level. Nothing happens when it is open already, or they lack.
    void UnlockRoundByLevelId(int levelId, int keyCount);

    // Both of the level that is played: its losses in a row, in this run.
    void RefreshLevelFailedCount(bool isWin);
    int GetLevelFaliedCount() const { return levelFailedCounts.Get(PlayLevelId); }

    // Of the restaurant whose upgrades were asked for last.
    std::shared_ptr<progress::UpgradeShopModel> UpgradeShopModel;
    // No notice tells of finished upgrades yet.
    bool TryShowUpgradeFinishedNotice() { return false; }

private:
    Map<int, int> levelFailedCounts;
};

}  // namespace progress
