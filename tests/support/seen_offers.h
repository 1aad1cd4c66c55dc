#pragma once

#include "engine/base/calendar.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace save {

constexpr int64_t FarAhead = 100'000 * DayMs;

// The gifts and offers that open by themselves have been seen. Their buttons are there.
inline void HaveSeenOffers() {
    StorageGlobal& save = GetStorage<StorageGlobal>();
    save.BeginnerHelp.IsOpenedPopup = true;
    save.StarterPack.IsOpenedPopup = true;
    save.StarterPack.LastPopupTime = FarAhead;
    save.RemoveAd.ShowRemoveAdDays = FarAhead / DayMs;
    save.RemoveAd.ShowRemoveAdCount = 1000;
    for (int row = 1; row < 10; ++row) save.LuckyBundle.CDStartTimeDict.Set(row, FarAhead);
}

// So have the presents of this day and those to come.
inline void HaveTakenDailyPresents() {
    StorageGlobal& save = GetStorage<StorageGlobal>();
    save.DailyBonus.LastClaimDailyBonusDay = FarAhead / DayMs;
    save.BeginnerSignIn.LastLoginDay = FarAhead / DayMs;
}

}  // namespace save
