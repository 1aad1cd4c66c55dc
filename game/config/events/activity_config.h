// The general row that several live events have.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct ActivityConfig {
    int Id{};
    List<int> OpenType;       // the conditions under which the event opens, here as in the rows of all events
    List<int> OpenTypeParam;  // one for each of them
    int BindMapId{};          // the event's restaurant
    Text Rewards;             // the range of gems for a won level
    int InitialTickets{};
    int Area{};
};

}  // namespace config
