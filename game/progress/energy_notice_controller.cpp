#include "game/progress/energy_notice_controller.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/energy_model.h"
#include "game/ui/common_windows.h"

namespace progress {

void EnergyNoticeController::Open() {
    const progress::EnergyModel& lives = progress::EnergyModel::Instance();
    if (lives.IsEnergyFull()) return;
    LocalizationManager& texts = LocalizationManager::Instance();
    Text wait = Utils::GetTimeString("%mm:%ss", int(lives.LeftAutoAddEnergyTime() / 1000));
    int price = GameConfigManager::Instance().GlobalConfig.EnergyGemPrice;
    if (!UserDataMoudule::CanAford(ResourceId::Gem, price))
        return CommonUtils::OpenCommonConfirmWindow(
            {.DescString = texts.GetLocalizedStringWithFormat("UI_lives_wait", wait)});
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = texts.GetLocalizedStringWithFormats("UI_lives_wait_or_refill", {wait, ToText(price)}),
         .OKCallback = [] { progress::EnergyModel::Instance().BuyEnergyWithDiamond(); },
         .OKButtonText = texts.GetLocalizedString("&key.UI_button_yes"),
         .HasCancelButton = true,
         .CancelButtonText = texts.GetLocalizedString("&key.UI_button_no")});
}

}  // namespace progress
