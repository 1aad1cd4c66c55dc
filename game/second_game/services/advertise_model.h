// What the second game asks about videos. The host's rules answer, once the bridge has filled the providers.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace second_game {

// PlayOneBuyProp jumps from 4 to 7, and the names after it count on to MergeEndless = 14. A name
// put in between would shift those behind it.
ENUM(eAdvertiseRe, Store = 1, PlayOneAddBox, PlayOneReviveSpace, BuyLive, PlayOneBuyProp = 7, SlotAdd, AdsWheel,
     StarsMultiply, MergeBp, MergePack, CodeSendLive, MergeEndless)

class AdvertiseModel : public Singleton<AdvertiseModel> {
public:
    // Has no default, so it must be filled before IsRemoveAd is called. The same goes for the cap,
    // the daily limit and the cooldown.
    Function<bool()> IsRemoveAdProvider;
    Function<bool(eAdvertiseRe)> RewardUnlockProvider = [](eAdvertiseRe) { return true; };
    Function<bool(eAdvertiseRe)> RewardCountMeetCapProvider;
    // Until the host fills it, each placement has 999 left, as each counts as unlocked above.
    Function<int(eAdvertiseRe)> RewardLastTimesProvider = [](eAdvertiseRe) { return 999; };
    Function<int(eAdvertiseRe)> RewardDailyLimitProvider;
    Function<int64_t(eAdvertiseRe)> RewardCdRemainProvider;

    static bool IsRemoveAd() { return Instance().IsRemoveAdProvider(); }
    static bool IsRewardUnlock(eAdvertiseRe placement) { return Instance().RewardUnlockProvider(placement); }
    // These three are of today.
    static bool IsRewardCountMeetCap(eAdvertiseRe placement) {
        return Instance().RewardCountMeetCapProvider(placement);
    }
    static int GetRewardLastTimes(eAdvertiseRe placement) { return Instance().RewardLastTimesProvider(placement); }
    static int GetDailyRewardTimes(eAdvertiseRe placement) { return Instance().RewardDailyLimitProvider(placement); }
    // Seconds.
    static int64_t GetRewardCDRemain(eAdvertiseRe placement) { return Instance().RewardCdRemainProvider(placement); }
    // Zero and below mean that the wait is over.
    static bool IsRewardInCD(eAdvertiseRe placement) { return GetRewardCDRemain(placement) > 0; }
};

// Carries both names of a placement, the host's and this game's, so a reader can go from one to
// the other.
struct AdvertiseGroupRow {
    int Id = 0;  // the host's placement
    eAdvertiseRe PlaceId{};
    int UnlockLevel = 0;
    int LmtNumDaily = 0, LimitNumLevel = -1;
    int ShowInterval = 0;
    int CoinCount = 0;  // what a video pays
    Text Atlas{}, Icon{};
};

class AdvertiseGroupConfigManager : public Singleton<AdvertiseGroupConfigManager> {
public:
    // Must be filled before GetConfig, which asks it at each call and keeps no copy.
    Function<List<AdvertiseGroupRow>()> RowsProvider;
    static List<AdvertiseGroupRow> GetConfig() { return Instance().RowsProvider(); }
};

}  // namespace second_game
