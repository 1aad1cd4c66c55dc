// What the start panel tells of a level beside its target: its name with its stars, and what a win gives.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/start/level_start_model.h"

namespace home {

// Which of three looks a level has: 0 ordinary, 1 hard, 2 harder.
inline int LookOfMode(const CopyConfig& level) {
    // A mode other than Normal and Hard falls to 2, so the result is always a valid index into
    // LevelStars' three titles.
    return level.LevelMode() == LevelMode::Normal ? 0 : level.LevelMode() == LevelMode::Hard ? 1 : 2;
}

// Draws into a node that already exists. Refresh sets the title, stars and keys anew, so one
// object can serve level after level.
class LevelStars {
public:
    explicit LevelStars(Ref<Node> node) { view.Bind(node); }
    void Refresh(const LevelStartModel& model);

private:
    // The titles stand in the order of LookOfMode, the stars and keys in the order of the
    // sub-levels.
    struct StarsView : View {
        VIEW(StarsView, "level_window/title_and_stars")
        Bound<LocalizeTextMeshUi> titles[3] = {{this, "TitleBg/TitleBg1/TitleText1"},
                                               {this, "TitleBg/TitleBg2/TitleText2"},
                                               {this, "TitleBg/TitleBg3/TitleText3"}};
        // Parent of the stars and keys, so switching it off hides both.
        Bound<Node> states{this, "LevelStarStates"};
        Bound<Node> stars[3] = {{states, "StarBackgroundGroup/Star1BG/__Star_1"},
                                {states, "StarBackgroundGroup/Star2BG/__Star_2"},
                                {states, "StarBackgroundGroup/Star3BG/__Star_3"}};
        // Each image needs a parent of its own, since a key is hidden by switching off that
        // parent.
        Bound<Image> keys[3] = {{states, "KeyGroup/KeyImageBg1/KeyImage"},
                                {states, "KeyGroup/KeyImageBg2/KeyImage"},
                                {states, "KeyGroup/KeyImageBg3/KeyImage"}};
    };

    StarsView view;
};

class LevelPrizes {
public:
    explicit LevelPrizes(Ref<Node> node) { view.Bind(node); }
    void Refresh(const LevelStartModel& model);

private:
    struct PrizesView : View {
        VIEW(PrizesView, "level_window/prizes")
        Bound<LocalizeTextMeshUi> coins{this, "Row/Coins/Text"};
        // Row/Keys also holds the icon, so hiding this text's parent hides both.
        Bound<LocalizeTextMeshUi> keys{this, "Row/Keys/Text"};
        Bound<Image> keyIcon{this, "Row/Keys/Icon"};
    };

    PrizesView view;
};

}  // namespace home
