// Tells an id that a table gives from a cell that was left empty.
#pragma once

#include "game/rooms.h"

namespace core {

class DataUtils {
public:
    static constexpr bool IsIdValid(int id) { return id > 0; }
    // Stands for no id.
    static constexpr int GetInvalId() { return -1; }
};

}  // namespace core
