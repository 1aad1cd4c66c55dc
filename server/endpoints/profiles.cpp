// The copy of each player's save. It is replaced only by a device that names the version which it replaces; any other
// gets the stored profile, so that its player can choose.
#include "game/net/messages/profile.h"
#include "server/endpoint.h"

namespace server {

TABLES(R"(
    CREATE TABLE IF NOT EXISTS profiles (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
                                         version INTEGER NOT NULL, json BLOB NOT NULL))")

static std::optional<uint64_t> StoredVersion(Call& call) {
    auto row = call.db.First("SELECT version FROM profiles WHERE player = ?", call.player);
    return row ? std::optional(uint64_t(row->Int(0))) : std::nullopt;
}

template <class Answer>
static void RequireVersion(Call& call, uint64_t known) {
    std::optional<uint64_t> stored = StoredVersion(call);
    if (!stored) throw Refusal{ErrorCode::ProfileNotExistsError, "the player has no profile"};
    if (*stored == known) return;

    Answer answer;
    answer.profile.Make().version = *stored;
    answer.profile->json =
        call.Decipher(call.db.First("SELECT json FROM profiles WHERE player = ?", call.player)->Content(0));
    throw Refusal{ErrorCode::ProfileVersionConflictionError, "the profile has another version", answer};
}

static void StoreProfile(Call& call, const Maybe<Profile>& profile) {
    if (!profile || profile->json.IsEmpty()) throw Refusal{ErrorCode::ParameterError, "the profile is empty"};
    call.db.Run("REPLACE INTO profiles VALUES (?, ?, ?)", call.player, profile->version, call.Encipher(profile->json));
}

// The device has this version already, so it is spared the text.
ENDPOINT(GetProfile) {
    RequireVersion<SGetProfile>(call, request.oldVersion);
    SGetProfile answer;
    answer.profile.Make().version = request.oldVersion;
    return answer;
}

ENDPOINT(CreateProfile) {
    if (StoredVersion(call)) throw Refusal{ErrorCode::ProfileExistsError, "the player has a profile"};
    StoreProfile(call, request.profile);
    return {};
}

ENDPOINT(UpdateProfile) {
    RequireVersion<SUpdateProfile>(call, request.oldVersion);
    StoreProfile(call, request.profile);
    SUpdateProfile answer;
    answer.profile.Make().version = request.profile->version;
    return answer;
}

}  // namespace server
