/*
 * Stores who a player is, and finds a player by device, token, refresh token or outside account.
 * Tokens leave in clear once and are kept as SHA-256 digests, so each lookup hashes what it is
 * given and compares digests. The functions open no transaction of their own: during a handler
 * they run in the one that GameServer::Answer has begun. Answer also calls PlayerOfToken ahead of
 * the handler, to fill in the call's player.
 */
#include "server/players.h"

#include "engine/base/ciphers.h"

namespace server {

// The id of a deleted player is never given again.
TABLES(R"(
    CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY AUTOINCREMENT, refresh_digest BLOB UNIQUE);
    CREATE TABLE IF NOT EXISTS devices (id TEXT PRIMARY KEY,
                                        player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE);
    CREATE TABLE IF NOT EXISTS tokens (digest BLOB PRIMARY KEY, expires INTEGER NOT NULL,
                                       player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE);
    CREATE TABLE IF NOT EXISTS bindings (kind INTEGER, id TEXT, name TEXT, email TEXT,
                                         player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
                                         PRIMARY KEY (kind, id), UNIQUE (kind, player)))")

constexpr size_t TokenBytes = 32;

// Reads the first column, so a query passed to this must select the player's id there. No row
// means no player.
static std::optional<int64_t> PlayerIn(const std::optional<Database::Row>& row) {
    return row ? std::optional(row->Int(0)) : std::nullopt;
}

// RETURNING yields the new id in the same statement. The refresh digest stays NULL at first, which
// UNIQUE allows for many rows at once.
int64_t NewPlayer(Call& call) { return call.db.First("INSERT INTO players DEFAULT VALUES RETURNING id")->Int(0); }

std::optional<int64_t> PlayerOfDevice(Call& call, const Text& deviceId) {
    return PlayerIn(call.db.First("SELECT player FROM devices WHERE id = ?", deviceId));
}

void GiveDeviceTo(Call& call, const Text& deviceId, int64_t player) {
    // The device id is the primary key, so a device known already moves to the new player, while
    // one player may have several devices.
    call.db.Run("REPLACE INTO devices VALUES (?, ?)", deviceId, player);
}

// -- Tokens -----------------------------------------------------------------------------------------------------------

Text NewToken(Call& call, int64_t player) {
    Text token = Base64Url(SecretBytes(TokenBytes));
    // Expired tokens of all players are swept out whenever a new one is made, which keeps the
    // table from growing without end.
    call.db.Run("DELETE FROM tokens WHERE expires <= ?", call.now);
    // Earlier tokens of the player stay valid until they expire, so several can be in use side by
    // side.
    call.db.Run("INSERT INTO tokens VALUES (?, ?, ?)", Sha256(token), call.now + TokenLifeMs, player);
    return token;
}

Text ReplaceRefreshToken(Call& call, int64_t player) {
    Text token = Base64Url(SecretBytes(TokenBytes));
    // There is one column for it, so the former refresh token stops working at once. If no player
    // has this id, nothing is stored and the token returned leads nowhere.
    call.db.Run("UPDATE players SET refresh_digest = ? WHERE id = ?", Sha256(token), player);
    return token;
}

std::optional<int64_t> PlayerOfToken(Call& call, TextView token) {
    // A token that expires exactly now is no longer valid, which agrees with the <= by which
    // NewToken deletes.
    return PlayerIn(
        call.db.First("SELECT player FROM tokens WHERE digest = ? AND expires > ?", Sha256(token), call.now));
}

std::optional<int64_t> PlayerOfRefreshToken(Call& call, TextView token) {
    // No time is compared here: a refresh token holds until it is replaced or its player is
    // deleted.
    return PlayerIn(call.db.First("SELECT id FROM players WHERE refresh_digest = ?", Sha256(token)));
}

void RevokeToken(Call& call, TextView token) { call.db.Run("DELETE FROM tokens WHERE digest = ?", Sha256(token)); }

// -- Outside accounts -------------------------------------------------------------------------------------------------

OutsideAccount SignedInAccount(Call& call, SignInKind kind, TextView token) {
    if (std::optional<OutsideAccount> account = call.signer.AccountOf(kind, token)) return *account;
    // Each kind of sign-in has its own error number, so the client can tell which one to repeat.
    throw Refusal{kind == SignInKind::Social ? ErrorCode::FacebookAuthExpireError : ErrorCode::AppleIdAuthExpireError,
                  "the sign-in is not valid"};
}

std::optional<int64_t> PlayerOfAccount(Call& call, SignInKind kind, const Text& id) {
    return PlayerIn(call.db.First("SELECT player FROM bindings WHERE kind = ? AND id = ?", int(kind), id));
}

std::optional<OutsideAccount> BoundAccount(Call& call, SignInKind kind, int64_t player) {
    // UNIQUE (kind, player) in the table allows one row at most, so no order is needed.
    auto row = call.db.First("SELECT id, name, email FROM bindings WHERE kind = ? AND player = ?", int(kind), player);
    if (!row) return std::nullopt;
    return OutsideAccount{row->Content(0), row->Content(1), row->Content(2)};
}

void BindAccount(Call& call, SignInKind kind, const OutsideAccount& account, int64_t player) {
    // A plain INSERT, unlike that for devices: an account that is bound already, or a player who
    // has one of this kind, violates the table's keys instead of being replaced. Unbind first to
    // change a binding.
    call.db.Run("INSERT INTO bindings VALUES (?, ?, ?, ?, ?)", int(kind), account.id, account.name, account.email,
                player);
}

void UnbindAccount(Call& call, SignInKind kind, int64_t player) {
    call.db.Run("DELETE FROM bindings WHERE kind = ? AND player = ?", int(kind), player);
}

}  // namespace server
