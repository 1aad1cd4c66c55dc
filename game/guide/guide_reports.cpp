/*
 * Sends guide events to analytics, one looked up by its name and one fixed.
 */
#include "game/guide/guide_reports.h"

#include "game/analytics/bi_util.h"
#include "game/core/debug_util.h"

namespace guide {

void ReportNamedEvent(const Text& name) {
    try {
        GameEventType type{};
        if (!name.IsEmpty() && BiUtil::TryParseGameEventType(name, type)) BiUtil::SendGameEvent(type);
    } catch (const Error& error) {
        // The error stops here, so that FinishCurrent can still mark its guide as finished.
        DebugUtil::LogError("Guide BI Exception:{0}", error.Message());
    }
}

void ReportUpgradeGuideNeedless() { BiUtil::SendGameEvent(GameEventType::GameEventFteUpgradeCooker1HighlightExp); }

}  // namespace guide
