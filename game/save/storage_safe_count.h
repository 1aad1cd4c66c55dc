// An amount that the saved document never shows as a plain number: it is split by chance, anew with every change.
#pragma once

#include "game/rooms.h"

namespace save {

struct StorageSafeCount {
    int GetValue() const;
    // Written in the next frame. Less than 0 is kept as 0.
    void SetValue(int value);

    // The amount is _vc1 + 8 * _vc0. Only the two operations above touch them.
    float _vc0{};
    int _vc1{};
};

}  // namespace save
