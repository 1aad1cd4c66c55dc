/*
 * Plays an ad as a countdown on a Sheet and tells of each stage through Report. A unit is in
 * loaded from Load until Present, so each showing uses up one Load. Present starts the coroutine
 * Play, which waits for ShowPlacard and decides by its answer whether a reward is reported.
 */
#include "stand_ins/ads.h"

#include "engine/base/format.h"
#include "engine/scene/engine.h"
#include "game/core/audio/audio_manager.h"
#include "stand_ins/sheet.h"

namespace stand_ins {

constexpr float PlacardSeconds = 5;
constexpr float LongestPlacardFrame = 0.25f;  // time in the background is not watched
constexpr const char* DemoAdNetworkName = "Desktop stand-in";

void DemoAds::Load(AdKind kind, const Text& unit) {
    // A unit that is ready already is not listed twice, but its Loaded news goes out again, so
    // each Load gets an answer.
    if (!IsReady(unit)) loaded.push_back(unit);
    Report({.what = AdNews::Loaded, .kind = kind, .unit = unit, .network = DemoAdNetworkName});
}

void DemoAds::Present(AdKind kind, const Text& unit, const Text& placement) {
    // The unit is used up before Displayed is reported, so a Load that comes during the ad counts
    // for the next one.
    loaded.Remove(unit);
    Play({AdNews::Displayed, kind, unit, placement, DemoAdNetworkName});
}

Task<> DemoAds::Play(AdNews ad) {
    Report(ad);
    bool isWatched = co_await ShowPlacard(ad.kind, ad.placement);
    // The reward is reported before Hidden. An ad that was skipped, or is of another kind, goes
    // straight from Displayed to Hidden.
    ad.what = AdNews::Reward;
    if (isWatched && ad.kind == AdKind::Rewarded) Report(ad);
    ad.what = AdNews::Hidden;
    Report(ad);
}

Task<bool> DemoAds::ShowPlacard(AdKind kind, Text placement) {
    bool isVideo = kind == AdKind::Rewarded;
    Ref<Sheet> sheet = Sheet::Open({.title = isVideo ? "A video would play here" : "An ad would show here",
                                    .icon = "icons/television",
                                    .wayOut = "Skip"});
    Task<int> skipped = sheet->Choice();
    FrameClock& clock = Engine::Current().clock;
    // The old scale is kept and put back at the end, as it need not have been 1. The countdown has
    // to use the unscaled frame time, since scaled time stands still from here on.
    float timeScale = std::exchange(clock.timeScale, 0.0f);
    AudioManager::PauseAllMusic();
    float left = PlacardSeconds;
    while (left > 0 && !skipped.IsDone()) {
        // Rounded up: 4.2 seconds left show as 5, and 0 is never shown, because the loop ends
        // there.
        sheet->SetText(Format("Placement: {0}\n{1} in {2} s", placement, isVideo ? "Your reward comes" : "It closes",
                              int(std::ceil(left))));
        co_await NextFrame();
        // A frame of 3 s takes only 0.25 s off, so the five seconds need at least 20 frames.
        left -= std::min(clock.unscaledFrameTime, LongestPlacardFrame);
    }
    // Must be read before Close, which finishes the same choice and would make a watched ad look
    // skipped.
    bool isWatched = !skipped.IsDone();
    if (isWatched) sheet->Close(Sheet::Left);
    clock.timeScale = timeScale;
    AudioManager::ResumeAllMusic();
    co_return isWatched;
}

void DemoAds::EngineEnded() {
    AdNetwork::EngineEnded();
    loaded.clear();
}

}  // namespace stand_ins
