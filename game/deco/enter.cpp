// How this room is tied into those below it.
#include "game/analytics/bi_util.h"
#include "game/deco/asset_check_decoration.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/lack_notices.h"
#include "game/deco/premium/ui_premium_decoration_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_hooks.h"
#include "game/progress/downloads/town_resources.h"
#include "game/progress/progress_hooks.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace deco {

// No value means that no world is current, which keeps that case apart from stage 0.
static std::optional<int> StageOfShownWorld() {
    Ref<DecoManager> town = DecoManager::Current();
    return town && town->CurrentWorld ? std::optional(town->CurrentWorld->GetCurrentStageId()) : std::nullopt;
}

static int IdOfShownWorld() {
    Ref<DecoManager> town = DecoManager::Current();
    return town && town->CurrentWorld ? town->CurrentWorld->Id : 0;
}

static void OpenCatalogueAtSelectedArea() {
    using Catalogue = UIDecorationDirectoryNoticeController;
    // Relies on a current world; only the area may be missing, and then the default theme area is
    // opened.
    Ref<DecoArea> area = DecoManager::Current()->CurrentWorld->SelectedArea();
    Catalogue::Open(Catalogue::ViewMode::Area, Catalogue::OpenSource::ButtonClick,
                    area ? area->Id : TownIds::DefaultThemeArea);
}

// A node that isn't in NodeLib counts as not built.
static bool IsBuilt(int nodeId) {
    Ref<DecoNode> place = DecoWorld::NodeLib().Get(nodeId);
    return place && place->IsFinish();
}

static bool CanBePaid(int nodeId) {
    Ref<DecoNode> place = DecoWorld::NodeLib().Get(nodeId);
    // A node that is unknown or already owned counts as payable whatever the player has, so only
    // an unowned one is measured against its price.
    if (!place || place->IsOwned()) return true;
    return UserDataMoudule::CanAford(ResUtil::ConvertKeyType(place->Config.costKeyType), place->Config.price);
}

static void EnterCatalogueAndPremiumShop() {
    using Shop = UIPremiumDecorationController;
    HomeButtons::Enter(HomeButton::DecoDirectory, {.open = OpenCatalogueAtSelectedArea});
    // The count can only be 1 or 0, since it is made from a yes-or-no answer.
    HomeButtons::Enter(HomeButton::Premium, {.open = [] { Shop::Open(); },
                                             .canOpen = Shop::IsOpen,
                                             .count = [] { return int(Shop::HasItemPendingToClaim()); },
                                             .unlockLevel = Shop::UnlockLevel});
    Doors::PremiumShop.Enter(Shop::Open);
}

void EnterFeature() {
    EnterCatalogueAndPremiumShop();
    // This entry and the next are functions and not values, so a call finds the world that is
    // current at that moment, and switching towns needs no new entry.
    CurrentTownStage.Enter(StageOfShownWorld);
    ShownTownId.Enter(IdOfShownWorld);
    Doors::CloseLackOfGems.Enter([] { UIManager::CloseWindow<NoticeLackOfCrystalController>(); });
    GuideHooks::IsBuilt.Enter(IsBuilt);
    GuideHooks::CanBePaid.Enter(CanBePaid);
    using Check = AssetCheckDecoration;
    TownResources::OfArea.Enter(Check::GetResRequired);
    // GetActivityResRequired is called with one event here and with the owned activities below, so
    // the lambda's parameter settles which is meant.
    TownResources::OfEvent.Enter([](EActivityType event) { return Check::GetActivityResRequired(event); });
    // The owned activities are gathered on each call, so events gained after this set-up can count
    // too.
    TownResources::OfOwnedEvents.Enter([] { return Check::GetActivityResRequired(Check::OwnedActivities()); });
    TownResources::VisibleAreas.Enter(Check::VisibleAreas);
}

}  // namespace deco
