// Tells the ad mediation's own tracker what the player does. Nothing comes back, and nothing is queued.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace ads {

// Gives each tracked moment of the game a method that fixes the name of its event. Nearly all hand
// a bare name to Track; levels and resources add parameters. The private helpers are static, as no
// state is kept between calls, so the order of calls doesn't matter here.
class MaxTrackingManager : public Manager<MaxTrackingManager> {
    COMPONENT(MaxTrackingManager)
public:
    void TrackRewardedAdOpportunity() { Track("rewarded_ad_opportunity"); }
    // MaxPlugin calls this and TrackAdClicked for rewarded videos and interstitials, not for
    // banners.
    void TrackAdView() { Track("ad_view"); }
    void TrackAdClicked() { Track("ad_clicked"); }
    void TrackPurchase() { Track("purchase"); }
    void TrackLevelStart(int levelId);
    void TrackLevelComplete(int levelId);
    // The sign of the count doesn't matter.
    void TrackEarnsResource(const Text& resourceType, int count);
    void TrackConsumesResource(const Text& resourceType, int count);
    void TrackTutorialComplete() { Track("tutorial_complete"); }
    void TrackEnergyDepleted() { Track("energy_depleted"); }
    void TrackUseProp() { Track("use_prop"); }
    void TrackGameShopCenter() { Track("game_shop_enter"); }
    void TrackUserContactUs() { Track("generate_lead"); }
    void TrackLogin() { Track("login"); }
    void TrackSignUp() { Track("sign_up"); }
    void TrackProductReview() { Track("product_review"); }
    // MaxPlugin calls it once the ad network has started, not at the launch itself.
    void TrackLaunching() { Track("app_open"); }
    void TrackAccountVerificationStart() { Track("account_verification_start"); }
    void TrackAccountVerificationComplete() { Track("account_verification_complete"); }

private:
    static void Track(const Text& name, const Map<Text, Text>& parameters = {});
    static void TrackResource(const Text& resourceType, int64_t change);
};

}  // namespace ads
