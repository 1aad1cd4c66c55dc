// The network that ads come from. Absent, it does not start and no ad is ever ready.
//
//     if (co_await Outside<AdNetwork>().Show(AdKind::Rewarded, unit, "double_coins")) PayTwice();
#pragma once

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/maths.h"
#include "engine/outside/service.h"
#include "engine/scene/callbacks.h"

namespace engine {

enum class AdKind { Rewarded, Interstitial, Banner, Box };

struct AdNews {
    enum What { Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, Reward, Hidden, Revenue };
    What what = Loaded;
    AdKind kind = AdKind::Rewarded;
    Text unit, placement;
    Text network;        // who filled it
    double revenue = 0;  // in US dollars
    Text error;
};

class AdNetwork : public OutsideService {
public:
    // Every show ends with one Hidden or one DisplayFailed, and its Reward comes before that.
    Callbacks<const AdNews&> news;

    virtual Task<bool> Start(const Text& /*key*/) { return AnswerNextFrame(false); }
    virtual void SetUserId(const Text&) {}
    virtual void SetTestDevices(const List<Text>& /*advertisingIds*/) {}
    virtual void SetMuted(bool on) { isMuted = on; }
    bool IsMuted() const { return isMuted; }
    virtual void SetExtraParameter(const Text& /*unit*/, const Text& /*key*/, const Text& /*value*/) {}
    // Tells the network's own tracker what the player does.
    virtual void TrackEvent(const Text& /*name*/, const Map<Text, Text>& /*parameters*/) {}

    // Ads that fill the screen. A load ends in Loaded or LoadFailed.
    virtual void Load(AdKind kind, const Text& unit);
    virtual bool IsReady(const Text& /*unit*/) const { return false; }
    // Exactly one answer, whatever the network does: whether the ad was watched, a rewarded one up to its reward. An ad
    // that is not ready, or is asked for while another shows, is refused.
    Task<bool> Show(AdKind kind, const Text& unit, const Text& placement);

    // Banners and boxes lie over the game. A banner begins at the bottom, a box in the middle.
    virtual void CreateOverlay(AdKind, const Text& /*unit*/, const Text& /*placement*/) {}
    virtual void ShowOverlay(const Text& /*unit*/, bool /*shown*/) {}
    virtual void SetOverlayWidth(const Text& /*unit*/, float /*width*/) {}
    virtual void MoveOverlay(const Text& /*unit*/, Vec2 /*position*/) {}

    // What the network reports, from any thread.
    void Report(AdNews report);

    void EngineEnded() override;

protected:
    virtual void Present(AdKind, const Text& /*unit*/, const Text& /*placement*/) {}

private:
    struct Showing {
        AdNews ad;
        TaskSource<bool> answer;
        bool isDisplayed = false, isRewarded = false, isHidden = false;
    };
    void Hear(const AdNews& report);
    void HearOfShow(const AdNews& report);
    void EndShowAfter(int milliseconds, AdNews ending);
    void EndShow(AdNews ending);

    std::optional<Showing> showing;
    int patience = 0;  // counts the time limits that were set: only the latest holds
    bool isMuted = false;
};

struct AdBid {
    bool isSuccess = false;
    Text content;  // the response or the error, to be handed to the AdNetwork as it is
};

// A second network, which bids for an ad before the first one loads it.
class BiddingNetwork : public OutsideService {
public:
    virtual void Start(const Text& /*appId*/) {}
    virtual bool IsTestMode() const { return false; }
    // An interstitial has no size.
    virtual Task<AdBid> Bid(AdKind, const Text& /*slot*/, Vec2 /*size*/) {
        return AnswerNextFrame(AdBid{false, "there is no bidding network"});
    }
};

}  // namespace engine
