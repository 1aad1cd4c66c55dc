// What tweens can change.
#include "engine/motion/tweens.h"
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"

namespace engine {

namespace {

constexpr int PathStepsPerSpan = 10;

// Carries how far a step has come to the code that shows it. The share may pass 1 or fall below 0
// with an ease that overshoots, so the blend is not clamped.
struct Blend {
    float share;
    bool wholeUnits;

    float operator()(float from, float goal) const {
        // At 1 the goal itself is taken, since the sum in floats could miss it by a rounding
        // error.
        float value = share == 1 ? goal : LerpUnclamped(from, goal, share);
        return wholeUnits ? std::nearbyint(value) : value;
    }
    int64_t operator()(int64_t from, int64_t goal) const {
        // The way is multiplied as a double and added to a whole number, so large counts keep
        // digits that a float would lose. From 100 to 250 at 0.5 it gives 100 + 75 = 175. The
        // result is whole anyway, so wholeUnits has no part in it.
        return share == 1 ? goal : from + std::llrint(static_cast<double>(goal - from) * share);
    }
    Vec2 operator()(Vec2 from, Vec2 goal) const { return {(*this)(from.x, goal.x), (*this)(from.y, goal.y)}; }
    Vec3 operator()(Vec3 from, Vec3 goal) const { return {(*this)(from.XY(), goal.XY()), (*this)(from.z, goal.z)}; }
    Colour operator()(Colour from, Colour goal) const {
        return {(*this)(from.r, goal.r), (*this)(from.g, goal.g), (*this)(from.b, goal.b), (*this)(from.a, goal.a)};
    }
};

// `show` gets the start that `read` found, and how far to go from it.
template <class Read, class Display>
Tween StartChange(Ref<Object> target, float seconds, Read read, Display show) {
    // Joins the two callables to what a run expects of a change. ReadStart has to come before
    // Show, which would otherwise blend from an empty start. The start is kept, so each step is
    // worked out from it and rounding does not add up.
    struct Change final : TweenChange {
        Change(Read read, Display show) : read(std::move(read)), show(std::move(show)) {}
        void ReadStart() override { start = read(); }
        // The blend is made anew at each step because WholeUnits can be set after the tween was
        // started.
        void Show(float share, bool wholeUnits) override { show(start, Blend{share, wholeUnits}); }
        Read read;
        Display show;
        std::invoke_result_t<Read> start{};
    };
    return Tween(&Tweens::Current().Start(target, seconds, std::make_unique<Change>(std::move(read), std::move(show))));
}

template <class Value, class Get, class Set>
Tween ChangeValue(Ref<Object> target, Value goal, float seconds, Get get, Set set) {
    // With start 2 and goal 10, a share of 0.25 sets 4. The lambda is not mutable, so `set` must
    // be callable as a const object.
    return StartChange(target, seconds, get, [=](Value start, Blend blend) { set(blend(start, goal)); });
}

template <class Value>
Tween ChangeField(Ref<Object> target, Shown<Value>& field, Value goal, float seconds) {
    // Both lambdas hold the field by reference: it has to live as long as the target, best as a
    // part of it.
    return ChangeValue(target, goal, seconds, [&field] { return *field; }, [&field](Value value) { field = value; });
}

// One of a node's vectors.
template <class Vector>
struct NodeVector {
    Vector (Transform::*get)() const;
    void (Transform::*set)(Vector);
    // There is no null test here or in Put. They rely on the node being the tween's target too, as
    // a tween whose target is gone takes no more steps.
    Vector Of(Ref<Node> node) const { return (*node.*get)(); }
    void Put(Ref<Node> node, Vector value) const { (*node.*set)(value); }
};
constexpr NodeVector<Vec3> WorldPlace{&Transform::Position, &Transform::SetPosition};
constexpr NodeVector<Vec3> LocalPlace{&Transform::LocalPosition, &Transform::SetLocalPosition};
constexpr NodeVector<Vec2> AnchoredPlace{&Transform::AnchoredPosition, &Transform::SetAnchoredPosition};

template <class Vector>
Tween ChangeVector(Ref<Node> node, NodeVector<Vector> vector, Vector goal, float seconds) {
    return ChangeValue(node, goal, seconds, [=] { return vector.Of(node); }, [=](Vector to) { vector.Put(node, to); });
}

template <class Vector>
Tween ChangeAxis(Ref<Node> node, NodeVector<Vector> vector, float Vector::* axis, float goal, float seconds) {
    // The whole vector is read again at every step, so that a tween of x and one of y can run side
    // by side. A copy kept from the start would undo what the other one wrote.
    auto set = [=](float value) {
        Vector whole = vector.Of(node);
        whole.*axis = value;
        vector.Put(node, whole);
    };
    return ChangeValue(node, goal, seconds, [=] { return vector.Of(node).*axis; }, set);
}

Tween ChangeAngles(Ref<Node> node, NodeVector<Vec3> angles, Vec3 goal, float seconds) {
    // Shifts the start by whole turns, not the goal, so the tween still ends on the very numbers
    // asked for. From 350 to 10 the shorter turn is 20, so the start becomes -10 and the node
    // turns by 20 degrees, not back by 340.
    auto nearestStart = [=] {
        Vec3 now = angles.Of(node);
        return goal - Vec3(ShortestTurn(now.x, goal.x), ShortestTurn(now.y, goal.y), ShortestTurn(now.z, goal.z));
    };
    return ChangeValue(node, goal, seconds, nearestStart, [=](Vec3 value) { angles.Put(node, value); });
}

// A Catmull-Rom curve through the points, as short straight steps.
std::vector<Vec3> CurveThrough(const std::vector<Vec3>& points) {
    std::vector<Vec3> steps;
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        Vec3 from = points[i], to = points[i + 1];
        // The ends have no neighbour, so one is mirrored from the other point of the span. With
        // only the points 0 and 10 these are -10 and 20; square and cubic then come to 0, and the
        // curve is an even, straight line.
        Vec3 before = i > 0 ? points[i - 1] : from * 2 - to;
        Vec3 after = i + 2 < points.size() ? points[i + 2] : to * 2 - from;
        // Factors of t, t² and t³, all halved below. At t = 1 they add up to twice the way from
        // `from` to `to`, so the curve passes through each point.
        Vec3 linear = to - before;
        Vec3 square = before * 2 - from * 5 + to * 4 - after;
        Vec3 cubic = (from - to) * 3 + after - before;
        // Stops short of t = 1, as the next span begins with that point. The last point is added
        // after the loop: three points make 2 * 10 + 1 = 21. There must be at least one point.
        for (int step = 0; step < PathStepsPerSpan; ++step) {
            float t = static_cast<float>(step) / PathStepsPerSpan;
            steps.push_back(from + (linear + (square + cubic * t) * t) * (t / 2));
        }
    }
    steps.push_back(points.back());
    return steps;
}

Vec3 PointAlong(const std::vector<Vec3>& line, float share) {
    // A path has nothing beyond its ends: an overshooting ease waits at the last point, and a
    // negative share at the first.
    if (share >= 1) return line.back();
    float way = 0;
    // Measures by length, not by number of points, so that unevenly spaced points do not change
    // the speed.
    for (size_t i = 1; i < line.size(); ++i) way += (line[i] - line[i - 1]).Length();
    way *= std::max(share, 0.0f);
    for (size_t i = 1; i < line.size(); ++i) {
        float step = (line[i] - line[i - 1]).Length();
        // Being strict, this passes over steps of no length and never divides by 0. For 0, 3, 3,
        // 10 at a share of 0.5, way is 5, then 2 after the first step, still 2 after the empty
        // one, and 2/7 of the last gives 5.
        if (way < step) return Lerp(line[i - 1], line[i], way / step);
        way -= step;
    }
    // Reached when rounding leaves a little of the way over, or when all points are the same.
    return line.back();
}

Tween FollowPath(Ref<Node> node, NodeVector<Vec3> place, std::vector<Vec3> points, float seconds, PathShape shape) {
    // Runs as the read of the start, so the path begins where the node is by then, and the
    // finished line is kept for all steps.
    auto layOut = [=, points = std::move(points)] {
        std::vector<Vec3> line = points;
        // Also makes sure that the line is never empty. A first point equal to the node's place is
        // not doubled, which would bend the curve's first span differently.
        if (line.empty() || line.front() != place.Of(node)) line.insert(line.begin(), place.Of(node));
        return shape == PathShape::Curved ? CurveThrough(line) : line;
    };
    return StartChange(node, seconds, std::move(layOut), [=](const std::vector<Vec3>& line, Blend blend) {
        place.Put(node, PointAlong(line, blend.share));
    });
}

}  // namespace

