// An ad network in the hands of a test: game.ads. An ad is ready a moment after its load, and is used up by its show.
//
//     game.ads.course = FakeAds::ClosedEarly;
#pragma once

#include "engine/base/map.h"
#include "engine/outside/ads.h"

namespace engine {

class FakeAds : public AdNetwork {
public:
    // How loads and shows go from now on.
    enum Course { Watched, ClosedEarly, DisplayFails, LateReward, NeverDisplayed, StaysOpen };
    Course course = Watched;
    bool starts = true, loadsFail = false;
    bool holdsLoads = false;  // none is answered until Fill
    float loadSeconds = 0.5f, showSeconds = 2;
    double revenue = 0.01;

    // What it was asked for.
    struct Overlay {
        AdKind kind = AdKind::Banner;
        bool isShown = false;
        float width = 0;
        Vec2 position;
    };
    List<Text> loadedUnits, shownPlacements, testDevices;
    Map<Text, Overlay> overlays;  // by unit
    Text userId;
    List<Text> trackedEvents, extraParameters;  // "level_start value=3"; "unit key=value"

    void Fill();
    // Ends an ad that stays open.
    void Close(bool isRewarded);

    Task<bool> Start(const Text& key) override;
    void SetUserId(const Text& id) override { userId = id; }
    void SetTestDevices(const List<Text>& ids) override { testDevices = ids; }
    void SetExtraParameter(const Text& unit, const Text& key, const Text& value) override {
        extraParameters.push_back(unit + " " + key + "=" + value);
    }
    void TrackEvent(const Text& name, const Map<Text, Text>& parameters) override;
    void Load(AdKind kind, const Text& unit) override;
    bool IsReady(const Text& unit) const override { return ready.Contains(unit); }
    void CreateOverlay(AdKind kind, const Text& unit, const Text&) override { overlays[unit] = {kind}; }
    void ShowOverlay(const Text& unit, bool shown) override { overlays[unit].isShown = shown; }
    void SetOverlayWidth(const Text& unit, float width) override { overlays[unit].width = width; }
    void MoveOverlay(const Text& unit, Vec2 position) override { overlays[unit].position = position; }
    void EngineEnded() override;

private:
    void Present(AdKind kind, const Text& unit, const Text& placement) override;
    List<Text> ready;
    List<std::pair<AdKind, Text>> heldLoads;
    AdNews lastShown;
};

// Outside<FakeBidding>()
class FakeBidding : public BiddingNetwork {
public:
    bool fails = false;
    List<Text> requests;  // "slot 480x320"

    Task<AdBid> Bid(AdKind kind, const Text& slot, Vec2 size) override;
};

}  // namespace engine
