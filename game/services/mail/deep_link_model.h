// Coupons come by a link, "route=coupon&couponId=WELCOME". One that the server has handed out is in the save until its
// window has granted it. The save also knows which it has had, since the server repeats them: no lost answer loses one.
#pragma once

#include "game/core/events/sdk_events.h"
#include "game/core/singletons.h"
#include "game/net/messages/coupon.h"
#include "game/net/messages/error_code.h"

namespace services {

class DeepLinkModel : public Singleton<DeepLinkModel> {
public:
    // Away from home it only keeps the code, for the home's TryClaimCoupon.
    void OnWorking(const DeepLinkEvent& deepLinkEvent);
    void TryClaimCoupon();
    // Opens the oldest one that is owed; false when there is none.
    bool GiveCoupon();

private:
    void OnClaimed(const Text& code, const Coupon& coupon);
    void OnRefused(const Text& code, ErrorCode error);
    void Forget(const Text& code);

    Text couponId;
    bool isClaiming = false;
};

}  // namespace services
