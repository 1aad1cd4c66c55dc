// One reward in a reward window. When it is destroyed, its icon flies to the bar that it belongs to.
#pragma once

#include "engine/assets/view.h"
#include "engine/base/function.h"
#include "engine/ui/image.h"
#include "game/config/global_template_path.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/ui_item_data.h"
#include "game/ui/rewards/reward_source.h"

namespace config {
struct TableGlobalItem;
struct TableModel;
}  // namespace config

namespace ui {

struct RewardItemView : View {
    VIEW(RewardItemView, GlobalTemplatePath::CommonGetRewardItem)
    Bound<Image> icon{this, "Root/Image"};
    Bound<Node> caption{this, "Root/TextBackground"};
    Bound<LocalizeTextMeshUi> count{this, "Root/TextBackground/Text"};
    Bound<Node> unlimitedTicket{this, "Root/TextBackground/__SpecialIconImage"};
    Bound<Node> unlimitedBoost{this, "Root/WirelessBackground"};
};

class CommonGetRewardItemController : public Component {
    COMPONENT(CommonGetRewardItemController)
public:
    // `onFlyEnd` runs only if it does fly.
    void Init(const TableGlobalItem& rewardConfig, int num, RewardSource source, bool flyToResBar,
              Function<void()> onFlyEnd = {});
    void Init(const TableModel& modelConfig, RewardSource source, bool flyToResBar, Function<void()> onFlyEnd = {});
    // A picture alone, which never flies.
    void Init(Ref<Sprite> iconSprite);
    // Flying is left to `onFly`, which gets the item's node.
    void InitCustom(Ref<Sprite> iconSprite, const Text& countText, Function<void(Ref<Node>)> onFly);

    void Created() override;
    void Destroyed() override;

private:
    void Show(Ref<Sprite> iconSprite, const Text& countText);
    void FlyWhenDestroyed(UIItemData reward, RewardSource source, Function<void()> onFlyEnd);

    RewardItemView view;
    Function<void(Ref<Node>)> fly;
};

}  // namespace ui
