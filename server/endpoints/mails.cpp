// Mails and coupons, which an operator writes into files. Rewards go by the item's name.
#include "engine/base/calendar.h"
#include "engine/base/record.h"
#include "game/net/messages/coupon.h"
#include "game/net/messages/mail.h"
#include "server/endpoint.h"

namespace server {

// Turns the operator's mails and coupons into answers for one player. ListMail and ClaimMail share
// MailsOfToday, so a claim is accepted only for a mail that would be listed at that moment, and
// neither writes anything. ClaimCoupon first records the player in claimed_coupons, and only a new
// row there leads on to UseCoupon, which counts uses over all players. RewardsOf and Translate are
// templates because mails and coupons have message types of their own.
TABLES(R"(
    CREATE TABLE IF NOT EXISTS claimed_coupons (player INTEGER REFERENCES players ON DELETE CASCADE, code TEXT,
                                                PRIMARY KEY (player, code));
    CREATE TABLE IF NOT EXISTS coupon_uses (code TEXT PRIMARY KEY, uses INTEGER NOT NULL))")

template <class Reward>
static List<Reward> RewardsOf(const Map<Text, uint32_t>& amounts) {
    List<Reward> rewards;
    for (const auto& [name, amount] : amounts) {
        rewards.emplace_back().rewardType = name;
        rewards.back().rewardValue = amount;
    }
    return rewards;
}

struct WrittenWords {
    Text title, message;
};
RECORD(WrittenWords)

template <class Words>
static void Translate(const Map<Text, WrittenWords>& texts, Map<Text, Words>& translated) {
    for (const auto& [language, words] : texts) {
        translated[language].title = words.title;
        translated[language].message = words.message;
    }
}

// -- Mails ------------------------------------------------------------------------------------------------------------

struct WrittenMail {
    Text id, title, message;
    Map<Text, WrittenWords> texts;
    Map<Text, uint32_t> rewards;
    int everyDays{};  // it comes anew, under another id
    bool forInvited{};
    bool pop{};
};
RECORD(WrittenMail)

// By somebody else, and the invitation counts.
static bool IsInvited(Call& call) {
    // Player 42 is not invited by an empty code or by "42", but is by "43". A NULL code doesn't
    // count either, as NOT IN then yields NULL.
    constexpr const char* OthersCode =
        "SELECT 1 FROM finished_invites WHERE player = ? AND code NOT IN ('', CAST(player AS TEXT))";
    return bool(call.db.First(OthersCode, call.player));
}

static List<Mail> MailsOfToday(Call& call) {
    List<Mail> mails;
    const bool isInvited = IsInvited(call);
    for (const WrittenMail& written : call.data.ReadJson<List<WrittenMail>>("mails.json")) {
        if (written.forInvited && !isInvited) continue;
        Mail& mail = mails.emplace_back();
        // Whole periods are counted from the epoch, so the id changes for all players at once.
        // With everyDays 7, days 19999 to 20005 give the suffix 2857 and day 20006 gives 2858.
        // With 0 the id stays the same, and so does the mail.
        mail.mailId =
            written.everyDays > 0 ? Format("{0}-{1}", written.id, call.now / DayMs / written.everyDays) : written.id;
        mail.playerId = call.player;
        mail.mailType = Mail::MailType::Normal;
        mail.isPop = written.pop;
        mail.mailInfo.Make().title = written.title;
        mail.mailInfo->message = written.message;
        Translate(written.texts, mail.localeMailInfos);
        mail.rewards = RewardsOf<Mail::Reward>(written.rewards);
    }
    return mails;
}

ENDPOINT(ListMail) {
    SListMail answer;
    answer.mails = MailsOfToday(call);
    answer.serverTime = call.now;
    return answer;
}

// The save knows what is claimed. A claim may repeat, so that a lost answer loses nothing.
ENDPOINT(ClaimMail) {
    // The list is built anew, so the id of a recurring mail is refused once its period is over,
    // and so is a mail for invited players from one who isn't.
    if (std::ranges::count(MailsOfToday(call), request.mailId, &Mail::mailId) == 0)
        throw Refusal{ErrorCode::ParameterError, "the player has no such mail"};
    SClaimMail answer;
    answer.mailId = request.mailId;
    return answer;
}

// -- Coupons ----------------------------------------------------------------------------------------------------------

struct WrittenCoupon {
    Text title, message;
    Map<Text, WrittenWords> texts;
    Map<Text, uint32_t> rewards;
    int64_t expires{};  // 0: never
    int uses{};         // by all players together; 0: any number
};
RECORD(WrittenCoupon)

static void UseCoupon(Call& call, const Text& code, const WrittenCoupon& written) {
    // The moment of expiry itself is already too late.
    if (written.expires != 0 && call.now >= written.expires) throw Refusal{ErrorCode::CouponExpireError, "it is over"};
    // The first use inserts 1, later ones add to it. Either way the row exists afterwards, which
    // the next line relies on when it reads the result unchecked.
    call.db.Run("INSERT INTO coupon_uses VALUES (?, 1) ON CONFLICT (code) DO UPDATE SET uses = uses + 1", code);
    int64_t uses = call.db.First("SELECT uses FROM coupon_uses WHERE code = ?", code)->Int(0);
    // The count already includes this use, hence "greater than": with uses 3, the third player
    // reads 3 and passes, the fourth reads 4 and is refused.
    if (written.uses != 0 && uses > written.uses) throw Refusal{ErrorCode::CouponNoMoreError, "it is used up"};
}

ENDPOINT(ClaimCoupon) {
    auto coupons = call.data.ReadJson<Map<Text, WrittenCoupon>>("coupons.json");
    // Points into coupons, so that map has to live until the answer is filled.
    const WrittenCoupon* written = coupons.Find(request.couponId);
    if (!written) throw Refusal{ErrorCode::CouponNotExistsError, "there is no such coupon"};
    // As with mails, the save knows what it has had, so that a lost answer loses nothing. A repeat is no second use.
    if (call.db.Run("INSERT OR IGNORE INTO claimed_coupons VALUES (?, ?)", call.player, request.couponId) > 0)
        UseCoupon(call, request.couponId, *written);

    SClaimCoupon answer;
    Coupon& coupon = answer.coupon.Make();
    coupon.couponId = request.couponId;
    coupon.title = written->title;
    coupon.message = written->message;
    Translate(written->texts, coupon.localeWords);
    coupon.rewards = RewardsOf<Coupon::Reward>(written->rewards);
    // Sent as written, so 0 still means never. A player who claimed in time gets the same answer
    // again after this moment, since a repeat skips UseCoupon.
    coupon.expire = written->expires;
    return answer;
}

}  // namespace server
