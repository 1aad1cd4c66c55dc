/*
 * Watches ad buttons and reports the moment at which one turns from not offered to offered. Attach
 * puts a monitor on the button and registers it with AdLogicManager, which then drives Check until
 * Destroyed takes it off the list. Check joins the state of the button, the subclass's IsOffered
 * and the caller's own check into one answer, and compares it with the last one kept in
 * validShould. Only a change from false to true reaches the subclass's Report and the total count.
 */
#include "game/ads/rules/placement_monitors.h"

#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/scene/engine.h"
#include "engine/ui/button.h"
#include "engine/ui/group.h"
#include "engine/ui/screen_points.h"
#include "game/ads/rules/ad_reports.h"
#include "game/core/debug_util.h"
#include "game/ui/camera_manager.h"

namespace ads {

constexpr double LeastSecondsBetweenLooks = 0.1;

template <class Monitor>
void AdPlacementMonitor::Attach(Ref<Node> button, TextView placementId, Function<bool()> customCheck) {
    // A second binding is refused and leaves the first placement and check in force.
    if (button->Get<Monitor>()) return DebugUtil::LogError("$已经绑定了");
    AdPlacementMonitor& monitor = *button->Add<Monitor>();
    AdLogicManager::Instance().RegisterPlacementMonitor(&monitor);
    monitor.placementId = placementId;
    monitor.customCheck = customCheck;
    // Both faults are only logged and the monitor stays registered; Check then returns early for
    // it and reports nothing.
    if (placementId.empty()) DebugUtil::LogError("placementId为无效值");
    if (!button->Get<Button>()) DebugUtil::LogError("需要绑定在button上");
}

// Existing is used rather than Instance because the logic may already be gone when the button is
// destroyed.
void AdPlacementMonitor::Destroyed() {
    if (AdLogicManager* logic = AdLogicManager::Existing()) logic->UnregisterPlacementMonitor(this);
}

void AdPlacementMonitor::Check() {
    double now = Engine::Current().clock.realTime;
    // After a look at 5.00 s a call at 5.06 s is skipped, and one at 5.15 s looks again.
    if (now - lastCheckTime <= LeastSecondsBetweenLooks) return;
    lastCheckTime = now;
    Ref<Button> button = node->Get<Button>();
    if (placementId.IsEmpty() || !button) return;

    // The cheap tests of the button come first and the caller's check last, so that it runs only
    // when the others hold. A missing check counts as passed.
    bool isValid = button->IsLive() && button->interactable && IsInteractable(*node) && IsOffered() &&
                   (!customCheck || customCheck());
    // The new answer is stored whatever it is. The answers no, yes, yes, no, yes give two reports,
    // at the first and the last yes.
    if (std::exchange(validShould, isValid) || !isValid) return;
    Report();
    ++AdLogicManager::Instance().ValidShouleTotalCnt;
}

void AdRewardedVideoPlacementMonitor::Bind(Ref<Node> button, TextView placementId, Function<bool()> customCheck) {
    Attach<AdRewardedVideoPlacementMonitor>(button, placementId, customCheck);
}

bool AdRewardedVideoPlacementMonitor::IsOffered() const {
    Vec2 point = WorldToScreen(node->Position(), CameraManager::UICamera());
    Vec2 screen = Display::Current().Size();
    // The centre must lie strictly inside the screen, so a button scrolled away isn't offered.
    // ShouldShowRV is asked without reporting, as this look is repeated many times a second.
    return point.x > 0 && point.x < screen.x && point.y > 0 && point.y < screen.y &&
           AdLogicManager::Instance().ShouldShowRV(placementId, false);
}

void AdRewardedVideoPlacementMonitor::Report() const {
    ReportVideoOffered(placementId);
    DebugUtil::Log("曝光检测 激励广告位：{0} 曝光一次", placementId);
}

void AdOfferWallPlacementMonitor::Bind(Ref<Node> button, TextView placementId, Function<bool()> customCheck) {
    Attach<AdOfferWallPlacementMonitor>(button, placementId, customCheck);
}

void AdOfferWallPlacementMonitor::Report() const {
    ReportOfferWallOffered(placementId);
    DebugUtil::Log("曝光检测 offerwall广告位：{0} 曝光一次", placementId);
}

}  // namespace ads
