// Halloween's main window: its street by night, the line of boxes, and the shelf of buildings.
#pragma once

#include "engine/ui/pointer.h"
#include "engine/ui/slider.h"
#include "game/events/halloween/halloween_model.h"
#include "game/events/shared/building_shop.h"
#include "game/events/shared/event_window.h"

namespace events::halloween {

class HalloweenMainController : public EventWindow {
    COMPONENT(HalloweenMainController)
public:
    // Nothing opens while the event is closed.
    static void Open();

    void ReShow() override;
    // Not before a box's reward is seen.
    bool OnBack() override { return TouchLock::IsHeld() || EventWindow::OnBack(); }

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/Halloween/HalloweenMain")
        Bound<Label> timer{this, "Root/TimerGroup/TimerText"};
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/ExplainButton"};
        Bound<Button> play{this, "Root/NextLevelButton"};
        Bound<Node> shop{this, "Root/BuildingGroup"}, coins{shop, "HalloweenCurrencyNum"};
        Bound<Button> preview{shop, "PreviewButton"};
        Bound<Node> line{shop, "LevelProgress"};
        Bound<Slider> slider{line, "Slider"};
        Bound<Label> owned{line, "Level/LevelText"};
        Bound<Node> cards{shop, "BuildingScrollView/Viewport/Content"};
    };

    void PrivateAwake() override;
    void AddBoxes();
    void AddCard(int index);
    void Refresh();
    void OnBuildingTapped(const HalloweenShopConfig& row);
    void OnPreview();
    void OnPlay();

    MainView view;
    List<HalloweenShopConfig> shopRows;
    std::vector<std::unique_ptr<BuildingCardView>> cards;
    List<Ref<RewardPoint>> points;
};

}  // namespace events::halloween
