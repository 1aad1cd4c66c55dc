// Shows an item on a cell that has any of these children, and hides those that the item doesn't need: "Icon",
// "NumText"; the marks "EndlessLive" and "EndlessIcon"; "RewardBG", "DoubleTag" and "EndlessBanner", each with a
// "NumText" of its own; "Vfx".
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace second_game {

struct BrenvikGenericItem {
    enum class Style {
        None,  // Normal; Endless for what is unlimited, but lives
        EndlessLive,
        BgX2,
        Endless,
        Normal,
        LittleEndlessAndNormal,
        Avatar,  // from here on only the icon
        AvatarAllPreview,
        AvatarPreview,
        AvatarFramePreview,
    };

    // An unknown item leaves the cell as it is.
    static void Fill(Ref<Node> trans, int itemId, int itemNum, Style style = Style::None);
    // "x3"; of what is unlimited, the time of one unit.
    static Text GetItemNumStr(int itemId, int itemNum);
};

}  // namespace second_game
