// Offers a boost that has run out. It never opens yet: a tip says that there is none left.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/store/store_ui_model.h"

namespace store {

class BuyPropNoticeController {
public:
    // With `needPauseGame` the running level stands still while it is open.
    static void Open(BoostTypeEnum boost, const StoreUIModel::IAPBIPara& biPara, bool needPauseGame);
};

}  // namespace store
