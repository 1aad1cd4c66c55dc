// The summer day's main window, with two pages: the beach with its levels, and the shop of buildings.
#pragma once

#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "game/events/season_day/season_names.h"
#include "game/events/season_day/summer/summer_day_coins.h"
#include "game/events/shared/building_shop.h"
#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::season_day {

// Holds both pages, and as the host of the bars tells where tickets and coins have to fly. The
// views, cards and points are made once in PrivateAwake; after that the Show methods and
// RefreshShop only change what they display.
class SummerDayMainController : public EventWindow, public IResBarHost {
    COMPONENT(SummerDayMainController)
public:
    enum class PageType { Map, Shop };

    // Nothing opens while the event is closed, unless that is forced.
    static void Open(bool isForce = false, PageType pageType = PageType::Map);

    void ReShow() override;
    bool OnBack() override;

    ResHostUI HostKind() const override { return ResHostUI::SummerDayMainUI; }
    // The icon of the ticket or the coin bar, and null for any other resource. Both bars are made
    // in PrivateAwake.
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }

private:
    // Carries the wanted page from Open to OnOpenWindow.
    struct SummerDayMainData {
        PageType page = PageType::Map;
    };
    // A path starts at the parent given before it: tickets is Root/MapGroup/SummerDayCoconutNum.
    // Fields are built in the order of declaration, so a parent such as map or line has to stand
    // before the fields that use it.
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/SummerDay/SummerDayMain")
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/ExplainButton"};
        Bound<Label> timer{this, "Root/TimerGroup/TimerText"};
        Bound<Toggle> mapToggle{this, "Root/ToggleGroup/MapToggle"}, shopToggle{this, "Root/ToggleGroup/BuildingGroup"};
        Bound<Node> map{this, "Root/MapGroup"}, tickets{map, "SummerDayCoconutNum"};
        Bound<ScrollView> beach{map, "MapScrollView"};
        Bound<Node> places{beach, "Viewport/Content/Map"};
        Bound<Node> shop{this, "Root/BuildingGroup"}, coins{shop, "SummerDayCurrencyNum"};
        Bound<Button> preview{shop, "PreviewButton"};
        Bound<Node> line{shop, "LevelProgress"};
        Bound<Slider> slider{line, "Slider"};
        Bound<Label> owned{line, "Level/LevelText"};
        Bound<ScrollView> shelf{shop, "BuildingScrollView"};
        Bound<Node> cards{shelf, "Viewport/Content"};
    };
    struct LevelItemView : View {
        VIEW(LevelItemView, "season_day/level_item")
        Bound<Button> button{this, ""};
        // ShowMap turns on exactly one of these three.
        Bound<Node> locked{this, "NoChallengeState"}, ongoing{this, "ChallengeState"}, won{this, "FinishState"};
        // Has a child for each star, with a node Won inside that is shown when the star is earned.
        Bound<Node> stars{this, "StartState"};
        Bound<Label> number{this, "LevelText"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    void BuildMap();
    void ShowMap(bool isShown);
    void OnLevelTapped(int index);

    void BuildShop();
    void ShowShop(bool isShown);
    void RefreshShop();
    void OnBuildingTapped(const SummerDayShopConfig& row);
    void OnPreview();

    MainView view;
    Ref<ResBar> tickets;
    Ref<SummerDayCoinNumber> coins;
    // Held by pointer, because a view's fields are built with its address, which must not change
    // when the vector grows.
    std::vector<std::unique_ptr<LevelItemView>> levelItems;
    // In the same order as cards: cards[i] shows the row i.
    List<SummerDayShopConfig> shopRows;
    std::vector<std::unique_ptr<BuildingCardView>> cards;
    // The box of points[i] has the id i + 1.
    List<Ref<RewardPoint>> points;
};

}  // namespace events::season_day
