// A dish or cooker as a card, with its level and experience. The level window's tabs have cells of their own.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"

namespace home {

struct UpgradeItemView : View {
    VIEW(UpgradeItemView, "upgrades/item_card")
    Bound<Button, Animator> button{this, ""};
    Bound<Image> picture{this, "CookerImage"};
    Bound<Surface> state{this, "State"};
    Bound<Label> levelText{state, "Text"};
    Bound<Node> lockedText{state, "Text_Gray"};
    Bound<Image> stateIcon{state, "Image"};
    Bound<Node> box{this, "Cookerbox"};
    Bound<Node> recommend{this, "Recommend"};
    Bound<Node> star{this, "Star"};
};

class UpgradeItemController : public Component {
    COMPONENT(UpgradeItemController)
public:
    std::shared_ptr<UpgradeShopItemModel> TheItemModel;

    void Init(std::shared_ptr<UpgradeShopItemModel> model);
    void Refresh();
    void ShowRecommend(bool show) { view.recommend->SetActive(show); }
    // Both introduce the item after so many real seconds, and take no tap until they have ended.
    void PlayWillUnlockAnim(float delayTime);
    void PlayUpLevelAnim(float delayTime);

    void Created() override;

private:
    void SetTextUI(bool isLocked);
    void ShowUnpacked(bool isUnpacked);
    void Introduce(TextView state);
    void OnClick();
    void After(float seconds, Function<void()> step) { CallAfter(this, seconds, step).Unscaled(); }

    UpgradeItemView view;
};

}  // namespace home
