// What a step of the town's tutorials points at, by its kind, and what its end does.
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/follow_target_base.h"
#include "game/home/world_guide/world_guide_manager.h"
#include "game/ui/home_screen.h"
#include "game/ui/notice_controller.h"
#include "game/ui/ui_root.h"

namespace home {

namespace world_guide {

using namespace WorldGuideStartActionType;

// Gives a list of its own, so that closing a window while walking it can't disturb the manager's
// map.
static List<Ref<UIWindow>> OpenWindows() {
    List<Ref<UIWindow>> open;
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows())
        if (window && window->IsWindowOpened()) open.push_back(window);
    return open;
}

static Ref<UIWindow> WindowAt(TextView path) {
    for (Ref<UIWindow> window : OpenWindows())
        if (window->WindowName == path) return window;
    return nullptr;
}

// Screens that a step may lie over, by path: "Map3/UpgradeCooker" stays, as does a notice that
// asks for a high sorting order.
static bool StaysForGuide(UIWindow& window) {
    TextView path = window.WindowName;
    if (path.starts_with("UIWorld/UIWorldMain") || path == "UIStory/UIStory") return true;
    if (path.find("Map") != TextView::npos && path.ends_with("/UpgradeCooker")) return true;
    auto* notice = dynamic_cast<NoticeController*>(&window);
    return notice && notice->Data.IsHighSortingOrder;
}

// With nothing spared, each open window closes unless StaysForGuide keeps it. The pointer is
// tested again because closing one window may take a later one in the list with it.
static void ClosePopups(TextView spared = {}) {
    for (Ref<UIWindow> window : OpenWindows())
        if (window && window->WindowName != spared && !StaysForGuide(*window)) window->Disappear();
}

// For these kinds ActionParm1 is the window's path and ActionParm2 the object in it. The others
// that reach PointIntoWindow use the node that their trigger handed in.
static bool PointsIntoWindow(const WorldGuideStep& step) {
    return step.ActionType == SCREEN_UI || step.ActionType == SPIN_BET;
}

}  // namespace world_guide

Routine WorldGuideManager::OnStepBegan() {
    using namespace world_guide;
    co_await EndOfFrame();
    co_await Seconds(step.DelayStartTime);
    if (step.ActionType == OPEN_TARGET_UI) {
        UIManager::OPEN_WINDOW_WITH_PATH(step.ActionParm1);
        // No tap is awaited here: the next Update ends the step and goes on.
        isStepFinished = true;
    } else if (step.ActionType == BUILDING_POINT) {
        co_await PointAtBuilding();
    } else if (step.ActionType == WORLD_UI) {
        // The kinds with a method of their own are tested before the range below, which takes
        // whatever is left between its two bounds.
        PointAtBubble();
    } else if (step.ActionType > NONE && step.ActionType < OPEN_TARGET_UI) {
        co_await PointIntoWindow();
    } else {
        PointAt(nullptr);
        Say();
    }
}

Routine WorldGuideManager::PointIntoWindow() {
    co_await EndOfFrame();
    Ref<Node> target = TransformForGuide;
    if (world_guide::PointsIntoWindow(step)) {
        world_guide::ClosePopups(step.ActionParm1);
        Ref<UIWindow> window = world_guide::WindowAt(step.ActionParm1);
        stepTarget = window;
        target = window ? window->FindObj(step.ActionParm2) : nullptr;
        // With the window closed or the object not found there is nothing to tap, so the whole
        // chain ends here and is saved as done.
        if (!target) co_return OnGuideEnded();
    }
    PointAt(target);
    // The pointer already shows during this wait, but taps don't count until Say sets canResponse.
    if (!step.DialogKey.IsEmpty()) co_await Seconds(step.NpcDelayTimeSay);
    Say();
}

