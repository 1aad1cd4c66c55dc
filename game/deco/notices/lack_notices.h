// Tells the player that his keys don't suffice. It does not open yet.
#pragma once

namespace deco {

struct NoticeLackOfKeyController {
    static void Open() {}
};

}  // namespace deco
