// What analytics are told of the stories, the intro and the request for a rating.
#pragma once

#include "game/config/tables/story_tables.h"

namespace services {

// 0 for one that was played to its end.
void ReportStoryEnded(const TableStory& firstStep, int skippedStep);
void ReportStoryListOpened();

enum class IntroEnd { Finished, Skipped, Failed };
void ReportIntroStarted();
void ReportIntroEnded(IntroEnd how);

enum class RatingAnswer { Rate, Later, Close };
void ReportRatingAsked();
void ReportRatingAnswered(RatingAnswer answer);

}  // namespace services
