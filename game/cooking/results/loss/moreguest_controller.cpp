/*
 * Decides which boost could still save a lost level, offers it and carries out the answer. Init
 * picks the boost from the level's result, and the texts, buttons and ad placement all follow from
 * that choice. Stock, gems and video meet in GoOn, which tells the game to continue and takes the
 * window down. Refusing passes through the events' checks and warnings, and ends in the failed
 * window or, in extra mode, outside the level.
 */
#include "game/cooking/results/loss/moreguest_controller.h"

#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_boosts.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/result_reports.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace cooking {

void MoreguestController::Open(Ref<cooking::LevelCollection> levelCollection) {
    const InLevelEvents& events = InLevelEvents::Instance();
    Ref<SummerDayInLevel> summer = events.SummerDay.IfOpen();
    // An open summer event isn't enough: it must also be the season day of this level's map.
    // Otherwise the common window opens.
    if (summer && events.SeasonDayOf(levelCollection->MapId) == Ref<SeasonDayInLevel>(summer))
        return summer->OpenContinueOffer(*levelCollection);
    UIManager::OpenWindow<MoreguestController>("Cooking/Common/Moreguest")->Init(levelCollection);
}

// Runs Init again for the same level, so stock gained meanwhile puts the stock button in place of
// the gem button.
void MoreguestController::PlayAnim() {
    Ref open = UIManager::GetOpenedWindow<MoreguestController>();
    if (open && open->IsWindowOpened()) open->Init(open->LevelCollection);
}

void MoreguestController::PrivateAwake() {
    // Init plays the opening sound itself, and does so again at each refill.
    isPlayDefaultOpenAudio = false;
    view.Bind(node);
    view.gemBar->Add<DiamondNum>()->HideAdd();
    BindEvent(view.fromStock, &MoreguestController::OnClickContinueButton);
    BindEvent(view.forGems, &MoreguestController::OnClickContinueWidthDiamondButton, false);
    BindEvent(view.forVideo, &MoreguestController::OnClickVideoButton);
    BindEvent(view.close, &MoreguestController::OnClickCloseButton);
    LetHastyTapsPass(this);  // a tap meant for the kitchen would buy it
}

// A mishap outranks the clock: a timed level lost to one gets Resurgence, not AddTime. Without a
// mishap, a TimeOut of 60 gives AddTime and a TimeOut of 0 gives AddCustomer.
static BoostTypeEnum BoostAgainstLoss(const LevelCollection& level) {
    if (level.LevelResult.TriggeredFailedType != FailedType::Non) return BoostTypeEnum::Resurgence;
    return level.CopyConfig.TimeOut > 0 ? BoostTypeEnum::AddTime : BoostTypeEnum::AddCustomer;
}

// With 500 needed and 420 reached this is 80; it is 0 or less once the target is met.
static int PointsMissing(const LevelCollection& level) {
    return level.LevelResult.NeedScore - level.LevelResult.CurrentScore;
}

// Events have goals of their own.
static bool CanGuestsHelp(const LevelCollection& level, int guests) {
    // Compares the most that the guests could bring, so equality is enough: with 80 missing, a
    // best case of 80 helps and one of 79 doesn't.
    return level.ActivityType != live::EActivityType() || level.IsExtraMode() ||
           level.CustomerMgr->MostFromMoreCustomers(guests) >= PointsMissing(level);
}

// Only extra customers can be in vain; time and a forgiven mishap always count as help. The full
// number of guests is asked about here, while ShowButtons asks again for a video's smaller share.
bool MoreguestController::CanHelp(const cooking::LevelCollection& level) {
    return BoostAgainstLoss(level) != BoostTypeEnum::AddCustomer ||
           CanGuestsHelp(level, GameCommonConst::C_AddCustomerCountOnce);
}

void MoreguestController::Init(Ref<cooking::LevelCollection> levelCollection) {
    AudioLogicManager::Instance().PlaySound("sxf_ui_common_open");
    LevelCollection = levelCollection;
    // Has to be set before the texts and buttons, which are all chosen by it.
    BoostType = BoostAgainstLoss(*levelCollection);
    view.picture->sprite = ResUtil::GetIcon(BoostType, ResourceIconType::Big);
    ShowLoss(*view.loss);
    ShowTexts();
    ShowButtons();
}

void MoreguestController::ShowTexts() {
    // The number selects the text keys: 1 for time, 2 for customers, 3 for a forgiven mishap.
    int kind = BoostType == BoostTypeEnum::AddTime ? 1 : BoostType == BoostTypeEnum::AddCustomer ? 2 : 3;
    view.title->SetTerm(Format("UI_qv_help_type{0}_title", kind));
    view.description->SetText(Localized(Format("UI_qv_help_type{0}_desc", kind), PointsMissing(*LevelCollection)));

    const BoostConfig* time = LevelCollection->GetBoostConfig(BoostTypeEnum::AddTime);
    // Without a row for AddTime the amount is 0. For Resurgence the amount doesn't matter, as
    // GainText ignores it.
    int amount = BoostType == BoostTypeEnum::AddCustomer ? GameCommonConst::C_AddCustomerCountOnce
                 : time                                  ? time->Duration
                                                         : 0;
    view.fromStockText->SetText(GainText(amount));
    view.forGemsText->SetText(GainText(amount));
    // Whole-number division drops the rest: at three to one, 20 becomes 6.
    view.forVideoText->SetText(GainText(amount / GameCommonConst::VideoBoostsToOne));
}

