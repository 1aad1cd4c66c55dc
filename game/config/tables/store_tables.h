// Rows of the store and its offers.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// Something that is sold for money or gems.
struct TableShop {
    int id{};
    int game{};           // 2: the second game, whose rows the restaurants' store leaves out
    Text real_id;         // id of the row in the shared store
    Text desc;            // for authors only
    Text name;            // a text key
    float price{};        // price in the store currency
    int purchaseType{};   // purchase kind given to the platform store
    Text product_id;      // on Android
    Text product_id_ios;  // on iOS
    int productType{};    // product kind (store tab and grant rules)
    List<int> rewardId;   // resource ids granted
    List<int> amount;     // amounts granted
    Text description;     // a text key
    Text note;            // for authors only
    float discount{};
    int bgType{};
    int best_deal{};  // best-deal badge when not 0
    Text icon;
    bool noads{};  // also removes ads
    int sort{};
    int effect{};
};

// A group of bundles in the store.
struct TableBundle {
    int id{};
    Text note;  // for authors only
    int type{};
    Text name;         // a text key
    Text description;  // a text key
    Text icon;
    Text bundleItemList;
};

// The offer for new players.
struct TableStarterPack {
    int id{};
    int shopId{};  // a row of TableShop
    int type{};
    int user_group{};
    Text itemlist;  // a reward text
    Text discount;
    Text icon;
};

// Which special sale a player gets, by what they have bought.
struct TableSpecialSaleGroup {
    int id{};
    int iap_amount_min{};  // lowest past purchase amount of the group
    int iap_amount_max{};  // highest past purchase amount of the group
    Text iap_interval_range;
    int group{};
};

// An item of a special sale.
struct TableSpecialSaleConfig {
    int id{};
    int shopId{};  // a row of TableShop
    int item_group{};
    int type{};
    Text itemlist;  // a reward text
    Text discount;
    Text icon;
};

// The offer after a lost level.
struct TableLevelFailedBundle {
    int id{};
    int shopId{};  // a row of TableShop
    float cd{};
    Text itemlist;  // a reward text
    Text discount;
    int type{};         // bundle kind (row selector)
    int lastPayTime{};  // last-payment condition (row selector)
    Text price;
};

// Which lucky bundles a user group gets.
struct TableLuckyBundleConfig {
    int id{};
    int userGroup{};
    Text bundleGroup;
};

// A lucky bundle.
struct TableLuckyBundleShopConfig {
    int id{};
    Text reward;   // a reward text
    int shopId{};  // a row of TableShop
    float showInterval{};
    int triggerType{};
    int triggerTypeParam{};
    Text discount;
    Text icon;
};

}  // namespace config
