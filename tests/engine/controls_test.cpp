/*
 * Drives buttons, toggles and sliders with touches and direct calls in a TestGame, and checks what
 * they report and show. Listeners append to the string events, and TakeEvents hands it over and
 * empties it, so each expectation covers only what happened since the last one. The order of the
 * entries is the order in which the controls reported. Touches are given by node path or in pixels
 * of a screen of 1334 by 750.
 */
#include <gtest/gtest.h>

#include "engine/base/format.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/group.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

// Draws nothing, but gives a control the area in which it can be touched.
class ControlSkin : public Graphic {
    COMPONENT(ControlSkin)
public:
    void Draw(Painter&) override {}
};

class ControlsTest : public testing::Test {
protected:
    template <class T>
    Ref<T> AddControl(TextView name, Vec2 at = {}, Vec2 size = {100, 100}) {
        Ref<Node> node = Node::Create(name, canvas);
        node->SetSize(size);
        node->SetAnchoredPosition(at);
        node->Add<ControlSkin>();
        return node->Add<T>();
    }
    // Notes each change as the name with + for on or - for off, as in A+.
    Ref<Toggle> AddTab(TextView name, float x) {
        Ref<Toggle> tab = AddControl<Toggle>(name, {x, 0});
        tab->changed.Add(canvas.Get(),
                         [this, tab](bool on) { events.append(tab->node->Name()).append(on ? "+" : "-"); });
        return tab;
    }
    std::string TakeEvents() { return std::exchange(events, ""); }

    TestGame game;
    // Stands after game because its initialiser uses it; members are built in the order in which
    // they are declared.
    Ref<Node> canvas = game.AddCanvas();
    Vec2 middle{667, 375};
    std::string events;
};

TEST_F(ControlsTest, AButtonClicksOnlyWhileItAndItsGroupsAreInteractable) {
    Ref<Button> button = AddControl<Button>("Buy");
    Ref<Group> group = canvas->Add<Group>();
    button->greys = true;
    button->clicked.Add(canvas.Get(), [this] { events += "click"; });
    // Only the button's own switch greys it; a group that is off stops the clicks without changing
    // its look.
    struct Case {
        bool own, ofGroup, grey;
        const char* heard;
    };
    for (Case c : {Case{true, true, false, "click"}, Case{false, true, true, ""}, Case{true, false, false, ""}}) {
        button->interactable = c.own;
        group->interactable = c.ofGroup;
        game.Tap("Canvas/Buy");
        EXPECT_EQ(TakeEvents(), c.heard);
        EXPECT_EQ(button->IsGrey(), c.grey);
    }
}

TEST_F(ControlsTest, ATouchMarginReachesBeyondWhatIsDrawn) {
    Ref<Button> button = AddControl<Button>("Close", {}, {68, 68});
    button->node->Get<ControlSkin>()->touchMargin = 10;
    button->clicked.Add(canvas.Get(), [this] { events += "click"; });
    // Half of 68 and the margin of 10 make 44: 45 is outside and 43 inside. The touch at 43 in
    // both directions shows that the margin keeps the corners square.
    game.Tap(middle + Vec2{45, 0});
    EXPECT_EQ(TakeEvents(), "");
    game.Tap(middle + Vec2{43, -43});
    EXPECT_EQ(TakeEvents(), "click");
}

TEST_F(ControlsTest, AButtonSinksAndSpringsBackInAPausedGameWithoutMovingItsNode) {
    Ref<Button> button = AddControl<Button>("Play");
    Matrix place = button->node->ToWorld();
    // Game time stands still, so the spring back must run on a time that the scale doesn't touch.
    game.engine->clock.timeScale = 0;
    game.Press(middle);
    // Posed gives the matrix to draw with, made from the node's own, which stays as it is. A node
    // that moved would disturb layout and hits.
    EXPECT_FLOAT_EQ(button->Posed(place).origin.y, place.origin.y - 7.5f);
    game.Release(middle);
    EXPECT_LT(button->Posed(place).right.x, 1);
    EXPECT_EQ(button->node->LocalScale(), Vec3(1, 1, 1));
    game.Run(0.2f);
    EXPECT_EQ(button->Posed(place).right, place.right);
    EXPECT_EQ(button->Posed(place).origin, place.origin);
}

TEST_F(ControlsTest, AButtonThatHidesUnderTheFingerComesBackUnpressed) {
    Ref<Button> button = AddControl<Button>("Play");
    game.Press(middle);
    button->node->SetActive(false);
    // The finger lifts while the button is hidden, so the button can't count on hearing of the
    // release.
    game.Release(middle);
    button->node->SetActive(true);
    EXPECT_FALSE(button->IsPressed());
}

