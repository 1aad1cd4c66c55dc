/*
 * Turns what an ad network reports into news for listeners and one answer per show. Reports are
 * posted first, then Hear sorts them: news of overlays, loads, clicks and revenue passes straight
 * through, while the steps of a full-screen show count only if they match the unit being shown.
 * Time limits end a show that the network leaves hanging.
 */
#include "engine/outside/ads.h"

namespace engine {

constexpr int AdDisplayLimitMilliseconds = 10000;
constexpr int LateAdRewardMilliseconds = 1000;  // some networks report the reward after the ad has gone

static AdNews AdFailure(AdNews ad, Text error) {
    ad.what = AdNews::DisplayFailed;
    ad.error = error;
    return ad;
}

void AdNetwork::Load(AdKind kind, const Text& unit) {
    Report({.what = AdNews::LoadFailed, .kind = kind, .unit = unit, .error = "there is no ad network"});
}

Task<bool> AdNetwork::Show(AdKind kind, const Text& unit, const Text& placement) {
    AdNews ad{.kind = kind, .unit = unit, .placement = placement};
    if (showing || !IsReady(unit)) {
        // The refusal leaves the running show untouched, and its news is posted so that it comes
        // after this call.
        Post([this, refusal = AdFailure(ad, showing ? "another ad is showing" : "not ready")] { news(refusal); });
        return AnswerNextFrame(false);
    }
    showing = Showing{ad};
    EndShowAfter(AdDisplayLimitMilliseconds, AdFailure(ad, "never displayed"));
    Present(kind, unit, placement);
    return showing->answer.GetTask();
}

void AdNetwork::Report(AdNews report) {
    Post([this, report] { Hear(report); });
}

void AdNetwork::Hear(const AdNews& report) {
    bool isOverlay = report.kind == AdKind::Banner || report.kind == AdKind::Box;
    bool isStepOfShow = report.what == AdNews::Displayed || report.what == AdNews::DisplayFailed ||
                        report.what == AdNews::Reward || report.what == AdNews::Hidden;
    if (isOverlay || !isStepOfShow) return news(report);
    if (showing && showing->ad.unit == report.unit) HearOfShow(report);
}

void AdNetwork::HearOfShow(const AdNews& report) {
    if (report.what == AdNews::DisplayFailed) return EndShow(report);
    if (report.what == AdNews::Displayed) {
        if (std::exchange(showing->isDisplayed, true) || showing->isHidden) return;
        // Outdates the display limit without setting another, so an ad that did appear may stay
        // for as long as it likes.
        ++patience;
        return news(report);
    }
    if (report.what == AdNews::Reward) {
        if (std::exchange(showing->isRewarded, true)) return;
        news(report);
        if (showing->isHidden) EndShow(showing->ad);
        return;
    }
    // A rewarded ad that closes without its reward gets 1000 ms more. A reward within that time
    // ends the show with true, otherwise the limit ends it with false.
    if (showing->ad.kind != AdKind::Rewarded || showing->isRewarded) return EndShow(report);
    showing->isHidden = true;
    showing->ad = report;
    EndShowAfter(LateAdRewardMilliseconds, report);
}

void AdNetwork::EndShowAfter(int milliseconds, AdNews ending) {
    OneShot(milliseconds, [this, ending, mine = ++patience] {
        if (mine == patience) EndShow(ending);
    });
}

void AdNetwork::EndShow(AdNews ending) {
    ++patience;
    // The show is taken out before the answer and the news go out, so a listener can ask for the
    // next ad at once.
    Showing ended = *std::exchange(showing, std::nullopt);
    ended.answer.Finish(ended.ad.kind == AdKind::Rewarded ? ended.isRewarded : ending.what == AdNews::Hidden);
    news(ending);
}

void AdNetwork::EngineEnded() {
    showing.reset();
    news.Clear();
}

}  // namespace engine
