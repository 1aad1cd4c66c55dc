// The level window's challenge tab: the restaurant's medal and experience, today's challenge, and the plays left.
#pragma once

#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "game/cooking/start/level_boost_row.h"
#include "game/home/challenge/extra_mode_level_target.h"
#include "game/progress/restaurant_model_manager.h"

namespace home {

struct ExtraModeView : View {
    VIEW(ExtraModeView, "challenge/tab")
    Bound<Slider> experience{this, "ChallengeLevelProgress/ChallengeLevelSlider"};
    Bound<LocalizeTextMeshUi> experienceText{experience, "ExpText"};
    Bound<Image> badge{experience, "ExpInformationImage"};
    Bound<LocalizeTextMeshUi> rank{this, "ChallengeLevelProgress/RankText"};
    Bound<LocalizeTextMeshUi> experienceReward{this, "Rewards/Experience/Text"};
    Bound<Image> coinIcon{this, "Rewards/Coins/Icon"};
    Bound<LocalizeTextMeshUi> coinReward{this, "Rewards/Coins/Text"};
    Bound<Node> target{this, "ChallengeTarget/GameModeGroup"};
    Bound<Node> boosts{this, "UsePropsGroup"};
    Bound<LocalizeTextMeshUi> playsLeft{this, "ButtonGroup/LastNumText"};
    Bound<Button> start{this, "ButtonGroup/ChallengeStartButton"};
    Bound<Button> lockedStart{this, "ButtonGroup/ChallengeStartButton_Lock"};
};

class ExtraModeController : public Component {
    COMPONENT(ExtraModeController)
public:
    // Once; it hides until its tab is chosen.
    void SetView(Ref<Node> page);
    // Whenever the window shows a restaurant.
    void Init(Ref<Toggle> tab, const EnterRestaurantParm& parm);
    // Whenever the tab is opened.
    void SetData(int levelId);

    void Frame() override;

private:
    void OnToggle();
    void ShowStanding();
    void ShowPlaysLeft();
    void UpdateBoosts();
    void OnStart();

    ExtraModeView view;
    Ref<Toggle> toggle;
    int mapId = 0;
    std::optional<ExtraModeLevelTarget> levelTarget;
    std::optional<LevelBoosts> levelBoosts;
    std::shared_ptr<LevelStartModel> levelStartModel;  // none without a challenge
    float tick = 0;
};

}  // namespace home
