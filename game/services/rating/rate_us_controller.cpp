/*
 * Turns the three buttons into one Answer, which saves, reports and closes. Opening the window
 * reports it and calls Prepare on the review manager, ahead of a possible OpenReview.
 */
#include "game/services/rating/rate_us_controller.h"

#include "game/ads/google_play_review_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace services {

void RateUsController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.rate, [this] { Answer(RatingAnswer::Rate); });
    BindEvent(view.later, [this] { Answer(RatingAnswer::Later); });
    BindEvent(view.close, [this] { Answer(RatingAnswer::Close); });
}

void RateUsController::OnOpenWindow(const UIWindowData&) {
    ReportRatingAsked();
    GooglePlayReviewManager::Instance().Prepare();
}

void RateUsController::Answer(RatingAnswer answer) {
    // Closing leaves Finished unset, so RateUsModel may ask again on a later day; Later ends the
    // asking just as Rate does.
    if (answer != RatingAnswer::Close) GetStorage<StorageGlobal>().RateUs.Finished = true;
    if (answer == RatingAnswer::Rate) GooglePlayReviewManager::Instance().OpenReview();
    ReportRatingAnswered(answer);
    PlayDisappearAnim([this] { Disappear(); });
}

}  // namespace services
