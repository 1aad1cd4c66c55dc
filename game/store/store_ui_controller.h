// The shop's window. It doesn't open yet: a tip says so, or that gems are lacking.
#pragma once

#include <optional>

#include "game/store/store_ui_model.h"

namespace store {

enum class OpenStoreSource { Lobby, Level, Upgrade, LackCrystal, ResBar };

class StoreUIController {
public:
    // What analytics are told of its opening.
    struct StoreBIParm {
        Text data1;
        OpenStoreSource Source = OpenStoreSource::Lobby;
    };
    // Which cells light up.
    enum class ItemEffectType { None, Diamond, RedDiamond, BattlePassEventCoin };

    static void Open(const StoreUIModel::IAPBIPara&, const std::optional<StoreBIParm>& = {},
                     ItemEffectType = ItemEffectType::None);
};

}  // namespace store
