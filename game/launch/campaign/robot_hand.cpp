/*
 * Turns the robot's wishes into touches that a finger could make: a node is tapped only at a pixel
 * where the touch reaches it, and what lies outside a list's view is first dragged closer. Taps
 * and attempts to leave both call AboutToAct, touch, wait for the game to answer and then type if
 * a text field asks for it. Attempts to leave are counted by screen name, so repeated calls work
 * through different ways out.
 */
#include "game/launch/campaign/robot_hand.h"

#include "engine/base/log.h"
#include "engine/draw/display.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"
#include "engine/ui/scroll_view.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/launch/tour/tour_sight.h"

namespace launch {

namespace {

constexpr float SecondsForAnAnswer = 0.5f, SecondsToLeave = 1;
constexpr float LongestDragPixels = 200, LeastScrollPixels = 40;

Vec2 MiddleOnScreen(const Node& node) { return WorldToScreen(node.WorldCentre(), CameraOf(node)); }

// Goes left in steps of 40 pixels until nothing is hit: from 540, over a button that begins at
// 430, it stops at 420. Near the left edge it ends anyway, so the result may still lie on
// something.
Vec2 LeftOfButtons(Vec2 pixel) {
    while (!HitsAt(pixel).empty() && pixel.x > LeastScrollPixels) pixel.x -= LeastScrollPixels;
    return pixel;
}

// A Fixed window, or one on the Guide layer, counts only if it takes the touch in the middle of
// the screen.
bool IsInTheWay(const UIWindow& window) {
    if (window.WindowType() != UIWindowType::Fixed && window.WindowLayer() != UIWindowLayer::Guide) return true;
    Scratch<Ref<Node>> hits = HitsAt(Display::Current().Size() / 2);
    return !hits.empty() && hits.front()->IsBelow(window.node);
}

}  // namespace

// The highest canvas order wins, and of equal ones the first found. Null when no window is in the
// way.
Ref<UIWindow> WindowInFront() {
    Ref<UIWindow> front;
    for (Ref<Component> open : OpenWindows()) {
        Ref<UIWindow> window = As<UIWindow>(open.Get());
        if ((!front || window->WindowCanvas->order > front->WindowCanvas->order) && IsInTheWay(*window)) front = window;
    }
    return front;
}

Ref<Node> SystemSheet() { return Scene::Current().Find("StandIn"); }

// Callers dereference PixelThatReaches for these nodes without a check, so the list should be used
// before the scene changes.
List<Ref<Node>> ControlsInReach() {
    List<Ref<Node>> found;
    for (Ref<Node> root : Scene::Current().Roots())
        for (Ref<Control> control : root->AllBelow<Control>())
            if (control->IsLive() && control->IsUsable() && PixelThatReaches(*control->node))
                found.push_back(control->node);
    return found;
}

void RobotHand::TapAt(Vec2 pixel) {
    AboutToAct();
    phone.Tap(pixel);
    phone.Wait(SecondsForAnAnswer);
    TypeIfAsked();
}

// Only the choice between two saves asks for a certain word.
void RobotHand::TypeIfAsked() {
    if (!Input::Current().typist) return;
    Input::Current().ReportTyped(account::UIChooseTipController::ConfirmString);
    phone.Wait(SecondsForAnAnswer);
}

// True means that it touched something, not that the node was tapped: for an item out of reach
// only its list is dragged, and the tap is left to a later call.
bool RobotHand::Tap(Ref<Node> node) {
    if (!node || !node->IsActiveInHierarchy() || !IsTouchOn(*node)) return false;
    if (Ref<Control> control = node->Get<Control>(); control && !control->IsUsable()) return false;
    if (std::optional<Vec2> pixel = PixelThatReaches(*node)) {
        LogInfo("[campaign] taps " + node->Path());
        TapAt(*pixel);
        return true;
    }

    Ref<ScrollView> list = node->GetAbove<ScrollView>();
    std::optional<Vec2> middle = list ? PixelThatReaches(*list->node) : std::nullopt;
    // An item this close to the list's reachable pixel is not out of view, so scrolling wouldn't
    // help. False lets the caller try something else.
    if (!middle || (MiddleOnScreen(*node) - *middle).Length() < LeastScrollPixels) return false;
    DragBy(*middle, *middle - MiddleOnScreen(*node));
    return true;
}

bool RobotHand::Tap(TextView pathEnd) {
    return std::ranges::any_of(NodesEndingIn(pathEnd), [this](Ref<Node> node) { return Tap(node); });
}

// A finger on a bubble or a button moves nothing.
void RobotHand::DragTown(const Node& node) {
    Vec2 middle = Display::Current().Size() / 2, from = LeftOfButtons(middle), now = MiddleOnScreen(node);
    // At the town's edge it stays as high as it is, beneath the home screen's buttons.
    Vec2 free = LeftOfButtons({middle.x, now.y});
    DragBy(from, Vec2{free.x, middle.y} - now);
}

void RobotHand::DragBy(Vec2 from, Vec2 way) {
    // Shortens a long way but keeps its direction: (300, 400) is 500 long, so it is scaled by 0.4
    // to (120, 160). Up to 200 the factor is 1, and a way of no length doesn't divide by zero.
    phone.Drag(from, from + way * (LongestDragPixels / std::max(way.Length(), LongestDragPixels)));
}

void RobotHand::TryToLeave(Ref<Node> screen) {
    List<Ref<Node>> buttons = ControlsInReach();
    // Stable, so that buttons of equal rank keep their order and the counter below moves on to
    // another one at the next call.
    std::ranges::stable_sort(buttons, {}, [](Ref<Node> button) { return RankAsWayOut(*button); });
    List<Vec2> ways;
    for (Ref<Node> button : buttons) ways.push_back(*PixelThatReaches(*button));
    // A touch beside it comes before the buttons that don't say that they close anything.
    auto others = std::ranges::count_if(buttons, [](Ref<Node> button) { return IsNamedAsWayOut(*button); });
    ways.insert(ways.begin() + others, Vec2{1, 1});

    Text name = screen ? screen->Name() : Text("");
    // With two named ways out and one other button there are four ways, and the count runs from 0
    // to 4: back key, the two named ones, the corner, the other button, then the back key again.
    int way = triesToLeave[name]++ % (ways.size() + 1);
    AboutToAct();
    LogInfo("[campaign] leaves " + name);
    way == 0 ? phone.PressBack() : phone.Tap(ways[way - 1]);
    phone.Wait(SecondsToLeave);
    TypeIfAsked();
}

}  // namespace launch
