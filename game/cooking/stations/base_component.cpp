/*
 * Supplies the defaults that stations share: the timed-work methods raise an error that names the
 * node unless a station overrides them, while the two tap handlers play the optional swelling and
 * report that the tap did nothing.
 */
#include "game/cooking/stations/base_component.h"

#include "engine/base/error.h"
#include "game/core/debug_util.h"
#include "game/ui/animation_utils.h"

namespace cooking {
namespace {

[[noreturn]] void RefuseTimedWork(const BaseComponent& station) {
    throw Error(Format("Not implemented: {0} does no work over time", station.node->Path()));
}

}  // namespace

void BaseComponent::StartWork() { RefuseTimedWork(*this); }
bool BaseComponent::IsIdle() { RefuseTimedWork(*this); }
bool BaseComponent::IsWork() { RefuseTimedWork(*this); }
void BaseComponent::Pause() { RefuseTimedWork(*this); }
void BaseComponent::Resume() { RefuseTimedWork(*this); }
void BaseComponent::Tick(float) { RefuseTimedWork(*this); }

bool BaseComponent::OnBtnClick(bool doScale) {
    if (doScale) CommonUtils::DoScale(node, true);
    // Set rather than added to, so a single tap begins the count again at 1.
    ClickNumber = 1;
    return false;
}

bool BaseComponent::OnDoubleClick(bool doScale) {
    if (doScale) CommonUtils::DoScale(node, true);
    DebugUtil::Log("触发双击");
    return false;
}

}  // namespace cooking
