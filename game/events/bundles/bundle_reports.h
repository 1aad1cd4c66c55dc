// What analytics are told of the bundle events.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/live/activity_entity.h"

namespace events::bundles {

// Once a day.
inline void ReportEntryShown(CommonOpsEventType type, const ActivityEntity& event, Saved<int>& lastDay) {
    // OnceADay gets the saved day by reference, so each event must hand in a day of its own; a
    // shared one would let one event silence another.
    if (ActivityEntity::OnceADay(lastDay))
        BiUtil::SendCommonOpsEvent(type, CommonOpsEventAction::ShowEntry, event.ActivityId, {});
}

// Carries no bundle id, unlike the three below.
inline void ReportSpecialBundleTapped(const ActivityEntity& event) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Sale, CommonOpsEventAction::Play, event.ActivityId, {});
}

inline void ReportFreeStepTaken(const ActivityEntity& event, int bundleId) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::StepBundle, CommonOpsEventAction::Reward, event.ActivityId,
                               {ToText(bundleId)});
}

// Called after the box has grown, so bundleId is the new bundle's.
inline void ReportBoxUpgraded(const ActivityEntity& event, int bundleId) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::UpgradeBundle, CommonOpsEventAction::Progress, event.ActivityId,
                               {ToText(bundleId)});
}

// Sent before the purchase starts, so it counts the wish to buy and not a payment.
inline void ReportBoxWanted(const ActivityEntity& event, int bundleId) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::UpgradeBundle, CommonOpsEventAction::Purchase, event.ActivityId,
                               {ToText(bundleId)});
}

}  // namespace events::bundles
