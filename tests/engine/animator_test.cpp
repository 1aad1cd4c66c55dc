/*
 * Builds a small node tree from XML, lets the clock run by chosen steps and compares the outcome
 * with values worked out by hand. The stall carries the animator and a lantern; the tracks move
 * its child Root, which rests at 10 20 with scale 2, or set the lantern's fields. Events of a
 * state reach the lantern through HearClipEvent, and its string keeps their order. Tracks on nodes
 * count from the rest, while fields take the value as written.
 */
#include "engine/motion/animator.h"

#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/base/error.h"
#include "engine/ui/group.h"
#include "tests/support/test_game.h"

namespace engine {
namespace {

class Lantern : public Component {
    COMPONENT(Lantern)
public:
    Colour glow;
    int flames = 0;
    std::string heard;

    // The names given here are what a track's field attribute can reach, as in "Lantern.glow";
    // "Lantern.wick" below fails for want of an entry.
    void Fields(FieldList& f) override {
        f("glow", glow);
        f("flames", flames);
    }
    void Created() override {
        HearClipEvent(this, "Say", &Lantern::Say);
        HearClipEvent(this, "Disappear", &Lantern::Disappear);
    }
    void Say(const Text& text) { heard += text.View(); }
    // Destroys the node that also carries the animator, while that animator is still handing out
    // the event.
    void Disappear() { node->Destroy(); }
};

class AnimatorTest : public testing::Test {
protected:
    TestGame game;
    Ref<Node> stall, root;
    Ref<Animator> animator;
    Ref<Lantern> lantern;

