// The challenge's meadow, which is shown in the game's Activity state: three layers that scroll together, a dot for
// each level, an egg at the end of each block, a flag on the check point.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/events/no_die/no_die_challenge_activity_model.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_window_controller.h"

namespace events::no_die {

template <class Window>
Ref<Window> OpenOfChallenge(TextView name, const UIWindowData& data = {}) {
    return UIManager::OpenWindow<Window>(Format("NoDieChallenge/{0}", name), data);
}
// None for an egg without a row.
Ref<Sprite> EggSprite(int eggIndex, bool isOpen);
Ref<Sprite> ChallengeSprite(TextView name);
// "Level 7"
Text ChallengeLevelTitle(int levelId);
void TellPlayer(TextView key);

// From wherever the game is. With `recommendLevel` the next level is offered there.
void EnterChallengeMap(bool recommendLevel);

class NoDieChallengeLevelController : public Component {
    COMPONENT(NoDieChallengeLevelController)
public:
    void Init(int levelId);
};

class NoDieChallengeEggController : public Component {
    COMPONENT(NoDieChallengeEggController)
public:
    void Init(int index);
    void Refresh();

private:
    void Onclick();

    int eggIndex = 0;
};

class NoDieChallengeWorldController : public UIWindowController {
    COMPONENT(NoDieChallengeWorldController)
public:
    static void Open(bool autoOpenStartUI);

    UIWindowType WindowType() const override { return UIWindowType::Fixed; }
    void Enabled() override;
    void Disabled() override;

private:
    struct WorldView : View {
        VIEW(WorldView, "Prefabs/UI/NoDieChallenge/NoDieChallengeWorld")
        Bound<ScrollView> front{this, "MapLevel"}, middle{this, "MapMg"}, back{this, "MapBg"};
        Bound<Node> anchors{front, "Viewport/Content/Fg/RenderNode"};
    };

    void PrivateAwake() override;
    void RefreshLevels();
    void RefreshEggs();
    Routine AutoOpenLevelStartUI(bool opensIt);
    void OnBackKey();

    WorldView view;
};

// What lies over the map: the way home, the rules, the time and the lives.
class NoDieChallengeMainUIController : public UIWindowController {
    COMPONENT(NoDieChallengeMainUIController)
public:
    UIWindowType WindowType() const override { return UIWindowType::Fixed; }

private:
    void PrivateAwake() override;
    void ShowTime();
};

}  // namespace events::no_die
