// The pieces of the collection's window: a model's place, and the bar that leads to the theme's reward.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/config/tables/collection_tables.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace avatar {

class UIFoodModelItem : public Component {
    COMPONENT(UIFoodModelItem)
public:
    void Init(const TableModel& row, int place);
    // Reveals a new model, and sends sparks from it to `end`. Others stay as they are.
    void PlayCellChangeAnim(Ref<Node> end, Ref<Node> flyTemplate, Ref<Node> flyParent);
    void Created() override;

private:
    struct ItemView : View {
        VIEW(ItemView, "collection/model_cell")
        Bound<Animator> animator{this, ""};
        Bound<Image> icon{this, "ModelIcon"};
        Bound<Node> ofMissing[2]{{this, "BGGroup/NotHaveBG"}, {this, "ExchangeText"}};
        Bound<Node> ofNormal{this, "BGGroup/NormalBG"};
        Bound<Node> ofRare[3]{{this, "BGGroup/SpecialBG"}, {this, "SpecialFlag"}, {this, "ep_xiyouwupin"}};
        Bound<Button> button{this, "FG"};
    };
    Routine Reveal(Ref<Node> end, Ref<Node> flyTemplate, Ref<Node> flyParent);

    ItemView view;
    TableModel model;
    int index = 0;
};

class UIFoodModelSchedull : public Component {
    COMPONENT(UIFoodModelSchedull)
public:
    void SetThemeConfig(const TableTheme& row) { theme = row; }
    void SetRewardIcon(Ref<Sprite> sprite);
    void UpdateUI(int currentCount, int totalCount);
    // Takes a second, unless UpdateUI cuts it short.
    Tween UpdateProgressTo(int currentCount, int totalCount);
    // Ducks away for the next theme, and answers how long that takes.
    float ChangeAnim();
    void DownAnim() { view.animator->Play("UIFoodModelSchedull_Open"); }
    void Created() override;

private:
    struct ScheduleView : View {
        VIEW(ScheduleView, "collection/schedule")
        Bound<Animator> animator{this, ""};
        Bound<Image> reward{this, "Root/BuildingIcon"};
        Bound<Slider> bar{this, "Root/ProgressBar"};
        Bound<LocalizeTextMeshUi> count{bar, "ProgressBarText"};
        Bound<Node> finished{this, "Root/FinishedIcon"};
        Bound<Button> preview{this, "Root/PreviewBtn"};
    };
    void OnPreview();

    ScheduleView view;
    TableTheme theme;
    Tween filling;
};

}  // namespace avatar
