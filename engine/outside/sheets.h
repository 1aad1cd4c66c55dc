// Sheets that the system lays over the game. Absent, they never show.
#pragma once

#include "engine/base/enum.h"
#include "engine/outside/service.h"

namespace engine {

ENUM(ReviewError, NoError, ErrorRequestingFlow, ErrorLaunchingFlow, StoreNotFound)

// The store's request for a rating.
class ReviewFlow : public OutsideService {
public:
    // Gets one launch ready ahead of time.
    virtual Task<ReviewError> Request() { return AnswerNextFrame(ReviewError::StoreNotFound); }
    // Without an error the store may still have shown nothing, and the player not have rated.
    virtual Task<ReviewError> Launch() { return AnswerNextFrame(ReviewError::StoreNotFound); }
};

struct ThingToShare {
    Text subject, text;
    Text file;  // a path as Files has them; none for a text alone
};

class ShareSheet : public OutsideService {
public:
    // Answers whether the player passed it on.
    virtual Task<bool> Share(const ThingToShare&) { return AnswerNextFrame(false); }
};

}  // namespace engine