    void Build(TextView animatorXml) {
        // The template's far value fills {far} in a key, so the slide ends at 100.
        Text xml = "<template far='100'><node name='Stall'><Lantern/>" + Text(animatorXml) +
                   "<node name='Root' at='10 20' scale='2'>"
                   "<node name='A'/><node name='B' active='false'/><node name='C'/></node></node></template>";
        stall = ReadTemplate(Assets::Current(), xml, "stall")->CopyInto(nullptr);
        root = stall->Find("Root");
        animator = stall->Get<Animator>();
        lantern = stall->Get<Lantern>();
    }
    // While sliding, Root stands at x = 10 + 100 times the seconds, so 0.25 gives 35. The other
    // state holds three times the resting scale, which is 6.
    void BuildSlide() {
        Build(R"(<Animator start="slide">
                   <state name="slide"><move on="Root" keys="0: 0 0; 1: {far} 0" ease="linear"/></state>
                   <state name="grow"><scale on="Root" keys="0: 3"/></state>
                 </Animator>)");
    }
    float XAfter(float seconds) {
        game.Tick(seconds);
        return root->AnchoredPosition().x;
    }
};

TEST_F(AnimatorTest, TracksChangeNodesFromTheirRestAndFieldsOutright) {
    Build(R"(<Animator start="all"><state name="all">
               <move on="Root" keys="0: 0 0; 1: 0 8, jump; 2: 100 8" ease="linear"/>
               <scale on="Root" keys="1: 1; 2: 2 3" ease="linear"/>
               <turn on="Root" keys="0: 0; 2: 400" ease="linear"/>
               <fade on="Root" keys="1: 0; 2: 1"/>
               <switch on="Root/B" keys="0: off; 1.5: on; 2: off"/>
               <set field="Lantern.glow" keys="1: #000000; 2: #FF0000" ease="linear"/>
               <set field="Lantern.flames" keys="0: 0; 2: 9" ease="linear"/>
             </state></Animator>)");
    // Still at rest, for a key marked jump holds the value before it until its time comes, here
    // second 1.
    game.Tick(0.5f);
    EXPECT_EQ(root->AnchoredPosition(), (Vec2{10, 20}));
    game.Tick(1);
    // At second 1.5 the move is halfway from 0 8 to 100 8, and 50 8 on top of the rest 10 20 gives
    // 60 28.
    EXPECT_EQ(root->AnchoredPosition(), (Vec2{60, 28}));
    // Scales multiply: halfway the track says 1.5 and 2, times the resting 2. The third axis has
    // no key value and keeps 2.
    EXPECT_EQ(root->LocalScale(), Vec3(3, 4, 2));
    EXPECT_NEAR(root->LocalEuler().z, 300, 0.01f);
    // Without an ease the middle of a track isn't half: it slows towards its end and has reached
    // 0.75 here.
    EXPECT_EQ(*root->Get<Group>()->alpha, 0.75f);
    EXPECT_TRUE(root->Find("B")->IsActive());
    EXPECT_EQ(lantern->glow, (Colour{0.5f, 0, 0, 1}));
    // Three quarters of 9 is 6.75, and a whole-number field gets the nearest value.
    EXPECT_EQ(lantern->flames, 7);

    // Carries the clip past its end at second 2, so the next tick has nothing left to write.
    game.Tick(1);
    uint64_t changes = pictureChanges;
    game.Tick(1);
    EXPECT_EQ(pictureChanges, changes) << "a clip that is over leaves the picture alone";
    EXPECT_TRUE(game.log.empty());
}

TEST_F(AnimatorTest, WhatOthersChangeIsTheNewRestAndTheNextStateGoesBackToIt) {
    BuildSlide();
    EXPECT_EQ(XAfter(0.5f), 60);
    root->SetAnchoredPosition({1000, 0});
    // The new position becomes the rest and the full offset of 75 counts from it; the 50 already
    // travelled isn't taken off.
    EXPECT_EQ(XAfter(0.25f), 1075);
    animator->Play(Animator::Hash("grow"));
    // Applies the new state without letting time pass. The slide's offset is gone and Root is back
    // at 1000.
    animator->Evaluate();
    EXPECT_EQ(root->AnchoredPosition().x, 1000);
    EXPECT_EQ(root->LocalScale().x, 6);
}

TEST_F(AnimatorTest, ActivationPlaysTheStartStateUnlessAnotherIsAskedForInThatFrame) {
    BuildSlide();
    animator->Play("grow");
    game.Tick();
    stall->SetActive(false);
    stall->SetActive(true);
    // Hiding and showing drops the grown scale and starts the slide from its beginning.
    EXPECT_EQ(root->LocalScale().x, 2);
    EXPECT_EQ(XAfter(0.25f), 35);

    stall->SetActive(false);
    // Asked for while hidden, yet in the same frame as the activation, so the start state doesn't
    // override it: 0.5 and 0.25 make 0.75, and x is 85.
    animator->Play("slide", 0.5f);
    stall->SetActive(true);
    EXPECT_EQ(XAfter(0.25f), 85);
    EXPECT_EQ(animator->NormalisedTime(), 0.75f);
}

TEST_F(AnimatorTest, StandsWhileSwitchedOffOrWithoutTime) {
    BuildSlide();
    game.Tick(0.25f);
    animator->SetEnabled(false);
    EXPECT_EQ(XAfter(5), 35);
    animator->SetEnabled(true);
    game.engine->clock.timeScale = 0;
    EXPECT_EQ(XAfter(5), 35);
    animator->unscaled = true;
    // At double speed 0.25 seconds count as 0.5, added to the 0.25 played before both halts.
    animator->speed = 2;
    EXPECT_EQ(XAfter(0.25f), 85);
}

TEST_F(AnimatorTest, EventsComeInOrderOnceAPassUntilTheStateIsReplaced) {
    Build(R"(<Animator start="ring">
               <state name="ring" seconds="1" loop="true" events="Say c">
                 <event at="0.5" call="Say" text="b"/><event at="0" call="Say" text="a"/>
               </state>
               <state name="turn" events="Again; Say x"/>
             </Animator>)");
    game.Tick(2.25f);
    // Events run by time, not by their order in the XML, and those in the events attribute come at
    // the end of a pass. After two passes the third has just begun, hence the last a.
    EXPECT_EQ(std::exchange(lantern->heard, ""), "abcabca");
    animator->Play("ring", 0.75f);
    game.Tick(0.5f);
    // Starting at 0.75 skips a and b of that pass; c comes at its end and a opens the next.
    EXPECT_EQ(std::exchange(lantern->heard, ""), "ca");

    // The first listener throws, which costs one log line and doesn't keep the second from being
    // called. That one replaces the state, so "Say x" of the old state is dropped.
    HearClipEvent(animator.Get(), "Again", [] { throw Error("burnt"); });
    HearClipEvent(lantern.Get(), "Again", [&] { animator->Play("ring"); });
    animator->Play("turn");
    game.Tick(1);
    game.Tick(0.25f);
    EXPECT_EQ(lantern->heard, "a");
    EXPECT_EQ(game.log.size(), 1u);
}

TEST_F(AnimatorTest, MissingArtHoldsUpNothing) {
    Build(R"(<Animator><state name="cheer" clip="no/such/clip" events="Say !"/></Animator>)");
    EXPECT_EQ(animator->ClipSeconds("cheer"), std::nullopt);
    animator->PlayThen("cheer", lantern, [&] { lantern->heard += "then"; });
    animator->Play("");
    // A state without its clip lasts one second, so whoever waits for its end isn't left hanging.
    // The callback comes before the state's own closing event.
    game.Tick(0.75f);
    EXPECT_EQ(lantern->heard, "");
    game.Tick(0.25f);
    EXPECT_EQ(lantern->heard, "then!");

    // The animator has no such state. Playing it leaves the current one in place, but the promised
    // event still comes with the next tick.
    ExpectClipEvents(lantern.Get(), "disappear", {"Disappear"});
    animator->Play("disappear");
    EXPECT_EQ(animator->State(), "cheer");
    EXPECT_FALSE(stall->IsDoomed());
    game.Tick();
    EXPECT_FALSE(stall);
}

TEST_F(AnimatorTest, AWindowTakesSharedStatesAndAddsItsOwn) {
    Assets::Current().AddSource(MemorySource({{"popup.xml", R"(<controller start="appear">
        <state name="appear" clip="kit/clips/window_opens" on="Root"/>
        <state name="disappear" clip="kit/clips/window_closes" on="Root" events="Say bye"/>
      </controller>)"}}));
    Build(R"(<Animator controller="popup">
               <state name="disappear" like="disappear" events="Disappear"/>
               <state name="list" clipName="List_in" clip="kit/clips/rows_rise" on="Root" events="Say done"/>
             </Animator>)");
    animator->Evaluate();
    // The opening clip begins at 0.8 of the resting scale of 2.
    EXPECT_EQ(root->LocalScale().x, 1.6f);
    EXPECT_EQ(animator->ClipSeconds("appear"), 0.32f);
    // Found by the clip's name, which differs here from the name of the state.
    EXPECT_EQ(animator->FirstEvent("List_in").value().time, 0.25f);

    animator->Play("list");
    game.Tick(0.05f);
    EXPECT_GT(root->Find("A")->AnchoredPosition().y, -20);
    // The rows rise one after another: the first is on its way while the last still waits 24 below
    // its place.
    EXPECT_EQ(root->Find("C")->AnchoredPosition().y, -24);
    game.Tick(0.26f);
    EXPECT_EQ(root->Find("C")->AnchoredPosition().y, 0);

    animator->Play("disappear");
    game.Tick(0.15f);
    EXPECT_LT(root->LocalScale().x, 1.9f);
    // Added this late because the list has rightly said "done" by now. From here a Say could only
    // be the "bye" of the shared state, whose events the window's own replace.
    HearClipEvent(lantern.Get(), "Say", [] { ADD_FAILURE() << "an event of the state that was replaced"; });
    game.Tick(0.02f);
    EXPECT_FALSE(stall);
    EXPECT_TRUE(game.log.empty());
}

TEST_F(AnimatorTest, TakesAControllerWhileItRuns) {
    Build("<Animator/>");
    // With no controller there is nothing to wait for, so the callback comes within the call.
    animator->PlayThen("pulse", lantern, [&] { lantern->heard = "at once"; });
    EXPECT_EQ(lantern->heard, "at once");
    animator->SetController(Assets::Current().Load<AnimatorController>("kit/controllers/pulse"));
    game.Tick(1.8f);
    EXPECT_NEAR(root->Scale().x, 2.08f, 1e-4f);
}

TEST_F(AnimatorTest, DamagedContentIsNamedAndTheRestPlays) {
    // A clip that plays itself, which has to be refused rather than followed without end.
    Assets::Current().AddSource(MemorySource({{"round.xml", "<clip><play clip='round'/></clip>"}}));
    std::pair<const char*, const char*> cases[] = {
        {"<wobble/>", "stall:1: <wobble>: a clip holds no such thing"},
        {"<move keys='1: 0 0; 0: 1 1'/>", "\"0: 1 1\" is no key"},
        {"<fade keys='0: 1' ease='soft'/>", "soft"},
        {"<fade keys='0: 1' esae='linear'/>", "it has no \"esae\""},
        {"<set field='Lantern.wick' keys='0: 1'/>", "Lantern.wick"},
        {"<fade on='Roof' keys='0: 1'/>", "finds no \"Roof\""},
        {"<play clip='round'/>", "in a circle"},
    };
    for (auto [damaged, message] : cases) {
        game.log.clear();
        Build(Text("<Animator start='s'><state name='s'><move on='Root' keys='0: 5 0'/>") + damaged +
              "</state></Animator>");
        // The good move beside the damaged part still plays: 10 at rest and 5 from its key.
        EXPECT_EQ(XAfter(1), 15) << damaged;
        ASSERT_FALSE(game.log.empty()) << damaged;
        EXPECT_THAT(game.log[0].ToString(), testing::HasSubstr(message));
    }
}

TEST_F(AnimatorTest, EveryClipOfTheKitReads) {
    for (const Text& path : Assets::Current().ListFiles("kit/clips/"))
        EXPECT_GT(Assets::Current().Load<ClipAsset>(path)->clip->seconds, 0) << path.View();
    EXPECT_TRUE(game.log.empty());
}

}  // namespace
}  // namespace engine
