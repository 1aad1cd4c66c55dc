// The bar under the level list: how far the restaurant is from its next box. A tap on the box shows what is in it.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/core/ui_item_data.h"
#include "game/progress/restaurant_model_manager.h"

namespace home {

// One prize in the box's explanation, an icon with its count, both set from a single UIItemData
// through RefreshUI.
class LevelRewardCell : public Component {
    COMPONENT(LevelRewardCell)
public:
    struct RewardCellView : View {
        VIEW(RewardCellView, "Prefabs/UI/Cooking/LevelProperty/LevelPropertyRewardImageCell")
        Bound<Image> icon{this, "RewardImage"};
        Bound<Label> count{this, "NumberText1"};
    };

    void RefreshUI(const UIItemData& itemData);
};

class LevelRewardView : public Component {
    COMPONENT(LevelRewardView)
public:
    void RefreshUI(const EnterRestaurantParm& enter);
    void Created() override;
    // A node keeps its own active flag while a parent is hidden, so an explanation left open would
    // be back on screen as soon as the bar is enabled again.
    void Disabled() override { view.explain->SetActive(false); }

private:
    struct RewardBarView : View {
        VIEW(RewardBarView, "level_window/reward_bar")
        Bound<Slider> slider{this, "Slider"};
        Bound<Label> text{this, "SliderText"};
        Bound<Button> box{this, "RewardIconGroup"};
        // This and the next two entries are looked up below box, and cells below explain. Members
        // are built in the order they are declared, so a parent must stand above the entries that
        // name it.
        Bound<Node> closed{box, "NormalRewardImage"};
        Bound<Node> open{box, "OpenRewardImage"};
        Bound<Node> explain{box, "RewardExplainGroup"};
        Bound<Node> cells{explain, "RewardImageBg"};
    };

    void OnClickBox();
    Routine Explain();

    RewardBarView view;
    bool isReached = false;
};

}  // namespace home
