// One cell of the level list: a level with its stars and the keys that it still holds, a lock, or a box that keys open.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/progress/restaurant_model_manager.h"

namespace home {

struct LevelCellView : View {
    VIEW(LevelCellView, "Prefabs/UI/Cooking/LevelProperty/LevelCell")
    Bound<Animator> anim{this, ""};
    Bound<Button> root{this, "__ROOT"};
    Bound<Node> keyBox{root, "KeyBox"};
    Bound<Node> enabledState{root, "__EnabledState"};
    Bound<Node> selectLevelCircle{enabledState, "__SelectLevelCircle"};
    Bound<Surface> normalState{enabledState, "__NormalState"};
    Bound<Node> completeState{enabledState, "__CompleteState"};
    Bound<Node> againState{enabledState, "AgainState"};
    Bound<Node> lockState{enabledState, "__LockState"};
    Bound<Label> lockText{lockState, "Text"};
    Bound<Node> starBG{enabledState, "__StarBG"};
    Bound<Node> starsState{enabledState, "__StarsState"};
    Bound<Label> starsText{starsState, "__StarsText"};
    Bound<Node> stars[3] = {{starsState, "__Star1"}, {starsState, "__Star2"}, {starsState, "__Star3"}};
    Bound<Node> keys{enabledState, "__Keys"};
    Bound<Image> key[3] = {{keys, "__Key1/KeyImage"}, {keys, "__Key2/KeyImage"}, {keys, "__Key3/KeyImage"}};
};

// 0 to 3; none for a level that is locked, or is offered again.
std::optional<int> StarsOfLevel(const LevelModel& level);
// That sub-level, from 0, is still to be won, and gives a key.
bool HoldsKeyOn(const LevelModel& level, int subLevel);

class LevelCellController : public Component {
    COMPONENT(LevelCellController)
public:
    Ref<progress::LevelModel> LevelModel;
    // It is a box, and the keys that were ever won reach what it asks.
    bool CanKeyBoxOpen = false;

    void Init(const EnterRestaurantParm& parm, Ref<progress::LevelModel> m);
    void Refresh();
    // The cell at the end of a world has no level.
    bool HoldsLevel() const { return LevelModel->NextWorldId == -1; }

    void OnSelected(bool isSelected) { view.selectLevelCircle->SetActive(isSelected); }
    bool IsSelected() const { return view.selectLevelCircle->IsActive(); }
    // A tap without its sound, for the tutorials.
    Function<void()> ClickAction();

    // In the world: where the key that was just won sets out.
    Vec3 GetUnlockedKeyPosition() const;
    void PlayAppearAnimation() { view.anim->Play("LevelCell_appear"); }
    void PlayOpenBoxAnimation() { view.anim->Play("LevelCell_openbox"); }
    // A flying key has landed in it.
    void PlayLevelKeyCollectAnimation();

    void Created() override;

private:
    void ShowLock();
    void ShowStars(int count);
    void ShowKeyBox(bool canOpen);
    void SetTone(const Tone& tone);
    int GetTargetKey() const;

    void Tap();
    void TapKeyBox();
    void TapNextWorld();
    Routine UnlockRestaurant();
    void OnTouchLevelCell(const TouchLevelCellEvent& touch);

    LevelCellView view;
    int windowMapId = 0;
};

// Sits on a key that flies to a box, and hears from its clip when it is there.
class LevelCollectKeyController : public Component {
    COMPONENT(LevelCollectKeyController)
public:
    void Init(Ref<LevelCellController> cell) { target = cell; }
    void OnKeyCollected() { target->PlayLevelKeyCollectAnimation(); }

private:
    Ref<LevelCellController> target;
};

}  // namespace home
