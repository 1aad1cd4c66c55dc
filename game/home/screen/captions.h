// What the home screen says of where the player stands. Both follow by themselves.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace home {

// On Play the level that it opens, with its restaurant's dish; under the portrait how far the player is.
class NextLevelCaption : public Component {
    COMPONENT(NextLevelCaption)
public:
    Ref<LocalizeTextMeshUi> level, badge;
    Ref<Image> dish;

    void Fields(FieldList& f) override;
    void Created() override;

private:
    void Show();
    void ShowGoal();
};

// The area that is being built, and how far it is; a tap leads to its next site. It gives way where the row of buttons
// leaves no room.
class AreaPanel : public Component {
    COMPONENT(AreaPanel)
public:
    void Created() override;
    void SizeChanged() override { Show(); }

private:
    void Show();
};

}  // namespace home
