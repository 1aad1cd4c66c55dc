// How the server learns a request. Each theme has one file in server/endpoints/, which nothing else names:
//
//     TABLES("CREATE TABLE IF NOT EXISTS claims "
//            "(player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, code TEXT)")
//
//     ENDPOINT(ClaimCoupon) {                  // has `call` and `request`, a CClaimCoupon; answers an SClaimCoupon
//         if (IsOver(call, request.couponId)) throw Refusal{ErrorCode::CouponExpireError, "it is over"};
//         call.db.Run("INSERT INTO claims VALUES (?, ?)", call.player, request.couponId);
//         return {};
//     }
//
// An endpoint runs in one transaction, which a refusal takes back. What belongs to a player refers to his row as
// above, so that it goes with his account. A request without an endpoint is answered ApiNotExistsError.
#pragma once

#include "game/net/messages/error_code.h"
#include "game/net/wire/signer.h"
#include "server/data_files.h"
#include "server/database.h"

namespace server {

struct Call {
    int64_t player;  // by the token, never by the body; 0 for requests that need no login
    int64_t now;     // milliseconds since 1970
    Database& db;
    const DataFiles& data;     // server/data/
    const DataFiles& content;  // the game's own content/
    const Text& folder;        // for files that the server writes; none when it keeps nothing
    const Signer& signer;
    const Text& apiSecret;

    // For what must not lie in the database in the clear.
    Bytes Encipher(BytesView plain) const;
    Bytes Decipher(BytesView stored) const;
};

struct Refusal {
    ErrorCode code;
    const char* text;       // goes into a header, so nothing of the request does
    Maybe<Message> answer;  // for errors that carry one
};

// Everything below serves the two macros.

struct Endpoint {
    using Handler = Maybe<Message> (*)(Call&, const Message& request);
    Endpoint(TextView request, Handler handle) : request(request), handle(handle), next(std::exchange(first, this)) {}

    inline static const Endpoint* first = nullptr;
    TextView request;
    Handler handle;
    const Endpoint* next;
};

struct Tables {
    explicit Tables(Database::Sql script) : script(script), next(std::exchange(first, this)) {}

    inline static const Tables* first = nullptr;
    Database::Sql script;
    const Tables* next;
};

#define ENDPOINT(Name)                                                                       \
    static S##Name On##Name(Call&, const C##Name&);                                          \
    static const Endpoint endpoint##Name("C" #Name, [](Call& call, const Message& request) { \
        return Maybe<Message>(On##Name(call, *request.As<C##Name>()));                       \
    });                                                                                      \
    static S##Name On##Name([[maybe_unused]] Call& call, [[maybe_unused]] const C##Name& request)

#define TABLES(script) TABLES_NUMBERED(__COUNTER__, script)
#define TABLES_NUMBERED(number, script) TABLES_ENTRY(number, script)
#define TABLES_ENTRY(number, script) static const Tables tables##number(script);

}  // namespace server
