/*
 * Runs the four windows: the announcement, the progress toward the chests, the rules and the
 * warning before leaving a level. Each has a static function that reports the showing and then
 * opens it. The progress window is the hub: it sets a flag for each chest still closed, opens the
 * rules, and leads on to a level. It shares the search for an event level with the announcement.
 * The warning reuses the sign of the levels to show what is at stake.
 */
#include "game/events/combo_master/combo_master_windows.h"

#include "game/cooking/level/level_collection.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/combo_master/combo_master_reports.h"
#include "game/events/combo_master/combo_master_widgets.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/progress/start/restaurant_utils.h"

namespace events::combo_master {

// Looks only among levels that count for the event. A result below 1 means that none was found,
// which lets the caller fall back.
static bool OpenNewestComboLevel() {
    auto counts = [](const LevelModel& level) { return Master().IsActivityLevel(level.LevelId()); };
    return RestaurantUtils::FindLevelNewest(counts) >= 1;
}

// --- the announcement ------------------------------------------------------------------------------------------------

bool ComboMasterNoticeController::CheckActivityNoticePop() {
    // Comes first, so that a refusal neither reports nor opens anything.
    if (!Master().TakeNotice()) return false;
    ReportNoticeShown();
    OpenOfMaster<ComboMasterNoticeController>("ComboMasterNotice");
    return true;
}

void ComboMasterNoticeController::OnPlay() {
    // The press is reported even when there is no restaurant manager and so no level can be looked
    // for.
    if (ClientMgr::Instance().RestaurantModelManager) OpenNewestComboLevel();
    ReportPlayFrom("promotion");
}

// --- the way to the chests -------------------------------------------------------------------------------------------

void ComboMasterProgressDescriptionController::Open() {
    ReportMainShown();
    OpenOfMaster<ComboMasterProgressDescriptionController>("ComboMasterProgressDescription");
}

void ComboMasterProgressDescriptionController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Close(); });
    // A tap beside the flags puts away whichever tip is open.
    BindEvent(view.anywhere, [this] { ShowTipOf(nullptr); }, false);
    BindEvent(view.help, [this] {
        ShowTipOf(nullptr);
        ComboMasterHelpController::Open()->PushCacheUI(this);
    });
    BindEvent(view.play, &ComboMasterProgressDescriptionController::OnPlayClick);
    if (MyMain::myGame().IsInTinyGame()) view.playText->SetTerm("UI_button_ok");
    view.slider->SetValue(Master().GetTotalProgress());
    ShowFlags();
    CountDown(Master(), view.timer);
}

void ComboMasterProgressDescriptionController::ShowFlags() {
    float width = view.slider.node->Width(), most = float(Master().GetMaxSpoonCount());
    bool isAnyLeft = false;
    for (int index = 0; index < std::ssize(view.flags); ++index) {
        const FlagView& flag = *view.flags[index];
        // Null when the event has fewer chests than there are flags; the spare flag is then
        // hidden, like that of an opened chest.
        const Chest* chest = Master().GetChestConfig(index);
        bool isLeft = chest && !Master().IsChestOpened(index);
        isAnyLeft |= isLeft;
        flag.Root()->SetActive(isLeft);
        if (!isLeft) continue;

        // Places the flag along the slider, measured from its middle. With a width of 600 and a
        // maximum of 10 spoons, a target of 5 lands at 0 and a target of 10 at +300. `most` is a
        // float, which keeps the division from truncating; at 0 the flag keeps the place its
        // prefab gives it.
        if (most > 0)
            flag.Root()->SetLocalPosition({width * (chest->SpoonTarget / most - 0.5f), flag.Root()->LocalPosition().y});
        flag.count->text = Format("{0}/{1}", Master().GetPlayerSpoonCount(), chest->SpoonTarget);
        ShowRewards(flag.rewards, chest->Rewards());
        // `tapped` points into the window's own view. The chest is looked up again by index at the
        // tap instead of being held by pointer.
        BindEvent(flag.button, [this, tapped = &flag, index] {
            ShowTipOf(tapped->tip->IsActive() ? nullptr : tapped);
            if (const Chest* viewed = Master().GetChestConfig(index)) ReportChestViewed(*viewed);
        });
    }
    // Also shown when there are no chests at all, since nothing is left then either.
    view.finished->SetActive(!isAnyLeft);
}

void ComboMasterProgressDescriptionController::ShowTipOf(const FlagView* shown) {
    // At most one tip is open, because every other flag is switched off in the same pass. Null
    // matches no flag and so closes all of them.
    for (auto& flag : view.flags) flag->tip->SetActive(&*flag == shown);
}

void ComboMasterProgressDescriptionController::OnPlayClick() {
    Close();
    // Outside of the decoration the button only closes the window: no level is looked for and no
    // play is reported.
    if (!MyMain::myGame().IsInDecoration()) return;
    // Without an event level to go to, the search runs again with no filter.
    if (!OpenNewestComboLevel()) RestaurantUtils::FindLevelNewest();
    ReportPlayFrom("main");
}

void ComboMasterProgressDescriptionController::OnCloseWindow(bool) {
    // Sent however the window was opened, also from the button, which sends no
    // COMBO_MASTER_DES_UI_SHOW.
    EventDispatcher::Instance().DispatchEvent(EventEnum::COMBO_MASTER_DES_UI_HIDE);
}

// --- the rules -------------------------------------------------------------------------------------------------------

Ref<ComboMasterHelpController> ComboMasterHelpController::Open() {
    ReportHelpShown();
    return OpenOfMaster<ComboMasterHelpController>("ComboMasterHelp");
}

void ComboMasterHelpController::PrivateAwake() {
    EventHelpWindow::PrivateAwake();
    CountDown(Master(), FindObj("Root/TimerGroup/Text")->Get<Label>());
}

// --- the warning -----------------------------------------------------------------------------------------------------

void ComboMasterDiscontinueWarningController::Open(const FailWarning& warning) {
    ReportWarningShown(warning.level->LevelId, warning.failOrQuit);
    OpenOfMaster<ComboMasterDiscontinueWarningController>("ComboMasterDiscontinueWarning", warning);
}

// Sets two signs against each other: one with the combo made, one with none. With a target of 10
// and a record of 12 the first is lit and the second is not.
void ComboMasterDiscontinueWarningController::ShowStake() {
    for (auto [state, combo] :
         {std::pair("EnabledState", warning.level->ComboMgr->MaxComboRecord), {"DisabledState", 0}}) {
        Ref sign = view.scene->Find(state)->Add<ComboMasterInGameSignController>();
        sign->Init(LevelId(), nullptr);
        sign->OnAddCombo(combo, false);
    }
}

void ComboMasterDiscontinueWarningController::OnAnswered(bool givesUp) {
    ReportWarningAnswered(givesUp, LevelId(), warning.failOrQuit);
}

}  // namespace events::combo_master
