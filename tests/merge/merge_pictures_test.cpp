/*
 * Draws the merge game's picture widgets on a canvas of 60 x 40 and checks single pixels, places
 * and colours. Most widgets are made from a template that the test writes as an asset and then
 * loads. The last test needs the event's resources instead, and so runs in AtTheFair.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/motion/figure.h"
#include "engine/ui/surface.h"
#include "game/merge/spare/picture_widgets.h"
#include "game/merge/spare/ui_item_data.h"
#include "tests/merge/merge_game.h"
#include "tests/support/small_screen.h"

namespace merge {

class MergePictures : public SmallScreenTest {
protected:
    // Puts the markup in as an asset first, because templates are created by name. Another call
    // replaces the asset.
    Ref<Node> Make(TextView xml) {
        game.assets.Put("made.xml", Format("<template>{0}</template>", xml));
        return CreateFromTemplate("made", canvas);
    }
    // Ticks before reading, so that the pixel shows the latest change. 30, 20 is the middle of the
    // canvas.
    std::string Middle() {
        game.Tick();
        return At(30, 20);
    }

    Ref<Node> canvas = game.AddCanvas("Canvas", {60, 40});
};

TEST_F(MergePictures, ALockedPictureIsPaleUntilItIsFree) {
    Ref<Node> picture = Make(R"(<node name="Item" size="40"><Surface face="#FF0000" radius="0"/><FixedColor/></node>)");
    Ref<FixedColor> colour = picture->Get<FixedColor>();
    const std::string bright = Middle();
    colour->SetLockBoxSaturation();
    EXPECT_NE(Middle(), bright);
    colour->RecoverNormal();
    EXPECT_EQ(Middle(), bright);

    // Destroying the component while the picture is pale must bring back its colour.
    colour->SetWeblockSaturation();
    colour->Destroy();
    EXPECT_EQ(Middle(), bright) << "and it leaves nothing behind";
}

TEST_F(MergePictures, LettersStandOnTheirCircle) {
    Make(R"(<node name="Sign" size="40"><CircleText text="II" size="8" radius="14" totalDegree="360"/></node>)");
    auto isDrawnAround = [&](int x, int y) {
        // Looks through the 7 x 7 pixels around the point for one that differs from the corner,
        // which serves as background. i runs from offset -3, -3 to 3, 3.
        for (int i = 0; i < 49; ++i)
            if (At(x - 3 + i % 7, y - 3 + i / 7) != At(1, 1)) return true;
        return false;
    };
    game.Tick();
    // Two letters on a full circle stand half a turn apart, at 30 - 14 and 30 + 14. The middle and
    // the lowest point of the circle stay empty.
    for (auto [x, y, isDrawn] : {std::tuple(16, 20, true), {44, 20, true}, {30, 20, false}, {30, 34, false}})
        EXPECT_EQ(isDrawnAround(x, y), isDrawn) << x << " " << y;
}

TEST_F(MergePictures, AFigureIsLoadedWhenItIsAskedFor) {
    game.assets.Put("waiter.xml", R"(<skeleton><bone name="Body"/></skeleton>)");
    Ref<Node> waiter = Make(R"(<node><Figure/><ResSkeletonView dataPath="waiter" immediate="false"/></node>)");
    // With immediate off, the figure has no skeleton until StartExecute is called.
    EXPECT_FALSE(*waiter->Get<Figure>()->skeleton);
    waiter->Get<ResSkeletonView>()->StartExecute();
    EXPECT_TRUE(*waiter->Get<Figure>()->skeleton);
}

TEST_F(MergePictures, AFilmRunsForASecondBeforeItIsSeen) {
    game.assets.Put("Video/party.xml", R"(<template><node name="Party"><Animator>
        <state name="film"><move keys="0: 0 0; 4: 40 0" ease="linear"/></state></Animator></node></template>)");
    Ref<Node> screen =
        Make(R"(<node><node name="Picture" at="5 0"/><LoadVideoClip videoClipPath="Video/party"/></node>)");
    Ref<Node> picture = screen->Find("Picture");
    // Within its first second the picture is kept far off the screen, while its film already runs.
    game.Run(0.9f);
    EXPECT_GT(picture->LocalPosition().x, 1000);
    game.Run(0.2f);
    EXPECT_EQ(picture->LocalPosition().x, 5);
    // The film moves 40 in 4 seconds, so after 0.9 + 0.2 seconds it is at 11. Had it started when
    // shown, it would be near 1.
    EXPECT_NEAR(picture->Children()[0]->LocalPosition().x, 11, 0.5f);
}

TEST(MergeItemData, AnAmountThatThePlayerLacksIsRed) {
    AtTheFair game;
    game.assets.Put("price.xml", R"(<template><node name="Price"><icon/><label name="Value"/></node></template>)");
    KD4::UIItemData price(CreateFromTemplate("price", nullptr), "Icon", "", "Value");
    const Colour usual = price.GetValueText()->GetColor();
    // The amounts add up to 0 and then 20 against a price of 20, so owning exactly the price is
    // enough for the usual colour.
    for (int owned : {0, 20}) {
        MergeUserData::AddRes(ResData{int(ResourceType::Diamond), owned});
        price.SetData({int(ResourceType::Diamond), 20}, KD4::UIItemData::MultiNumber, false, true);
        EXPECT_EQ(price.GetValueText()->GetColor() == usual, owned == 20);
    }
    EXPECT_EQ(price.GetValueText()->node->Get<Label>()->text, "x 20");
}

}  // namespace merge
