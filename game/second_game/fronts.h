// What the bridge and the lobby call, and is yet to be built: the windows. Each opens
// nothing. Whoever builds one takes it out of here.
#pragma once

#include "game/second_game/config/game_rows.h"
#include "game/second_game/framework/ui_element.h"
#include "game/second_game/services/advertise_model.h"

namespace second_game {

struct BrenvikBuyPropNoticeController {
    // An offer that is no item.
    struct CustomGoods {
        Text Title{}, Desc{};
        Ref<Sprite> Icon{}, IconOverlay{};
        int Price = 0;
        Text CostReason{}, ShopFrom{};
        Function<bool()> CanBuy{};
    };
    struct Arg {
        const Brenvik::Item* Item = nullptr;
        Function<void(bool byAd)> OnBought{};
        bool ShowRv = false;
        eAdvertiseRe AdType{};
        std::optional<CustomGoods> Custom{};
    };
    static void Open(const Arg&) {}
};

struct BrenvikSignInController {
    static void Open() {}
    static bool IsOpen() { return false; }
};

struct BrenvikRemoveAdController {
    static void Open(const Brenvik::Shop&) {}
};

struct BrenvikEnergyNoticeController {
    static void Open() {}
};

struct BrenvikChooseHeadIconController {
    static void Open() {}
};

struct BrenvikSetController {
    static void Open() {}
};

struct BrenvikChooseLanguageController {
    static void Open() {}
};

struct UIBrenvikDeleteAccount {
    static void Open() {}
};

}  // namespace second_game
