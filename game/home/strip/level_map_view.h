// The strip of restaurants beside the level window's tabs: those of one town at a time, as far as their areas are open.
// A tap shows that restaurant in the window.
#pragma once

#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/home/strip/level_map_icon_cell.h"
#include "game/progress/restaurant_model_manager.h"

namespace home {

class MapLevelComingSoonView;

// The tab of one town.
class NewWorldToggleItem : public Component {
    COMPONENT(NewWorldToggleItem)
public:
    int ToggleType = 0;
    void SetToggleState(bool isOn) { node->Get<Toggle>()->SetOn(isOn); }
    void Created() override;
};

class LevelMapView : public Component {
    COMPONENT(LevelMapView)
public:
    // Whenever the window shows a restaurant.
    void Refresh(const EnterRestaurantParm& parm);
    void RefreshCells() { ShowSelected(selectedMapId); }
    // To the selected restaurant, over so many sixtieths of a second.
    void Scroll2Cell(int scrollFrames);

    void Created() override;

private:
    struct StripView : View {
        VIEW(StripView, "strip/strip")
        Bound<ScrollView> scroll{this, "Scroll View"};
        Bound<Node> viewport{scroll, "Viewport"};
        Bound<Node> icons{viewport, "MapIconGroup"};
        Bound<Button> fold{this, "LevelMapGroup/SwitchButton"};
        Bound<Node> unfolded{fold, "ONImage"};
        Bound<Node> folded{fold, "OFFImage"};
        Bound<Node> guidePoint{this, "NewWorldGuidePoint"};
        Bound<Node> worldRow{this, "WorldShiftScrollView"};
        Bound<Node> worldTabs{worldRow, "Viewport/Content"};
    };

    void AddWorldTabs();
    void Init(int toggleType);
    void ShowSelected(int mapId);
    void ShowFold();

    void OnClickMapIcon(const ClickMapIconEvent& click);
    void OnDownload(const MapResDownloadEvent& download);
    void OnClickWorldTab(const ClickWorldMapToggleEvent& click);
    void OnClickSwitch();

    StripView view;
    MapTabShowState showState{};
    int selectedMapId = 0, worldTab = 0;
    List<Ref<LevelMapIconCell>> cells;
    List<Ref<NewWorldToggleItem>> worldTabs;
    Ref<MapLevelComingSoonView> comingSoon;
};

}  // namespace home
