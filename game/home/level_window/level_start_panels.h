// The panel beside the level list, in its two states: the chosen level with Play, or a level that has all its stars.
#pragma once

#include "game/cooking/start/level_play_button.h"
#include "game/cooking/start/level_targets.h"
#include "game/home/level_window/level_information.h"

namespace home {

// The nodes of the playable state. Play exists twice, once alone and once inside the group beside
// the video, and Init shows one of the two.
struct StartPanelView : View {
    VIEW(StartPanelView, "level_window/start_panel")
    Bound<Node> description{this, "DescriptionGroup"};
    Bound<Node> backgrounds[3] = {{description, "Bg1"}, {description, "Bg2"}, {description, "Bg3"}};
    Bound<Node> stars{description, "InformationGroup"};
    Bound<Node> targets{description, "GameModeGroup"};
    Bound<Node> prizes{description, "RewardsGroup"};
    Bound<Node> boosts{description, "UsePropsGroup"};
    Bound<Button> play{this, "PlayButton"};
    Bound<Node> videoGroup{this, "ButtonGroup"};
    // Has the same name as the lone button above; only the parent tells them apart, so the lookup
    // must go through videoGroup.
    Bound<Button> playBesideVideo{videoGroup, "PlayButton"};
    Bound<Button> video{videoGroup, "RVButton"};
    // Stands in for the video button while no video can be shown; ShowVideoButton keeps exactly
    // one of the pair active.
    Bound<Node> greyVideo{videoGroup, "RVButtonGrey"};
    Bound<Node> winStreakPointPosition{this, "__WinStreakPointPosition"};
};

// The state with a level to play. It owns the parts that draw the level and both Play buttons, and
// hands the tutorials whichever button is on show.
class LevelStart2PlayStateView : public Component {
    COMPONENT(LevelStart2PlayStateView)
public:
    void Init();
    void Refresh(const LevelModel& levelModel);
    void Refresh();
    void SetActive(bool show) { node->SetActive(show); }

    // For the tutorials: the Play button that is shown, and what it does.
    Ref<Button> PlayButton() const { return ShownPlay().PlayButton; }
    Function<void()> PlayAction() const;
    // Valid only after Init, which creates the boosts.
    const LevelBoosts& Boosts() const { return *boosts; }

    void Frame() override;

private:
    // Goes by the group's active flag rather than by a stored choice, so it always agrees with
    // what Init has switched on.
    LevelPlayButton& ShownPlay() const { return view.videoGroup->IsActive() ? *videoPlay : *mainPlay; }
    void ShowVideoButton(bool isThere);
    void OnClickVideo();
    void OnVideoWatched();
    void SetButtonsUsable(bool areUsable);

    StartPanelView view;
    // Null until the first Refresh with a level. It is shared with the boosts, while the other
    // parts get it by reference.
    std::shared_ptr<LevelStartModel> model;
    // Optional because these are built from nodes that exist only once the view is bound in Init.
    std::optional<LevelStars> stars;
    std::optional<LevelPrizes> prizes;
    std::unique_ptr<LevelTargets> targets;
    std::unique_ptr<LevelBoosts> boosts;
    std::unique_ptr<LevelPlayButton> mainPlay, videoPlay;
    // Seconds gathered since the last renewal in Frame.
    float tick = 0;
};

// The state for a level with nothing left to win: a title, and a button that hands the level to
// RestaurantUtils.
class LevelFindJobStateView : public Component {
    COMPONENT(LevelFindJobStateView)
public:
    void Init();
    void Refresh(const LevelModel& levelModel);
    void SetActive(bool show) { node->SetActive(show); }

private:
    struct FindJobView : View {
        VIEW(FindJobView, "level_window/finished_panel")
        Bound<LocalizeTextMeshUi> title{this, "DescriptionGroup/TitleBg/TitleText"};
        Bound<Button> find{this, "ShowRewardGroup/FindButton"};
    };

    FindJobView view;
    // Refers to the caller's level instead of a copy, and must be set by Refresh before the button
    // is tapped.
    Ref<LevelModel> model;
};

}  // namespace home
