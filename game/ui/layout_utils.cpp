/*
 * Converts points into a canvas's own units through the windows' camera, and tells the screen's
 * shape and whether a pointer is on a canvas. World points go by way of the screen, so both
 * conversions treat a miss alike.
 */
#include "game/ui/layout_utils.h"

#include "engine/draw/display.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/screen_points.h"
#include "game/core/device/device_helper.h"
#include "game/ui/ui_root.h"

namespace CommonUtils {

// Slightly above 1.6, so 2560 by 1600 passes, while 1920 by 1080, at 1.78, doesn't.
constexpr float TabletAspect = 1.605f;

Vec2 ScreenToCanvasPos(Ref<Node> canvas, Vec2 screenPosition) {
    return ScreenToLocal(screenPosition, *canvas, UIRoot::Instance().mUICamera).value_or(Vec2());
}

Vec2 WorldToCanvasPos(Ref<Node> canvas, Vec3 worldPosition) {
    return ScreenToCanvasPos(canvas, WorldToScreen(worldPosition, UIRoot::Instance().mUICamera));
}

bool IsWideScreenDevice() { return core::DeviceHelper::IsWideScreenDevice(); }

bool IsLE_16_10() {
    auto [width, height] = Display::Current().Size();
    // The longer side over the shorter, so turning the device doesn't change the answer.
    return std::max(width, height) / std::min(width, height) <= TabletAspect;
}

bool IsTouchUi() {
    const std::vector<Touch>& touches = Input::Current().Touches();
    return IsPointerOverUi(touches.empty() ? MouseFinger : touches.front().finger);
}

}  // namespace CommonUtils
