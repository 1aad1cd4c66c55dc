// Shows rewards, and grants them when the player takes them or leaves by the back key:
//
//     CouponController::Open()->SetData(items, {ItemChangeReason::UnlockMap}, title, text);
#pragma once

#include "engine/assets/view.h"
#include "engine/base/map.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"
#include "game/ui/ui_window.h"

namespace services {

struct CouponRewardView : View {
    VIEW(CouponRewardView, "Prefabs/UI/Cooking/Common/CouponGiftbagReward")
    Bound<Image> icon{this, "Image"};
    Bound<Label> count{this, "Text"};
};

struct CouponView : View {
    VIEW(CouponView, "Prefabs/UI/Cooking/Common/Coupon")
    Bound<Label> title{this, "Coupon/Title"};
    Bound<Label> text{this, "Coupon/Text"};
    Bound<Node> rewards{this, "Coupon/goods/Content"};
    Bound<Button> claim{this, "Coupon/Button"};
};

class CouponController : public UIWindow {
    COMPONENT(CouponController)
public:
    // For an opener that keeps a record of what is owed: asked just before the grant, which false prevents.
    Function<bool()> Settle;

    static Ref<CouponController> Open();
    // The texts are finished ones. One that is empty or "none" leaves the window's own.
    void SetData(const Map<ResourceId, int>& items, const ItemChangeReasonArgs& bi, const Text& titleStr,
                 const Text& descStr);

    bool OnBack() override;

private:
    void PrivateAwake() override;
    void OnClickButton();

    CouponView view;
    Map<ResourceId, int> items;
    ItemChangeReasonArgs bi;
};

}  // namespace services