Tween MoveTo(Ref<Node> node, Vec3 position, float seconds) { return ChangeVector(node, WorldPlace, position, seconds); }
Tween MoveXTo(Ref<Node> node, float x, float seconds) { return ChangeAxis(node, WorldPlace, &Vec3::x, x, seconds); }
Tween MoveYTo(Ref<Node> node, float y, float seconds) { return ChangeAxis(node, WorldPlace, &Vec3::y, y, seconds); }

Tween MoveLocalTo(Ref<Node> node, Vec3 position, float seconds) {
    return ChangeVector(node, LocalPlace, position, seconds);
}
Tween MoveLocalXTo(Ref<Node> node, float x, float seconds) {
    return ChangeAxis(node, LocalPlace, &Vec3::x, x, seconds);
}
Tween MoveLocalYTo(Ref<Node> node, float y, float seconds) {
    return ChangeAxis(node, LocalPlace, &Vec3::y, y, seconds);
}

Tween MoveAnchoredTo(Ref<Node> node, Vec2 position, float seconds) {
    return ChangeVector(node, AnchoredPlace, position, seconds);
}
Tween MoveAnchoredXTo(Ref<Node> node, float x, float seconds) {
    return ChangeAxis(node, AnchoredPlace, &Vec2::x, x, seconds);
}
Tween MoveAnchoredYTo(Ref<Node> node, float y, float seconds) {
    return ChangeAxis(node, AnchoredPlace, &Vec2::y, y, seconds);
}

