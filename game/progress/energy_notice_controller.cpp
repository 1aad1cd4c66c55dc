/*
 * Runs the window that tells of the player's lives, in its plain template or in that of a running
 * pass. PrivateAwake binds the parts and buttons, and opening the window subscribes it to changes
 * of the lives. Each change leads to Refresh, which picks texts and offers by the state, while
 * Frame keeps the countdown current. The buttons act on EnergyModel and then refresh the window,
 * close it or lead to the store.
 */
#include "game/progress/energy_notice_controller.h"

#include "game/ads/ad_logic_manager.h"
#include "game/ads/offers/promotion_manager.h"
#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/tables/ad_tables.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/my_main.h"
#include "game/net/messages/item_changes.h"
#include "game/net/messages/purchase_events.h"
#include "game/progress/energy_model.h"
#include "game/ui/doors.h"

namespace progress {

namespace {

struct LivesNoticeTexts {
    const char *title, *countDown, *description;
};

// By EnergyState.
constexpr LivesNoticeTexts TextsOfLivesState[] = {
    {"&key.UI_life_title2", "&key.UI_life_countdown2", "&key.UI_life_description1"},
    {"&key.UI_life_title2", "&key.UI_life_countdown1", "&key.UI_life_description1"},
    {"&key.UI_life_title3", "&key.UI_life_countdown2", "&key.UI_life_description2"},
    {"&key.UI_life_title1", "&key.UI_life_countdown1", "&key.UI_life_description1"},
};

void ReportLifeVideoTapped() { BiUtil::SendGameEvent(GameEventType::GameEventRewardVideoTap, "Energy"); }

void GrantLifeForVideo() {
    // The row only supplies the place id for analytics. Without one the life is granted all the
    // same, with an empty id.
    const TableConfigRewardAd* row = AdLogicManager::GetConfigVideo(VideoPosition::Energy);
    EnergyModel::Instance().AddEnergy(1, {ItemChangeReason::Ads, row ? ToText(row->placeId) : Text("")});
}

}  // namespace

void EnergyNoticeController::Open() {
    // In the tiny game the pass isn't asked at all, so the plain window opens there.
    Text passFolder = MyMain::myGame().IsInTinyGame() ? Text() : PassFolderWithoutTicket();
    UIManager::OpenWindow<EnergyNoticeController>(passFolder.IsEmpty() ? Text("UICommon/EnergyNotice")
                                                                       : passFolder + "/BattlePassEnergyNotice");
}

void EnergyNoticeController::PrivateAwake() {
    Ref<Node> ofPass = FindObj("Root/NoticeGroup");
    // Must come before the events are bound, as they use the view's parts. Both templates have the
    // same parts below this node, so the rest of the class needn't know which one is open.
    view.Bind(ofPass ? ofPass : GetItem("notice"));
    BindEvent(view.close, &EnergyNoticeController::OnCloseClick);
    // Closing by either button goes the same way, so both may bring up a promotion.
    BindEvent(view.ok, &EnergyNoticeController::OnCloseClick);
    BindEvent(view.video, &EnergyNoticeController::OnRVButtonClick);
    BindEvent(view.shortRefill, &EnergyNoticeController::OnBuyWithDiamondButtonClick);
    BindEvent(view.longRefill, &EnergyNoticeController::OnBuyWithDiamondButtonClick);
    Ref<Node> ticket = FindObj("Root/GoldTicketGroup");
    // A template without the ticket group is done here.
    if (!ticket) return;
    BindEvent("ButtonGroup/BuyButton", ticket, [this] {
        // This window goes first, then the purchase opens.
        Disappear();
        OpenPassTicketPurchase();
    });
    // The pass may end meanwhile.
    CallEvery(this, 1, 1, [ticket] { ticket->SetActive(!PassFolderWithoutTicket().IsEmpty()); });
}

void EnergyNoticeController::OnOpenWindow(const UIWindowData&) {
    // The event tells only of changes, so the first state is shown by the direct call to Refresh.
    // OnCloseWindow removes the listener again.
    EventDispatcher::Instance().AddEventListener(EventEnum::ENERGY_CHANGED, this, &EnergyNoticeController::Refresh);
    Refresh();
}

void EnergyNoticeController::OnCloseWindow(bool) { EventDispatcher::Instance().RemoveEventListeners(this); }

// --- what it shows ---------------------------------------------------------------------------------------------------

void EnergyNoticeController::Refresh() {
    const EnergyModel& lives = EnergyModel::Instance();
    EnergyState state = lives.GetEnergyState();
    // The state's number is the index, so a new state needs a row of its own.
    const LivesNoticeTexts& texts = TextsOfLivesState[int(state)];
    view.title->SetTerm(texts.title);
    view.countDownText->SetTerm(texts.countDown);
    view.description->SetTerm(texts.description);
    view.unlimitedLives->SetActive(state == EnergyState::Unlimited);
    view.normalLives->SetActive(state != EnergyState::Unlimited);
    view.number->SetText(ToText(lives.EnergyNumber()));
    // Zero already excludes unlimited time, so nothing is offered to a player who can play on.
    ShowOffers(state == EnergyState::Zero);
    // Fills in the countdown at once, to match the texts just set.
    Frame();
}

// One of three sets of buttons is shown. With lives left it is the ok button alone; without lives,
// the video beside the short refill button, or the long refill button when no video can be shown.
void EnergyNoticeController::ShowOffers(bool areLivesOut) {
    bool hasVideo = areLivesOut && CanShowVideo();
    view.ok.node->SetActive(!areLivesOut);
    view.video.node->SetActive(hasVideo);
    view.shortRefill.node->SetActive(hasVideo);
    view.longRefill.node->SetActive(areLivesOut && !hasVideo);
    // The texts and prices below belong to buttons that are hidden while there are lives.
    if (!areLivesOut) return;
    Text allLives = LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_life_plural",
                                                                                 EnergyModel::Instance().MaxEnergy());
    view.videoText->SetTerm("&key.UI_life_singular");
    view.shortRefillText->SetText(allLives);
    view.longRefillText->SetText(allLives);
    // The price comes from a virtual method, so a derived window can show its own. Both refill
    // buttons get it, whichever is visible.
    view.shortRefillPrice->SetText(EnergyPriceText());
    view.longRefillPrice->SetText(EnergyPriceText());
    BindRvMonitor(view.video.node);
}

