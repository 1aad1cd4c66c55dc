// Coupons come by a link, "route=coupon&couponId=WELCOME". One that the server has handed out is in the save until its
// window has granted it.
#pragma once

#include "game/core/events/sdk_events.h"
#include "game/core/singletons.h"
#include "game/net/messages/coupon.h"

namespace services {

class DeepLinkModel : public Singleton<DeepLinkModel> {
public:
    // Away from home it only keeps the code, for the home's TryClaimCoupon.
    void OnWorking(const DeepLinkEvent& deepLinkEvent);
    void TryClaimCoupon();
    // Opens the oldest one that is owed; false when there is none.
    bool GiveCoupon();

private:
    void OnClaimed(const Coupon& coupon);

    Text couponId;
    bool isClaiming = false;
};

}  // namespace services
