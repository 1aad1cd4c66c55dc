// Tells the player that more of the town is on its way. It does not open yet.
#pragma once

namespace deco {

struct UIWorldComingSoonNoticeController {
    static void Open() {}
};

}  // namespace deco
