/*
 * Turns a coupon code from a link into rewards that stay owed until the player takes them. The
 * code comes from an event or a stored query and goes to the server, one request at a time. A
 * granted coupon is written to the save's list of owed ones before a window shows it, and leaves
 * that list just before the rewards are added. The save also keeps the codes already had, so that
 * a repeated link is refused without a request.
 */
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
#include "game/services/server_texts.h"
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
// Among the save's extensions.
constexpr const char* OwedCouponsKey = "OwedCoupons";
constexpr const char* HadCouponsKey = "HadCoupons";  // the codes of all that it has ever been handed

void ForgetRawQuery() { Engine::Current().preferences.Delete(RawQueryKey); }

template <class Item>
List<Item> SavedList(const char* key) {
    List<Item> list;
    Text saved = GetStorage<StorageGlobal>().Extension.Get(key);
    if (!saved.IsEmpty() && !ReadJson(saved, list)) DebugUtil::LogError("The saved coupons can't be read");
    return list;
}

template <class Item>
void SaveList(const char* key, const List<Item>& list) {
    GetStorage<StorageGlobal>().Extension.Set(key, ToJson(list));
    StorageManager::Instance().SyncForce = true;
}

List<CouponData> OwedCoupons() { return SavedList<CouponData>(OwedCouponsKey); }
void SaveOwedCoupons(const List<CouponData>& owed) { SaveList(OwedCouponsKey, owed); }

bool HasHad(const Text& code) { return SavedList<Text>(HadCouponsKey).Contains(code); }
void NoteAsHad(const Text& code) {
    List<Text> codes = SavedList<Text>(HadCouponsKey);
    codes.push_back(code);
    SaveList(HadCouponsKey, codes);
}

// False if the save has been replaced meanwhile, by one that isn't owed it.
bool SettleCoupon(const CouponData& shown) {
    List<CouponData> owed = OwedCoupons();
    // GiveCoupon shows the front entry, so that is the one to compare. Coupons that arrive
    // meanwhile join at the back and don't disturb this.
    if (owed.empty() || owed.front().Items != shown.Items) return false;
    owed.RemoveAt(0);
    SaveOwedCoupons(owed);
    return true;
}

}  // namespace

void DeepLinkModel::OnWorking(const DeepLinkEvent& deepLinkEvent) {
    Text code = deepLinkEvent.rawData.Get("couponId");
    if (deepLinkEvent.route == "coupon" && !code.IsEmpty()) {
        // Kept also when the player isn't at home; a later TryClaimCoupon picks it up.
        couponId = code;
        if (MyMain::myGame().IsInDecoration()) TryClaimCoupon();
    }
    // Dropped for other routes too, so that a link already delivered here isn't read again from
    // the preference.
    ForgetRawQuery();
}

void DeepLinkModel::TryClaimCoupon() {
    // A code from an event goes first. The stored query is read only when there is none.
    if (couponId.IsEmpty()) {
        List<Text> codes = Utils::ParseQueryString(Engine::Current().preferences.GetText(RawQueryKey)).Get("couponId");
        if (!codes.empty()) couponId = codes.front();
    }
    // A code that arrives during a claim stays in couponId and waits for a later call.
    if (couponId.IsEmpty() || isClaiming) return;
    if (HasHad(couponId)) return OnRefused(couponId, ErrorCode::CouponAlreadyClaimedError);

    isClaiming = true;
    CClaimCoupon request;
    request.couponId = couponId;
    // Both answers carry the code that was sent, as couponId may hold another one by then.
    APIManager::Instance().Send<CClaimCoupon, SClaimCoupon>(
        request,
        [this, code = couponId](const SClaimCoupon& answer) {
            isClaiming = false;
            if (answer.coupon) OnClaimed(code, *answer.coupon);
        },
        [this, code = couponId](ErrorCode error, const Text&, const auto&) {
            isClaiming = false;
            OnRefused(code, error);
        });
}

// Another link may have come meanwhile.
void DeepLinkModel::Forget(const Text& code) {
    if (couponId == code) couponId = {};
}

// It is tried again at the next way home, unless the server has had its last word.
void DeepLinkModel::OnRefused(const Text& code, ErrorCode error) {
    using enum ErrorCode;
    if (error == CouponNotExistsError || error == CouponAlreadyClaimedError || error == CouponExpireError)
        ForgetRawQuery();
    // The range relies on the order of the enum. An error within it that isn't one of the three
    // above clears only couponId, so a query still stored can bring the code back. One outside it,
    // such as a failed connection, leaves both.
    if (error >= CouponNotExistsError && error <= CouponNoMoreError) Forget(code);
    TellOfFailure(error);
}

void DeepLinkModel::OnClaimed(const Text& code, const Coupon& coupon) {
    CouponData claimed{coupon.title, coupon.message};
    if (const Coupon::Words* translated = InPlayersLanguage(coupon.localeWords))
        claimed = {translated->title, translated->message};
    for (const auto& reward : coupon.rewards) {
        int id = int(MailModel::ParseRewardId(reward.rewardType));
        // Rewards of unknown type are left out, and repeated ones add up: 30 and 30 of one
        // resource give 60. The sum is made in 64 bits and capped at INT_MAX, so it can't
        // overflow.
        if (id != 0)
            claimed.Items[id] = int(std::min<int64_t>(int64_t(reward.rewardValue) + claimed.Items.Get(id), INT_MAX));
    }
    if (claimed.Items.empty()) return;

    // The debt is recorded before the code is noted and forgotten. If it stopped in between, the
    // rewards would still be owed.
    List<CouponData> owed = OwedCoupons();
    owed.push_back(claimed);
    SaveOwedCoupons(owed);
    NoteAsHad(code);
    Forget(code);
    ForgetRawQuery();
    // Elsewhere the coupon just stays in the save until GiveCoupon is called.
    if (MyMain::myGame().IsInDecoration()) GiveCoupon();
}

bool DeepLinkModel::GiveCoupon() {
    List<CouponData> owed = OwedCoupons();
    Ref open = UIManager::GetOpenedWindow<CouponController>();
    // One coupon is shown at a time. False tells the caller that no window was opened.
    if (owed.empty() || (open && open->IsWindowOpened())) return false;

    // Only read here, not removed: if the game ends while the window is open, the coupon is still
    // owed and is shown again.
    CouponData oldest = owed.front();
    Map<ResourceId, int> items;
    for (auto [id, count] : oldest.Items) items[ResourceId(id)] = count;
    Ref window = CouponController::Open();
    window->SetData(items, {}, oldest.title, oldest.desc);
    // Has to follow SetData, which clears Settle. The function holds its own copy of the coupon,
    // to compare with whatever save is there when the player takes it.
    window->Settle = [oldest] { return SettleCoupon(oldest); };
    return true;
}

}  // namespace services
