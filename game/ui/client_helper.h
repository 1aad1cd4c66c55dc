// Small services that several screens share: MyMain::myGame().ClientHelper.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/object.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/proceeds.h"

// clang-format off
namespace engine { class Image; class Sprite; }
namespace config { class LocalizeTextMeshUi; }
namespace config { struct TableItem; }
namespace ui     { struct NoticeUIData; }
// clang-format on

namespace ui {

class ClientHelper : public Object {
public:
    // Puts each into the purse, also lives and boosts, whose owners hear nothing of it: see CommonUtils::AddReward.
    // The callback runs at once, but never with `isPopupWindow`.
    void CommonGetReward(const List<Proceeds>& proceedsList, const ItemChangeReasonArgs& args,
                         bool dispatchEvent = true, bool isPopupWindow = false,
                         Function<void()> windowCloseCallback = {}, int subAmount = 0,
                         bool isModifyLocalNetworkItem = false);
    // Shows no window and never calls back.
    void PopupGetRewardWindow(const List<Proceeds>&, Function<void()> /*windowCloseCallback*/) {}

    // No resource is kept by the server, and none comes in fragments.
    bool IsNetworkItem(ResourceId) const { return false; }
    bool IsFragmentResource(ResourceId) const { return false; }

    void OpenCommonConfirmWindow(const ui::NoticeUIData& data);

    // The same for every building.
    Ref<Sprite> GetBuildingBoardSprite(const TableItem* buildingCfg) const;
    // None for an unknown fragment.
    Ref<Sprite> GetFragmentCornerSprite(int fragmentId) const;
    void SetRewardItemIcon(Ref<Image> rewardImage, ResourceId resourceId) const;

    // "1500"; of what is given for a time, its whole hours, or below one hour its whole minutes.
    Text ParseRewardNumText(ResourceId resouceId, uint32_t num) const;
    // Counts from one number to the other in that label.
    void TweenChangeValue(Ref<LocalizeTextMeshUi> targetText, int startValue, int endValue, float time) const;
};

}  // namespace ui
