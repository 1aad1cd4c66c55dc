/*
 * Turns the device's memory into a quality level and applies it. The first frame records the
 * screen size, picks the level and fits the device to it; a level at or below Low also brings a
 * lower resolution and the smaller atlases.
 */
#include "game/ui/quality_mgr.h"

#include "engine/draw/display.h"
#include "engine/outside/device.h"
#include "engine/scene/application.h"
#include "game/assets/resources_manager.h"

namespace ui {

constexpr int LowFromMegabytes = 2000, MediumFromMegabytes = 2100, HighFromMegabytes = 3000;
constexpr int WeakDeviceWidth = 956, WeakDeviceHeight = 538;

static QualityMgr::QualityLevel QualityFor(const DeviceFacts& device) {
    using enum QualityMgr::QualityLevel;
    int megabytes = device.memoryMegabytes;
    // Without a phone or a usable memory figure the level is High. Otherwise each bound belongs to
    // the level above it: 2099 MB gives Low, 2100 gives Medium, 3000 gives High.
    if (!device.isPhone || megabytes <= 0 || megabytes >= HighFromMegabytes) return High;
    if (megabytes >= MediumFromMegabytes) return Medium;
    return megabytes >= LowFromMegabytes ? Low : VeryLow;
}

void QualityMgr::FirstFrame() {
    // Read before MatchQuality, which may change the resolution.
    originalWidth = int(Display::Current().Size().x);
    originalHeight = int(Display::Current().Size().y);
    MatchQuality();
}

void QualityMgr::MatchQuality() {
    Level = QualityFor(Outside<HostDevice>().Facts());
    FitDeviceLevel();
}

void QualityMgr::FitDeviceLevel() {
    bool isWeak = Level <= QualityLevel::Low;
    if (isWeak) SetDesignContentScale(WeakDeviceWidth, WeakDeviceHeight);
    ResourcesManager::Instance().useSdAtlas = Display::Current().halvesSprites = isWeak;
    Application::Current().qualityLevel = int(Level);
}

void QualityMgr::SetDesignContentScale(int designWidth, int designHeight) {
    if (scaleWidth == 0) ChooseResolution(designWidth, designHeight);
    if (scaleWidth < 1 || scaleHeight < 1) return;
    // Repeated calls alternate between two widths, such as 1165 and 1164, so each request differs
    // from the last.
    scaleWidth += scaleWidth % 2 == 0 ? 1 : -1;  // a device ignores the resolution that it believes to have
    Outside<HostDevice>().SetResolution(scaleWidth, scaleHeight);
}

void QualityMgr::ChooseResolution(int designWidth, int designHeight) {
    Vec2 screen = Display::Current().Size();
    float screenShape = screen.x / screen.y, designShape = float(designWidth) / float(designHeight);
    // A 2340 by 1080 screen is wider in shape than 956 by 538, so the height stays and the width
    // becomes int(2.1667 * 538) = 1165.
    if (designShape < screenShape) designWidth = int(screenShape * float(designHeight));
    if (designShape > screenShape) designHeight = int(float(designWidth) / screenShape);
    // Both scales stay 0 here, so the caller leaves the resolution alone.
    if (float(designWidth) >= screen.x) return;
    scaleWidth = designWidth;
    scaleHeight = designHeight;
}

}  // namespace ui
