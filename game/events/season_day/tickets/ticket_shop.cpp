/*
 * Lets the player see, claim and buy the tickets that pay for the levels of whichever season event
 * is open. The bar and the window keep no ticket state of their own: both read ActivityTicketModel
 * again on a timer and whenever a ticket is claimed. A tap on an offer is sorted by the offer's
 * type, and free, video and gem offers all end in Claim, which has the model count the claim
 * before it grants anything. Offers for money are handed to the store instead. While a reward
 * flies to its bar, canClicked blocks both further taps and closing.
 */
#include "game/events/season_day/tickets/ticket_shop.h"

#include "game/ads/ad_logic_manager.h"
#include "game/ads/rules/placement_monitors.h"
#include "game/config/tables/ad_tables.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/activity_events.h"
#include "game/core/utils/utils.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/summer/summer_day_main_controller.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/res_util.h"

namespace events::season_day {

static ActivityTicketModel& TicketModel() { return ActivityTicketModel::Instance(); }
static const List<ActivityTicketConfig>& TicketOffers() {
    return ActivityCommonConfigManager::Instance().ActivityTicketConfigs;
}

// Takes in both events and their unlimited kinds, so one bar serves either event.
static bool IsTicket(ResourceId id) {
    using enum ResourceId;
    return id == SpringDayTicket || id == SpringDayTicket_Infinity || id == SummerDayTicket ||
           id == SummerDayTicket_Infinity;
}

// --- the bar ---------------------------------------------------------------------------------------------------------

void TicketResBar::Created() {
    view.Bind(node);
    // The bar has no fixed resource, since the ticket differs by event. TypeTest and CurrentCount
    // answer in its place.
    SetUp(ResourceId::None, view.icon, view.count);
    ui::OnClick(view.button, this, &TicketResBar::OnTicketClick, false);
    EventDispatcher::Instance().AddEventListener(ClaimAcivityTicketEvent::Name, this, &TicketResBar::Refresh);
}

void TicketResBar::Enabled() {
    ResBar::Enabled();
    Refresh();
    // Some changes come with time alone and no event tells of them, so the bar also asks the model
    // again on a timer.
    CallEvery(this, 1, 1, &TicketResBar::Refresh, "refresh");
}

bool TicketResBar::TypeTest(ResourceId changed) const { return IsTicket(changed); }
int TicketResBar::CurrentCount() const { return TicketModel().TicketNumber(); }

// Used inside the shop, where the bar must not open the shop again. The flag is kept because
// Refresh would otherwise bring the add mark back a second later.
void TicketResBar::HideAdd() {
    leadsToShop = false;
    Refresh();
}

void TicketResBar::Refresh() {
    bool isUnlimited = TicketModel().IsTicketUnlimited();
    view.count.node->SetActive(!isUnlimited);
    view.unlimited->SetActive(isUnlimited);
    view.add->SetActive(leadsToShop && !isUnlimited);
    view.button->interactable = leadsToShop && !isUnlimited;
    // The reminder sits below the add mark in the view, so it stays unseen wherever that mark is
    // hidden, even when a free ticket is waiting.
    view.reminder->SetActive(TicketModel().CanFreeClaim());
}

void TicketResBar::OnTicketClick() {
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_openspecial");
    if (Ref shop = BaseTicketShopController::Open()) shop->PushCacheUI(OpenedWindow<SummerDayMainController>());
}

// --- the window ------------------------------------------------------------------------------------------------------

Ref<BaseTicketShopController> BaseTicketShopController::Open() {
    // Spring is asked first, so it wins if both events are open. With neither open the result is
    // null, which callers have to check.
    if (SpringDay().IsActivityOpened()) return OfSpring.Open<SpringDayShopController>("Shop");
    if (SummerDay().IsActivityOpened()) return OfSummer.Open<SummerDayShopController>("Shop");
    return nullptr;
}

// Only asks, and takes no ticket. Unlimited tickets are enough even when the count is 0.
bool BaseTicketShopController::CheckCanPlay() {
    if (TicketModel().TicketNumber() >= 1 || TicketModel().IsTicketUnlimited()) return true;
    Open();
    return false;
}

void BaseTicketShopController::PrivateAwake() {
    gems = FindObj("Root/TopGroup/DiamondNum")->Add<DiamondNum>();
    tickets = FindObj("Root/TopGroup/ActivityCurrencyNum")->Add<TicketResBar>();
    gems->HideAdd();
    tickets->HideAdd();
    BindEvent("Root/CloseButton", [this] { OnBack(); });
    CountDown(names.model());

    std::vector<Ref<Node>> places = FindObj("Root/CommoditiesGroup")->Children();
    // The layout must have exactly one place for each offer. With 5 places and 4 offers no cell is
    // made, and Refresh then loops over nothing, but the close button is already bound and works.
    if (int(places.size()) != TicketOffers().size()) return;
    for (int index = 0; index < TicketOffers().size(); ++index) {
        // Each cell is held by pointer because its bound members are built with the address of
        // their view, which must not move when the vector grows.
        CellView& cell = *cells.emplace_back(std::make_unique<CellView>());
        cell.Bind(places[index]);
        BindEvent(cell.claim, [this, index] { OnClick(index); });
        ShowOffer(cell, TicketOffers()[index]);
    }
    EventDispatcher::Instance().AddEventListener(ClaimAcivityTicketEvent::Name, this,
                                                 &BaseTicketShopController::Refresh);
    Refresh();
}

bool BaseTicketShopController::OnBack() {
    // Closing now would take away the bars that the reward is flying to. The answer is true in
    // either case.
    if (!canClicked) return true;
    Close();
    PopTempCahcedUI();
    return true;
}

Ref<Node> BaseTicketShopController::GetResTransform(ResourceId resourceId) {
    if (IsTicket(resourceId)) return tickets->Icon()->node;
    return resourceId == ResourceId::Gem ? gems->Icon()->node : nullptr;
}

// --- its cells -------------------------------------------------------------------------------------------------------

void BaseTicketShopController::ShowOffer(const CellView& cell, const ActivityTicketConfig& offer) {
    // Sets what stays the same while the window is open. Whatever depends on claims or time
    // belongs in Refresh.
    ShowRewards(cell.rewards, ItemsOf(RewardSetOf(offer.ItemList)));
    cell.sale->SetActive(offer.Discount > 0);
    cell.saleText->text = Format("{0}%", offer.Discount);
    if (offer.TicketType() == ActivityTicketType::Video)
        AdRewardedVideoPlacementMonitor::Bind(cell.claim.node, NameOf(VideoPosition::EventTicket));
}

// A video offer shows its progress: 1 claim out of 3 gives "1/3". The default case is the offer
// for money, whose price text comes from the store.
static Text TextToClaim(const ActivityTicketConfig& offer) {
    switch (offer.TicketType()) {
        case ActivityTicketType::Free:
            return LocalizationManager::Instance().GetLocalizedString("UI_common_free");
        case ActivityTicketType::Video:
            return Format("{0}/{1}", TicketModel().GetClaimCount(offer), offer.Times);
        case ActivityTicketType::Diamond:
            return ToText(offer.Price);
        default:
            return StoreUIModel::Instance().GetPrice(offer.ShopId);
    }
}

static Text TextToWait(const ActivityTicketConfig& offer, ActivityTicketButtonState state) {
    LocalizationManager& texts = LocalizationManager::Instance();
    // This has to come before the limit is looked at, or a video offer with a daily limit would
    // show a clock while its video is still loading.
    if (state == ActivityTicketButtonState::LoadingVideo) return texts.GetLocalizedString("UI_event_ticket_no_video");
    bool comesBack = state == ActivityTicketButtonState::ShowCountdown ||
                     offer.TicketLimitType() == ActivityTicketLimitType::DailyLimit;
    // The countdown is in milliseconds and the clock takes seconds, so 90000 becomes 90.
    return comesBack ? Utils::ClockText(TicketModel().GetTicketCountdown(offer) / SecondMs)
                     : texts.GetLocalizedString("UI_event_ticket_sold_out");
}

void BaseTicketShopController::Refresh() {
    for (int index = 0; index < std::min<int>(cells.size(), TicketOffers().size()); ++index) {
        const CellView& cell = *cells[index];
        const ActivityTicketConfig& offer = TicketOffers()[index];
        ActivityTicketButtonState state = TicketModel().GetTicketButtonState(offer);
        bool canClaim = state == ActivityTicketButtonState::EnableClaim;
        cell.claim.node->SetActive(canClaim);
        cell.tip->SetActive(canClaim);
        cell.waiting->SetActive(!canClaim);
        cell.claimText->text = TextToClaim(offer);
        // Both texts are written whatever the state. An offer that can be claimed may get the
        // sold-out text here, but its waiting node is hidden.
        cell.waitingText->text = TextToWait(offer, state);
        cell.reminder->SetActive(offer.TicketType() == ActivityTicketType::Free && TicketModel().CanFreeClaim());
    }
}

void BaseTicketShopController::OnClick(int index) {
    if (!canClicked) return;
    const ActivityTicketConfig& offer = TicketOffers()[index];
    switch (offer.TicketType()) {
        case ActivityTicketType::Free:
            // The cast drops Claim's answer, since a refused free claim needs no further step.
            return void(Claim(index, {names.shopReason, ToText(offer.Id)}));
        case ActivityTicketType::Video:
            return WatchVideo(index);
        case ActivityTicketType::Diamond:
            return BuyForGems(index);
        case ActivityTicketType::Purchase:
            // Nothing is claimed or granted at this point. The store takes over with the offer's
            // ShopId.
            return StoreUIModel::Instance().Purchase(offer.ShopId, {names.placement}, names.shopSource);
    }
}

void BaseTicketShopController::WatchVideo(int index) {
    TicketModel().SendVideoBI = true;
    // The callback comes after the video and uses this window's cells, so OwnedCall ties it to the
    // window.
    AdLogicManager::TryShowRewardedVideo(
        VideoPosition::EventTicket, OwnedCall(this, [this, index] {
            // The entry may be null. The claim then still goes through, with an empty detail in
            // its reason.
            const TableConfigRewardAd* video = AdLogicManager::GetConfigVideo(VideoPosition::EventTicket);
            Claim(index, {ItemChangeReason::Ads, video ? ToText(video->placeId) : Text("")});
        }));
}

void BaseTicketShopController::BuyForGems(int index) {
    const ActivityTicketConfig& offer = TicketOffers()[index];
    // Checked before the claim, because Claim grants the tickets before any gems are taken. At a
    // price of 50, a player with 49 gems is led to the store and nothing is claimed.
    if (!UserDataMoudule::CanAford(ResourceId::Gem, offer.Price))
        return StoreUIController::Open({names.placement}, {{names.storeData, names.storeSource}},
                                       ItemEffectType::Diamond);
    ItemChangeReasonArgs reason{names.shopReason, ToText(offer.Id)};
    // The claim comes before the payment, so one that the model refuses costs no gems.
    if (!Claim(index, reason)) return;
    UserDataMoudule::CostRes(ResourceId::Gem, offer.Price, reason);
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    // The names are compared by address: each shop class passes one of the two shared objects, so
    // the object itself tells which event this is.
    if (&names == &OfSummer) SummerDay().ReportTicketsBought();
}

bool BaseTicketShopController::Claim(int index, const ItemChangeReasonArgs& reason) {
    List<UIItemData> rewards = ItemsOf(RewardSetOf(TicketOffers()[index].ItemList));
    // The empty list is tested first, so an offer that brings nothing is never counted as claimed.
    if (rewards.empty() || !TicketModel().ClaimTicket(TicketOffers()[index])) return false;
    auto [id, count] = rewards.front();
    CommonUtils::AddReward(id, count, reason, false);
    // The flight lands on the icon that GetResTransform gives. Taps stay blocked from FlyFromBegin
    // until OnNumberAnimationEnd.
    ResUtil::FlyToResBar(names.shopHost, id, count, cells[index]->icon);
    return true;
}

}  // namespace events::season_day
