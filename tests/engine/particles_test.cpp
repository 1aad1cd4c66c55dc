#include "engine/motion/particles.h"

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "tests/support/small_screen.h"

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

TEST_F(ParticlesTest, NoneIsBornWhileAsManyLiveAsMay) {
    for (float frame : {1.0f / 64, 2.5f}) {
        Ref<Particles> steam = AddSteam(canvas);
        steam->burst = 2;
        steam->maxParticleCount = 3;
        game.Run(2.5f, frame);
        EXPECT_EQ(steam->Count(), 3) << frame;
    }
}

TEST_F(ParticlesTest, TheGamesDrawsAreLeftAlone) {
    Random shared(7), twin(7);
    ReplacedRandom replaced(shared);
    AddSteam(canvas)->life = {1, 2};
    game.Tick(1);
    EXPECT_EQ(shared.Unit(), twin.Unit());
}

// All tiles are blue. The more red, the further to the right one lies; those of the upper row are green, too.
Ref<Sprite> SheetOfFourByTwo() {
    constexpr int Tile = 8;
    std::vector<uint8_t> pixels;
    for (int y = 0; y < 2 * Tile; ++y)
        for (int x = 0; x < 4 * Tile; ++x)
            pixels.insert(pixels.end(), {uint8_t(x / Tile * 85), uint8_t(y / Tile * 255), 255, 255});
    return MakeSprite(Texture(4 * Tile, 2 * Tile, pixels.data()));
}

TEST_F(SmallScreenTest, AParticleShowsTheTilesOfItsSheetOrOfARowInTurn) {
    struct Case {
        int row;
        float cycles, lived;
        const char* seen;
    };
    Ref<Node> canvas = game.AddCanvas("Canvas", {60, 40});
    Ref<Sprite> sheet = SheetOfFourByTwo();
    game.Tick();
    for (Case wanted : {Case{-1, 1, 0.2f, "309"},
                        {-1, 1, 0.5f, "099"},
                        {-1, 2, 0.3f, "099"},
                        {-1, 2, 0.55f, "009"},
                        {0, 1, 0.5f, "609"},
                        {1, 1, 0.3f, "399"},
                        {1, 3, 0.3f, "999"}}) {
        Ref<Particles> particle = Node::Create("Particle", canvas)->Add<Particles>();
        particle->node->SetSize({0, 0});
        particle->sprite = sheet;
        particle->tiles = {4, 2};
        particle->row = wanted.row;
        particle->cycleCount = wanted.cycles;
        particle->burst = 1;
        game.Tick(wanted.lived);
        EXPECT_EQ(At(30, 20), wanted.seen) << wanted.row << " " << wanted.cycles << " " << wanted.lived;
        particle->node->Destroy();
    }
}

}  // namespace
