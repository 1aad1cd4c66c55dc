// Lives between friends, who are known by their accounts in the social network. To each friend goes one gift and one
// ask a UTC day, and either lasts a week.
#include "engine/base/calendar.h"
#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/net/messages/gift.h"
#include "server/players.h"

namespace server {

// `owner` is the player whose deletion takes the gift along: its sender, or the receiver of a demo friend's.
TABLES(R"(
    CREATE TABLE IF NOT EXISTS gifts (id INTEGER PRIMARY KEY AUTOINCREMENT,
                                      owner INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
                                      sender TEXT NOT NULL, receiver TEXT NOT NULL, day INTEGER NOT NULL,
                                      is_ask INTEGER NOT NULL, status INTEGER NOT NULL,
                                      UNIQUE (sender, receiver, day, is_ask));
    CREATE INDEX IF NOT EXISTS gifts_of_receiver ON gifts (receiver))")

constexpr int GiftLifeDays = 7, MostGiftsARequest = 500;

// Ids of senders that ListGifts lets give to, or ask of, whoever lists his gifts.
struct DemoFriends {
    List<Text> send, ask;
};
RECORD(DemoFriends)

static int64_t GiftDay(const Call& call) { return call.now / DayMs; }

// For calls that make no sense without a social account. ListGifts looks the account up itself,
// because there a missing one means an empty list and no refusal.
static Text SocialIdOfCaller(Call& call) {
    std::optional<OutsideAccount> account = BoundAccount(call, SignInKind::Social, call.player);
    if (!account) throw Refusal{ErrorCode::ParameterError, "the player has no account in the social network"};
    return account->id;
}

// The UNIQUE key with OR IGNORE keeps the rule of one gift and one ask a day for each pair: a
// second insert does nothing and raises no error. The key holds is_ask and not status, so a row
// that has been answered still blocks another of its day.
static void AddGift(Call& call, const Text& sender, const Text& receiver, GiftStatus status) {
    call.db.Run("INSERT OR IGNORE INTO gifts (owner, sender, receiver, day, is_ask, status) VALUES (?, ?, ?, ?, ?, ?)",
                call.player, sender, receiver, GiftDay(call), status == GiftStatus::Asked, int(status));
}

static void AddGifts(Call& call, const List<Text>& friends, GiftStatus status) {
    // A list that is too long is refused as a whole, before anything is written.
    if (friends.size() > MostGiftsARequest) throw Refusal{ErrorCode::ParameterError, "too many friends"};
    Text own = SocialIdOfCaller(call);
    for (const Text& other : friends)
        if (other != own) AddGift(call, own, other, status);
}

// Answers those that were the caller's, and waiting. An ask that is answered gives its sender a life.
static List<Text> AnswerGifts(Call& call, const List<Text>& giftIds, bool onlyAsks) {
    if (giftIds.size() > MostGiftsARequest) throw Refusal{ErrorCode::ParameterError, "too many gifts"};
    Text own = SocialIdOfCaller(call);
    List<Text> answered;
    for (const Text& giftId : giftIds) {
        // Text that is no number becomes 0, an id that AUTOINCREMENT doesn't give out, so it is
        // skipped like an unknown gift and the rest are still answered.
        int64_t id = ParseLong(giftId).value_or(0);
        // The query itself checks that the gift was sent to the caller, still waits and is young
        // enough. On day 100 a gift of day 94 passes and one of day 93 doesn't.
        auto gift = call.db.First(
            "SELECT sender, is_ask FROM gifts WHERE id = ? AND receiver = ? AND status IN (?, ?) AND day > ?", id, own,
            int(GiftStatus::Sent), int(GiftStatus::Asked), GiftDay(call) - GiftLifeDays);
        // With onlyAsks a plain gift is left waiting, and its id is missing from the answer.
        if (!gift || (onlyAsks && !gift->Int(1))) continue;
        bool isAsk = gift->Int(1);
        // The new status is outside the two that the query accepts, so an id that is repeated, in
        // this request or a later one, isn't answered twice.
        call.db.Run("UPDATE gifts SET status = ? WHERE id = ?", int(isAsk ? GiftStatus::Helped : GiftStatus::Claimed),
                    id);
        // This goes through the same daily key. If the caller has already sent this friend a gift
        // today, no second one is added, yet the ask counts as answered.
        if (isAsk) AddGift(call, own, Text(gift->Content(0)), GiftStatus::Sent);
        answered.push_back(giftId);
    }
    return answered;
}

ENDPOINT(ListGifts) {
    std::optional<OutsideAccount> own = BoundAccount(call, SignInKind::Social, call.player);
    if (!own) return {};
    // Clears the old gifts of all players, not just the caller's. The limit is the exact opposite
    // of the one in AnswerGifts, so nothing that can still be claimed is lost.
    call.db.Run("DELETE FROM gifts WHERE day <= ?", GiftDay(call) - GiftLifeDays);
    DemoFriends demo = call.data.ReadJson<DemoFriends>("demo_friends.json");
    // Runs at every listing, but the daily key lets only the first one of a day add a row. A demo
    // gift that was claimed keeps its row, and so doesn't come back the same day.
    for (const Text& sender : demo.send) AddGift(call, sender, own->id, GiftStatus::Sent);
    for (const Text& sender : demo.ask) AddGift(call, sender, own->id, GiftStatus::Asked);

    SListGifts answer;
    for (const Database::Row& row : call.db.Rows(
             "SELECT id, sender, receiver, day, status FROM gifts WHERE sender = ? OR receiver = ? ORDER BY id",
             own->id, own->id)) {
        Gift& gift = answer.gifts.emplace_back();
        gift.giftId = ToText(row.Int(0));
        gift.senderFacebookId = Text(row.Content(1));
        gift.receiverFacebookId = Text(row.Content(2));
        gift.isToday = row.Int(3) == GiftDay(call);
        // The first moment at which it can't be claimed: a gift of day 100 expires as day 107
        // begins, when AnswerGifts asks for a day above 100.
        gift.expire = (row.Int(3) + GiftLifeDays) * DayMs;
        gift.giftStatus = GiftStatus(row.Int(4));
    }
    return answer;
}

ENDPOINT(SendGifts) {
    AddGifts(call, request.targetFacebookIds, GiftStatus::Sent);
    return {};
}

ENDPOINT(AskGifts) {
    AddGifts(call, request.targetFacebookIds, GiftStatus::Asked);
    return {};
}

// The game's "take all" claims the asks too.
ENDPOINT(ClaimGifts) {
    SClaimGifts answer;
    answer.giftIds = AnswerGifts(call, request.giftIds, false);
    return answer;
}

ENDPOINT(ReplyGifts) {
    SReplyGifts answer;
    answer.giftIds = AnswerGifts(call, request.giftIds, true);
    return answer;
}

}  // namespace server
