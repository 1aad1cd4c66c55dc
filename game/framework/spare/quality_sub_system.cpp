/*
 * Derives a level from the device's processor and memory and hands the engine the lower of that
 * and currentLevel. Later, measured frame rates can lower currentLevel further while the home is
 * shown. A separate probe renders the main camera into a tiny target to tell whether its picture
 * is black.
 */
#include "game/framework/spare/quality_sub_system.h"

#include "engine/draw/camera.h"
#include "engine/draw/render_target.h"
#include "engine/outside/device.h"
#include "engine/scene/application.h"
#include "engine/ui/drawing.h"
#include "game/analytics/bi_util.h"
#include "game/core/debug_util.h"
#include "game/framework/scene/render_texture_factory.h"

namespace framework {

constexpr int SlowProcessorMegahertz = 1250, SmallMemoryMegabytes = 2101;
constexpr int BlackProbePixels = 20, BlackProbeDepthBits = 16;
// This is 25.5, so a channel of 25 still passes for black and 26 doesn't.
constexpr float BrightestBlack = 0.1f * 255;

static QualitySubSystem::QualityLevel QualityOfDevice() {
    const DeviceFacts& facts = Outside<HostDevice>().Facts();
    // A value of 0 or less counts as unknown and doesn't make a device weak. A processor at 1249
    // is weak, one at 1250 isn't.
    auto isKnownAndBelow = [](int value, int limit) { return value > 0 && value < limit; };
    bool isWeak = isKnownAndBelow(facts.processorMegahertz, SlowProcessorMegahertz) ||
                  isKnownAndBelow(facts.memoryMegabytes, SmallMemoryMegabytes);
    using enum QualitySubSystem::QualityLevel;
    return facts.isPhone && isWeak ? Medium : MobileHigh;
}

void QualitySubSystem::Start() {
    Guarded("the quality level could not be set", [this] {
        analytics::BiUtil::SendGameEvent(analytics::GameEventType::GameEventPhoneLevel, NameOf(QualityOfDevice()));
        AutoApply();
    });
}

void QualitySubSystem::AutoApply() {
    // The comparison relies on the order of the enum, from VeryLow up to Ultra. The result goes to
    // the engine alone; currentLevel keeps its value.
    QualityLevel level = std::min(currentLevel, QualityOfDevice());
    DebugUtil::Log("{0}.Init, set quality level [{1}]", "QualitySubSystem", NameOf(level));
    Application::Current().qualityLevel = static_cast<int>(level);
    SwitchGraphicSetting(level);
}

void QualitySubSystem::SwitchGraphicSetting(QualityLevel) { Application::Current().targetFrameRate = -1; }

void QualitySubSystem::EnterHome() {
    Application::Current().verticalSync = false;
    Application::Current().targetFrameRate = homeMaxFps;
}

void QualitySubSystem::AdjustHomeByFps(float fps) {
    if (fps >= HomeWarningFps) return;
    using enum QualityLevel;
    // With the default limits 20 gives Medium, 10 Low and 5 VeryLow. The comparisons are strict,
    // so exactly 14 is still Medium and exactly 7 still Low.
    QualityLevel target = fps < homeDeadFps ? VeryLow : fps < homeErrorFps ? Low : Medium;
    if (currentLevel <= target) return;
    currentLevel = target;
    Application::Current().qualityLevel = static_cast<int>(target);
    RenderTextureFactory::Instance().SetAntiAliasing(0);
}

bool QualitySubSystem::CheckBlack() const {
    RenderTarget probe(BlackProbePixels, BlackProbePixels, BlackProbeDepthBits);
    Drawing::Current().Render(*Camera::Main(), probe);
    std::vector<uint8_t> pixels = probe.Picture().Pixels();
    // Four bytes make a pixel, and the fourth isn't looked at. One bright channel in one pixel
    // settles the answer.
    for (size_t at = 0; at < pixels.size(); at += 4)
        if (std::max({pixels[at], pixels[at + 1], pixels[at + 2]}) > BrightestBlack) return false;
    return true;
}

}  // namespace framework
