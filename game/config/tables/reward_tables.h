// Rows of what is given to new, faithful and returning players.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// A day of the daily bonus.
struct TableDailyBonus {
    int id{};
    int rewardId{};  // resource id of the reward
    int rewardCount{};
    Text image;
};

// A day of the calendar for new players.
struct TableBeginnerSignIn {
    int id{};
    int type{};
    Text itemlist;  // a reward text
    Text icon;
};

// A gift for new players who reach a level.
struct TableBeginnerHelp {
    int id{};
    int level_id{};  // level at which the help reward is due
    int type{};
    Text itemlist;  // a reward text
};

// The welcome for a player who was away.
struct TableUserReturn {
    int id{};
    int dayCount{};  // days away that qualify
    Text reward;     // a reward text
};

// When the rewards for returning players open; the first row counts.
struct TableBackRewardConfig {
    int id{};
    List<int> openType;
    List<int> openTypeParam;
    int dayCount{};
    int durationDay{};
};

// A day of the calendar for returning players.
struct TableBackRewardSign_In {
    int id{};
    Text itemlist;  // a reward text
};

// A gift for returning players who reach a level.
struct TableBackRewardHelp {
    int id{};
    int level_id{};  // level at which the help reward is due
    int type{};
    Text itemlist;  // a reward text
};

// The offer for returning players.
struct TableBackRewardBundle {
    int id{};
    int shopId{};   // a row of TableShop
    Text itemlist;  // a reward text
    Text discount;
};

}  // namespace config
