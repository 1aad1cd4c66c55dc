#include "game/store/buy_prop_notice_controller.h"

#include "game/ui/common_windows.h"

namespace store {

void BuyPropNoticeController::Open(BoostTypeEnum, const StoreUIModel::IAPBIPara&, bool) {
    CommonUtils::ShowCommonTip("&key.UI_boost_none_left");
}

}  // namespace store
