// What a level asks the model of an event whose items are brought by customers.
#pragma once

#include "game/analytics/item_change_reason_args.h"

namespace live {

class ActivityModelInterface {
public:
    // The items of a level that was won.
    virtual void AddScoreCount(int score, const ItemChangeReasonArgs& args) = 0;

protected:
    ~ActivityModelInterface() = default;
};

}  // namespace live
