// In a test of the whole game no ad is ever loaded, unless the test says so:
//
//     OfferVideos(game);
//     game.Tap(videoButton);
//     EndVideo(game);
//     EXPECT_EQ(game.ads.shownPlacements, List<Text>{"Energy"});
#pragma once

#include "game/rooms.h"
#include "tests/support/fake_ads.h"
#include "tests/support/test_game.h"

namespace ads {

// From now on the network has ads, and one that is shown stays until EndVideo. It runs until a video is ready.
void LoadAds(TestGame& game);
// The same, and no placement waits for its level.
void OfferVideos(TestGame& game);
// Runs until the game has heard of it.
void EndVideo(TestGame& game, bool isWatched = true);

}  // namespace ads
