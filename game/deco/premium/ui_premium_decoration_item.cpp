/*
 * Drives the card of one premium set: its state, the way to play for it, its preview and its
 * claim. Init copies the set and shows the matching state, and the click handlers work from that
 * copy. A handler first checks whether the step is possible and refuses while the shop is still
 * open; after that it closes the shop and goes on in the town. Claiming continues in coroutines
 * that do not depend on the card.
 */
#include "game/deco/premium/ui_premium_decoration_item.h"

#include "engine/ui/pointer.h"
#include "game/assets/resources_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/premium/premium_reports.h"
#include "game/deco/premium/ui_premium_decoration_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/ui/home_screen.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace deco {

constexpr int LookAtClaimedSetMs = 1000;

// The notice hangs on the shop window's node, so this must be called before ClosePremiumShop.
static void RefuseInPremiumShop(const Text& notice) {
    HomeScreen::ShowFloatingNoticeAtScreenCenter(notice,
                                                 UIManager::GetOpenedWindow<UIPremiumDecorationController>()->node);
}

static void ClosePremiumShop() { UIManager::CloseWindow<UIPremiumDecorationController>(); }

void UIPremiumDecorationItem::Created() {
    view.Bind(node);
    OnClick(view.play, this, &UIPremiumDecorationItem::OnPlay);
    OnClick(view.claim, this, &UIPremiumDecorationItem::OnClaim);
    OnClick(view.preview, this, &UIPremiumDecorationItem::OnPreview);
}

void UIPremiumDecorationItem::Init(const UIPremiumSpecialItem& set) {
    specialItem = set;
    // Without a sprite the image is left as it is.
    if (Ref<Sprite> icon = ResourcesManager::Instance().GetSpriteVariant("UIPremiumDecoration", set.Icon()))
        view.icon->sprite = icon;
    view.title->SetTerm(set.Name());
    // Exactly one of the three states shows: not earned, earned but not owned, or both. A set that
    // is owned without being earned still counts as one to get.
    view.toGet->SetActive(!set.IsEarned());
    view.claimable->SetActive(set.IsClaimable());
    view.claimed->SetActive(set.IsEarned() && set.IsOwned());
    view.tip->SetText(set.HowToGet());
}

void UIPremiumDecorationItem::OnPlay() {
    int mapId = specialItem->MapId();
    if (!CookingDataUtils::IsQVMapUnlock(mapId)) return RefuseInPremiumShop("UI_rareDeco_tip_maplock");
    ClosePremiumShop();
    const RestaurantModelController* restaurant = ClientMgr::Instance().RestaurantModelManager->GetController(mapId);
    if (!restaurant) return;
    // Where the challenge is still locked, the restaurant's ordinary levels open instead.
    if (ExtraModeManager::Instance().IsExtraModeUnlock(mapId))
        restaurant->OpenLevelExtralMode();
    else
        restaurant->OpenLevelProperty(true);
}

void UIPremiumDecorationItem::OnPreview() {
    // A copy, because closing the shop may take the card and its specialItem with it.
    UIPremiumSpecialItem set = *specialItem;
    if (!set.FirstDecoItem()->Node->Area().IsUnlock()) return RefuseInPremiumShop("UI_rareDeco_tip_arealock");
    ClosePremiumShop();
    UIPremiumDecorationlPreviewBuildingController::Open(set);
    // The caller must begin the preview itself; the preview window only ends it.
    DecoManager::Current()->CurrentWorld->PreviewItemList(set.ItemIdList(), set.CameraScale());
}

// --- claiming --------------------------------------------------------------------------------------------------------

void UIPremiumDecorationItem::OnClaim() {
    // Checked again on the click: once the set has been bought it is owned, so another click does
    // nothing.
    if (!IsEnableGetReward()) return;
    const UIPremiumSpecialItem& set = *specialItem;
    // Every item needs an owned node. The refusal comes before Buy, so nothing is claimed in part.
    if (!set.IsNodeOwned()) return RefuseInPremiumShop("UI_rareDeco_tip_claimfail_nodelock");
    // Bought before the reward window opens, so the claim does not hang on how that window is
    // closed.
    set.Buy();
    // The callback holds its own copy of the set, as the card may be gone when it runs.
    CommonGetSpecialRewardController::Open(List<Ref<Sprite>>{*view.icon->sprite}, RewardSource::Other, true,
                                           [set] { focusToBuildingItemAsync(set); });
    ReportPremiumSetClaimed(set.Id());
}

// The set is taken by value, so it stays valid across the waits.
Task<> UIPremiumDecorationItem::focusToBuildingItemAsync(UIPremiumSpecialItem set) {
    ClosePremiumShop();
    Ref<DecoManager> town = DecoManager::Current();
    // With no world to show, the sequence stops here; the set has already been bought.
    if (!town->CurrentWorld) co_return;
    town->CurrentWorld->PreviewItemList(set.ItemIdList(), set.CameraScale());
    {
        // Whoever left for a level now would leave the town in its preview.
        TouchLock lock(town);
        // In another town the preview begins behind the curtain, and must not be ended before that.
        while (LoadingTransitionController::IsOpen()) co_await NextFrame();
        // The preview stays in view for one second before the items are placed.
        co_await Milliseconds(LookAtClaimedSetMs);
    }
    co_await ChangeBuilding(set);
    // The world is looked up anew, since it may have changed during the waits.
    if (town->CurrentWorld) town->CurrentWorld->ShowBubble(true);
}

Task<> UIPremiumDecorationItem::ChangeBuilding(UIPremiumSpecialItem set) {
    // Placing has to finish before the preview ends.
    co_await DecoManager::Current()->PlaceItems(set.Items());
    set.FirstDecoItem()->Node->World().ExistFestivalViewMode(set.ItemIdList());
}

}  // namespace deco
