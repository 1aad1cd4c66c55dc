// The real game at home, with a few paths of the test's own in the first area, in the middle of the screen.
#pragma once

#include "game/deco/deco_manager.h"
#include "game/deco/figures/paths/path_map.h"
#include "tests/support/home_game.h"

namespace engine {
class Figure;
}

namespace deco {

struct TestPoint {
    int id;
    Vec2 at;
    PointType type;
    TableNpcPoint row{};  // but for its id and type
};

struct TownPlan {
    List<TestPoint> points;
    TextView paths;  // as the template has them: "people='1 2, 2 3'"
    int people = 0;  // at most, in the area
    int secondsBetweenPeople = 1000;
    bool hasTraffic = false;  // cars come by themselves
};

class SmallTown : public HomeGame {
public:
    static constexpr int AreaId = 101;

    explicit SmallTown(const TownPlan& plan);

    DecoArea& Area() const { return *DecoManager::Current()->FindArea(AreaId); }
    PathPoint& Point(int id) const { return *DecoWorld::PathPointLib().Get(id); }
    bool IsAt(Vec2 position, int pointId) const { return (position - Point(pointId).Position().XY()).Length() < 0.03f; }
    // The seconds that it took. The test fails when it doesn't come true in time.
    float RunUntil(const Function<bool()>& isSo, float atMostSeconds = 30);
};

Ref<Figure> FigureOf(Ref<Node> sceneObject);
Text AnimationOf(Ref<Node> sceneObject);
// As a text, "#FF0000".
Text ColourOfSlot(Ref<Node> sceneObject, TextView slot);

}  // namespace deco
