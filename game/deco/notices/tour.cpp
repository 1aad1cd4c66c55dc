/*
 * Registers three stops of the tour, each of which goes home first and then opens one notice with
 * sample data and empty callbacks.
 */
#include "game/ui/tour.h"

#include "game/deco/deco_area.h"
#include "game/deco/deco_world.h"
#include "game/deco/notices/area_notices.h"
#include "game/deco/notices/ui_world_build_short_notice_controller.h"

namespace deco {

TOUR_STOP(NoticeAreaDownload, NoticeDownloadAreaController) {
    tour.Home();
    NoticeDownloadAreaController::Open()->SetData(102, {}, {}, true);
}

TOUR_STOP(NoticeAreaFinished, NoticeOldAreaFinishedController) {
    tour.Home();
    // Uses the real row of area 101, so the library has to hold that area by then.
    NoticeOldAreaFinishedController::Open()->SetData(DecoWorld::AreaLib().Get(101)->Config, {});
}

TOUR_STOP(NoticeBuildShort, UIWorldBuildShortNoticeController) {
    using Notice = UIWorldBuildShortNoticeController;
    tour.Home();
    Notice::Open()->SetData(Notice::NoticeType::HomeCoin, true, {}, {});
}

}  // namespace deco
