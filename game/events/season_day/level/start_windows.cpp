/*
 * Runs the windows before and during a season day's level. The static Open methods pick a level
 * and pass it to Refresh, which fills the model; the play button needs that model and a ticket,
 * sends the ticket flying, and the end of the flight starts the level. Both start windows share
 * one base, which takes its title, ticket and event kind from SeasonNames. The buff notice keeps a
 * callback and calls it on closing, and the pause window hides its exit button and lets back
 * continue the level.
 */
#include "game/events/season_day/level/start_windows.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/level/summer_day_level_progress.h"
#include "game/events/season_day/season_day_reports.h"
#include "game/events/season_day/spring_summer_day_activity_buff_model.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/res_util.h"

namespace events::season_day {

Text TitleOfLevel(const SeasonNames& names, const CopyConfig& row) {
    return LocalizationManager::Instance().GetLocalizedStringWithFormats(names.levelTitle, {row.LvName1});
}

// --- the start -------------------------------------------------------------------------------------------------------

void SpringDayStartUIController::Open() { OpenOn(eRestaurantType::SpringDay, 0); }
void SpringDayStartUIController::Debug_OpenSpringDay(int levelNumber) {
    OpenOn(eRestaurantType::SpringDay, levelNumber);
}
void SpringDayStartUIController::Debug_OpenSummerDay(int levelNumber) {
    OpenOn(eRestaurantType::SummerDay, levelNumber);
}

void SpringDayStartUIController::OpenOn(eRestaurantType type, int levelNumber) {
    if (!SeasonDayModel::Opened()) return;
    // The search may find no level. Refresh accepts the null, so the window then opens without
    // being filled.
    OfSpring.Open<SpringDayStartUIController>("StartUI")->Refresh(
        CookingDataUtils::FindActivityLevel(type, levelNumber));
}

void SummerDayStartUIController::Open(const LevelModel* level) {
    // Asking for it is what sets the kitchen up at the first visit.
    const LevelModel* next = CookingDataUtils::FindActivityLevel(eRestaurantType::SummerDay);
    // A level that was asked for goes before the next one, which is looked up in either case.
    OfSummer.Open<SummerDayStartUIController>("StartUI")->Refresh(level ? level : next);
}

void TicketStartWindow::PrivateAwake() {
    // Bound before the rest, which attaches to the nodes and buttons of the view.
    view.Bind(node);
    tickets = view.tickets->Add<TicketResBar>();
    levelTargets.emplace(view.targets);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.play, &TicketStartWindow::OnPlayClick);
    CountDown(names.model());
}

void TicketStartWindow::Refresh(const LevelModel* level) {
    // The model stays empty too, and OnPlayClick checks it, so a window that never got a level can
    // be closed but not played.
    if (!level) return;
    // Replaces an earlier model, so the window can be refreshed with another level.
    model.emplace(*level);
    ClientMgr::Instance().EneterUpgradeShop(model->Row->RestaurantId());
    view.title->text = TitleOfLevel(names, *model->Row);
    levelTargets->Refresh(*model);
    if (view.stars->IsActive()) view.stars->GetOrAdd<SummerDayLevelProgress>()->Refresh(*model->Row);
}

void TicketStartWindow::OnPlayClick() {
    if (!model || !BaseTicketShopController::CheckCanPlay()) return;
    // Both buttons go off together: a second press would send another ticket, and closing would
    // take the window away during the flight.
    view.play->interactable = view.close->interactable = false;
    // A field, because the lock has to last beyond this call until StartLevel releases it.
    flight = TouchLock(this);
    ResUtil::FlyResToTarget(names.startHost, names.ticket, 1, view.price, OwnedCall(this, [this] { StartLevel(); }),
                            ActivityTicketModel::Instance().IsTicketUnlimited() ? 0 : 1);
}

void TicketStartWindow::StartLevel() {
    // Released before the checks below, so that touches come back even when no level starts.
    flight.Release();
    // The window may have closed or the event ended while the ticket flew, so both are checked
    // again here.
    if (!IsWindowOpened() || !names.model().IsActivityOpened()) return;
    TinyGameFsmParam level;
    level.LevelID = model->Row->LevelId;
    level.ActivityType = names.kind;
    GameStaticMemberManager::Instance().IsRetryUINow = false;
    ReportLevelEntered(level.LevelID);
    // Comes last, when the parameters, the retry flag and the report are all done.
    CookingDataUtils::SwitchToCooking(level);
}

// --- the buff --------------------------------------------------------------------------------------------------------

void SpringDayRandomBuffNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.go, [this] { OnBack(); });
}

void SpringDayRandomBuffNoticeController::Init(LevelCollection& level, Function<void()> closed) {
    // Stored before the check for a buff, so the button can let the level go on even when there is
    // nothing to show.
    onClosed = std::move(closed);
    SpringSummerDayActivityBuffModel& buff = SpringSummerDayActivityBuffModel::Instance();
    if (!buff.ActivedBuffConfig) return;
    buff.SetBuffIcon(view.icon, level);
    view.description->SetTerm(buff.ActivedBuffConfig->BuffDesc);
    ActivityBuffTextType type = buff.ActivedBuffConfig->SpringDayBuffTextType();
    // Other text types hide the number. A BuffTextValue of 20 reads "+20%" for ShowPercent and
    // "+20" for ShowValue.
    view.value.node->SetActive(type == ActivityBuffTextType::ShowPercent || type == ActivityBuffTextType::ShowValue);
    view.value->text =
        Format("+{0}{1}", buff.ActivedBuffConfig->BuffTextValue, type == ActivityBuffTextType::ShowPercent ? "%" : "");
}

bool SpringDayRandomBuffNoticeController::OnBack() {
    Disappear();
    // The exchange empties the field before the callback runs, so the window no longer holds it
    // while the level goes on.
    std::exchange(onClosed, {})();
    return true;
}

// --- the pause -------------------------------------------------------------------------------------------------------

void SpringDayPauseController::Init(Ref<cooking::LevelCollection> lc) {
    // The base sets the window up first, so that the hidden button and the title below are applied
    // on top of it.
    LevelPauseBaseController::Init(lc);
    FindObj("Root/Button/ExitButton")->SetActive(false);
    FindObj("Root/Title/Title")
        ->Get<LocalizeTextMeshUi>()
        ->SetText(Localized("&key.UI_levelstart_level_empty") + lc->CopyConfig.LvName1);
}

void SpringDayPauseController::OnClickClose() {
    LevelPauseBaseController::OnClickClose();
    Disappear();
}

bool SpringDayPauseController::OnBack() {
    // Back means continue here, which keeps it from becoming a way out of the level.
    OnClickContinue();
    return true;
}

}  // namespace events::season_day
