// A restaurant's challenge level and its experience, on the win window: as before the win, until it is told to move on.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/cooking/results/win/level_win.h"

namespace cooking {

struct ChallengeProgressView : View {
    VIEW(ChallengeProgressView, "results/challenge_progress")
    Bound<Slider> slider{this, "ChallengeLevelSlider"};
    Bound<LocalizeTextMeshUi> text{slider, "ExpText"};
    Bound<Image> icon{slider, "ExpInformationImage"};
};

class ExtraModelExpProgressBar : public Component {
    COMPONENT(ExtraModelExpProgressBar)
public:
    Ref<Node> Icon() const { return view.icon.node; }
    void SetData(int mapId, ChallengeStanding before, ChallengeStanding after);
    void UpdateData(bool playAnimation, bool isReachMaxLevel);

    void Created() override { view.Bind(node); }

private:
    void ShowLevel(int level);
    void ShowExp(int64_t exp, int total);
    void ShowStanding(ChallengeStanding standing, bool isMaxLevel);
    Routine MoveOn();

    ChallengeProgressView view;
    int mapId = 0;
    ChallengeStanding before, after;
};

}  // namespace cooking
