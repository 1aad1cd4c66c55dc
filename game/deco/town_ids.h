// The ids of the town that rules depend on. The tables must have them (content/town/README.md).
#pragma once

namespace deco::TownIds {

constexpr int FirstWorld = 1, SecondWorld = 2;
constexpr int FirstArea = 101;  // where the introduction looks
constexpr int NeverDarkArea = 201;

// Passes dress these with their themes; keys buy nothing there.
constexpr int DefaultThemeArea = 100;
constexpr bool IsThemeArea(int areaId) { return areaId == 100 || areaId == 110 || areaId == 120; }

// The way out of the first world: one place, which counts as built for whoever has been in another world.
constexpr int AreaBeforeHarbour = 108;
constexpr int HarbourArea = 109, HarbourStage = 10901, HarbourNode = 109001, HarbourItem = 1090011;
constexpr const char* HarbourGuide = "GUIDE_23";

// What is built on these nodes takes the place of a part of another area's scenery.
constexpr int MountainArea = 105;
constexpr bool IsMountainHead(int nodeId) { return nodeId >= 108077 && nodeId <= 108080; }

}  // namespace deco::TownIds
