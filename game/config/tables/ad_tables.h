// Rows of the ads: where they show, how often, and what a video earns.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// A place for an ad between two screens.
struct TableIntersitialAdConfig {
    int id{};
    int placeId{};  // interstitial placement
    int adSwitch{};
    int unlockLevel{};  // first level with ads
    int showInterval{};
    int maxTimes{};
    Text desc;  // placement name
    int userGroup{};
};

// A place for a rewarded video.
struct TableConfigRewardAd {
    int id{};
    int placeId{};  // rewarded-video placement
    int userGroup{};
    List<int> userGroupList;
    int showInterval{};  // cool-down of the placement
    int limitPerDay{};
    List<int> bonus;  // ids of bonus table rows offered as rewards
    List<int> bonusWeight;
    int levelLimit{};
    int para1{};  // extra parameter (read by the level-failed screen)
};

// What a video can earn.
struct TableBonus {
    int id{};
    int rewardid{};  // resource id of a rewarded-video reward
    Text type;
    int min{};
    int max{};
    Text image;
};

// A country with a waiting time of its own.
struct TableCountryIntervention {
    int id{};
    Text code;
    int WaitingTime{};
    Text note;
};

// The mysterious gift of a user group.
struct TableConfigMysteriousGift {
    int id{};
    Text reward;
    Text rewardNum;
    Text weights;
    int showInterval{};
    List<int> openType;
    List<int> openTypeParam;
    int userGroup{};
};

// The video behind the mysterious gift.
struct TableMysteriousGiftAd {
    int id{};
    List<int> openType;
    List<int> openTypeParam;
    Text reward;
    Text rewardNum;
    Text weights;
    int cd{};
};

}  // namespace config
