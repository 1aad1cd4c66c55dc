// Whether a rewarded video may be shown at a place, and its showing. No video is ever there yet.
#pragma once

#include "engine/base/enum.h"
#include "engine/scene/node.h"
#include "game/core/hook.h"

namespace config {
struct TableConfigRewardAd;
}

namespace ads {

// clang-format off
ENUM(VideoPosition,
     SecondChance = 1, VideoGemButton, LevelFailItem, Energy, DoubleCoinCooking, CookUpgradeSpeedUp, EventTicket,
     EventLevelFailItem, EventSecondChance, DoubleGachaponCooking, DoubleRouletteDrawCoin, ExtralModeSecondChance,
     ExtralModeLevelFailItem, MysteriousGiftAd, StartGameRandomBuff, ReStartGameRandomBuff, UnlimitEnergy,
     FoodAdventureEnergy, MergeEnergy,
     BrenvikStore = 101, BrenvikAddOrderSlot, BrenvikRevive, BrenvikBuyLive, BrenvikBuyProp = 107,
     BrenvikStarsMultiply = 110)
// clang-format on

struct AdLogicManager {
    inline static Hook<bool(VideoPosition, bool sendBI)> CanShowVideo{NotYet};
    // Of today.
    inline static Hook<int(VideoPosition)> GetLeftTimes{NotYet};
    inline static Hook<const TableConfigRewardAd*(VideoPosition)> GetConfigVideo{NotYet};
    // Calls back only when it has been watched to its end.
    inline static Hook<void(VideoPosition, Function<void()> onFinishedWatchVideo)> TryShowRewardedVideo{NotYet};
};

// Tells analytics how long a video's button is seen.
struct AdRewardedVideoPlacementMonitor {
    inline static Hook<void(Ref<Node> button, TextView placementId)> Bind{NotYet};
};

// Shows another game of ours; false when there is none to show.
struct PromotionManager {
    inline static Hook<bool(bool ignoreCD)> TryPopPromotion{NotYet};
};

}  // namespace ads
