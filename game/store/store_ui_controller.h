// The shop's window. It doesn't open yet: a tip says so, or that gems are lacking.
#pragma once

#include <optional>

#include "game/store/store_ui_model.h"
#include "game/ui/doors.h"

namespace store {

class StoreUIController {
public:
    // What analytics are told of its opening.
    struct StoreBIParm {
        Text data1;
        OpenStoreSource Source = OpenStoreSource::Lobby;
    };
    using ItemEffectType = ui::ItemEffectType;

    static void Open(const StoreUIModel::IAPBIPara&, const std::optional<StoreBIParm>& = {},
                     ItemEffectType = ItemEffectType::None);
    // If the shop is open, no ad follows its closing.
    static void PurchasedSuccessfully() {}
};

}  // namespace store
