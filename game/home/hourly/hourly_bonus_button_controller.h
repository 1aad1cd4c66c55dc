// The candy jar's button, <home.hourly_bonus_button/>: it counts down, collects when the candy is due, and otherwise
// opens the jar's window. It is hidden until candy is unlocked.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace home {

class HourlyBonusButtonController : public Component {
    COMPONENT(HourlyBonusButtonController)
public:
    void ReloadUI();

    void FirstFrame() override;

private:
    struct JarButtonView : View {
        VIEW(JarButtonView, "home/hourly_bonus_button")
        Bound<Button> button{this, "CakeBg"};
        Bound<LocalizeTextMeshUi> count{button, "CandynumberText"};
        Bound<LocalizeTextMeshUi> time{button, "CandyTime/CandyTime"};
        Bound<Node> redPoint{button, "CandyButton/CakeReminder"};
    };

    void OnTap();
    void OnCollected();
    Routine ShowGuide();

    JarButtonView view;
    bool isGuided = false;
};

}  // namespace home
