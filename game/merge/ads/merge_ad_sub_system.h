// Whether an ad may show at one of the merge game's placements (ADConstDefine), its showing, and its counting. The
// day's counters begin anew when they are next asked for. Times are milliseconds of the merge clock.
#pragma once

#include "game/core/sub_system.h"

namespace merge {

class MergeAdSubSystem : public GlobalSystem<MergeAdSubSystem> {
public:
    enum class Playing { Nothing, Video, Interstitial };
    using Completion = Function<void(bool success)>;

    Playing PlayingAdState = Playing::Nothing;

    // Before the first ad: notes the day's first start, and hands its checks to the AdLogicManager.
    void Init();

    // --- videos ---
    static bool CanPlayRV(const Text& pl);
    // As if one were loaded.
    static bool CanPlayRVFilterFill(const Text& pl);
    static bool IsRVPlacementEnable(const Text& pl);
    static bool IsRVReady();
    // Pays the placement's bonus once enough videos have been watched, unless the caller pays an `outer_reward`.
    void PlayRV(const Text& pl, Completion cb, bool outer_reward);
    // Videos watched towards the next reward, how many it takes, and the rewards of the day.
    static int GetCurrentPlayCount(const Text& pl);
    static int GetNeedPlayCount(const Text& pl);
    static int GetSuccessGetRewardCount(const Text& pl);
    // "1/3"; empty where one is enough.
    static Text GetRvText(const Text& pl);
    static void ADPlayRecord(const Text& pl);
    static void AdRewardRecord(const Text& pl);
    static void ADClearRecord(const Text& pl);

    // --- interstitials ---
    static bool CanPlayInterstitial(const Text& pl);
    void PlayInterstital(const Text& pl, Completion cb);
    // True once after a video has begun: coming back from it is no reason for an interstitial.
    bool CheckSkipPauseInt() { return std::exchange(skipPauseInt, false); }
    void SkipAPauseInt() { skipPauseInt = true; }

    static bool IsBuyNoAds();
    static bool IsInNoAdsTime();
    static int GetNoAdsLeftTime();  // seconds
    static Text GetNoAdsLeftTimeString();
    static void DebugSetNoAddTime(int seconds);

private:
    void Begin(Playing what);
    void End();
    bool IsFailedByInterstitalShareCDOK(const Text& pl) const;

    bool isInit = false, skipPauseInt = false, wasMusicOff = false;
    int64_t lastINAdTime = 0;
};

}  // namespace merge
