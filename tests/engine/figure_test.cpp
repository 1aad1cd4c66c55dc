/*
 * Figures get their skeletons from XML held in memory, play animations on tracks and are judged by
 * the events they raise and the pieces Pose returns. Time moves only through Tick, while Pose
 * already reflects a Play or a new skin without one. The waiter covers events, tracks and skins,
 * the dancer looks and gliding, the owl round bones. The last test goes through the character
 * files that come with the game.
 */
#include "engine/motion/figure.h"

#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/motion/figure_drawing.h"
#include "tests/support/test_game.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr const char* WaiterSkeleton = R"(<skeleton>
    <bone name="Body" at="0 10"><bone name="Hand" at="100 0"/></bone>
    <slot name="Coat" bone="Body" shows="coat"/>
    <slot name="Cup" bone="Hand" shows="full"/>
    <skin name="default">
        <picture slot="Coat" name="coat" sprite="things/coat"/>
        <picture slot="Cup" name="full" sprite="food/*" size="20"/>
        <picture slot="Cup" name="empty" sprite="food/milk" size="20"/>
    </skin>
    <skin name="Summer"><picture slot="Coat" name="coat" sprite="things/shirt"/></skin>
    <animation name="bow">
        <turn on="Body" keys="0: 0; 1: 90" ease="linear"/>
        <move on="Body" keys="0: 5 0"/>
        <event at="0" call="begin"/><event at="0.5" call="low"/>
    </animation>
    <animation name="spill" seconds="0.5">
        <move on="Body" keys="0: -5 0"/><fade on="Coat" keys="0: 0.5"/><show on="Cup" picture="empty" at="0.25"/>
    </animation>
    <animation name="blink"/>
</skeleton>)";

// Being an Object as well lets the fixture itself be the listener of the figure's signals.
class FigureTest : public testing::Test, public Object {
protected:
    FigureTest() {
        Assets::Current().AddSource(MemorySource({{"waiter.xml", WaiterSkeleton}}));
        figure->skeleton = Assets::Current().Load<Skeleton>("waiter");
        figure->completed.Add(this, [this](const Text& name) { heard.push_back(name + " ends"); });
        figure->happened.Add(this, [this](const Text& name) { heard.push_back(name); });
    }
    // Makes a single Tick however long the span is, and empties the list so that the next call
    // starts afresh.
    std::vector<Text> HeardIn(float seconds) {
        game.Tick(seconds);
        return std::exchange(heard, {});
    }
    void ExpectCupAt(Vec2 wanted) {
        // Pieces come in the order of the slots, so 0 is the coat and 1 the cup.
        Vec2 at = figure->Pose()[1].place.origin.XY();
        EXPECT_LT((at - wanted).Length(), 0.001f) << at.x << " " << at.y;
    }

    TestGame game;
    Ref<Figure> figure = Node::Create("Waiter")->Add<Figure>();
    std::vector<Text> heard;
};

TEST_F(FigureTest, EveryPassRaisesItsEventsAndItsEndHoweverLongTheFrame) {
    figure->Play("bow", true, 1);
    EXPECT_THAT(HeardIn(0.5f), ElementsAre("begin", "low"));
    EXPECT_THAT(HeardIn(0.25f), IsEmpty());
    // From 0.75 this goes to 2.25: the first pass ends at 1, the second runs whole from 1 to 2,
    // and the third has begun but not reached its "low" at 2.5.
    EXPECT_THAT(HeardIn(1.5f), ElementsAre("bow ends", "begin", "low", "bow ends", "begin"));
    EXPECT_EQ(figure->Current(1)->time, 0.25f);

    figure->Play("bow", false, 1);
    EXPECT_THAT(HeardIn(3), ElementsAre("begin", "low", "bow ends"));
    EXPECT_THAT(HeardIn(3), IsEmpty());

    // A loop without length would end endlessly often within a frame, so it ends once a Tick.
    figure->Play("blink", true, 1);
    EXPECT_THAT(HeardIn(3), ElementsAre("blink ends"));
}

