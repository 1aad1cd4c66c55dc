/*
 * Runs the event's main window: builds the boxes and building cards once on awake, then redraws
 * them from the model whenever the window comes back. Ownership, claims and coins stay in the
 * model and the town; the window keeps only its views and the shop rows they were built from. Taps
 * lead on to the bundle, the preview, the town or the next level.
 */
#include "game/events/halloween/halloween_main_controller.h"

#include "game/core/utils/utils.h"
#include "game/events/halloween/halloween_bundle_controller.h"
#include "game/events/halloween/halloween_notices.h"
#include "game/events/halloween/halloween_reports.h"
#include "game/events/shared/town_prizes.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/cooking_data_utils.h"

namespace events::halloween {

void HalloweenMainController::Open() {
    // Checked before the report, so a tap on a closed event is not counted as an opening.
    if (!Halloween().IsActivityOpened()) return;
    ReportOpened();
    OpenOfHalloween<HalloweenMainController>("HalloweenMain");
}

void HalloweenMainController::PrivateAwake() {
    view.Bind(node);
    view.coins->Add<HalloweenCoinNum>();
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.help, [this] { HalloweenHelpController::Open()->PushCacheUI(this); });
    BindEvent(view.preview, &HalloweenMainController::OnPreview);
    BindEvent(view.play, &HalloweenMainController::OnPlay);
    AddBoxes();
    // Cards and rows share an index from here on, so this list must not be reordered or refilled
    // without rebuilding the cards.
    shopRows = HalloweenModel::ShopConfigList();
    for (int index = 0; index < shopRows.size(); ++index) AddCard(index);
    CountDown(Halloween(), view.timer);
    Refresh();
    // Registered before the trigger, so that a guide started by it can already find the button.
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::HalloweenPreviewButton, view.preview.node);
    GuideSubSystem::Instance().Trigger(GuideTrigger::FirstOpenUI, "HalloweenMainController");
}

static RewardPoint::Box BoxOf(int id) {
    const HalloweenRewardConfig& row = HalloweenModel::GetRewardConfig(id);
    return {.needed = row.NeedProgress,
            .isClaimed = Halloween().IsClaimedReward(id),
            .isReached = Halloween().CanClaimReward(id),
            .closed = HalloweenModel::BoxSprite(row, false),
            .open = HalloweenModel::BoxSprite(row, true),
            .items = HalloweenModel::GetRewardItemList(id)};
}

void HalloweenMainController::AddBoxes() {
    List<int> needs;
    for (const HalloweenRewardConfig& box : HalloweenModel::RewardConfigList()) needs.push_back(box.NeedProgress);
    points = PlaceRewardPoints(view.line, needs, HalloweenModel::ShopMaxLevel());
    // Box ids count from 1 in the order of the config, so id 1 belongs to points[0]. The lambdas
    // keep the id and ask the model anew, so a claimed box shows as claimed when next drawn.
    for (int id = 1; id <= points.size(); ++id)
        points[id - 1]->Init([id] { return BoxOf(id); }, [id] { return Halloween().ClaimReward(id); });
}

void HalloweenMainController::AddCard(int index) {
    // A cost of 0 marks the building that comes with the bundle; its card has another prefab and
    // gets no price text.
    bool isOfBundle = shopRows[index].ClaimCost == 0;
    // Held by pointer so that a card stays at its address while the vector grows: its bound
    // members were built with that address.
    BuildingCardView& card = *cards.emplace_back(std::make_unique<BuildingCardView>());
    card.Bind(CreateFrom(Halloween().GetResFolder() + (isOfBundle ? "/HalloweenUniqueItem" : "/HalloweenBuildingItem"),
                         view.cards));
    card.Root()->SetName(Format("Building{0}", index + 1));
    if (!isOfBundle) card.price->text = Utils::FormatNumber(shopRows[index].ClaimCost);
    BindEvent(card.button, [this, index] { OnBuildingTapped(shopRows[index]); });
}

// A building may have been bought while the window stood aside, so the cards, boxes and slider are
// read again.
void HalloweenMainController::ReShow() {
    EventWindow::ReShow();
    Refresh();
}

void HalloweenMainController::Refresh() {
    using enum BuildingCardView::State;
    int owned = HalloweenModel::CurrentShopLevel();
    view.owned->text = Utils::FormatNumber(owned);
    // The max keeps the division from meeting 0 when there are no boxes. With 3 owned and 8 as the
    // highest need, the slider stands at 0.375.
    view.slider->SetValue(float(owned) / std::max(HalloweenModel::ShopMaxLevel(), 1));
    for (Ref<RewardPoint> point : points) point->Refresh();
    for (int index = 0; index < shopRows.size(); ++index) {
        int buildingId = shopRows[index].RewardItemId;
        cards[index]->Show(buildingId, TownPrizes::OwnsBuilding(buildingId) ? Owned : ForSale);
    }
}

void HalloweenMainController::OnBuildingTapped(const HalloweenShopConfig& row) {
    // The offer opens only while there is something to buy. Someone who owns the building from
    // elsewhere is led to it in the town, like with the others.
    if (row.ClaimCost == 0 && !Halloween().IsPurchasedBundle() && !TownPrizes::OwnsBuilding(row.RewardItemId))
        return HalloweenBundleController::Open()->PushCacheUI(this);
    HalloweenModel::OnPreviewBuilding(row.RewardItemId, this);
}

void HalloweenMainController::OnPreview() {
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::HalloweenPreviewButton);
    Ref preview = HalloweenPreviewBuildingController::Open(true);
    preview->ShowArea(HalloweenModel::PreviewArea(), HalloweenModel::BuildingList());
    preview->PushCacheUI(this);
}

void HalloweenMainController::OnPlay() {
    Close();
    // Captures nothing of the window, which has been closed by then.
    RemindOfRebuildingThen([] { CookingDataUtils::OpenCookingStart(-1); });
}

}  // namespace events::halloween
