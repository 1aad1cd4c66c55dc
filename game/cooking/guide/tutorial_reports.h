// What analytics are told of the tutorials within a level and over the windows. Most steps tell nothing.
#pragma once

#include "game/core/events/cooking_events.h"

namespace cooking {

struct WorldGuideDataQV3;

// With the event that has started the tutorial.
void ReportLevelStepBegun(int stepId, int levelId, const GuideGameEvent& trigger);
void ReportLevelStepEnded(int stepId, int levelId, const GuideGameEvent& trigger);
void ReportLevelTutorialEnded(int groupId);

void ReportGuideStepShown(const WorldGuideDataQV3& step);
void ReportGuideStepPressed(const WorldGuideDataQV3& step);

}  // namespace cooking
