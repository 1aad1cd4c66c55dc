// What the two guide windows share: a mask whose holes let touches through, and the guide's speech bubble. They lie
// over any screen without pausing it.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace guide {

// Above or below the first target; near the upper left corner; where the template has it.
enum class GuideNpcPos { Auto, TopLeft, Default };

class GuideWindow : public UIWindowController, public ClickHandler {
public:
    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Guide; }

protected:
    struct SharedParts : View {
        VIEW(SharedParts, "Prefabs/UI/Guide/UIGuide*")
        Bound<Node> circle{this, "CircleImage"};
        Bound<Node> spot{this, "Spot"};
        Bound<Node> npcTips{this, "UIGuideNPC"};
        Bound<LocalizeTextMeshUi> text{this, "UIGuideNPC/BgImage/Text"};
        Bound<Image> avatar{this, "UIGuideNPC/BgImage/NPCAvater/AvatarImage"};
    };

    void PrivateAwake() override;
    // Without a term there is no bubble; without a name, the template's face.
    void Say(const Text& term, const Text& npcName);
    // The target may be none.
    void setNpc(GuideNpcPos place, Ref<Node> target, float holeRadius);

    // Of something on the screen or in the town.
    static Vec2 PixelOf(const Node& target);
    Vec2 PointOf(const Node& target) const;

    SharedParts view;

private:
    Vec3 templatePlace;
    float templateHeight = 0;
};

}  // namespace guide