TEST_F(FigureTest, AQueuedAnimationTakesOverTheRestOfTheFrame) {
    figure->Play("spill", true);
    figure->Queue("bow", false);
    // "spill" ends at 0.5 although it loops, because something is queued. The 0.25 left over goes
    // to "bow", which therefore stands at 0.25.
    EXPECT_THAT(HeardIn(0.75f), ElementsAre("spill ends", "begin"));
    EXPECT_EQ(figure->Current()->name, "bow");
    EXPECT_EQ(figure->Current()->time, 0.25f);
    HeardIn(1);
    // "bow" is over by now, so the queued animation starts at once and has the full half second.
    figure->Queue("spill", false);
    EXPECT_THAT(HeardIn(0.5f), ElementsAre("spill ends"));
}

TEST_F(FigureTest, AnUnknownAnimationLeavesTheRunningOneAndBothSpeedsCount) {
    figure->Play("bow", true);
    figure->speed = 0.5f;
    figure->stateSpeed = 0.25f;
    game.Tick(1);
    // Names are matched by case. The refused call leaves the time at 1 * 0.5 * 0.25 = 0.125 and
    // the loop as it was.
    EXPECT_FALSE(figure->Play("Bow", false));
    EXPECT_EQ(figure->Current()->time, 0.125f);
    EXPECT_TRUE(figure->Current()->loops);
}

TEST_F(FigureTest, AListenerMayStartAnotherAnimationOrRemoveTheFigure) {
    // The fixture's own listener was added first, so the name is noted before the figure is
    // destroyed in the midst of its own Tick.
    figure->completed.Add(this, [this](const Text& name) {
        if (name == "bow") return figure->node->DestroyNow();
        figure->Play("bow", true, 3);
    });
    figure->Play("spill", false);
    // Half a second is left when "spill" ends, but "bow", started by the listener on another
    // track, gets none of it: its "begin" comes with the next Tick.
    EXPECT_THAT(HeardIn(1), ElementsAre("spill ends"));
    EXPECT_THAT(HeardIn(5), ElementsAre("begin", "low", "bow ends"));
}

TEST_F(FigureTest, BonesCarryTheirChildrenAndLaterTracksLieAbove) {
    ExpectCupAt({100, 10});
    figure->Play("bow", false);
    game.Tick(1);
    // The body has moved 5 to the right and turned by 90 degrees, so the hand now points up: 10 +
    // 100 = 110.
    ExpectCupAt({5, 110});
    figure->Play("spill", false, 1);
    // The upper track replaces the move below it, as adding 5 and -5 would give 0. It has no turn,
    // so that of "bow" stays.
    ExpectCupAt({-5, 110});
    EXPECT_EQ(figure->Pose()[0].colour.a, 0.5f);
    EXPECT_EQ(figure->Pose()[1].picture->name, "full");
    game.Tick(0.25f);
    EXPECT_EQ(figure->Pose()[1].picture->name, "empty");

    figure->ClearTracks();
    figure->mirrored = true;
    ExpectCupAt({-100, 10});
    // The cup is 20 wide around -100, so the left edge is at -110, which is -1.1 at 100 pixels to
    // the unit.
    EXPECT_FLOAT_EQ(figure->node->Add<FigureRenderer>()->LocalBounds().x, -1.1f);
}

