/*
 * Leads the player to the spring day's window and covers the change of scene on the way. The home
 * button and the announcement both end in SpringDayMainController::Show, which uses the curtain
 * from here. The dress-up question puts the event's owned buildings back on their nodes.
 */
#include "game/events/season_day/spring/spring_day_notices.h"

#include "game/deco/deco_item.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"
#include "game/events/season_day/season_day_reports.h"
#include "game/events/season_day/spring/spring_day_main_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/popup_manager.h"

namespace events::season_day {

// Kept in memory only, so both happen again after a restart.
struct SpringDayInThisRun : Singleton<SpringDayInThisRun> {
    bool isEntryReported = false, isAnnounced = false;
};

Ref<Node> SpringDayButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!SpringDay().IsActivityOpened()) return nullptr;
    // exchange returns the old value, so only the first button created in a run reports, however
    // often the button is made.
    if (!std::exchange(SpringDayInThisRun::Instance().isEntryReported, true))
        ReportSpringEntryShown(SpringDay().ActivityId);
    return CreateFrom<SpringDayButtonController>(SpringDay().GetResFolder() + "/SpringDayButton", parent)->node;
}

void SpringDayButtonController::OnTap() { SpringDayMainController::Show(true); }

bool SpringDayNoticeController::TryShow() {
    // The order matters: while the event is closed the flag isn't touched, so the announcement is
    // still due if it opens later in the run.
    if (!SpringDay().IsActivityOpened() || std::exchange(SpringDayInThisRun::Instance().isAnnounced, true))
        return false;
    Show();
    return true;
}

void SpringDayNoticeController::Show() {
    OfSpring.Open<SpringDayNoticeController>("Notice");
    ReportSpringAnnounced(SpringDay().ActivityId);
}

void SpringDayNoticeController::OnPlay() {
    SpringDayMainController::Show(true);
    PopupManager::Instance().BreakPopupChecking();
    ReportSpringNoticeAccepted(SpringDay().ActivityId);
}

void SpringDayLoadingController::Cover(Function<void()> change) {
    AudioLogicManager::Instance().PlaySound("sfx_ui_transitions_begin4");
    if (Ref curtain = Draw<SpringDayLoadingController>(SpringDay().GetUIPath() + "/SpringDayLoading", change))
        curtain->AskToLift({});
}

void SpringDayDressUpConfirmController::PrivateAwake() {
    BindEvent("Root/Button/CancelButton", [this] { Close(); });
    BindEvent("Root/Button/ConfirmButton", &SpringDayDressUpConfirmController::OnConfirm);
}

void SpringDayDressUpConfirmController::OnConfirm() {
    for (const SpringDayRewardConfig& reward : SpringDayConfigManager::Instance().SpringDayRewardConfigs) {
        Ref<DecoItem> building = DecoWorld::ItemLib().Get(reward.rewardItemId);
        // An unknown id is skipped, and both the building and the node it stands on have to be
        // owned.
        if (building && building->IsOwned() && building->Node->IsOwned()) building->Node->ChangeItem(building->Id);
    }
    Close();
}

}  // namespace events::season_day
