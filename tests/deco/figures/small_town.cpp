/*
 * Builds a small town for tests on top of the home game. The constructor gives HomeGame two hooks:
 * one writes the plan's points into the config tables, and the other stores a path map made from
 * the same plan, so both describe the same ids. The other functions tick the town until a
 * condition holds and read the animation and colours of a figure from its scene object.
 */
#include "tests/deco/figures/small_town.h"

#include <gtest/gtest.h>

#include "engine/base/colour.h"
#include "engine/motion/figure.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/figures/paths/path_map.h"
#include "game/deco/scene_root.h"

namespace deco {

static Text PathMapOf(const TownPlan& plan) {
    Text points;
    for (const TestPoint& point : plan.points)
        points = points + Format("<node name='{0}' at='{1} {2}'><PathPoint isFront='true' isLeft='false'/></node>",
                                 point.id, point.at.x, point.at.y);
    return Format("<template><node name='PathMap'><PathMap {0}/><node name='PathPoints'>{1}</node></node></template>",
                  plan.paths, points);
}

static void FillTables(const TownPlan& plan) {
    DecorationConfigManager& tables = DecorationConfigManager::Instance();
    tables.NpcPointList.clear();
    List<int> ids;
    for (const TestPoint& point : plan.points) {
        TableNpcPoint& row = tables.NpcPointList.emplace_back(point.row);
        row.id = point.id;
        row.pointType = int(point.type);
        // This relies on the order of the enum: kinds up to InOutBus go into the stages'
        // npcPoints, and later kinds get just their table row.
        if (point.type <= PointType::InOutBus) ids.push_back(point.id);
    }
    for (TableStages& stage : tables.StageList) {
        bool isFirstArea = tables.GetAreaConfig(SmallTown::AreaId)->stages.Contains(stage.id);
        stage.npcPoints = isFirstArea ? ids : List<int>();
        // Stages outside the first area get a maximum of 0 and an empty point list, so plan.people
        // limits the first area alone.
        stage.npcCountMax = {isFirstArea ? plan.people : 0};
        stage.npcCheckCD = plan.secondsBetweenPeople;
    }
    if (!plan.hasTraffic) tables.CarList.clear();
}

SmallTown::SmallTown(const TownPlan& plan)
    : HomeGame(
          {.before = [&] { FillTables(plan); },
           .around =
               [&](TestGame& game) { game.assets.Put("Prefabs/Decoration/World1/PathMap.xml", PathMapOf(plan)); }}) {
    // The base constructor has finished by now, so there is a current world whose view can be
    // moved.
    DecoManager::Current()->CurrentWorld->Graphic.focus({}, 1, false, 0, {});
}

float SmallTown::RunUntil(const Function<bool()>& isSo, float atMostSeconds) {
    float waited = 0;
    // The condition is tested before the first tick, so one that already holds returns 0. The
    // default limit of 30 seconds comes to about 1800 ticks.
    for (; !isSo() && waited < atMostSeconds; waited += 1.0f / 60) Tick();
    EXPECT_TRUE(isSo()) << "waited in vain";
    return waited;
}

Ref<Figure> FigureOf(Ref<Node> sceneObject) { return sceneObject->GetBelow<Figure>(); }

Text AnimationOf(Ref<Node> sceneObject) { return FigureOf(sceneObject)->Current()->name; }

Text ColourOfSlot(Ref<Node> sceneObject, TextView slot) {
    Ref<Figure> figure = FigureOf(sceneObject);
    for (const FigurePiece& piece : figure->Pose())
        if (piece.picture->slot == (*figure->skeleton)->SlotIndex(slot)) return ColourText(piece.colour);
    // A slot that has no piece in the current pose gives an empty text.
    return {};
}

}  // namespace deco
