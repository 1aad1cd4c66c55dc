// When the second game offers to take the ads away, and for which row of its shop. Both games share the result.
#pragma once

#include "game/second_game/config/game_rows.h"
#include "game/second_game/services/advertise_model.h"

namespace second_game {

namespace Brenvik {

struct RemoveAdModel {
    static constexpr int Shop100 = 100, Shop101 = 101, Shop102 = 102;

    static bool IsRemoveAd() { return AdvertiseModel::IsRemoveAd(); }
    // Once he has seen enough of them.
    static bool IsRemoveAdPopupUnlock();
    static void OnPlayInAd();
    // Whether the last popup is long enough ago, and that there was one.
    static bool ShouldPopupRemoveAdGift();
    static void OnPopupAdShop();
    // The dearer or the cheaper pack; may be null.
    static const Shop* GetShopConfig(bool isHigh);
};

}  // namespace Brenvik

}  // namespace second_game
