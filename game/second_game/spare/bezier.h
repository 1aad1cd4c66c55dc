// Moves nodes along a curve of any degree, or along its shape between two other ends:
//
//     <Bezier controlPoints="0 0 0; 0.2 0.5 0; 0.8 -0.5 0; 1 0 0"/>
#pragma once

#include <vector>
#include "engine/base/curve.h"
#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace second_game {

class Bezier : public Component {
    COMPONENT(Bezier)
public:
    using Points = std::vector<Vec3>;

    Points controlPoints{{0, 0}, {0.2f, 0.5f}, {0.8f, -0.5f}, {1, 0}};  // in the world; its two ends must differ
    Curve aniCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};

    static Vec3 CalculateBezierPoint(float t, Points pList);
    // At even steps of t; at least the two ends.
    static Points GetBeziers(int pointCount, const Points& pList);
    // Scales, turns and moves the line A onto the line B.
    static Matrix CalculateTransformMatrix(Vec3 A0, Vec3 A1, Vec3 B0, Vec3 B1);

    // Only the first ends the node's other tweens.
    void PlayAni(Ref<Node> go, const Points& posList, float duration, int pointCount, Function<void()> onComplete = {});
    void PlayAni(Ref<Node> go, float duration, int pointCount, Function<void()> onComplete = {});
    void PlayAni(Ref<Node> go, Vec3 sPoint, Vec3 ePoint, float duration, int pointCount,
                 Function<void()> onComplete = {});

    void Fields(FieldList& f) override;

private:
    void Move(Ref<Node> go, const Points& line, float duration, Function<void()> onComplete) const;
};

}  // namespace second_game
