/*
 * Puts small interface behaviours on bare boxes or tiny templates and checks what they do to the
 * labels, materials, orders and positions around them. The fixture supplies a canvas, the point
 * where the finger goes down, and two counters for callbacks to raise. Nothing moves between the
 * steps unless Run or Tick lets frames pass, so a test sets up its components, runs for a chosen
 * time and then reads the result.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/world/mesh_renderer.h"
#include "game/ui/behaviours/hit_areas.h"
#include "game/ui/spare/bm_font_scale.h"
#include "game/ui/spare/movers.h"
#include "game/ui/spare/visual_effects.h"
#include "tests/support/saved_game.h"

namespace ui {

class Behaviours : public testing::Test, public SavedGame, public Object {
protected:
    using SavedGame::Run;

    // In the middle of the screen.
    Ref<Node> Box(Vec2 size, Ref<Node> parent = nullptr) {
        Ref<Node> box = Node::Create("Box", parent ? parent : canvas);
        box->SetSize(size);
        return box;
    }

    Ref<Node> canvas = AddCanvas();
    const Vec2 middle{667, 375};
    int calls = 0, presses = 0;
};

TEST_F(Behaviours, AScrollViewPassesCalmTapsOnToAllButtonsBelowTheFinger) {
    // Both buttons lie in the same place below the scroll view, so a tap that is passed on counts
    // 2, and 1 would mean that it stopped at the upper one.
    for (int i = 0; i < 2; ++i) Box({400, 400})->Add<QVEmptyButton>()->OnPointClick.Add(this, [this] { ++calls; });
    Ref<QVScrollView> view = Box({600, 600})->Add<QVScrollView>();
    view->node->Add<QVEmptyRaycast>();
    view->content = Box({600, 2000}, view->node);
    view->OnTapScreen.Add(this, [this] { ++presses; });
    struct Case {
        float seconds, moved;
        int calls;
    };
    // A release without any time in between calls no button, 0.2 s with a move of 50 still counts
    // as a tap for both, and a move of 150 is too far.
    for (Case c : {Case{0, 0, 0}, {0.2f, 50, 2}, {0.2f, 150, 0}}) {
        calls = presses = 0;
        Press(middle);
        // The view reports the press itself at once, before it can be known whether it will become
        // a tap.
        EXPECT_EQ(presses, 1);
        Run(c.seconds);
        if (c.moved > 0) Move(middle + Vec2(0, c.moved));
        Release(middle + Vec2(0, c.moved));
        EXPECT_EQ(calls, c.calls) << c.seconds << " s, " << c.moved;
        // Keeps whatever one gesture has started out of the counts of the next.
        Run(3);
    }
}

TEST_F(Behaviours, ALongPressCallsEachFrameUntilTheFingerLeaves) {
    Ref<Node> button = Box({100, 100});
    button->Add<HitArea>();
    button->Add<ButtonLongPress>()->onPress.Add(this, [this] { ++calls; });
    Press(middle);
    Run(1);
    Move(middle + Vec2(200, 0));
    Run(1);
    // The first second gives about 60 calls, one a frame. The finger then moves 200 away, well
    // outside a button that reaches 50 to each side, and the next second must add nothing.
    EXPECT_NEAR(calls, 61, 1);
}

TEST_F(Behaviours, AFontFitsItsBoxForThreeSecondsAndNeverOutgrowsItsTemplate) {
    Ref<Label> label = Box({200, 100})->Add<Label>();
    label->text = " Soup ";
    label->size = 30;
    label->node->Add<BMFontScale>();
    Run(0.5f);
    EXPECT_EQ(*label->text, "Soup");
    EXPECT_EQ(*label->size, 30);

    label->text = "Soup of the day, with bread, butter and a glass of water";
    Run(0.5f);
    // The fitted size has to be the largest that fits: one more and the text is higher than the
    // box's 100.
    float fitted = label->size;
    EXPECT_LE(label->PreferredHeight(), 100);
    label->size = fitted + 1;
    EXPECT_GT(label->PreferredHeight(), 100);
    label->node->SetSize({200, 5});
    // By now 0.5 + 0.5 + 2.5 = 3.5 s have passed. The size has stopped at 10 although the box is
    // only 5 high, and as the three seconds are over, the box of 500 below no longer makes it
    // grow.
    Run(2.5f);
    EXPECT_EQ(*label->size, 10);
    label->node->SetSize({200, 500});
    Run(0.5f);
    EXPECT_EQ(*label->size, 10);
}

TEST_F(Behaviours, ACurveLeadsToItsTargetWhereverThatHasGone) {
    assets.Put("flight.xml", R"(<template><node name="Flight"><node name="Nest"/><node name="Bird">
        <AnimCurvePlayer TimeAnimationCurve="0 0  1 1" targetTransform="/Nest"/><QuaternionExt UIRotation="0 0 90"/>
        </node></node></template>)");
    Ref<Node> flight = CreateFromTemplate("flight", nullptr), bird = flight->Find("Bird");
    Tick();
    // The nest moves before the start and again halfway. At 0.5 s the straight curve has the bird
    // halfway to 10, at 5; after 1.1 s it must be at 20, where the nest is now.
    flight->Find("Nest")->SetPosition({10, 0, 0});
    bird->Get<AnimCurvePlayer>()->isPlay = true;
    Run(0.5f);
    EXPECT_NEAR(bird->Position().x, 5, 0.01);
    flight->Find("Nest")->SetPosition({20, 0, 0});
    Run(0.6f);
    EXPECT_EQ(bird->Position().x, 20);
    EXPECT_FALSE(bird->Get<AnimCurvePlayer>()->isPlay);
    EXPECT_NEAR(bird->Euler().z, 90, 0.01);
}

TEST_F(Behaviours, ShineAndWaterWriteToCopiesOfTheirOwnKindOfMaterial) {
    for (const char* shader : {"UI/Shiny", "Color/FixColor"}) {
        Ref<Material> shared = MakeMaterial(shader);
        Ref<Image> image = Box({50, 50})->Add<Image>();
        // The sprite begins at y = 4 in a texture 8 high, which gives the 4 / 8 = 0.5 expected in
        // the material.
        image->sprite = MakeSprite({Texture(8, 8), {2, 4, 2, 2}});
        image->material = shared;
        Ref<ShinyEffect> shine = image->node->Add<ShinyEffect>();
        Tick();
        shine->location = 0.7f;
        Tick();
        // With the other shader both values stay 0, since the effect leaves materials of a foreign
        // kind alone.
        bool shines = shared->Shader() == "UI/Shiny";
        EXPECT_EQ((*image->material)->GetFloat("_ShinyLocation"), shines ? 0.7f : 0);
        EXPECT_EQ((*image->material)->GetVector("_SpriteText_Rect").y, shines ? 0.5f : 0);
        EXPECT_EQ(shared->GetFloat("_ShinyLocation"), 0);
    }
    Ref<Material> shared = MakeMaterial("World/Water");
    Ref<MeshRenderer> pond = Node::Create("Pond")->Add<MeshRenderer>();
    pond->material = shared;
    pond->node->Add<RippleWater>();
    Run(2);
    EXPECT_NEAR((*pond->material)->GetFloat("u_time"), 3.1, 0.1);
    EXPECT_EQ(shared->GetFloat("u_time"), 0);
}

TEST_F(Behaviours, EffectsInAWindowFollowItsOrder) {
    Ref<Canvas> window = Box({10, 10})->Add<Canvas>();
    window->ownOrder = true;
    window->order = 10;
    Ref<Node> effect = Box({10, 10}, window->node);
    Ref<MeshRenderer> glow = Box({10, 10}, effect)->Add<MeshRenderer>();
    glow->order = 2;
    Ref<Node> sparks = Box({10, 10}, effect);
    sparks->Add<Particles>()->SetOrder(3);
    effect->Add<ParticalOrderInLayer>();
    // The order inside the window is added to the window's own: 10 + 2 = 12, and this without a
    // tick. After the move to 30 it must be 32 and not 42, so the sum starts from the effect's
    // first order each time.
    EXPECT_EQ(*glow->order, 12);
    window->order = 30;
    Tick();
    EXPECT_EQ(*glow->order, 32);
    EXPECT_EQ(*sparks->Get<Canvas>()->order, 33);
}

TEST_F(Behaviours, AFigureAppearsAndThenLoopsEachTimeItIsShown) {
    Ref<Figure> figure = CreateFromTemplate("kitchen/guest", canvas)->GetBelow<Figure>();
    figure->node->SetActive(false);
    figure->node->Add<SkeletonAnimTwoStep>()->secondStep = "wait";
    // The second round shows that the figure starts again with "appear" and doesn't resume the
    // loop it was hidden in.
    for (int shown = 0; shown < 2; ++shown) {
        figure->node->SetActive(true);
        EXPECT_EQ(figure->Current()->name, "appear");
        Run(5);
        EXPECT_TRUE(figure->Current()->name == "wait" && figure->Current()->loops);
        figure->node->SetActive(false);
    }
}

}  // namespace ui
