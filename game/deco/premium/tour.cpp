/*
 * Scripts two tour stops, the premium shop and the preview of a set, which share the same way into
 * the shop.
 */
#include "game/ui/tour.h"

#include "game/deco/premium/ui_premium_decoration_controller.h"
#include "game/progress/extra_mode_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace deco {

static void OpenPremiumShopOnTour(Tour& tour) {
    tour.Home({.pastLevel = 2023});
    // The save is changed before the shop opens, because the cards read it when they are filled.
    GetStorage<StorageCook>().ExtraMode.CurrentLevelDic.Set(1, ExtraModeManager::Instance().GetMaxLevel(1));
    tour.Wait(3);
    tour.Tap("PremiumDecorationButton/ButtonBg");
}

TOUR_STOP(PremiumShop, UIPremiumDecorationController) {
    OpenPremiumShopOnTour(tour);
    tour.leftBy = {"CloseBtn"};
}

TOUR_STOP(PremiumPreview, UIPremiumDecorationlPreviewBuildingController) {
    OpenPremiumShopOnTour(tour);
    // The preview shows its apply button only for an owned set.
    UIPremiumSpecialItem::All().front().Buy();
    tour.Wait(1);
    tour.Tap("PreviewBtn");
}

}  // namespace deco
