#include "tests/support/fake_ads.h"

#include "tests/support/fake_answers.h"

namespace engine {

constexpr float FakeRewardLagSeconds = 0.3f;

Task<bool> FakeAds::Start(const Text&) {
    return AnswerSoon([this] { return starts; });
}

void FakeAds::Load(AdKind kind, const Text& unit) {
    loadedUnits.push_back(unit);
    AfterSeconds(loadSeconds, [this, kind, unit] {
        if (loadsFail) return Report({.what = AdNews::LoadFailed, .kind = kind, .unit = unit, .error = "no fill"});
        if (!IsReady(unit)) ready.push_back(unit);
        Report({.what = AdNews::Loaded, .kind = kind, .unit = unit, .network = "Fake", .revenue = revenue});
    });
}

void FakeAds::Present(AdKind kind, const Text& unit, const Text& placement) {
    ready.Remove(unit);
    shownPlacements.push_back(placement);
    auto report = [&](float seconds, AdNews::What what) {
        AfterSeconds(seconds, [this, ad = AdNews{what, kind, unit, placement, "Fake", revenue}] { Report(ad); });
    };
    if (course == NeverDisplayed) return;
    if (course == DisplayFails) return report(FakeAnswerSeconds, AdNews::DisplayFailed);
    report(FakeAnswerSeconds, AdNews::Displayed);
    report(FakeAnswerSeconds, AdNews::Revenue);
    if (kind == AdKind::Rewarded && course != ClosedEarly)
        report(showSeconds + (course == LateReward ? FakeRewardLagSeconds : 0), AdNews::Reward);
    report(showSeconds, AdNews::Hidden);
}

void FakeAds::EngineEnded() {
    AdNetwork::EngineEnded();
    ready.clear();
    overlays.clear();
}

}  // namespace engine
