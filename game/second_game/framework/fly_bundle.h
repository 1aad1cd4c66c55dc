// A reward's icons pop up where it was earned, and fly to their target one after the other, in fixed steps. The bridge
// makes one bundle for each flight (GamePlayBridge::FlyReward).
#pragma once

#include <memory>

#include "engine/motion/ease.h"
#include "game/second_game/framework/ui_element.h"

namespace second_game {

class IFlyTarget {
public:
    virtual ~IFlyTarget() = default;
    // For each icon that arrives.
    virtual void PlayFeedback() = 0;
    // In the world. It is asked at every step, so it may move.
    virtual Vec3 TargetPos() const = 0;
};

struct FlyPath {
    // A third of the way along, and a fifth of its length aside: upwards, unless a side is forced.
    static Vec3 GetAutoControlPoint(Vec2 a, Vec2 b, bool forceLeft = false, bool forceRight = false);
    static Vec3 PerpendicularVectorLeft(Vec2 ab);
    static Vec3 PerpendicularVectorRight(Vec2 ab) { return PerpendicularVectorLeft(ab * -1.0f); }
    static Vec3 ScaleAt(Vec3 from, float target, float elapsed, float duration);
    // The cubic curve whose last two points are both the end.
    static Vec3 CalculateBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);
};

class UIFlyObj : public UIElement {
    COMPONENT(UIFlyObj)
public:
    struct Data {
        std::shared_ptr<IFlyTarget> target;
        float Speed = 1;
        float delayRemoveTime = 0, delayStartTime = 0;
        float startScale = 1, targetScale = 1;
        bool HasScaleShow = true;
        Ease easeType = Ease::SineIn;
        float speedScale = 1;
        Vec3 startPos{};
    };
    Function<void()> OnFinish;

    void FixedUpdate(float deltaTime) override;

private:
    enum class Phase { Opening, Show, WaitingToStart, Fly, WaitingToRemove };

    void OnOpen(const UIData& openData) override;
    void OnOpenFinish() override;
    void Enter(Phase next);
    void TakeOff(float timePassedBefore);
    void Fly();

    Data data;
    Phase phase = Phase::Opening;
    float elapsed = 0, duration = 0;
    Vec3 fromScale, controlPos;
};

// Whoever adds it removes it, when it has finished.
class UIFlyBundle : public UIElement {
    COMPONENT(UIFlyBundle)
public:
    struct Data {
        Ref<Template> templateObject;
        int count = 0;
        std::shared_ptr<IFlyTarget> target;
        float Speed = 1;
        Function<void(Ref<Node>)> onInit{};  // for each copy
        float delayRemoveTime = 0;
        float startScale = 1, targetScale = 1;
    };
    Function<void()> OnFinish;  // once: when the last icon has arrived, or the bundle is removed before that
    Function<void(int index)> OnStep;

    void FixedUpdate(float deltaTime) override;

private:
    static constexpr float SpawnInterval = 0.1f;

    void OnOpen(const UIData& openData) override;
    void OnRemove() override;
    void AddFlyItem(int index, bool lastone, float delayTime);
    void Finish() { std::exchange(OnFinish, {})(); }

    Data data;
    int spawned = 0;
    float sinceSpawn = SpawnInterval;
};

}  // namespace second_game
