// The last entry of the strip of restaurants. It turns the level window to the page that sends the player to the town.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "game/rooms.h"

namespace home {

class MapLevelComingSoonView : public Component {
    COMPONENT(MapLevelComingSoonView)
public:
    // A restaurant has been chosen instead.
    void OnClickMapIconEvent() { view.checkmark->SetActive(false); }
    void Created() override;

private:
    struct EntryView : View {
        VIEW(EntryView, "Prefabs/UI/Cooking/LevelProperty/MapLevelComingSoon")
        Bound<Button> button{this, "ComingSoonButton"};
        Bound<Node> checkmark{button, "Background/Checkmark"};
    };

    void OnClickEntry();

    EntryView view;
};

}  // namespace home
