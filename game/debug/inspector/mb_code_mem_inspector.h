// A window into the running game, for testers: the save, the scene, and the components of a type that they name.
#pragma once

#include "game/debug/inspector/inspector.h"

namespace debug {

// Draws into the ImmediateGui that calls it.
class ProfileWindow : public Component {
    COMPONENT(ProfileWindow)
public:
    Inspector v;
    Text inputType = "MyMain";

    void _CodeMemInspecting();

private:
    void InspectNamedType();
    void InspectSave();
    void InspectScene();
    void InspectApplication();
};

// The same with a GUI of its own, beside which the game goes on.
class MBCodeMemInspector : public ProfileWindow {
    COMPONENT(MBCodeMemInspector)
public:
    void Created() override;
};

}  // namespace debug
