/*
 * Leads to the main window by a button and by an announcement, both made only while the event is
 * open. That it was announced is kept in memory alone.
 */
#include "game/events/season_day/summer/summer_day_notices.h"

#include "game/events/season_day/summer/summer_day_main_controller.h"
#include "game/ui/popup_manager.h"

namespace events::season_day {

struct SummerDayInThisRun : Singleton<SummerDayInThisRun> {
    bool isAnnounced = false;
};

Ref<Node> SummerDayButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!SummerDay().IsActivityOpened()) return nullptr;
    SummerDay().ReportEntryShown();
    return CreateFrom<SummerDayButtonController>(SummerDay().GetResFolder() + "/SummerDayButton", parent)->node;
}

void SummerDayButtonController::OnTap() { SummerDayMainController::Open(); }

bool SummerDayNoticeController::TryShow() {
    // The order matters: while the event is closed, exchange doesn't run, so the announcement
    // isn't used up.
    if (!SummerDay().IsActivityOpened() || std::exchange(SummerDayInThisRun::Instance().isAnnounced, true))
        return false;
    OfSummer.Open<SummerDayNoticeController>("Notice");
    return true;
}

void SummerDayNoticeController::OnPlay() {
    SummerDayMainController::Open();
    PopupManager::Instance().BreakPopupChecking();
}

}  // namespace events::season_day
