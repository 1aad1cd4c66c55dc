// Presents one level before it is played: its stars, its target, the boosts. Play starts it; while a retry is under way
// (GameStaticMemberManager::IsRetryUINow), in place. No flow opens it; the level's developer menu does.
//
//     UIManager::OpenWindow<LevelRetryController>(LevelRetryController::Path)->Init(level);
#pragma once

#include "game/cooking/screens/level_window.h"
#include "game/cooking/start/level_boost_row.h"
#include "game/cooking/start/level_targets.h"

namespace cooking {

// Paths are relative to the parent named first. Members are initialised in the order of
// declaration, so a parent such as root or stars has to stay above the nodes bound below it.
struct LevelRetryView : View {
    VIEW(LevelRetryView, "Prefabs/UI/Cooking/LevelFinish/LevelRetry")
    struct SubLevel : View {
        Bound<Node> star{this, "Star/Won"};
        Bound<Node> toDo{this, "ToDo"};
        Bound<Node> gem{toDo, "Gem"};
        Bound<LocalizeTextMeshUi> gems{gem, "Badge/Text"};
        Bound<Node> key{toDo, "Key"};
        Bound<Node> done{this, "Done"};
    };

    Bound<Node> root{this, "ROOT"};
    Bound<Node> events{this, "ActivityGroup"};
    Bound<LocalizeTextMeshUi> title{root, "Title/Text"};
    Bound<Button> close{root, "CloseButton"};
    Bound<Node> stars{root, "LevelStarStates"};
    Nested<SubLevel> first{stars, "Cell1"};
    Nested<SubLevel> second{stars, "Cell2"};
    Nested<SubLevel> third{stars, "Cell3"};
    // Shown only in the state Reunlock, in which the star row stays hidden.
    Bound<Node> offeredAgain{root, "LevelExtraGroup"};
    Bound<Node> targets{root, "GameModeGroup"};
    Bound<Node> boosts{root, "UsePropsGroup"};
    // The node is named RetryButton, but the button leads to the upgrades; playing is PlayButton's
    // part.
    Bound<Button> upgrade{root, "BottomGroup/RetryButton"};
    Bound<Node> recommended{upgrade, "RedPoint"};
    Bound<Node> affordable{upgrade, "UpgradeNotice"};
    Bound<Button> play{root, "BottomGroup/PlayButton"};
};

// Usable only once Init has followed opening: the button handlers read the level and the start
// model without testing them.
class LevelRetryController : public LevelWindow {
    COMPONENT(LevelRetryController)
public:
    // Without the "Prefabs/UI/" that the view's own path begins with.
    static constexpr const char* Path = "Cooking/LevelFinish/LevelRetry";

    void Init(Ref<cooking::LevelCollection> lc);
    void OnPlayAgain();
    void OnUpgrade();
    void OnClickClose();
    bool OnBack() override;

private:
    void PrivateAwake() override;
    void ShowSubLevels();
    void ShowUpgradeHints();
    void UpdateBoosts();
    void OnBtnBoost(int index);

    LevelRetryView view;
    // Empty until Init; UpdateBoosts does nothing while it is.
    std::shared_ptr<LevelStartModel> startModel;
    // Optional because they are built from nodes that exist only after the view is bound in
    // PrivateAwake.
    std::optional<LevelTargets> levelTargets;
    std::optional<LevelBoosts> levelBoosts;
};

}  // namespace cooking