Tween MoveAlong(Ref<Node> node, std::vector<Vec3> points, float seconds, PathShape shape) {
    return FollowPath(node, WorldPlace, std::move(points), seconds, shape);
}
Tween MoveLocalAlong(Ref<Node> node, std::vector<Vec3> points, float seconds, PathShape shape) {
    return FollowPath(node, LocalPlace, std::move(points), seconds, shape);
}

Tween ScaleTo(Ref<Node> node, Vec3 scale, float seconds) {
    return ChangeVector<Vec3>(node, {&Transform::LocalScale, &Transform::SetLocalScale}, scale, seconds);
}
Tween ScaleTo(Ref<Node> node, float scale, float seconds) { return ScaleTo(node, {scale, scale, scale}, seconds); }

Tween TurnTo(Ref<Node> node, Vec3 degrees, float seconds) {
    return ChangeAngles(node, {&Transform::Euler, &Transform::SetEuler}, degrees, seconds);
}
Tween TurnLocalTo(Ref<Node> node, Vec3 degrees, float seconds) {
    return ChangeAngles(node, {&Transform::LocalEuler, &Transform::SetLocalEuler}, degrees, seconds);
}
Tween TurnBy(Ref<Node> node, float degrees, float seconds) {
    // Blends the angle and not the rotation, which could not tell a whole turn from none: 720
    // degrees at a share of 0.5 are 360.
    auto turn = [=](const Quat& start, Blend blend) {
        node->SetLocalRotation(start * Quat::Euler({0, 0, blend(0.0f, degrees)}));
    };
    return StartChange(node, seconds, [=] { return node->LocalRotation(); }, turn);
}

Tween ResizeTo(Ref<Node> node, Vec2 size, float seconds) {
    return ChangeVector<Vec2>(node, {&Transform::SizeDelta, &Transform::SetSizeDelta}, size, seconds);
}

Tween TintTo(Ref<Graphic> graphic, Colour colour, float seconds) {
    // The null test is needed here because the field's reference is taken at once, not at the
    // first step.
    return graphic ? ChangeField(graphic, graphic->colour, colour, seconds) : Tween();
}
Tween FadeTo(Ref<Graphic> graphic, float alpha, float seconds) {
    // Takes the colour afresh each time, so red, green and blue may change during the fade.
    auto set = [=](float value) { graphic->colour = graphic->colour->WithAlpha(value); };
    return ChangeValue(graphic, alpha, seconds, [=] { return graphic->colour->a; }, set);
}
Tween FadeTo(Ref<Group> group, float alpha, float seconds) {
    return group ? ChangeField(group, group->alpha, alpha, seconds) : Tween();
}
Tween FadeTo(Ref<Node> node, float alpha, float seconds) {
    // The target is the group, so the node is made owner: KillTweens on the node then finds the
    // fade.
    return node ? FadeTo(node->GetOrAdd<Group>(), alpha, seconds).OwnedBy(node) : Tween();
}

Tween FillTo(Ref<Image> image, float amount, float seconds) {
    auto set = [=](float shown) { image->SetFillAmount(shown); };
    return ChangeValue(image, amount, seconds, [=] { return image->FillAmount(); }, set);
}
Tween FillTo(Ref<Slider> slider, float value, float seconds) {
    auto set = [=](float shown) { slider->SetValue(shown); };
    return ChangeValue(slider, value, seconds, [=] { return slider->Value(); }, set);
}
Tween ScrollTo(Ref<ScrollView> view, float position, float seconds) {
    // Both axes are blended, but only those that the view scrolls along are written.
    auto set = [=](Vec2 shown) {
        if (view->horizontal) view->SetPosition(Axis::Horizontal, shown.x);
        if (view->vertical) view->SetPosition(Axis::Vertical, shown.y);
    };
    return ChangeValue(view, Vec2{position, position}, seconds, [=] { return view->Position(); }, set);
}

Tween ChangeTo(Ref<Object> target, Shown<float>& field, float goal, float seconds) {
    return ChangeField(target, field, goal, seconds);
}
Tween ChangeTo(Ref<Object> target, Shown<Colour>& field, Colour goal, float seconds) {
    return ChangeField(target, field, goal, seconds);
}
Tween ChangeTo(Ref<Object> target, Function<float()> get, Function<void(float)> set, float goal, float seconds) {
    return ChangeValue(target, goal, seconds, std::move(get), std::move(set));
}
Tween CountTo(Ref<Object> target, int64_t from, int64_t goal, float seconds, Function<void(int64_t)> set) {
    // Starts from the given number, whatever is shown at the time. `set` is called at every step,
    // even when the rounded number is still the same.
    return ChangeValue(target, goal, seconds, [=] { return from; }, std::move(set));
}
Tween SweepTo(Ref<Object> target, float from, float goal, float seconds, Function<void(float)> set) {
    return ChangeValue(target, goal, seconds, [=] { return from; }, std::move(set));
}

}  // namespace engine
