/*
 * Paints shapes that stand outside a mask but reach into it, and reads single pixels back: 999 is
 * white, 000 black.
 */
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "tests/support/small_screen.h"

namespace engine::mask_reach_test {

using MaskReach = SmallScreenTest;

TEST_F(MaskReach, WhatStandsOutsideAMaskButReachesIntoItIsPainted) {
    Ref<Node> canvas = game.AddCanvas("Canvas", {60, 40});
    int number = 0;
    // The mask spans 20 around the middle of a 60 by 40 screen. The stroke runs 24 below that
    // middle but is 60 wide, so it covers the centre; row 4 is beyond the mask and stays black.
    for (const char* outside : {"<node at='0 -24'><Stroke points='-30 0, 30 0' width='60' face='white'/></node>",
                                "<node at='0 -40'><Label text='I' size='200' colour='white'/></node>"}) {
        Text name = Format("masked{0}", number++);
        game.assets.Put(name + ".xml", Format("<template><node size='20'><Mask/>{0}</node></template>", outside));
        Ref<Node> masked = CreateFromTemplate(name, canvas);
        game.Tick();
        EXPECT_EQ(At(30, 20), "999") << outside;
        EXPECT_EQ(At(30, 4), "000") << outside;
        masked->DestroyNow();
    }
}

}  // namespace engine::mask_reach_test
