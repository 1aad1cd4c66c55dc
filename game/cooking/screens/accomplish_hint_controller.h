// Cheers when a level's target is reached.
#pragma once

#include "game/cooking/screens/brief_popup.h"

namespace cooking {

struct AccomplishHintView : View {
    VIEW(AccomplishHintView, "Prefabs/UI/Cooking/LevelTarget/AccomplishHint")
    Bound<Node> normalBg{this, "Root/BGGroup"};
    Bound<Node> normalText{this, "Root/Text"};
    Bound<Node> extraBg{this, "Root/ChallengeBGGroup"};
    Bound<Node> extraText{this, "Root/ChallengeText"};
};

// Init() stores the level in an inherited member named LevelCollection. That name hides the type
// inside the class, which is why the signatures spell out cooking::LevelCollection.
class AccomplishHintController : public BriefPopup {
    COMPONENT(AccomplishHintController)
public:
    static void Open(Ref<cooking::LevelCollection> lc, Function<void()> onClosed);
    void Init(Ref<cooking::LevelCollection> lc, Function<void()> onClosed);

private:
    // Init() switches nodes of the view, so the binding has to come first.
    void PrivateAwake() override { view.Bind(node); }

    AccomplishHintView view;
};

}  // namespace cooking
