// Opens, stacks and closes windows. There is at most one of each class; its path is that of its template below
// content/Prefabs/UI/.
//
//     UIManager::OpenWindow<ShopController>("Shop/Shop", ShopData{.tab = 2});
//     UIManager::CloseWindow<ShopController>();
//
// A full-screen window takes the place of all others. It is paused while any but a guide's window lies above it.
#pragma once

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/scene/routine.h"
#include "game/core/singletons.h"
#include "game/ui/ui_window.h"

namespace ui {

class UIManager : public Manager<UIManager> {
    COMPONENT(UIManager)
public:
    static constexpr int NoForcedOrder = -1;
    using Windows = Map<const ComponentType*, Ref<UIWindow>>;

    // None when its template is missing. One that is open already is answered as it is, and doesn't get the data. With
    // `snap` the full-screen window is told OnSnap in place of OnPause. A forced order lasts until the next opening.
    template <class T>
    static Ref<T> OpenWindow(TextView uipath, const UIWindowData& data = {}, bool snap = false,
                             int forceSortingOrder = NoForcedOrder) {
        return static_cast<T*>(Instance().Open(T::componentType, uipath, data, snap, forceSortingOrder).Get());
    }
    // The class is named after the path's last part: "Shop/Sale" opens a SaleController.
    static Ref<UIWindow> OPEN_WINDOW_WITH_PATH(TextView uipath, const UIWindowData& data = {}, bool snap = false);

    // Also one that is kept hidden: ask it IsWindowOpened.
    template <class T>
    static Ref<T> GetOpenedWindow() {
        return static_cast<T*>(Instance().Cached(T::componentType).Get());
    }
    const Windows& AllUIWindows() const { return cachedWindows; }

    // False when there is none of that class.
    template <class T>
    static bool CloseWindow(bool destroy = true) {
        return Instance().InternalCloseWindow(T::componentType, destroy, true);
    }
    bool InternalCloseWindow(const ComponentType& windowType, bool destroy, bool resumeFullWindow);
    // All but those of the Notice and Loading layers.
    void ClearAllWindows();

    // Hands the back key to the highest popup, shown or hidden; true when that has used it.
    bool Back();

    void LateFrame() override { ForgetDestroyed(); }

private:
    Ref<UIWindow> Open(const ComponentType& type, TextView path, const UIWindowData& data, bool snap, int forcedOrder);
    Ref<UIWindow> Cached(const ComponentType& type) const;
    Ref<UIWindow> CachedOrNew(const ComponentType& type, TextView path);
    void Push(Ref<UIWindow> window, const UIWindowData& data, bool snap);
    void PauseFullScreen(Ref<UIWindow> above, bool snap);
    void Renumber(Ref<UIWindow> opened);
    void CloseAll(Ref<UIWindow> kept);
    void Forget(Ref<UIWindow> window);
    void ForgetDestroyed();
    void ResumeFullScreenIfOnTop();
    Routine ResumeAtEndOfFrame(Ref<UIWindow> paused);

    Windows cachedWindows;        // open or hidden
    List<Ref<UIWindow>> stack;    // the open ones, the latest last
    List<Ref<UIWindow>> layered;  // all cached ones, from the lowest to the highest
    Ref<UIWindow> fullScreenWindow;
};

}  // namespace ui
