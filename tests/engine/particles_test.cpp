#include "engine/motion/particles.h"

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

class ParticlesTest : public testing::Test {
protected:
    Ref<Particles> AddSteam(Ref<Node> parent) {
        Ref<Particles> steam = Node::Create("Steam", parent)->Add<Particles>();
        steam->rate = 8;
        return steam;
    }
    TestGame game;
    Ref<Node> canvas = game.AddCanvas();
};

TEST_F(ParticlesTest, AsManyLiveWhetherFramesAreShortOrLong) {
    for (float frame : {1.0f / 64, 1.5f}) {
        Ref<Particles> steam = AddSteam(canvas);
        steam->burst = 5;
        steam->duration = 1;
        game.Run(1.5f, frame);
        EXPECT_EQ(steam->Count(), 4) << frame;
        game.Tick(0.5f);
        EXPECT_FALSE(steam->IsPlaying());
        steam->Play();
        game.Tick(0.25f);
        EXPECT_EQ(steam->Count(), 7);
    }
}

TEST_F(ParticlesTest, StoppedOnesLiveToTheirEndAndHiddenOnesStartAnew) {
    Ref<Particles> outer = AddSteam(canvas), inner = AddSteam(outer->node);
    game.Tick(0.5f);
    StopParticles(outer->node);
    game.Tick(0.5f);
    EXPECT_EQ(inner->Count(), 4);
    game.Tick(0.5f);
    EXPECT_FALSE(inner->IsPlaying());

    PlayParticles(outer->node);
    outer->SetEmitting(false);
    game.Tick(0.5f);
    EXPECT_EQ(outer->Count(), 0);
    EXPECT_EQ(inner->Count(), 4);
    inner->node->SetActive(false);
    inner->node->SetActive(true);
    game.Tick(0.25f);
    EXPECT_EQ(inner->Count(), 2);
}

TEST_F(ParticlesTest, TheGamesDrawsAreLeftAlone) {
    Random shared(7), twin(7);
    ReplacedRandom replaced(shared);
    AddSteam(canvas)->life = {1, 2};
    game.Tick(1);
    EXPECT_EQ(shared.Unit(), twin.Unit());
}

}  // namespace
