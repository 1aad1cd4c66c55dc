// Rows of the food models that players collect, and of the machines that draw them.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// A set of models.
struct TableTheme {
    int id{};
    Text themeName;           // a text key
    Text themeElement;        // model ids of the theme
    List<int> collectReward;  // rewards for collecting the theme
    Text collectRewardIcon;
    float cameraScale{};
};

// A food model.
struct TableModel {
    int id{};
    int themeId{};
    Text name;  // a text key
    Text desc;  // a text key
    Text modelIcon;
    Text shadowIcon;  // icon before it is owned
    int modelQuality{};
    int exchangeCost{};  // pieces needed to exchange
    int transformNum{};  // pieces given for a duplicate
};

// A machine.
struct TableGachaConfig {
    int id{};
    int gachaId{};
    Text name;  // a text key
    int price{};
};

// A draw of a machine.
struct TableLottery {
    int id{};
    int gachaId{};
    List<int> rewards;  // reward rows
    int count{};
    List<int> weights;
};

// What a draw can give.
struct TableLotteryReward {
    int id{};
    int rewardType{};
    Text rewards;  // a reward text
    List<int> weight;
    Text baseRewards;  // guaranteed reward text
    int baseCount{};   // guaranteed amount
};

}  // namespace config
