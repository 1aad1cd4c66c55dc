// The curtain that covers the screen while a level or a world is loaded. Its window doesn't open yet.
#pragma once

#include "engine/base/function.h"
#include "game/rooms.h"

namespace ui {

enum class LoadingType { Decoration, Cooking, Dress, SpringDay };
enum class UIType { Normal, SpringDay, SummerDay, World2 };

struct LoadingTransitionPara {
    ui::LoadingType LoadingType{};
    int MapId = 0;  // for Cooking
    UIType uiType{};
    int worldId = 0;  // for Decoration
};

class LoadingTransitionController {
public:
    // Calls back when the screen is covered; at once if the window doesn't open.
    static void Show(const LoadingTransitionPara&, Function<float()> /*progressGetter*/,
                     Function<void()> onShowAnimationFinished) {
        onShowAnimationFinished();
    }
    // Calls back when the curtain is gone; never if it wasn't open.
    static void Hide(Function<void()> /*onAnimationFinished*/) {}
    static bool IsOpen() { return false; }
};

}  // namespace ui