void EnergyNoticeController::Frame() {
    const EnergyModel& lives = EnergyModel::Instance();
    // The state is read afresh, because time runs on between two changes of the lives. Full lives
    // have nothing to wait for and hide the countdown; unlimited ones show their own end, the
    // others the wait for the next life.
    EnergyState state = lives.GetEnergyState();
    view.countDownGroup->SetActive(state != EnergyState::Full);
    if (state == EnergyState::Unlimited)
        view.timer->SetText(lives.UnlimitedTimeText(lives.EnergyUnlimitedLeftTime()));
    else if (state != EnergyState::Full)
        view.timer->SetText(Utils::ClockText(lives.LeftAutoAddEnergyTime() / SecondMs));
}

Text EnergyNoticeController::EnergyPriceText() const {
    return ToText(GameConfigManager::Instance().GlobalConfig.EnergyGemPrice);
}

bool EnergyNoticeController::CanShowVideo() const { return AdLogicManager::CanShowVideo(VideoPosition::Energy, true); }

void EnergyNoticeController::BindRvMonitor(Ref<Node> rvButton) {
    AdRewardedVideoPlacementMonitor::Bind(rvButton, "Energy");
}

// --- its buttons -----------------------------------------------------------------------------------------------------

// The life is the player's also when the window has gone meanwhile.
void EnergyNoticeController::OnRVButtonClick() {
    // Reported before the video is asked for, so a tap counts even if no video follows.
    ReportLifeVideoTapped();
    AdLogicManager::TryShowRewardedVideo(VideoPosition::Energy, [self = Ref(this)] {
        GrantLifeForVideo();
        if (!self) return;
        self->Refresh();
        // A player who came from the retry screen has a life now, and the window gets out of the
        // way.
        if (IsRetryScreenShown()) self->Disappear();
    });
}

void EnergyNoticeController::OnBuyWithDiamondButtonClick() {
    // BuyEnergyWithDiamond also answers false for full lives. With that case gone, false means too
    // few gems, and only then does the store open.
    if (EnergyModel::Instance().IsEnergyFull()) return;
    // Leaves without OnCloseClick, so a purchase is not followed by a promotion.
    if (EnergyModel::Instance().BuyEnergyWithDiamond()) return PlayDisappearAnim();
    Doors::Store({.placement = MonetizationIAPEventPlacement::PlacementBuyEnergy,
                  .data1 = "level",
                  .Source = OpenStoreSource::Level,
                  .lit = ItemEffectType::Diamond,
                  .purchaseData1 = ToText(CommonUtils::GetCurrentLevelId())});
}

void EnergyNoticeController::OnCloseClick() {
    PlayDisappearAnim();
    TryPopPromotionOnClose();
}

void EnergyNoticeController::TryPopPromotionOnClose() {
    // Only for a player who leaves with no lives and no unlimited time; after a refill nothing
    // comes up.
    if (EnergyModel::Instance().IsEnergyEmpty()) PromotionManager::TryPopPromotion(false);
}

}  // namespace progress
