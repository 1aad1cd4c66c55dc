// Flies a few copies of an icon from one node to another, and says when the last has landed. For the flights of rewards
// to a window's bars, ResUtil::FlyToResBar chooses all of this.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/scene/routine.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"

// clang-format off
namespace engine { class Label; }
namespace config { class LocalizeTextMeshUi; }
namespace config { struct TableGlobalItem; }
// clang-format on

namespace ui {

// A change of an amount, for a label to count.
struct FlyItemData {
    // From what the player has now.
    FlyItemData(ResourceId rid, int64_t deltaCount);
    FlyItemData(ResourceId rid, int64_t deltaCount, int64_t currentCount);

    ResourceId rewardId;
    int64_t currentCount, deltaCount;
    const TableGlobalItem* rewardsConfig;  // may be null
};

class FlyEffectManager : public Manager<FlyEffectManager> {
    COMPONENT(FlyEffectManager)
public:
    static constexpr float PLAY_NUMBER_INCREASE_DURATION = 1;
    enum class ControlType { Left, Right };

    // All icons leave at once, and each takes a little longer than the one before. They are copies below `parent`;
    // without `needInstantiate` the template itself flies, alone, and is destroyed. A copy of the hit template, if
    // there is one, shows at each landing. `cb` runs after the last, so never for no icons. Answers the seconds of it
    // all.
    float Fly(Ref<Node> source, Ref<Node> target, Ref<Node> flyTemplate, Ref<Node> hitTemplate, Ref<Node> parent,
              Function<void()> cb, int objCount, float duration, int flyType = 0, bool needInstantiate = true,
              float scaleFrom = 1, float scaleTo = 1);
    // The same with a control point of the caller's.
    float flyTransform(Ref<Node> source, Ref<Node> target, Vec2 control, Ref<Node> flyTemplate, Ref<Node> hitTemplate,
                       Ref<Node> parent, Function<void()> cb, int objCount, float duration, bool needInstantiate,
                       float scaleFrom, float scaleTo);
    // A control point about one unit of the world beside the middle of the way.
    static Vec2 getControlType(Vec3 source, Vec3 target, ControlType controlType);

    // Count a label up or down by the change, and answer the seconds. Without a label nothing happens.
    float PlayNumIncreaseAnim(Ref<Label> text, const FlyItemData& data, Function<void()> callBack = {});
    float PlayNumIncreaseAnim(Ref<LocalizeTextMeshUi> text, const FlyItemData& data, Function<void()> callBack = {});
    float PlayNumReduceAnim(Ref<Label> text, const FlyItemData& data, Function<void()> callBack = {});

    // Ends all flights where they are; none of them calls back.
    void DestroyFlyAnimation();
    // Half a second after it is started.
    static Routine DestroyClonedObject(Ref<Node> clone);

private:
    struct Landing;
    void PlayLanding(const Landing& landing);
    void Land(Ref<Node> icon, const Landing& landing);
    void Track(Ref<Node> shown);

    List<Ref<Node>> iconsAndHits;
};

}  // namespace ui
