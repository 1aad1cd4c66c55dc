// What a player who is logged in does to his account: binding, small facts, deletion.
#include "game/net/messages/account.h"
#include "server/players.h"

namespace server {

// Binds and unbinds outside accounts, keeps a player's invite code and push token, and carries out
// or remembers his answer about deletion. Both Bind endpoints go through BindSignedIn, which
// settles who owns the account before it writes. Each table here holds at most one row a player,
// so a REPLACE overwrites what he said before. DeleteAccount leaves a refusal that
// CheckDeleteAccount reads later.
TABLES(R"(
    CREATE TABLE IF NOT EXISTS finished_invites (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
                                                 code TEXT);
    CREATE TABLE IF NOT EXISTS push_tokens (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, token BLOB);
    CREATE TABLE IF NOT EXISTS asked_deletions (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE);
    CREATE TABLE IF NOT EXISTS refused_deletions (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE))")

// -- Outside accounts -------------------------------------------------------------------------------------------------

// The same binding again is no error: the first answer may have been lost.
static OutsideAccount BindSignedIn(Call& call, SignInKind kind, TextView token, ErrorCode whenTaken) {
    OutsideAccount account = SignedInAccount(call, kind, token);
    std::optional<int64_t> owner = PlayerOfAccount(call, kind, account.id);
    // An empty optional equals no id, so an account that nobody owns falls through to the checks
    // below. On a repeat nothing is written, and the answer comes from the token just read.
    if (owner == call.player) return account;
    if (owner) throw Refusal{whenTaken, "the account belongs to another player"};
    // The account is free at this point, so one found here is a different one. The player has to
    // unbind it before another of its kind can be bound.
    if (BoundAccount(call, kind, call.player))
        throw Refusal{ErrorCode::DatabaseDuplicateKeyError, "the player has another account of this kind"};
    BindAccount(call, kind, account, call.player);
    return account;
}

ENDPOINT(BindFacebook) {
    OutsideAccount account =
        BindSignedIn(call, SignInKind::Social, request.facebookToken, ErrorCode::FacebookAlreadyBindedError);
    SBindFacebook answer;
    answer.facebookId = account.id;
    answer.facebookName = account.name;
    answer.facebookEmail = account.email;
    return answer;
}

ENDPOINT(BindApple) {
    SBindApple answer;
    answer.appleAccountId =
        BindSignedIn(call, SignInKind::System, request.appleIdentityToken, ErrorCode::AppleIdAlreadyBindedError).id;
    return answer;
}

ENDPOINT(UnbindFacebook) {
    UnbindAccount(call, SignInKind::Social, call.player);
    return {};
}

ENDPOINT(UnbindApple) {
    UnbindAccount(call, SignInKind::System, call.player);
    return {};
}

// -- Small facts ------------------------------------------------------------------------------------------------------

ENDPOINT(InviteFinished) {
    // IsInvited reads this row when mails are listed. A later code replaces the earlier one.
    call.db.Run("REPLACE INTO finished_invites VALUES (?, ?)", call.player, request.inviteCode);
    return {};
}

ENDPOINT(BindFirebase) {
    call.db.Run("REPLACE INTO push_tokens VALUES (?, ?)", call.player, call.Encipher(request.firebaseInstanceId));
    return {};
}

// -- Deletion ---------------------------------------------------------------------------------------------------------

ENDPOINT(CheckDeleteAccount) {
    SCheckDeleteAccount answer;
    bool isDue = call.data.ReadJson<List<int64_t>>("due_for_deletion.json").Contains(call.player) ||
                 call.db.First("SELECT 1 FROM asked_deletions WHERE player = ?", call.player);
    // A refusal outweighs both sources: a player who is listed in the file but has a row in
    // refused_deletions gets false.
    answer.result = isDue && !call.db.First("SELECT 1 FROM refused_deletions WHERE player = ?", call.player);
    return answer;
}

ENDPOINT(DeleteAccount) {
    // Deleting the one row in players relies on ON DELETE CASCADE to clear the tables that refer
    // to it, so a new table about players needs that clause too. Without confirm the call means
    // no, and is remembered.
    if (request.confirm)
        call.db.Run("DELETE FROM players WHERE id = ?", call.player);
    else
        call.db.Run("REPLACE INTO refused_deletions VALUES (?)", call.player);
    return {};
}

}  // namespace server
