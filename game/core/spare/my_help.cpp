/*
 * Small static helpers that keep no state: they copy and clear nodes, measure directions on the
 * ground, and parse, read and write short texts. The file helpers go through the engine's file
 * service and throw when it reports a failure, while number parsing logs the failure and carries
 * on with 0.
 */
#include "game/core/spare/my_help.h"

#include <numbers>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace core {

constexpr float DegreesARadian = 180 / std::numbers::pi_v<float>;

Ref<Node> myHelp::CloneAndSetParent(Ref<Node> original, Ref<Node> parent, Vec3 position, const Quat& rotation,
                                    Vec3 scale) {
    // The copy hangs under its parent before it is placed, since its local position and scale are
    // measured from there.
    Ref<Node> copy = original->CopyInto(parent);
    copy->SetRotation(rotation);
    copy->SetLocalScale(scale);
    copy->SetLocalPosition(position);
    return copy;
}

Ref<Node> myHelp::CloneAndSetParent(Ref<Node> original, Ref<Node> parent) {
    return original && parent ? original->CopyInto(parent) : nullptr;
}

Ref<Node> myHelp::GetChildObjWithName(Ref<Node> parent, TextView name) {
    for (Ref<Node> child : parent->Children())
        if (child->Name() == name) return child;
    return nullptr;
}

void myHelp::ClearChildsImmediate(Ref<Node> node) {
    if (node) node->DestroyChildrenNow();
}

float myHelp::angleAB(Vec3 from, Vec3 to) {
    float angle = std::acos((to - from).Normalised().z);
    // The arc cosine reaches only from 0 to pi and can't tell the two sides of the z axis apart,
    // so a target with the smaller x takes the rest of the circle: straight towards -x, pi/2
    // becomes 3 pi/2.
    return to.x < from.x ? 2 * std::numbers::pi_v<float> - angle : angle;
}

float myHelp::GetAngleY(Vec3 from, Vec3 to) {
    float degrees = std::atan2(to.x - from.x, to.z - from.z) * DegreesARadian;
    // Straight along z gives 360 rather than 0, as 0 fails the test; towards -x, -90 becomes 270.
    return degrees > 0 ? degrees : degrees + 360;
}

float myHelp::GetAngle(Vec3 from, Vec3 to) {
    float degrees = std::atan2(to.z - from.z, to.x - from.x) * DegreesARadian;
    // Only the quarter where both x and z are smaller moves up: -135 becomes 225, while -45, with
    // the larger x, stays.
    return to.x < from.x && degrees < 0 ? degrees + 360 : degrees;
}

// The caller vouches for the index: "a_b" has just the pieces 0 and 1.
Text myHelp::SplitString(TextView text, int index) { return Split(text, "_")[index]; }

int myHelp::StrToInt(TextView text) {
    std::optional<int> number = ParseInt(text);
    if (!number) DebugUtil::LogError("Not a whole number: {0}", text);
    return number.value_or(0);
}

void myHelp::SetJsonStrToObj(TextView json, AnyValue into) {
    Text error;
    // An empty text counts as nothing to fill in, not as malformed JSON, so it raises no error.
    if (!json.empty() && !FillJson(json, into, {}, &error)) RaiseJson(error);
}

void myHelp::DelectDir(TextView folder) {
    Files& files = Engine::Current().files;
    for (const FileEntry& entry : files.List(folder)) {
        // The first entry that can't be deleted ends the loop; those before it stay deleted.
        if (files.Delete(entry.path)) continue;
        Text message = "Cannot delete " + entry.path;
        DebugUtil::LogError(message);
        throw Error(message);
    }
}

void myHelp::CreateFile(TextView folder, TextView filename, TextView info) {
    Text path = PathBelow(folder, ToLower(filename));
    DebugUtil::Log("Version path={0}", path);
    if (!Engine::Current().files.Write(path, Text(info) + "\n")) throw Error(Format("Cannot write {0}", filename));
}

Text myHelp::ReadTxt(TextView path) {
    std::optional<Bytes> content = Engine::Current().files.Read(path);
    if (!content) throw Error(Format("Cannot read {0}", path));
    // Lines are joined with nothing between them, "a\r\nb" becoming "ab"; this also drops the line
    // break that CreateFile appends.
    return Replace(Replace(*content, "\r", ""), "\n", "");
}

DateTime myHelp::UnixTimeToDateTime(int64_t utcMs) { return Engine::Current().wallClock.LocalAt(utcMs); }

}  // namespace core
