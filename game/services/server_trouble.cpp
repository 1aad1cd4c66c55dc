/*
 * Turns an error code into the key of a text and shows that text as a tip.
 */
#include "game/services/server_trouble.h"

#include "game/ui/common_windows.h"

namespace services {

static TextView KeyOfFailure(ErrorCode code) {
    switch (code) {
        case ErrorCode::CouponNotExistsError:
            return "&key.UI_coupon_unknown";
        case ErrorCode::CouponAlreadyClaimedError:
            return "&key.UI_coupon_claimed";
        case ErrorCode::CouponExpireError:
            return "&key.UI_coupon_expired";
        case ErrorCode::CouponNoMoreError:
            return "&key.UI_coupon_used_up";
        // Every code without its own case ends here, so a new coupon error gets the general text
        // until it is added above.
        default:
            return "&key.UI_server_trouble";
    }
}

void TellOfFailure(ErrorCode code) { CommonUtils::ShowCommonTip(KeyOfFailure(code)); }

}  // namespace services
