// Mishaps on order, to see how the game takes them. They are set by a test or on the command line, never by a request.
//
//     faults.Add("VerifyPayment=drop");
//     faults.Add("Login=error:18,times=2");
//     faults.Add("all=delay:500,chance=0.1,seed=7");
#pragma once

#include <mutex>

#include "engine/base/random.h"
#include "server/names.h"

namespace server {

// The first three refuse the request; with the others its work is done.
enum class FaultKind {
    None,
    Error,    // this error number
    Status,   // this HTTP status
    Expired,  // the token has run out
    Delay,    // the answer is so many milliseconds late
    Hold,     // it waits for GameServer::ReleaseHeld
    Swap,     // it waits until the next one has left
    Garbage,  // its body is no message
    Cut,      // the connection is lost in the middle of it
    NoErrno,  // it lacks "x-errno"
    Drop,     // it never leaves
};

struct Fault {
    FaultKind kind = FaultKind::None;
    int value = 0;
};

class Faults {
public:
    static constexpr const char* Usage =
        "REQUEST=KIND[,times=N][,chance=0..1][,seed=N], as in VerifyPayment=drop; REQUEST may be all; KIND is error:N, "
        "status:N, expired, delay:MS, hold, swap, garbage, cut, noerrno or drop";

    // Raises an Error for what is no fault, or names no request.
    void Add(TextView description);
    void Clear();
    // What befalls this request: the first fault that is due.
    Fault Draw(TextView request);

private:
    struct Rule {
        Text request;  // none for all
        Fault fault;
        int times = -1;  // below 0: for ever
        float chance = 1;
        Random random{0};
    };
    static bool ReadCondition(TextView condition, Rule& rule);

    std::mutex lock;
    List<Rule> rules;
};

}  // namespace server
