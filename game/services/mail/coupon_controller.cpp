/*
 * Shows a set of rewards and grants them as the window is left. An opener calls Open, then
 * SetData, and only then assigns Settle, because SetData clears it. The button and the back key
 * share one path, which asks Settle, adds the rewards and closes the window.
 */
#include "game/services/mail/coupon_controller.h"

#include "engine/assets/template.h"
#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/rewards.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace services {

static Text GivenOrOwn(const Text& given, TextView ownKey) {
    return given.IsEmpty() || given == "none" ? LocalizationManager::Instance().GetLocalizedString(ownKey) : given;
}

Ref<CouponController> CouponController::Open() {
    return UIManager::OpenWindow<CouponController>("Cooking/Common/Coupon");
}

void CouponController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.claim, &CouponController::OnClickButton);
}

void CouponController::SetData(const Map<ResourceId, int>& given, const ItemChangeReasonArgs& reason,
                               const Text& titleStr, const Text& descStr) {
    items = given;
    bi = reason;
    // A question left from an earlier use must not decide about these rewards.
    Settle = {};
    view.title->text = GivenOrOwn(titleStr, "&key.UI_title_take_reward");
    view.text->text = GivenOrOwn(descStr, "&key.UI_take_your_reward_text");
    // Clears the cells of an earlier call, which would otherwise stand beside the new ones.
    view.rewards->DestroyChildren();
    for (auto [id, count] : items) {
        CouponRewardView cell;
        cell.Bind(CreateFromTemplate(CouponRewardView::TemplatePath, view.rewards));
        cell.icon->sprite = ResUtil::GetIcon(id);
        cell.count->text = StringUtils::AmountText({id, count});
    }
}

void CouponController::OnClickButton() {
    // Keeps a second press, once the window is no longer open, from granting again.
    if (!IsWindowOpened()) return;
    // Without Settle the grant goes ahead. If it answers false, the window closes and nothing is
    // added.
    if (!Settle || Settle())
        for (auto [id, count] : items) CommonUtils::AddReward(id, count, bi, true);
    Disappear();
}

bool CouponController::OnBack() {
    OnClickButton();
    return true;
}

}  // namespace services
