#include "game/store/store_ui_controller.h"

#include "game/ui/common_windows.h"

namespace store {

void StoreUIController::Open(const StoreUIModel::IAPBIPara&, const std::optional<StoreBIParm>&, ItemEffectType lit) {
    CommonUtils::ShowCommonTip(lit == ItemEffectType::Diamond ? "&key.UI_store_lack_gems" : "&key.UI_store_closed");
}

}  // namespace store
