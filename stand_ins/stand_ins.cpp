#include "stand_ins/stand_ins.h"

#include "stand_ins/ads.h"
#include "stand_ins/reporting.h"
#include "stand_ins/review.h"
#include "stand_ins/sharing.h"
#include "stand_ins/sign_in.h"
#include "stand_ins/store.h"

namespace stand_ins {

// The social network, the system's sign-in and the store keep a reference to the signer. They must
// therefore get the member, not the parameter, which ends with the constructor. The member is
// declared before services and so is destroyed after them.
StandIns::StandIns(Signer given) : signer(std::move(given)) {
    services.push_back(std::make_unique<DemoSocialNetwork>(signer));
    services.push_back(std::make_unique<DemoSystemSignIn>(signer));
    services.push_back(std::make_unique<DemoStore>(signer));
    services.push_back(std::make_unique<DemoReviewFlow>());
    services.push_back(std::make_unique<DemoShareSheet>());
    services.push_back(std::make_unique<DemoAds>());
    services.push_back(std::make_unique<DemoPush>());
    services.push_back(std::make_unique<DemoRemoteSettings>());
    services.push_back(std::make_unique<DemoAnalytics>());
    services.push_back(std::make_unique<DemoCrashReports>());
    services.push_back(std::make_unique<DemoAttribution>());
}

std::vector<OutsideService*> StandIns::Services() const {
    std::vector<OutsideService*> all;
    // The caller gets a new vector at each call, but must not delete what it points to.
    for (const auto& service : services) all.push_back(service.get());
    return all;
}

}  // namespace stand_ins
