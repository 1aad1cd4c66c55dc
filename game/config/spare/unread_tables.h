// Rows of tables that belong to the format, but that the game does not read.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// Plain rows, one struct for each table, with numbers that start at 0. Each has a column id, which
// is what TableManager's GetID and GetTableByID go by.
struct TableCommon {
    int id{};
    int userGroup{};
    Text desc;
};

struct TableConfigInterstitialAd {
    int id{};
    int placeId{};
    int showInterval{};
    int maxTimes{};
    int unlockLevel{};
    int adSwitch{};
    int userGroup{};
    // A column of its own beside userGroup; nothing here keeps the two in step.
    List<int> userGroupList;
};

struct TableCountry {
    int id{};
    Text code;
};

struct TableGMEditConfig {
    int id{};
    Text sheetName;
    Text columnName;
    Text columnType;
};

struct TableHourlyBonus {
    int id{};
    int costDiamond{};
    int produceCount{};
    int refreshInterval{};
    int smallMagicFoodMaxCount{};
};

struct TableHourlyBonusPrice {
    int id{};
    // The time limits and prices are texts here, so code that compares or adds them must parse
    // them first.
    Text timeMin;
    Text timeMax;
    Text priceArgu;
    Text price;
};

struct TablePopupOrder {
    int id{};
    Text name;
    Text des;
};

struct TableTaskBonus {
    int id{};
    int boostId{};
    Text type;
    int average{};
    int difference{};
    int min{};
    int max{};
    int probability{};
    Text image;
};

}  // namespace config
