/*
 * Links the flat list of dotted keys into a tree and carries values up it. Init hangs each point
 * below its nearest existing ancestor, and must run before Set finds any key. Set changes a leaf,
 * then each node above is summed afresh from its children.
 */
#include "game/framework/red_point_center.h"

#include "engine/scene/routine.h"
#include "game/core/debug_util.h"
#include "game/core/events/app_events.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/red_point_cfg_model.h"

namespace framework {

// Takes copies of both numbers, so two changes of a leaf in one frame are announced separately,
// each with its own value.
static Routine AnnounceRedPointLater(int index, int value) {
    co_await EndOfFrame();
    EventDispatcher::Instance().DispatchEvent(RedPointEvent(index, value));
}

static void UpdateRedPointsAbove(const RedPointConfig& leaf) {
    for (RedPointConfig* point = leaf.Parent; point; point = point->Parent) {
        int sum = 0;
        for (const auto& [key, child] : point->Children) sum += child->Value;
        // Children with 2 and 3 give 5, or 1 when the node doesn't sum.
        int value = point->IsSumValue ? sum : sum >= 1;
        // A node that stays the same can't change those above it, so the walk ends here.
        if (std::exchange(point->Value, value) == value) return;
        EventDispatcher::Instance().DispatchEvent(RedPointEvent(point->Index, value));
    }
}

void RedPointCenter::Init() {
    if (!redPointCfgs.IsNone()) return;
    auto& model = framework::RedPointCfgModel::Instance();
    model.Init();
    // Copied before the linking below, so that the pointers lead into this map and not into the
    // model's.
    redPointCfgs = model.Cfg;

    int index = 0;
    for (auto& [key, point] : redPointCfgs) {
        point.Key = key;
        point.Index = index++;
        point.Parent = NearestAncestor(key);
        if (!point.Parent) continue;
        point.Parent->Leaf = false;
        point.Parent->Children[key] = &point;
    }
}

RedPointConfig* RedPointCenter::NearestAncestor(TextView key) {
    size_t dot = key.rfind('.');
    if (dot == TextView::npos) return nullptr;
    // Levels without a point are skipped: for "a.b.c" it tries "a.b", then "a".
    RedPointConfig* parent = FindKey(key.substr(0, dot));
    return parent ? parent : NearestAncestor(key.substr(0, dot));
}

void RedPointCenter::Set(TextView key, int value) {
    RedPointConfig* point = FindKey(key);
    if (!point) return DebugUtil::Log("红点中心: 不存在红点Key: {0}", key);
    if (!point->Leaf)
        return DebugUtil::Log("红点中心: 该key不是叶子节点(leaf=true为叶子节点)不能调用set方法：{0}", key);
    if (std::exchange(point->Value, value) == value) return;

    Start(AnnounceRedPointLater(point->Index, value));
    DebugUtil::Log("红点中心: 修改红点 {0},值为: {1}", key, value);
    UpdateRedPointsAbove(*point);
}

int RedPointCenter::Get(TextView key) const {
    const RedPointConfig* point = redPointCfgs.Find(key);
    return point ? point->Value : 0;
}

}  // namespace framework