void WorldGuideManager::PointAtBubble() {
    world_guide::ClosePopups();
    for (Ref<FollowTargetBase> bubble : UIRoot::Instance().mWorldUIRoot->AllBelow<FollowTargetBase>()) {
        // An ActionParm2 that is no number gives an empty optional, which equals no id, so no
        // bubble fits.
        bool isOfNode = bubble->GetNode() && bubble->GetNode()->Id == ParseInt(step.ActionParm2);
        // Instances carry the template's name with a suffix: "Bubble" in the table finds
        // "Bubble(Clone)". If several fit, the last one is kept.
        if (isOfNode && bubble->node->Name() == step.ActionParm1 + "(Clone)") stepTarget = bubble;
    }
    PointAt(stepTarget ? stepTarget->node : nullptr);
    Say();
}

Routine WorldGuideManager::PointAtBuilding() {
    world_guide::ClosePopups();
    TaskSource<> arrival;
    DecoManager::Current()->CurrentWorld->FocusNode(ParseInt(step.ActionParm1).value_or(0),
                                                    [arrival] { arrival.Finish(); });
    // Pointing waits until the world reports that the focus is done. Should the chain be cleaned
    // up meanwhile, Clean stops this routine.
    co_await arrival.GetTask();
    PointAt(nullptr);
    Say();
}

// Without a target, at the middle of the screen.
void WorldGuideManager::PointAt(Ref<Node> target) const {
    // StartSubStep switches this node on, and it stays on through the delays until the step has
    // something to point with.
    guideTouch->SetActive(false);
    Vec2 center = target ? widgets.mask->PointOf(*target) : Vec2();
    if (step.HasMask) {
        widgets.mask->ChangeTarget(center, step.HoleRadius, step.HoleGradient, false);
        // Only one of the two circles shows. With mask and arrow it is the mask's, with an arrow
        // alone the arrow's, and with a mask alone there is none.
        widgets.mask->SetCircleVisible(step.HasArrow);
    }
    if (!step.HasArrow) return;
    widgets.arrow->node->SetLocalPosition({float(step.OffsetX), float(step.OffsetY), 0});
    widgets.arrow->TurnFinger(-float(step.Rotation));
    widgets.arrow->PointTo(center, step.HoleRadius, false);
    widgets.arrow->SetCircleVisible(!step.HasMask);
}

void WorldGuideManager::Say() {
    if (!step.DialogKey.IsEmpty()) Speaker().NpcSay(step.DialogKey, PointOfRow(step.DialogPos), true);
    // Set for a step without dialogue too, or no tap could ever finish it.
    canResponse = true;
}

void WorldGuideManager::DoStepEndCallback() {
    using namespace world_guide;
    // Only steps that found a window or bubble get here with a target, so a building step's
    // ActionParm3 has no effect.
    if (stepTarget && !step.ActionParm3.IsEmpty()) {
        // "Common/UINewWorld" with "OnBtnGo" gives "UINewWorldController.OnBtnGo", which must be a
        // key of Operations. Any other name is logged and nothing is called.
        Text name = Format("{0}Controller.{1}", Split(step.ActionParm1, "/").back(), step.ActionParm3);
        if (const Operation* operation = Operations.Find(name))
            (*operation)(stepTarget, step.ActionParm4);
        else
            DebugUtil::LogError("A guide may not call {0}", name);
    }
    if (std::optional<int> nodeId = ParseInt(step.ActionParm1); nodeId && step.ActionType == BUILDING_POINT)
        DecoManager::Current()->GuideTapBuildingPoint(*nodeId);
    // The list is emptied before the actions run, so they can add new ones, or clean up the chain,
    // without changing the list being walked.
    for (const Function<void()>& action : std::exchange(GuideExecuteActions, {})) action();
}

bool WorldGuideManager::IsConflictUIExits() const {
    List<Text> paths = Split(step.ConflictUI, ",", EmptyPieces::Drop);
    // A step that names no windows conflicts with none, not even with the two added below.
    if (paths.empty()) return false;
    for (const char* always : {"RateUs/RateUs", "UICommon/FBLike"}) paths.push_back(always);
    return std::ranges::any_of(paths, [](const Text& path) { return bool(world_guide::WindowAt(path)); });
}

}  // namespace home
