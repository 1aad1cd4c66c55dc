// What the earlier mail and support service sent and received.
#pragma once

#include "game/rooms.h"

namespace core {

struct ClaimRewards {
    Text id;
    bool status{};
};

// Numbers start at 0 through their braces, so a record in which nothing sets them still holds
// definite values.
struct ComplainMsg {
    Text _id, updateAt, createdAt, user_message, reply_message, PT, email;
    float IAP{};
    Text LevelId, FBID, FBName, DeviceModule, OSVersion, CPU, MemorySize;
    int sourceType{};
    Text _serverDate;
    int64_t _svrTs{};
    int PID{}, __v{};
};

struct LetterRewards {
    // Three fixed amounts, each 0 until it is set, rather than a list of ids and counts.
    struct RewardContent {
        int energy{}, diamond{}, coin{};
    };
    struct Info {
        Text title, message;
    };
    Text _id, updatedAt, createdAt;
    int playerId{};
    RewardContent content;
    Info info;
    int type{}, status{}, __v{};
};

}  // namespace core
