/*
 * Plays an ad network by sending news after a delay. Load puts a unit into `ready`, Present takes
 * it out again and chooses its reports by `course`. An ad that StaysOpen leaves open is ended by
 * Close, which sends the `lastShown` that Present left behind. EngineEnded forgets what is ready,
 * held or overlaid, but keeps the lists of what was asked.
 */
#include "tests/support/fake_ads.h"

#include "engine/base/format.h"
#include "tests/support/fake_answers.h"

namespace engine {

constexpr float FakeRewardLagSeconds = 0.3f;

Task<bool> FakeAds::Start(const Text&) {
    return AnswerSoon([this] { return starts; });
}

void FakeAds::Load(AdKind kind, const Text& unit) {
    if (holdsLoads) return heldLoads.push_back({kind, unit});
    loadedUnits.push_back(unit);
    // `loadsFail` and `revenue` are read when the load is due, so a test can still change them
    // while it waits.
    AfterSeconds(loadSeconds, [this, kind, unit] {
        if (loadsFail) return Report({.what = AdNews::LoadFailed, .kind = kind, .unit = unit, .error = "no fill"});
        if (!IsReady(unit)) ready.push_back(unit);
        Report({.what = AdNews::Loaded, .kind = kind, .unit = unit, .network = "Fake", .revenue = revenue});
    });
}

void FakeAds::Present(AdKind kind, const Text& unit, const Text& placement) {
    ready.Remove(unit);
    shownPlacements.push_back(placement);
    // The news is built during Present and copied into the timer, because the references that
    // `report` holds end with this call.
    auto report = [&](float seconds, AdNews::What what) {
        AfterSeconds(seconds, [this, ad = AdNews{what, kind, unit, placement, "Fake", revenue}] { Report(ad); });
    };
    if (course == NeverDisplayed) return;
    if (course == DisplayFails) return report(FakeAnswerSeconds, AdNews::DisplayFailed);
    report(FakeAnswerSeconds, AdNews::Displayed);
    report(FakeAnswerSeconds, AdNews::Revenue);
    lastShown = {AdNews::Displayed, kind, unit, placement, "Fake", revenue};
    if (course == StaysOpen) return;
    // With showSeconds at 2 the reward is due at 2 s, and under LateReward at 2.3 s, after Hidden.
    if (kind == AdKind::Rewarded && course != ClosedEarly)
        report(showSeconds + (course == LateReward ? FakeRewardLagSeconds : 0), AdNews::Reward);
    report(showSeconds, AdNews::Hidden);
}

void FakeAds::Fill() {
    // The flag has to fall first, or Load would put each one back on the list.
    holdsLoads = false;
    for (const auto& [kind, unit] : std::exchange(heldLoads, {})) Load(kind, unit);
}

void FakeAds::Close(bool isRewarded) {
    for (AdNews::What what : {AdNews::Reward, AdNews::Hidden}) {
        lastShown.what = what;
        if (isRewarded || what == AdNews::Hidden) Report(lastShown);
    }
}

void FakeAds::TrackEvent(const Text& name, const Map<Text, Text>& parameters) {
    Text line = name;
    for (const auto& [key, value] : parameters) line = line + " " + key + "=" + value;
    trackedEvents.push_back(line);
}

Task<AdBid> FakeBidding::Bid(AdKind, const Text& slot, Vec2 size) {
    requests.push_back(Format("{0} {1}x{2}", slot, int(size.x), int(size.y)));
    return AnswerSoon([this] { return AdBid{!fails, fails ? "no bid" : "a bid"}; });
}

void FakeAds::EngineEnded() {
    AdNetwork::EngineEnded();
    ready.clear();
    heldLoads.clear();
    overlays.clear();
}

}  // namespace engine
