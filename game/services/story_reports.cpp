/*
 * Sends one analytics event per call and keeps no state; where an outcome chooses the event, its
 * enum value is the index into a small array.
 */
#include "game/services/story_reports.h"

#include "game/analytics/bi_util.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace services {

void ReportStoryEnded(const TableStory& firstStep, int skippedStep) {
    BiUtil::SendStoryEvent(firstStep.id, skippedStep, firstStep.triggerPosition);
}

void ReportStoryListOpened() { BiUtil::SendGameEvent(GameEventType::GameEventOpenStorysummary); }

void ReportIntroStarted() { BiUtil::SendGameEvent(GameEventType::GameEventFteAnimationStart, "1"); }

void ReportIntroEnded(IntroEnd how) {
    using enum GameEventType;
    // In the order of IntroEnd: Skipped is 1 and picks GameEventFteAnimationSkip. A new outcome
    // needs its entry at the same place, or the index runs past the end.
    constexpr GameEventType Reports[] = {GameEventFteAnimationFinished, GameEventFteAnimationSkip,
                                         GameEventFteAnimationFailed};
    BiUtil::SendGameEvent(Reports[int(how)]);
}

void ReportRatingAsked() {
    int lastLevel = GetStorage<StorageCook>().LastLevel;
    BiUtil::SendGameEvent(GameEventType::GameEventRateUsPop, ToText(lastLevel), {}, {}, {}, {}, 0, /*isAuto=*/true);
}

void ReportRatingAnswered(RatingAnswer answer) {
    using enum GameEventType;
    // In the order of RatingAnswer, so Later, which is 1, sends GameEventRateUs4.
    constexpr GameEventType Reports[] = {GameEventRateUs5, GameEventRateUs4, GameEventRateUsClose};
    BiUtil::SendGameEvent(Reports[int(answer)]);
}

}  // namespace services
