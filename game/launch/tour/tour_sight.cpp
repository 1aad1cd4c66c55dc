/*
 * Answers what is up, what is hidden and where a touch gets through, from the live scene and the
 * window manager. It keeps no state, so an answer holds only for the moment in which it was asked.
 * The search for a way out builds on the rest: it gathers open windows, ranks their buttons by
 * name and takes the best one that a touch reaches.
 */
#include "game/launch/tour/tour_sight.h"

#include "engine/base/strings.h"
#include "engine/draw/display.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/drawing.h"
#include "engine/ui/screen_points.h"
#include "game/second_game/views/brenvik_transition.h"
#include "game/ui/transitions/curtain_window.h"
#include "game/ui/ui_manager.h"

namespace launch {

namespace {

// What the names of buttons that close a window contain, the surest first.
constexpr TextView WordsOfLeaving[] = {"close",    "cancel", "back",    "skip",  "later",
                                       "continue", "ok",     "confirm", "claim", "exit"};
// Covers the first five words above, "close" to "later"; a word inserted among them has to raise
// it.
constexpr int WordsThatOnlyLeave = 5;

Ref<UIWindow> AsWindow(Ref<Component> component) { return As<UIWindow>(component.Get()); }

bool IsTouched(const Node& node, Vec2 pixel) {
    Scratch<Ref<Node>> hits = HitsAt(pixel);
    return !hits.empty() && hits.front()->IsBelow(&node);
}

void CollectEndingIn(Ref<Node> node, TextView name, const Text& end, List<Ref<Node>>& found) {
    if (!node->IsActive()) return;
    // The slash in front makes the match begin at a whole name: "/Shop/Buy" ends "/Root/Shop/Buy"
    // but not "/Root/BigShop/Buy". It also lets a root match by itself.
    if (node->Name() == name && ("/" + node->Path()).View().ends_with(end.View())) found.push_back(node);
    for (Ref<Node> child : node->Children()) CollectEndingIn(child, name, end, found);
}

}  // namespace

bool IsUp(Ref<Component> shown) {
    if (!shown || !shown->IsLive()) return false;
    Ref<UIWindow> window = AsWindow(shown);
    return !window || window->IsWindowOpened();
}

Ref<Component> FindShown(const ComponentType& type) {
    Ref<Component> found;
    Scene::Current().VisitAll([&](Component* component) {
        // Types are compared by address, so a derived one isn't found. Of several that are up, the
        // last visited wins.
        if (&component->Type() == &type && IsUp(component)) found = component;
    });
    return found;
}

List<Ref<Component>> OpenWindows() {
    List<Ref<Component>> open;
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows())
        if (IsUp(window)) open.push_back(window);
    return open;
}

Text WhatIsOpen() {
    Text names;
    for (Ref<Component> window : OpenWindows()) names = names + " " + window->Type().name;
    return names.IsEmpty() ? Text("no window is open") : "open:" + names;
}

bool HasOpenScreen() {
    auto isScreen = [](Ref<Component> window) { return AsWindow(window)->WindowType() == UIWindowType::FullScreen; };
    return std::ranges::any_of(OpenWindows(), isScreen);
}

bool IsBehindCurtain(Ref<Component> lookedAt) {
    auto hides = [&](Ref<Component> window) {
        return window != lookedAt && dynamic_cast<CurtainWindow*>(window.Get());
    };
    return second_game::BrenvikTransition::IsShowing() || std::ranges::any_of(OpenWindows(), hides);
}

bool IsInSight(Ref<Component> window) {
    return IsUp(window) && !Drawing::Current().IsAwaited(*window->node) && !IsBehindCurtain(window);
}

Ref<Component> PopupInTheWay() {
    List<Ref<Component>> open = OpenWindows();
    // The open windows are passed as `below`, so only the popup's own buttons are considered.
    for (Ref<Component> window : open)
        if (AsWindow(window)->WindowType() == UIWindowType::Popup && NextButtonToLeave(window, open, {})) return window;
    return nullptr;
}

// For "Shop/Buy" the name sought is "Buy". Without a slash, rfind gives npos, and adding 1 wraps
// to 0, so the whole path is the name.
List<Ref<Node>> NodesEndingIn(TextView path) {
    List<Ref<Node>> found;
    for (Ref<Node> root : Scene::Current().Roots())
        CollectEndingIn(root, path.substr(path.rfind('/') + 1), "/" + Text(path), found);
    return found;
}

std::optional<Vec2> PixelThatReaches(const Node& node) {
    Vec2 pixel = WorldToScreen(node.WorldCentre(), CameraOf(node)), screen = Display::Current().Size();
    if (pixel.x < 0 || pixel.y < 0 || pixel.x >= screen.x || pixel.y >= screen.y) return std::nullopt;
    return IsTouched(node, pixel) ? std::optional(pixel) : std::nullopt;
}

// "CloseButton" gives 0, "OkButton" 6 and "PlayButton" 10, the number of words, as none fits. A
// word counts anywhere in the name, so "BookButton" gives 6 too, and a name with two of the words
// gets the lower rank.
int RankAsWayOut(const Node& button) {
    Text name = ToLower(button.Name());
    auto isInName = [&](TextView word) { return name.View().find(word) != TextView::npos; };
    return int(std::ranges::find_if(WordsOfLeaving, isInName) - std::begin(WordsOfLeaving));
}

bool IsCloseButton(const Node& button) { return RankAsWayOut(button) < WordsThatOnlyLeave; }
bool IsNamedAsWayOut(const Node& button) { return RankAsWayOut(button) < std::ssize(WordsOfLeaving); }

Ref<Node> NextButtonToLeave(Ref<Component> window, const List<Ref<Component>>& below, const List<Ref<Node>>& tried) {
    List<Ref<Component>> windows = OpenWindows();
    windows.RemoveIf([&](Ref<Component> open) { return open == window || below.Contains(open); });
    // Comes last, so that on equal rank a button of a window outside `below` wins over one of its
    // own.
    windows.push_back(window);
    Ref<Node> best;
    for (Ref<Component> each : windows) {
        for (Ref<Button> button : each->node->AllBelow<Button>()) {
            if (best && RankAsWayOut(*best) <= RankAsWayOut(*button->node)) continue;
            if (button->IsUsable() && !tried.Contains(button->node) && PixelThatReaches(*button->node))
                best = button->node;
        }
    }
    // A button without a word of leaving in its name still counts, at the worst rank, so null
    // means that no untried, usable button is in reach.
    return best;
}

}  // namespace launch