TEST_F(FigureTest, ASkinBorrowsWhatItLacksAndResetsTheSlots) {
    constexpr Colour Red{1, 0, 0, 1};
    figure->variant = "soda";
    EXPECT_FALSE(figure->SetSlotColour("Hat", Red));
    figure->SetSlotColour("Coat", Red);
    // A skin that is not found changes nothing, so the red set before remains. Only the change to
    // "Summer" resets it.
    EXPECT_FALSE(figure->SetSkin("summer"));
    EXPECT_EQ(figure->Pose()[0].colour, Red);
    EXPECT_TRUE(figure->SetSkin("Summer"));
    EXPECT_EQ(figure->Pose()[0].colour, Colour());
    EXPECT_EQ(figure->SpriteOf(*figure->Pose()[0].picture)->name, "shirt");
    // "Summer" has no picture for the cup, so it comes from "default", with the variant in place
    // of the star.
    EXPECT_EQ(figure->SpriteOf(*figure->Pose()[1].picture)->name, "soda");

    Assets::Current().AddSource(MemorySource({{"cook.xml", R"(<skeleton>
        <bone name="Body"/><slot name="Coat" bone="Body" shows="coat"/>
        <skin name="default"><picture slot="Coat" name="coat" sprite="things/coat"/></skin>
    </skeleton>)"}}));
    figure->skeleton = Assets::Current().Load<Skeleton>("cook");
    // The new skeleton has no "Summer", so the figure falls back to "default".
    EXPECT_EQ(figure->SpriteOf(*figure->Pose()[0].picture)->name, "coat");
}

// blends="1" makes a change of animation glide for one second. The left arm hangs on a bone scaled
// by -1, so the hands rest at x -10 and 10. Names in braces and the dye are filled in from the
// look.
constexpr const char* DancerSkeleton = R"(<skeleton blends="1" twoSided="true">
    <bone name="Neck" at="0 100"/>
    <bone name="LeftL" scale="-1 1"><bone name="ArmL" at="10 0"/></bone><bone name="RightR"><bone name="ArmR" at="10 0"/></bone>
    <slot name="Hair" bone="Neck" shows="plain" dyed="hair"/>
    <slot name="Hat" bone="Neck" shows="plain"/>
    <slot name="HandL" bone="ArmL" shows="rest"/><slot name="HandR" bone="ArmR" shows="rest"/>
    <skin name="default">
        <picture slot="Hair" name="plain" sprite="DressSkins/hair_{hair}_Fringe"/>
        <picture slot="Hat" name="plain" sprite="DressSkins/hat_{hat}_Hat"/>
        <picture slot="HandL" name="rest" sprite="food/soda"/><picture slot="HandR" name="rest" sprite="food/soda"/>
    </skin>
    <animation name="child"><move on="Neck" keys="0: 0 -30"/></animation>
    <animation name="rest"/>
    <animation name="point"><move on="ArmR" keys="0: 40 0"/><move on="Neck" keys="0: 8 0"/></animation>
</skeleton>)";

struct LookTest : testing::Test {
    LookTest() {
        Assets::Current().AddSource(MemorySource(
            {{"dancer.xml", DancerSkeleton}, {"ada.xml", "<look pose='child' hair='buns #FF0000' skin='#FFFFFF'/>"}}));
        figure->skeleton = Assets::Current().Load<Skeleton>("dancer");
        figure->look = Assets::Current().Load<Look>("ada");
        figure->Play("rest", true);
    }
    // Without a hat the pieces are the hair at 0, the left hand at 1 and the right hand at 2.
    float X(int piece) { return figure->Pose()[piece].place.origin.x; }

    TestGame game;
    Ref<Figure> figure = Node::Create("Dancer")->Add<Figure>();
};

TEST_F(LookTest, NamesAndDyesThePiecesAndIsTheirBuild) {
    std::vector<FigurePiece> pieces = figure->Pose();
    ASSERT_EQ(pieces.size(), 3u);  // she has no hat
    EXPECT_EQ(figure->SpriteOf(*pieces[0].picture)->name, "hair_buns_Fringe");
    EXPECT_EQ(pieces[0].colour, Colour(1, 0, 0, 1));
    // The look names "child" as its pose, which lowers the neck by 30 even while "rest" is
    // playing.
    EXPECT_FLOAT_EQ(pieces[0].place.origin.y, 70);

    Assets::Current().AddSource(MemorySource({{"bo.xml", "<look hair='bob' hat='toque'/>"}}));
    figure->look = Assets::Current().Load<Look>("bo");
    pieces = figure->Pose();
    ASSERT_EQ(pieces.size(), 4u);
    EXPECT_EQ(figure->SpriteOf(*pieces[0].picture)->name, "hair_bob_Fringe");
    EXPECT_FLOAT_EQ(pieces[0].place.origin.y, 100);
}

TEST_F(LookTest, GlidesIntoTheNextAnimationAndToItsOtherSide) {
    figure->Play("point", true);
    // The glide starts from where the hand was: 10 at first, halfway 30, and 50 after the full
    // second.
    EXPECT_FLOAT_EQ(X(2), 10);
    game.Tick(0.5f);
    EXPECT_NEAR(X(2), 30, 0.01f);
    game.Tick(0.5f);
    EXPECT_FLOAT_EQ(X(2), 50);
    EXPECT_FLOAT_EQ(X(1), -10);

    // A figure with two sides is not flipped at once. The left hand takes over the pointing and
    // glides from -10 to -50, while the right one returns to 10.
    figure->mirrored = true;
    game.Tick(0.5f);
    EXPECT_NEAR(X(1), -30, 0.01f);
    game.Tick(0.5f);
    EXPECT_FLOAT_EQ(X(1), -50);
    EXPECT_FLOAT_EQ(X(2), 10);
    EXPECT_FLOAT_EQ(X(0), -8);
}

TEST_F(FigureTest, ARoundBoneTurnsInPlaceAndBendsWhatHangsOnIt) {
    Assets::Current().AddSource(MemorySource({{"owl.xml", R"(<skeleton twoSided="true">
        <bone name="Body"><bone name="Head" at="0 50" round="100"><bone name="Beak" at="20 0"/></bone></bone>
        <slot name="Coat" bone="Body" shows="it"/><slot name="Beak" bone="Beak" shows="it"/>
        <skin name="default"><picture slot="Coat" name="it"/><picture slot="Beak" name="it"/></skin>
        <animation name="look"><move on="Head" keys="0: 30 0"/></animation>
    </skeleton>)"}}));
    figure->skeleton = Assets::Current().Load<Skeleton>("owl");
    EXPECT_TRUE(figure->Pose()[1].turn.IsNone());
    figure->Play("look", true);
    EXPECT_TRUE(figure->Pose()[0].turn.IsNone());
    // The move of a round bone does not shift the place of the beak, which stays at (20, 50). It
    // becomes a turn around the head's middle: points there go by the full 30, those on the rim at
    // 100 not at all.
    FigurePiece beak = figure->Pose()[1];
    EXPECT_EQ(beak.place.origin.XY(), Vec2(20, 50));
    EXPECT_EQ(beak.turning.origin.XY(), Vec2(0, 50));
    EXPECT_EQ(beak.turn * Vec2(), Vec2(30, 0));
    EXPECT_EQ(beak.turn * Vec2(0, 100), Vec2(0, 100));  // the rim stays
    Vec2 near = beak.turn * Vec2(-50, 0), far = beak.turn * Vec2(50, 0);
    // Both points lie 50 from the middle, but the one on the side turned away from moves further
    // than the one ahead.
    EXPECT_GT(near.x + 50, far.x - 50);
    EXPECT_GT(far.x, 50);

    figure->mirrored = true;
    game.Tick(0.1f);
    // This skeleton names no blends, so the short Tick is enough for the whole change of side.
    EXPECT_EQ(figure->Pose()[1].turn.by, Vec2(-30, 0));
}

TEST_F(FigureTest, ADamagedOrUnloadedSkeletonStopsNothing) {
    figure->Play("bow", true);
    Assets::Current().Unload(*figure->skeleton);
    EXPECT_THAT(HeardIn(2), IsEmpty());
    EXPECT_FALSE(figure->Play("bow", true));

    Assets::Current().AddSource(MemorySource(
        {{"lame.xml",
          "<skeleton><animation name='hop'><move on='Leg' keys='0: 0 0; 1: 0 9'/></animation></skeleton>"}}));
    figure->skeleton = Assets::Current().Load<Skeleton>("lame");
    EXPECT_THAT(game.log.back().ToString(), HasSubstr("no bone \"Leg\""));
    // The move for the unknown bone is dropped with a line in the log, but the animation keeps its
    // length of one second and ends as usual.
    figure->Play("hop", false);
    EXPECT_THAT(HeardIn(1), ElementsAre("hop ends"));
}

TEST(Guests, EachHasAllAnimationsWithTheirSprites) {
    TestGame game;
    std::vector<Text> guests = Assets::Current().ListFiles("Skeletons/Character/");
    // With no files the loop below would pass without having looked at anything.
    ASSERT_FALSE(guests.empty());
    for (const Text& path : guests) {
        Ref<Figure> guest = CreateFromTemplate(path, nullptr)->Get<Figure>();
        EXPECT_TRUE(guest->SetSkin("default"));
        for (const char* name : {"stand", "walk", "walk_happy", "walk_angry", "happy", "angry", "upset", "appear"}) {
            ASSERT_TRUE(guest->Play(name, true, 1)) << name;
            EXPECT_FALSE(guest->Pose().empty());
            for (const FigurePiece& piece : guest->Pose()) EXPECT_TRUE(guest->SpriteOf(*piece.picture)) << path.Chars();
        }
    }
    EXPECT_THAT(game.log, IsEmpty());
}

}  // namespace
