// The four boosts that the player may take into a level, on a node made of level_start.boosts. Choosing one costs
// nothing: the level takes them from the stock when it begins.
#pragma once

#include <memory>

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/start/level_start_model.h"

namespace cooking {

struct LevelBoostView : View {
    VIEW(LevelBoostView, "level_windows/boost")
    Bound<Button> button{this, ""};
    Bound<Node> face{this, "BtnImage"};
    Bound<Node> boost{face, "BoostBg"};
    Bound<Image> icon{boost, "Boost"};
    Bound<Node> lock{face, "BoostLockBg"};
    Bound<Node> number{face, "Number"};
    Bound<LocalizeTextMeshUi> numberText{number, "Text"};
    Bound<Node> chosenFace{face, "Chosen"};
    Bound<Node> checked{face, "checked"};
    Bound<Node> buySign{checked, "AddImage"};
    Bound<Node> tick{checked, "FinishedImage"};
    Bound<Node> recommend{face, "Recommend"};
    Bound<Node> unlimitedState{face, "UnlimitedState"};
    Bound<Node> time{face, "TimeBG"};
    Bound<LocalizeTextMeshUi> timeText{time, "Text"};
};

// One of them.
class LevelBoost {
public:
    explicit LevelBoost(Ref<Node> node);
    // As it looks while the player hasn't chosen it.
    void Show(const BoostModel& boost, bool isRecommended);
    void OnSelected(bool select);
    void ShowUnlimitedTime(BoostTypeEnum boost);

    LevelBoostView view;
};

class LevelBoosts : public Object {
public:
    explicit LevelBoosts(Ref<Node> node);

    // What was chosen stays so, also for another level.
    void Refresh(std::shared_ptr<LevelStartModel> newModel, bool isExtraMode);
    // For its owner to call once a second.
    void RefreshTimers();
    void OnClickBoost(int index, bool isGuide);  // which makes no difference

    std::shared_ptr<LevelStartModel> model;
    List<std::unique_ptr<LevelBoost>> Boosts;
    // In the order of choosing; those that are free choose themselves.
    List<BoostTypeEnum> SelectedBoosts;
    Text PlaceOfPurchase = "0";  // as analytics know its window
    // One of each for every boost, for the tutorials.
    List<Ref<Button>> GuideButtons;
    List<Function<void()>> GuideActions;

private:
    void SetBoostState(int index, bool recommends);

    List<BoostTypeEnum> chosenAsFree;
    bool isForChallenge = false;
};

}  // namespace cooking
