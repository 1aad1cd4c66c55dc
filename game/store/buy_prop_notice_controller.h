// Offers a boost that has run out. It never opens yet.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/store/store_ui_model.h"

namespace store {

class BuyPropNoticeController {
public:
    // With `needPauseGame` the running level stands still while it is open.
    static void Open(BoostTypeEnum, const StoreUIModel::IAPBIPara&, bool /*needPauseGame*/) {}
};

}  // namespace store
