/*
 * Carries out small jobs for several screens: it pays out rewards, picks sprites, and turns
 * amounts into text. Sprites come from the CommonGameAtlas or from ResUtil, and payouts go through
 * UserDataMoudule. The class keeps no state of its own here, so its calls need no particular
 * order.
 */
#include "game/ui/client_helper.h"

#include "engine/base/strings.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/ui/common_windows.h"
#include "game/ui/res_util.h"

namespace ui {

static Ref<Sprite> CommonGameSprite(TextView name) {
    return ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", name);
}

void ClientHelper::CommonGetReward(const List<Proceeds>& proceedsList, const ItemChangeReasonArgs& args,
                                   bool dispatchEvent, bool isPopupWindow, Function<void()> windowCloseCallback, int,
                                   bool) {
    // Each entry is added by itself, so an id that occurs twice is paid twice. All are in the
    // purse before the window or the callback has its turn.
    for (auto [id, amount] : proceedsList) UserDataMoudule::AddRes(id, amount, args, dispatchEvent);
    if (isPopupWindow)
        PopupGetRewardWindow(proceedsList, windowCloseCallback);
    else
        windowCloseCallback();
}

void ClientHelper::OpenCommonConfirmWindow(const ui::NoticeUIData& data) { CommonUtils::OpenCommonConfirmWindow(data); }

Ref<Sprite> ClientHelper::GetBuildingBoardSprite(const TableItem*) const {
    return CommonGameSprite("CommonWorld_BuildBox_TypeCommon");
}

Ref<Sprite> ClientHelper::GetFragmentCornerSprite(int fragmentId) const {
    const FragementConfig* row =
        FindRow(GameConfigManager::Instance().FragementConfigs, &FragementConfig::Id, fragmentId);
    // The row's Type becomes the end of the sprite's name: a Type that prints as 3 gives
    // CommonWorld_BuildTypeIcon_Visit_3.
    return row ? CommonGameSprite(Format("CommonWorld_BuildTypeIcon_Visit_{0}", row->Type)) : nullptr;
}

void ClientHelper::SetRewardItemIcon(Ref<Image> rewardImage, ResourceId resourceId) const {
    rewardImage->sprite = ui::ResUtil::GetIcon(resourceId);
}

Text ClientHelper::ParseRewardNumText(ResourceId resouceId, uint32_t num) const {
    if (!StringUtils::IsShownAsTime(resouceId)) return ToText(num);
    LocalizationManager& texts = LocalizationManager::Instance();
    // Integer division drops the rest: 5400 gives 1 hour and loses the half, 3599 gives 59
    // minutes, and 59 gives 0 minutes.
    if (num >= 3600) return ToText(num / 3600) + texts.GetLocalizedString("&key.UI_common_time_h");
    return ToText(num / 60) + texts.GetLocalizedString("&key.UI_common_time_m");
}

void ClientHelper::TweenChangeValue(Ref<LocalizeTextMeshUi> targetText, int startValue, int endValue,
                                    float time) const {
    // The lambda holds its own copy of the label's reference, as it runs after this method has
    // returned.
    CountTo(targetText, startValue, endValue, time,
            [targetText](int64_t shown) { targetText->SetText(Utils::FormatNumber(shown)); });
}

}  // namespace ui
