// What the campaign robot does next, outside of the kitchen. It reads the models to make up its mind and changes
// nothing but by touches. It decides by what is on the screen now, so it finds its way from wherever it is left.
//
// It knows the windows of the main road: it follows tutorials, builds whatever its keys pay for, buys the cheapest
// upgrades, waits for lives and plays the level that is offered; when all are won, the challenges, day after day. In
// the second game it wins the puzzle that it finds itself in, and makes for the restaurants. Any other window it only
// leaves.
#pragma once

#include "game/guide/teaching.h"
#include "game/launch/campaign/explorer.h"

// clang-format off
namespace progress { class LevelModel; class UpgradeShopItemModel; }
// clang-format on

namespace launch {

class CampaignPlayer {
public:
    CampaignPlayer(RobotPhone& phone, RobotHand& hand) : phone(phone), hand(hand) {}

    Explorer* explorer = nullptr;  // with one it also sees what lies beside the road, before the day's levels

    // One touch, or a short wait. Without `wantsLevel` it makes for home and stays there.
    void Step(bool wantsLevel);
    // Nothing lies over the home screen, and it takes touches.
    static bool IsAtHome();
    // The level robot has the say.
    static bool IsCooking();

    // A level that it keeps losing is put off, until the kitchen is better.
    void LevelLost(int levelId) { ++losses[levelId]; }

private:
    void Follow(const TapWish& wish);
    // Each answers whether it has touched anything.
    bool Use(UIWindow& window, bool wantsLevel);
    bool UseSecondGame();
    bool UseHome(bool wantsLevel);
    bool UsePicker();
    bool Build(Ref<Node> bubble);
    bool UseLevelWindow(const Node& window);
    bool ShowRestaurant(int mapId);
    bool Upgrade(const Node& window, const UpgradeShopItemModel& item);
    bool UseMergeGame(const Node& window);
    void Merge();
    void WaitFor(int64_t milliseconds);

    const LevelModel* LevelToPlay() const;

    RobotPhone& phone;
    RobotHand& hand;
    Ref<Node> screen;  // in front
    double idleSince = 0;
    Ref<Node> wished;  // by a tutorial
    int tapsOnWished = 0;
    Map<int, int> losses;  // by level
};

}  // namespace launch
