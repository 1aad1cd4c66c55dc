// Opens and closes windows. It opens none yet.
#pragma once

#include "game/core/singletons.h"

namespace ui {

class UIManager : public Manager<UIManager> {
    COMPONENT(UIManager)
public:
    // None when it could not be opened. An order other than -1 is forced on its canvas.
    template <class T>
    Ref<T> OpenWindow(TextView /*uipath*/, std::nullptr_t /*data*/ = nullptr, bool /*snap*/ = false,
                      int /*forceSortingOrder*/ = -1) {
        return nullptr;
    }
    // The one that was made and not destroyed, also while it is hidden.
    template <class T>
    Ref<T> GetOpenedWindow() {
        return nullptr;
    }
    // All but those of the Notice and Loading layers.
    void ClearAllWindows() {}
};

}  // namespace ui
