/*
 * These tour stops bring the catalogue up in its different lists. They share one way in: a saved
 * game state, three built nodes, then a tap on the decoration button and a short wait, so that the
 * window is open when it is fetched. Where a stop ends inside a list, leaving takes two presses of
 * back, the first to the overview and the second to close.
 */
#include "game/ui/tour.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/ui/ui_manager.h"

namespace deco {

static Ref<UIDecorationDirectoryNoticeController> OpenCatalogueOnTour(Tour& tour) {
    tour.Home({.pastLevel = 1043, .has = "601,85"});
    for (int nodeId : {101001, 101002, 101003}) DebugBuildNode(*DecoWorld::NodeLib().at(nodeId));
    tour.Wait(3);
    tour.Tap("DecorationButton/ButtonBg");
    tour.Wait(0.5f);
    return UIManager::GetOpenedWindow<UIDecorationDirectoryNoticeController>();
}

TOUR_STOP(Catalogue, UIDecorationDirectoryNoticeController) { OpenCatalogueOnTour(tour); }

TOUR_STOP(CatalogueItems, UIDecorationDirectoryNoticeController) {
    auto catalogue = OpenCatalogueOnTour(tour);
    DecoWorld::ItemLib().at(1010023)->Buy();
    // The argument is a place in configMaps, not an area id: 1 is the second area listed.
    catalogue->ReloadToItemView(1);
    tour.leftBy = {"ComeBackButton", "ComeBackButton"};
}

TOUR_STOP(CatalogueThemes, UIDecorationDirectoryNoticeController) {
    auto catalogue = OpenCatalogueOnTour(tour);
    DecoManager::Current()->RewardAreaTheme(1, 2);
    catalogue->ReloadToAreaStageView(0);
    tour.leftBy = {"ComeBackButton", "ComeBackButton"};
}

TOUR_STOP(CatalogueFestival, UIDecorationDirectoryNoticeController) {
    OpenCatalogueOnTour(tour);
    // Owning one of the event's items is enough for the apply button to show in its list.
    DecoWorld::ItemLib().at(1010025)->Buy();
    tour.Tap("FestivalToggle");
    tour.Tap("DecorationMapCell(Clone)");
    tour.Tap("PreviewButton");
    tour.leftBy = {"ComeBackButton", "ComeBackButton"};
}

}  // namespace deco
