/*
 * Gives a test control of the fake ad network, from filling it to closing a video.
 */
#include "tests/support/videos.h"

#include <gtest/gtest.h>

#include "game/ads/ad_logic_manager.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/net/messages/bi.h"

namespace ads {

constexpr int MostFramesForAnAd = 120;
constexpr float SecondsForALateReward = 1.1f;

void LoadAds(TestGame& game) {
    game.ads.course = FakeAds::StaysOpen;
    game.ads.loadSeconds = 0;
    game.ads.Fill();
    // Loading takes frames even with loadSeconds at 0. After 120 ticks without a video the
    // assertion fails and returns, but only from LoadAds.
    for (int frame = 0; !AdsManager::Instance().IsRewardReady(); ++frame) {
        ASSERT_LT(frame, MostFramesForAnAd) << "no video is loaded";
        game.Tick();
    }
}

void OfferVideos(TestGame& game) {
    AdLogicManager::Instance().RegisterFailDelegate(AD_Type::RewardVideo,
                                                    AdFailedReason::CommonMonetizationEventReasonAdNewuserlevel, {});
    LoadAds(game);
}

void EndVideo(TestGame& game, bool isWatched) {
    game.ads.Close(isWatched);
    game.Tick();
    // An unwatched video gets 1.1 s more, in steps of 0.1 s.
    if (!isWatched) game.Run(SecondsForALateReward, 0.1f);
    game.Tick();
}

}  // namespace ads
