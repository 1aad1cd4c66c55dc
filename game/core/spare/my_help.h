// Odds and ends for nodes, angles, files and times.
#pragma once

#include "engine/base/calendar.h"
#include "engine/base/list.h"
#include "engine/base/value_type.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

class myHelp {
public:
    // Position and scale count in the parent, the rotation in the world.
    static Ref<Node> CloneAndSetParent(Ref<Node> original, Ref<Node> parent, Vec3 position, const Quat& rotation,
                                       Vec3 scale);
    // None unless both are there.
    static Ref<Node> CloneAndSetParent(Ref<Node> original, Ref<Node> parent);
    static Ref<Node> createSceneObject(TextView name, Ref<Node> parent) { return Node::Create(name, parent); }
    // Among the direct children only.
    static Ref<Node> GetChildObjWithName(Ref<Node> parent, TextView name);
    static void ClearChildsImmediate(Ref<Node> node);
    static void DelAllChild(Ref<Node> node) { node->DestroyChildren(); }

    // The way from one point to another on the ground, the x-z plane.
    static float angleAB(Vec3 from, Vec3 to);    // radians from z towards x, 0 to 2 pi
    static float GetAngleY(Vec3 from, Vec3 to);  // degrees from z towards x, 0 to 360
    static float GetAngle(Vec3 from, Vec3 to);   // degrees from x towards z, -90 to 270
    static Vec2 Vec3ToVec2(Vec3 point) { return {point.x, point.z}; }
    static Vec3 Vec2ToVec3(Vec2 point) { return {point.x, 0, point.y}; }

    // One of the pieces between "_", counted from 0.
    static Text SplitString(TextView text, int index);
    // 0, with a line in the log, for what is no number.
    static int StrToInt(TextView text);
    // What the text doesn't mention, or has as null, stays.
    static void SetJsonStrToObj(TextView json, AnyValue into);

    // These three raise an error when they fail.
    static void DelectDir(TextView folder);  // empties it
    // One line, in a file whose name is in lower case.
    static void CreateFile(TextView folder, TextView filename, TextView info);
    static Text ReadTxt(TextView path);  // without its line breaks

    static DateTime UnixTimeToDateTime(int64_t utcMs);  // on the local clock
    // Hours and minutes: "26:05".
    static Text TimeSpanToString(int64_t ms) { return DurationText(ms, "hh:mm"); }
    static Text TimeSpanToString1(int64_t ms) { return TimeSpanToString(ms); }

    // The first of each value, in order.
    template <class T>
    static List<T> ClearRepetition(const List<T>& values) {
        List<T> firsts;
        for (const T& value : values)
            if (!firsts.Contains(value)) firsts.push_back(value);
        return firsts;
    }
};

}  // namespace core
