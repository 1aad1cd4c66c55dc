#include "game/services/mail/deep_link_model.h"

#include <climits>

#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/utils/utils.h"
#include "game/framework/my_game.h"
#include "game/framework/my_main.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/mail/coupon_controller.h"
#include "game/services/mail/mail_model.h"
#include "game/services/server_trouble.h"
#include "game/ui/ui_manager.h"

namespace services {

struct CouponData {
    Text title, desc;
    Map<int, int> Items;  // by resource
};
RECORD(CouponData)

namespace {

constexpr TextView RawQueryKey = "DeepLinkRawQueryString";  // a preference, which the platform writes
constexpr const char* OwedCouponsKey = "OwedCoupons";       // among the save's extensions

void ForgetRawQuery() { Engine::Current().preferences.Delete(RawQueryKey); }

List<CouponData> OwedCoupons() {
    List<CouponData> owed;
    Text saved = GetStorage<StorageGlobal>().Extension.Get(OwedCouponsKey);
    if (!saved.IsEmpty() && !ReadJson(saved, owed)) DebugUtil::LogError("The saved coupons can't be read");
    return owed;
}

void SaveOwedCoupons(const List<CouponData>& owed) {
    GetStorage<StorageGlobal>().Extension.Set(OwedCouponsKey, ToJson(owed));
    StorageManager::Instance().SyncForce = true;
}

// False if the save has been replaced meanwhile, by one that isn't owed it.
bool SettleCoupon(const CouponData& shown) {
    List<CouponData> owed = OwedCoupons();
    if (owed.empty() || owed.front().Items != shown.Items) return false;
    owed.RemoveAt(0);
    SaveOwedCoupons(owed);
    return true;
}

}  // namespace

void DeepLinkModel::OnWorking(const DeepLinkEvent& deepLinkEvent) {
    Text code = deepLinkEvent.rawData.Get("couponId");
    if (deepLinkEvent.route == "coupon" && !code.IsEmpty()) {
        couponId = code;
        if (MyMain::myGame().IsInDecoration()) TryClaimCoupon();
    }
    ForgetRawQuery();
}

void DeepLinkModel::TryClaimCoupon() {
    if (couponId.IsEmpty()) {
        List<Text> codes = Utils::ParseQueryString(Engine::Current().preferences.GetText(RawQueryKey)).Get("couponId");
        if (!codes.empty()) couponId = codes.front();
    }
    if (couponId.IsEmpty() || std::exchange(isClaiming, true)) return;

    CClaimCoupon request;
    request.couponId = couponId;
    APIManager::Instance().Send<CClaimCoupon, SClaimCoupon>(
        request,
        [this](const SClaimCoupon& answer) {
            isClaiming = false;
            if (answer.coupon) OnClaimed(*answer.coupon);
        },
        [this](ErrorCode code, const Text&, const auto&) {
            using enum ErrorCode;
            isClaiming = false;
            if (code == CouponNotExistsError || code == CouponAlreadyClaimedError || code == CouponExpireError)
                ForgetRawQuery();
            // It is tried again at the next way home, unless the server has had its last word.
            if (code >= CouponNotExistsError && code <= CouponNoMoreError) couponId = {};
            TellOfFailure(code);
        });
}

void DeepLinkModel::OnClaimed(const Coupon& coupon) {
    CouponData claimed{coupon.title, coupon.message};
    for (const auto& reward : coupon.rewards) {
        int id = int(MailModel::ParseRewardId(reward.rewardType));
        if (id != 0)
            claimed.Items[id] = int(std::min<int64_t>(int64_t(reward.rewardValue) + claimed.Items.Get(id), INT_MAX));
    }
    if (claimed.Items.empty()) return;

    List<CouponData> owed = OwedCoupons();
    owed.push_back(claimed);
    SaveOwedCoupons(owed);
    couponId = {};
    ForgetRawQuery();
    if (MyMain::myGame().IsInDecoration()) GiveCoupon();
}

bool DeepLinkModel::GiveCoupon() {
    List<CouponData> owed = OwedCoupons();
    Ref open = UIManager::GetOpenedWindow<CouponController>();
    if (owed.empty() || (open && open->IsWindowOpened())) return false;

    CouponData oldest = owed.front();
    Map<ResourceId, int> items;
    for (auto [id, count] : oldest.Items) items[ResourceId(id)] = count;
    Ref window = CouponController::Open();
    window->SetData(items, {}, oldest.title, oldest.desc);
    window->Settle = [oldest] { return SettleCoupon(oldest); };
    return true;
}

}  // namespace services
