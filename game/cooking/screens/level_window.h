// The base of the windows that open over a level, and what several of them show.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace config {
enum class FailedType;
enum class LevelPassType;
}  // namespace config

namespace cooking {

class LevelCollection;

// Why a level was lost: how far it was from its target, or the rule that was broken.
struct LossView : View {
    Bound<Node> pass{this, "Target1"};
    Bound<Slider> progress{pass, "Bar"};
    Bound<LocalizeTextMeshUi> progressText{pass, "Text"};
    Bound<Node> brokenRule{this, "Target2"};
};

class LevelWindow : public UIWindow {
public:
    Ref<cooking::LevelCollection> LevelCollection;

protected:
    // "Level 5-3", "Challenge", or what the continuous pass calls it.
    Text LevelTitle() const;
    void ShowLoss(LossView& loss) const;
    // On the kit's `stars`: each sub-level is a star of its level.
    void ShowStars(Node& stars) const;

    // Of the node's children "Coin", "Dish" and "Like" only that one stays; for combo coins none does.
    static void SetPassNode(Ref<Node> target, LevelPassType type);
    // The same for "Throw", "Scorch" and "Angry". When none of them stays, the node itself is hidden.
    static void SetFailedNode(Ref<Node> rules, const List<FailedType>& types);
    // In the player's language.
    static Text Localized(TextView key);
    static Text Localized(TextView key, int number);
};

}  // namespace cooking
