/*
 * Fills a window from one row of the map table, reports what the player does with it and hands
 * over the bonus when it closes. Open stores the follow-up and the row, and the share and close
 * handlers read that row later, so SetData must come before any tap. Closing reports, marks the
 * storage, dismisses the window and only then opens the coupon window for the bonus. The follow-up
 * waits until the component is destroyed.
 */
#include "game/home/restaurants/new_restaurant_controller.h"

#include "engine/base/threads.h"
#include "game/assets/resources_manager.h"
#include "game/framework/rewards.h"
#include "game/home/worlds/world_reports.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/mail/coupon_controller.h"
#include "game/services/sharing/share_model.h"
#include "game/ui/res_util.h"

namespace home {

void NewRestaurantController::Open(int mapId, Function<void()> next) {
    const WorldMapConfig* restaurant = ClientMgr::Instance().WorldModel()->StaticData->MapConfigMap.Get(mapId);
    // A map that isn't in the table still runs `next`, so that whatever is chained behind the
    // window goes on.
    if (!restaurant) return next();
    Ref window = UIManager::OpenWindow<NewRestaurantController>("Common/NewRestaurant");
    window->nextCheck = next;
    window->SetData(*restaurant);
}

void NewRestaurantController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.ok, &NewRestaurantController::OnBtnClose);
    BindEvent(view.share, &NewRestaurantController::OnBtnShare);
}

void NewRestaurantController::SetData(const WorldMapConfig& restaurant) {
    // Kept as a pointer, so the row must outlive the window.
    wmc = &restaurant;
    if (!wmc->MapUnlockImage.IsEmpty())
        view.picture->sprite = ResourcesManager::Instance().GetSpriteVariant("UIRewardAtlas", wmc->MapUnlockImage);
    view.name->SetTerm(wmc->MapName);
    view.unlockText->SetActive(wmc->UnlockBonusType.IsNone());
    view.bonus->SetActive(!wmc->UnlockBonusType.IsNone());

    // Cards and bonuses are matched by position. With two bonuses and three cards, the third card
    // gets type 0 and is hidden. UnlockBonusAmount must have an entry wherever the type isn't 0.
    int index = 0;
    for (Ref<Node> card : view.bonus->Children()) {
        auto type = ResourceId(index < wmc->UnlockBonusType.size() ? wmc->UnlockBonusType[index] : 0);
        card->SetActive(type != ResourceId{});
        if (card->IsActive()) {
            int amount = wmc->UnlockBonusAmount[index];
            // Infinite energy is divided by 60 for display: 1800 reads "30M", and 90 reads "1M",
            // as the division drops the rest.
            card->Find("Icon")->Get<Image>()->sprite = ResUtil::GetIcon(type);
            card->Find("Number")->Get<LocalizeTextMeshUi>()->SetText(
                type == ResourceId::Energy_Infinity ? Format("{0}M", amount / 60) : ToText(amount));
        }
        // Counts hidden cards too, or the later ones would show the wrong bonus.
        ++index;
    }
    ReportNewRestaurantShown(wmc->MapId);
}

void NewRestaurantController::OnBtnShare() {
    ShareModel::Instance().ShareRestaurant(wmc->MapId);
    ReportNewRestaurantShared(wmc->MapId);
}

void NewRestaurantController::OnBtnClose() {
    // Both the button and Back come here; the guard keeps the bonus from being handed over again
    // once the window is no longer open.
    if (!IsWindowOpened()) return;
    ReportNewRestaurantTaken(wmc->MapId, wmc->MapRoom);
    Map<ResourceId, int> bonus =
        CommonUtils::RewardDoubleListToDictionary(wmc->UnlockBonusType, wmc->UnlockBonusAmount);
    // Entries of type 0 have no card either. A row with nothing else leaves the map empty, and no
    // coupon window opens.
    bonus.erase(ResourceId{});
    GetStorage<StorageCook>().NewWorldBounds.Set(ToText(ClientMgr::Instance().CurrWorldId), true);
    Disappear();
    if (!bonus.empty()) services::CouponController::Open()->SetData(bonus, {ItemChangeReason::UnlockMap}, "", "");
}

void NewRestaurantController::Destroyed() {
    // Posted and not called, so that `next` doesn't run in the middle of this component's
    // teardown.
    if (nextCheck) Post(nextCheck);
}

}  // namespace home
