/*
 * Opens, orders and closes the game's windows, at most one of each type. The cache holds windows
 * by type, including closed ones kept for later; stack holds them in order of opening, and layered
 * from lowest to highest. Open takes a window from the cache or creates it, then Push pauses or
 * replaces the full-screen window, numbers the canvases and starts the new one. Closing resumes
 * the full-screen window once it is on top again. Since a window can vanish without notice,
 * references are tested with IsWindowGone before use.
 */
#include "game/ui/ui_manager.h"

#include "engine/ui/canvas.h"
#include "game/core/debug_util.h"
#include "game/ui/ui_root.h"

namespace ui {

namespace {

constexpr int OrderBelowWindows = 2;

// Anybody may destroy a window's node without asking the manager.
bool IsWindowGone(Ref<UIWindow> window) { return !window || window->node->IsDoomed(); }

// CurtainWindow is in the Loading layer, so a curtain survives the change of scene that it hides.
bool OutlastsOtherWindows(const UIWindow& window) {
    return window.WindowLayer() == UIWindowLayer::Notice || window.WindowLayer() == UIWindowLayer::Loading;
}

// It covers nothing, and may never be closed.
bool OnlyFloats(const UIWindow& window) {
    return window.WindowType() == UIWindowType::Fixed && window.WindowLayer() == UIWindowLayer::Guide;
}

}  // namespace

// --- opening ---------------------------------------------------------------------------------------------------------

Ref<UIWindow> UIManager::OPEN_WINDOW_WITH_PATH(TextView uipath, const UIWindowData& data, bool snap) {
    // "Common/TipTextBubble" gives "TipTextBubbleController". Without a slash, rfind returns npos,
    // and npos + 1 wraps to 0, so the whole path is the name.
    const ComponentType* type = ComponentType::Find(Text(uipath.substr(uipath.rfind('/') + 1)) + "Controller");
    return type ? Instance().Open(*type, uipath, data, snap, NoForcedOrder) : nullptr;
}

Ref<UIWindow> UIManager::Open(const ComponentType& type, TextView path, const UIWindowData& data, bool snap,
                              int forcedOrder) {
    // A window still on its way out finishes that first. This may destroy it, so the next line
    // asks the cache again.
    if (Ref<UIWindow> leaving = Cached(type)) leaving->FinishLeaving();
    Ref<UIWindow> window = CachedOrNew(type, path);
    if (!window) return nullptr;
    // Clears out windows destroyed from outside, so that the search below meets none of them.
    ForgetDestroyed();
    // A window already on the stack isn't pushed again: it keeps its place and doesn't get the new
    // data. The caller still receives it, and a forced order still applies.
    if (std::ranges::any_of(stack, [&](Ref<UIWindow> open) { return open->Equals(*window); })) {
        DebugUtil::LogError("同一个UI打开两次，检查逻辑是否有问题");
    } else {
        Push(window, data, snap);
    }
    // Comes after Push, whose Renumber would overwrite the order. The window is tested again,
    // because its own opening code may have destroyed it.
    if (window && forcedOrder != NoForcedOrder) window->WindowCanvas->order = forcedOrder;
    return window;
}

Ref<UIWindow> UIManager::Cached(const ComponentType& type) const {
    Ref<UIWindow> window = cachedWindows.Get(&type);
    return IsWindowGone(window) ? nullptr : window;
}

Ref<UIWindow> UIManager::CachedOrNew(const ComponentType& type, TextView path) {
    if (Ref<UIWindow> cached = Cached(type)) return cached;
    Ref<UIWindow> window = UIRoot::Instance().CreateWindow(path, type);
    if (!window) {
        DebugUtil::LogError("Create ui fail: {0}", path);
        return nullptr;
    }
    window->WindowName = path;
    return cachedWindows[&type] = window;
}

void UIManager::Push(Ref<UIWindow> window, const UIWindowData& data, bool snap) {
    if (window->WindowType() == UIWindowType::FullScreen) {
        // The new window is in the cache by now, so CloseAll has to be told to spare it.
        CloseAll(window);
        fullScreenWindow = window;
        window->Pausing = window->OnSnaping = false;
    } else if (window->WindowLayer() != UIWindowLayer::Guide) {
        // A window in the Guide layer lets the full-screen window run on. InternalCloseWindow
        // makes the same distinction before it resumes.
        PauseFullScreen(window, snap);
    }
    // Entered and numbered before OpenWindow, so that a window opened from within that call comes
    // later on the stack.
    stack.push_back(window);
    Renumber(window);
    window->OpenWindow(data);
}

void UIManager::PauseFullScreen(Ref<UIWindow> above, bool snap) {
    // Pausing stays set while popups pile up, so only the first of them calls OnPause or OnSnap.
    if (IsWindowGone(fullScreenWindow) || fullScreenWindow->Pausing) return;
    fullScreenWindow->Pausing = true;
    // Remembered for the resume, which answers OnSnap with OnRestoreSnap and OnPause with
    // OnResume.
    fullScreenWindow->OnSnaping |= snap;
    snap ? fullScreenWindow->OnSnap(above) : fullScreenWindow->OnPause(above);
}

// The opened window becomes the highest of its layer.
void UIManager::Renumber(Ref<UIWindow> opened) {
    layered.RemoveIf([&](Ref<UIWindow> window) { return window == opened || IsWindowGone(window); });
    auto isHigher = [&](Ref<UIWindow> window) { return window->WindowLayer() > opened->WindowLayer(); };
    // The list ascends by layer, so the place before the first higher layer is the top of the
    // window's own.
    layered.insert(std::ranges::find_if(layered, isHigher), opened);
    int order = OrderBelowWindows;
    for (Ref<UIWindow> window : layered) {
        int jump = window->JumpOrder();
        // A jump above the running order replaces it, any other is added. Starting from 2, jumps
        // of 1, 1 and 9000 give 3, 4 and 9000, and another 9000 would give 18000.
        order = order < jump ? jump : order + jump;
        window->WindowCanvas->sortingLayer = Text("Default");
        window->WindowCanvas->order = order;
    }
    DebugUtil::Log("{0} sibling index is {1}", opened->WindowName, opened->node->SiblingIndex());
}

// --- closing ---------------------------------------------------------------------------------------------------------

bool UIManager::InternalCloseWindow(const ComponentType& windowType, bool destroy, bool resumeFullWindow) {
    Ref<UIWindow> window = Cached(windowType);
    if (!window) return false;
    // Read before the close, which may destroy the window.
    bool hasPaused = window->WindowLayer() != UIWindowLayer::Guide;
    window->Internal_CloseWindow(destroy);
    stack.Remove(window);
    // Otherwise the window stays in the cache, where the next Open of its type finds it.
    if (destroy) Forget(window);
    if (resumeFullWindow && hasPaused) ResumeFullScreenIfOnTop();
    return true;
}

void UIManager::ClearAllWindows() {
    CloseAll(nullptr);
    fullScreenWindow = nullptr;
}

// The scene changes under them, so no picture stays behind, and none is heard to close.
void UIManager::CloseAll(Ref<UIWindow> kept) {
    for (const ComponentType* type : cachedWindows.Keys()) {
        // Looked up anew for every key, since closing one window may have destroyed another.
        Ref<UIWindow> window = Cached(*type);
        if (!window || (kept && window->Equals(*kept)) || OutlastsOtherWindows(*window)) continue;
        window->fadesOut = window->isPlayDefaultCloseAudio = false;
        window->Internal_CloseWindow(true);
        Forget(window);
    }
}

void UIManager::Forget(Ref<UIWindow> window) {
    stack.Remove(window);
    layered.Remove(window);
    cachedWindows.RemoveIf([&](const Windows::Entry& entry) { return entry.value == window; });
}

void UIManager::ForgetDestroyed() {
    cachedWindows.RemoveIf([](const Windows::Entry& entry) { return IsWindowGone(entry.value); });
    // A popup destroyed without being closed has resumed nobody, so this makes up for it.
    if (stack.RemoveIf(IsWindowGone) > 0) ResumeFullScreenIfOnTop();
}

void UIManager::ResumeFullScreenIfOnTop() {
    Ref<UIWindow> top;
    // Finds the last window that doesn't merely float. A vanished one counts as well, since
    // OnlyFloats can't be asked about it, and holds the resume back until it is off the stack.
    for (Ref<UIWindow> window : stack)
        if (IsWindowGone(window) || !OnlyFloats(*window)) top = window;
    if (IsWindowGone(fullScreenWindow) || top != fullScreenWindow) return;
    // exchange lets a pause be answered by one resume, even if several windows close in the same
    // frame.
    if (std::exchange(fullScreenWindow->Pausing, false)) Start(ResumeAtEndOfFrame(fullScreenWindow));
}

// Not before, since the next popup often opens in the frame in which one closes.
Routine UIManager::ResumeAtEndOfFrame(Ref<UIWindow> paused) {
    co_await EndOfFrame();
    // By the end of the frame the window may be gone, replaced by another, or paused again by a
    // new popup.
    if (IsWindowGone(paused) || paused != fullScreenWindow || paused->Pausing) co_return;
    std::exchange(paused->OnSnaping, false) ? paused->OnRestoreSnap() : paused->OnResume();
}

// --- the back key ----------------------------------------------------------------------------------------------------

bool UIManager::Back() {
    Ref<UIWindow> highest;
    for (Ref<UIWindow> window : layered) {
        if (IsWindowGone(window) || window->WindowType() != UIWindowType::Popup) continue;
        if (!window->node->IsActive()) continue;  // it has stepped aside
        // Compares the canvas orders and not the places in layered, because a forced order can
        // differ from them. Of two equal orders the later one wins.
        if (!highest || *window->WindowCanvas->order >= *highest->WindowCanvas->order) highest = window;
    }
    // False if no active popup is there or the highest one doesn't take the key.
    return highest && highest->OnBack();
}

}  // namespace ui