TEST_F(ControlsTest, AToggleShowsItsStateAndReportsOnlyChanges) {
    Ref<Toggle> music = AddTab("A", 0);
    music->whenOn = Node::Create("On", music->node);
    music->knob = Node::Create("Knob", music->node);
    // The toggle is off already, so this reports nothing; neither does setting it on after the
    // tap.
    music->SetOn(false);
    game.Tap("Canvas/A");
    music->SetOn(true);
    game.Run(0.2f);
    EXPECT_EQ(TakeEvents(), "A+");
    EXPECT_EQ(music->knob->AnchoredPosition().x, music->travel);
    music->SetOnQuietly(false);
    // The quiet form reports nothing but still updates what is shown.
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_FALSE(music->whenOn->IsActive());
}

TEST_F(ControlsTest, InAGroupTheOneGoingOffReportsFirstAndATapLeavesOneChosen) {
    Ref<ToggleGroup> group = canvas->Add<ToggleGroup>();
    Ref<Toggle> a = AddTab("A", -200), b = AddTab("B", 0);
    a->SetOn(true);
    game.Tap("Canvas/B");
    // A second tap on the chosen toggle neither turns it off nor reports anything.
    game.Tap("Canvas/B");
    EXPECT_EQ(TakeEvents(), "A+A-B+");
    // The copy of a chosen toggle comes up off, so b stays the only one chosen.
    EXPECT_FALSE(b->node->Copy()->Get<Toggle>()->IsOn());
    EXPECT_EQ(group->Chosen(), b);
}

TEST_F(ControlsTest, AListenerMayChooseAnotherToggleOfTheGroup) {
    canvas->Add<ToggleGroup>();
    Ref<Toggle> a = AddTab("A", -200), b = AddTab("B", 0), c = AddTab("C", 200);
    a->SetOnQuietly(true);
    // Runs while b is being turned on. The choice made here wins: b must neither go on nor report,
    // or two toggles would be on.
    a->changed.Add(canvas.Get(), [c](bool) { c->SetOn(true); });
    b->SetOn(true);
    EXPECT_EQ(TakeEvents(), "A-C+");
    EXPECT_FALSE(b->IsOn());
}

TEST_F(ControlsTest, ASliderClampsAndReportsOnlyChanges) {
    Ref<Slider> bar = AddControl<Slider>("Bar", {}, {400, 20});
    bar->fill = Node::Create("Fill", bar->node);
    bar->changed.Add(canvas.Get(), [this](float value) { events.append(Format("{0}", value)); });
    struct Case {
        float given, width;  // 0 wide: hidden
        const char* heard;
    };
    // Values are held between 0 and 1, so 2 after 3 is no change. At 0.01 the fill would be 4 wide
    // but is shown at 20, and what isn't a number counts as 0.
    for (Case c : {Case{0.25f, 100, "0.25"}, Case{0.25f, 100, ""}, Case{3, 400, "1"}, Case{2, 400, ""},
                   Case{0.01f, 20, "0.01"}, Case{NAN, 0, "0"}}) {
        bar->SetValue(c.given);
        EXPECT_EQ(TakeEvents(), c.heard);
        EXPECT_FLOAT_EQ(bar->fill->IsActive() ? bar->fill->Width() : 0, c.width);
    }
}

TEST_F(ControlsTest, AFingerMovesASliderUnlessItOnlyShows) {
    Ref<Slider> slider = AddControl<Slider>("Amount", {}, {400, 20});
    slider->knob = Node::Create("Knob", slider->node);
    slider->wholeNumbers = true;
    slider->SetRange(1, 5);
    game.Press(middle + Vec2{-90, 0});
    // The bar starts 200 left of the middle, so the finger is at 110 of 400: 1 + 0.275 * 4 = 2.1,
    // rounded to 2.
    EXPECT_EQ(slider->Value(), 2);
    // The finger has left the bar, but the slider it pressed still follows it and stops at the end
    // of its range.
    game.Move(middle + Vec2{500, 80});
    game.Release(middle + Vec2{500, 80});
    EXPECT_EQ(slider->Value(), 5);
    EXPECT_EQ(slider->knob->LocalPosition().x, 200);
    slider->interactable = false;
    // If the slider still took touches, the middle would set it to 3.
    game.Tap(middle);
    EXPECT_EQ(slider->Value(), 5);
}

}  // namespace
