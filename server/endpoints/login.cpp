// Logging in: by refresh token, by an outside account, or by the device alone.
#include "engine/base/ciphers.h"
#include "game/net/messages/account.h"
#include "game/net/messages/others.h"
#include "server/players.h"

namespace server {

constexpr size_t LongestDeviceId = 256;

// The group that a player is put in who comes with this one; "" for none.
static Text TestGroupFor(Call& call, const Text& group) {
    return call.data.ReadJson<Map<Text, Text>>("test_groups.json").Get(group, "");
}

// An account that nobody has bound gets a player of its own: nothing here proves that the device is the sender's.
static int64_t LogInWithAccount(Call& call, SignInKind kind, TextView token) {
    OutsideAccount account = SignedInAccount(call, kind, token);
    if (std::optional<int64_t> known = PlayerOfAccount(call, kind, account.id)) return *known;
    int64_t player = NewPlayer(call);
    BindAccount(call, kind, account, player);
    return player;
}

static int64_t LogInWithDevice(Call& call, const CLogin& request) {
    if (!IsSameSecret(request.checksum, Hex(Sha1(request.deviceId + call.apiSecret))))
        throw Refusal{ErrorCode::ChecksumError, "the checksum is wrong"};
    std::optional<int64_t> known = PlayerOfDevice(call, request.deviceId);
    return known ? *known : NewPlayer(call);
}

static int64_t LogInAnew(Call& call, const CLogin& request) {
    if (!request.facebookToken.IsEmpty()) return LogInWithAccount(call, SignInKind::Social, request.facebookToken);
    if (!request.appleIdentityToken.IsEmpty())
        return LogInWithAccount(call, SignInKind::System, request.appleIdentityToken);
    if (!request.email.IsEmpty()) throw Refusal{ErrorCode::ApiNotExistsError, "there are no e-mail accounts"};
    return LogInWithDevice(call, request);
}

static void TellBoundAccounts(Call& call, int64_t player, SLogin& answer) {
    if (std::optional<OutsideAccount> social = BoundAccount(call, SignInKind::Social, player)) {
        answer.facebookId = social->id;
        answer.facebookName = social->name;
        answer.facebookEmail = social->email;
    }
    if (std::optional<OutsideAccount> system = BoundAccount(call, SignInKind::System, player))
        answer.appleAccountId = system->id;
}

ENDPOINT(Login) {
    if (request.deviceId.IsEmpty() || request.deviceId.Bytes() > LongestDeviceId)
        throw Refusal{ErrorCode::ParameterError, "the device id is missing or too long"};
    SLogin answer;
    int64_t player;
    if (request.refreshToken.IsEmpty()) {
        player = LogInAnew(call, request);
        GiveDeviceTo(call, request.deviceId, player);
        answer.refreshToken = ReplaceRefreshToken(call, player);
    } else {
        player = PlayerOfRefreshToken(call, request.refreshToken).value_or(0);
        if (player == 0) throw Refusal{ErrorCode::RefreshTokenExpireError, "logged in on another device"};
        // It stays the same: were it renewed, a lost answer would look like a login elsewhere.
        answer.refreshToken = request.refreshToken;
    }
    answer.playerId = uint64_t(player);
    answer.token = NewToken(call, player);
    answer.expire = TokenLifeMs;
    answer.timestamp = uint64_t(call.now);
    answer.groupId = TestGroupFor(call, request.groupId);
    TellBoundAccounts(call, player, answer);
    return answer;
}

ENDPOINT(HeartBeat) {
    SHeartBeat answer;
    answer.timestamp = uint64_t(call.now);
    return answer;
}

ENDPOINT(GetTestGroups) {
    SGetTestGroups answer;
    if (Text group = TestGroupFor(call, request.groupId); !group.IsEmpty()) answer.groupIds.push_back(group);
    return answer;
}

}  // namespace server