// For guests a second line adds the most points they could bring, the same estimate that decides
// whether they are offered at all.
Text MoreguestController::GainText(int amount) const {
    if (BoostType == BoostTypeEnum::Resurgence) return Localized("UI_button_continue");
    if (BoostType == BoostTypeEnum::AddTime) return Localized("&key.UI_qv_help_type1_number", amount);
    Text guests = amount == 1 ? Localized("UI_qv_help_one_guest") : Localized("&key.UI_qv_help_type2_number", amount);
    return guests + "\n" + Localized("UI_qv_help_brings", LevelCollection->CustomerMgr->MostFromMoreCustomers(amount));
}

// The event restaurant is tested first, so an extra mode level there still reports an event
// placement. Within each pair, a forgiven mishap is kept apart from added time or customers.
VideoPosition MoreguestController::Placement() const {
    using enum VideoPosition;
    bool forgives = BoostType == BoostTypeEnum::Resurgence;
    if (ActivityBuffModel::Instance().IsActivityRestaurant(LevelCollection->MapId))
        return forgives ? EventSecondChance : EventLevelFailItem;
    if (LevelCollection->IsExtraMode()) return forgives ? ExtralModeSecondChance : ExtralModeLevelFailItem;
    return forgives ? SecondChance : LevelFailItem;
}

void MoreguestController::ShowButtons() {
    int stock = GameHelper::GetBoostCount(BoostType);
    std::optional<int> price = GameHelper::GetBoostPriceInGame(*LevelCollection, BoostType);
    view.fromStock.node->SetActive(stock > 0);
    view.stockIcon->sprite = ResUtil::GetIcon(BoostType);
    view.stock->SetText(ToText(stock));
    // Never shown together with the stock button: a boost in stock is used before gems are asked
    // for. Without stock and without a price neither shows, and the 0 written below stays unseen.
    view.forGems.node->SetActive(stock < 1 && price);
    view.price->SetText(Utils::FormatNumber(price.value_or(0)));
    // A video brings fewer guests, so it can be in vain where the full offer isn't. With 80 points
    // missing, three guests worth up to 90 would do, but one worth up to 30 wouldn't, and the
    // button is hidden.
    bool isVideoVain =
        BoostType == BoostTypeEnum::AddCustomer &&
        !CanGuestsHelp(*LevelCollection, GameCommonConst::C_AddCustomerCountOnce / GameCommonConst::VideoBoostsToOne);
    view.forVideo.node->SetActive(!isVideoVain && AdLogicManager::CanShowVideo(Placement(), true));
    AdRewardedVideoPlacementMonitor::Bind(view.forVideo.node, NameOf(Placement()));
}

// --- taking it -------------------------------------------------------------------------------------------------------

void MoreguestController::OnClickContinueButton() {
    // If the boost can't be used, the window stays open and the level doesn't go on.
    if (GameHelper::UseBoost(BoostType)) GoOn();
}

void MoreguestController::OnClickVideoButton() {
    ReportVideoTap(Placement());
    AdLogicManager::TryShowRewardedVideo(Placement(), OwnedCall(this, [this] {
                                             if (!IsWindowOpened()) return;  // it was taken or refused meanwhile
                                             // A video's boost is announced by an event of its own
                                             // and doesn't pass through UseBoost, which serves the
                                             // stock.
                                             GameEventDispatcher::Instance().Dispatch(GameEventConst::C_UseVideoBoost,
                                                                                      BoostType);
                                             GoOn();
                                         }));
}

void MoreguestController::GoOn() {
    EventDispatcher::Instance().DispatchEvent(EventEnum::CONTINUE_TO_COOK);
    Disappear();
}

void MoreguestController::OnClickContinueWidthDiamondButton() {
    // A bought boost is then used just like one from stock. If the purchase fails, the store opens
    // on gems and this offer stays open behind it, still to be answered.
    if (BuyBoostInLevel(*LevelCollection, BoostType)) {
        AudioLogicManager::Instance().PlaySound("sfx_gain_diamond");
        return OnClickContinueButton();
    }
    PlayClickSound();
    StoreUIController::Open({MonetizationIAPEventPlacement::PlacementLevelFail, ToText(LevelCollection->LevelId)},
                            {{.data1 = "level", .Source = OpenStoreSource::Level}},
                            StoreUIController::ItemEffectType::Diamond);
}

// --- refusing --------------------------------------------------------------------------------------------------------

void MoreguestController::OnClickCloseButton() {
    // Kept apart from the window, because the calls below may run after it has gone.
    Ref<cooking::LevelCollection> level = LevelCollection;
    if (level->IsExtraMode()) {
        // In extra mode the window stays until ExitCooking takes it down, so it is still there if
        // the player turns back at the warning.
        auto exit = [offer = Ref(this)] { offer->ExitCooking(); };
        if (!level->GameUICtr->TryWaringBeforeFailing({}, exit, "quit")) exit();
        return;
    }

    Disappear();
    // An event can end the matter here by answering false; then neither a warning nor the failed
    // window follows.
    if (!ActivityUtils::OnClickCloseInMoreguest(*level)) return;
    auto fail = [level] {
        if (ActivityUtils::OnGameFail(*level)) LevelFailedUIController::Open(level);
    };
    // True means that a warning has taken over and will make one of the two calls: the first
    // reopens this offer, the second goes on to fail. On false there is no warning, so fail is
    // called directly.
    if (!level->GameUICtr->TryWaringBeforeFailing([level] { Open(level); }, fail, "fail")) fail();
}

bool MoreguestController::OnBack() {
    OnClickCloseButton();
    return true;
}

// The way out of extra mode, which skips the failed window.
void MoreguestController::ExitCooking() {
    Disappear();
    LeaveLostLevel(*LevelCollection);
}

}  // namespace cooking
