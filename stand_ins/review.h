// The store's sheet for a rating. What the player chooses there goes nowhere, and the game never learns it.
#pragma once

#include "engine/outside/sheets.h"
#include "stand_ins/room.h"

namespace stand_ins {

class DemoReviewFlow : public ReviewFlow {
public:
    Task<ReviewError> Request() override { return AnswerNextFrame(ReviewError::NoError); }
    Task<ReviewError> Launch() override;
};

}  // namespace stand_ins
