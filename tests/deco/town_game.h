// The whole game at home, and the ways of a finger on its town.
#pragma once

#include <gmock/gmock.h>

#include "engine/draw/camera.h"
#include "game/deco/deco_manager.h"
#include "tests/support/home_game.h"

namespace deco {

struct TownGame : HomeGame {
    explicit TownGame(const HomePlan& plan = {}) : HomeGame(plan) { Run(1.5f); }

    static DecoManager& Town() { return *DecoManager::Current(); }
    static DecoWorld& World() { return *Town().CurrentWorld; }
    static DecoArea& Area(int id) { return *DecoWorld::AreaLib().at(id); }
    static DecoNode& Place(int id) { return *DecoWorld::NodeLib().at(id); }

    static Vec2 ViewCentre() { return Town().GetCamera()->node->Position().XY(); }
    static float ViewSize() { return Town().GetCamera()->halfHeight; }
    static Vec2 PixelAt(Vec2 point) { return Town().GetCamera()->ToScreen(point).XY(); }
    static Vec2 PointAt(Vec2 pixel) { return Town().GetCamera()->ToWorld(pixel).XY(); }
    // From the node's foot, in units of the town.
    static Vec2 PixelOn(int nodeId, Vec2 offset = {0, 1}) {
        return PixelAt(Place(nodeId).SceneObject()->Position().XY() + offset);
    }

    // The camera jumps, and the town has time to load.
    void LookAt(Vec2 point, float scale = 1) {
        World().Graphic.focus(point, scale, false, 0, {});
        Run(0.5f);
    }
    void LookAt(int nodeId) { LookAt(Place(nodeId).IconTipTransform()->Position().XY()); }

    // The ids of those of its items that can be seen.
    static List<int> ShownOn(int nodeId) {
        List<int> shown;
        for (const auto& [itemId, item] : Place(nodeId).ItemDic())
            if (item->SceneObject() && item->SceneObject()->IsActiveInHierarchy() && item->Graphic.SpatialVisible())
                shown.push_back(itemId);
        return shown;
    }
};

}  // namespace deco
