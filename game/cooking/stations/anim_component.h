// A moving prop of the kitchen, as a bottle or a spoon, that mirrors the work of the cooking stations that name it. It
// takes no taps, holds no food and changes no score. Its node has looks and levels like a station's (cook_display.h).
// Under the instant-cook boost it stays idle.
#pragma once

#include "engine/base/list.h"
#include "game/cooking/stations/base_component.h"

namespace engine {
class Animator;
}

namespace cooking {

class CookComponent;
class LevelCollection;

// The rows' AnimType.
enum class PropKind { Bottle = 1, Spoon, Static, BottleAndCup, Sandwich };

class AnimComponent : public BaseComponent {
public:
    Text AnimNodeName;
    List<Ref<CookComponent>> Cooks;  // in the order in which they came

    // Puts a prop of the row's AnimType on the node; a static one for an unknown type.
    static Ref<AnimComponent> AddTo(Ref<Node> node, int animType);

    // Takes the cook, unless it has one of that name. The first of all decides the look, for good.
    void TryInit(Ref<CookComponent> cook, Ref<LevelCollection> levelCollection, int level);
    void CookStartWorkEvent();
    void CookEndWorkEvent();
    // Whether it starts and stops its cooks' work sound itself.
    virtual bool DrivesWorkSound() const { return false; }

    void Reset() final;
    void Tick(float) override {}
    void Pause() override { isPause = true; }
    void Resume() override { isPause = false; }
    // Both raise an error: no food comes or leaves here.
    Ref<Node> GetFlyTransform() final;
    Ref<Node> GetAnchorNode() final;

protected:
    // Once, with the variant of the level that is shown.
    virtual void SetUp(Ref<Node> levelNode, int level) = 0;
    virtual void WorkStarted() = 0;
    virtual void WorkEnded() = 0;
    virtual void Rest() = 0;

    // With "Map" and "work": "Map1_drink_work".
    Text ClipName(TextView map, TextView action) const;
    // Nothing without an animator.
    void PlayClip(Ref<Animator> animator, TextView action, TextView map = "Map") const;

    bool isPause = false;

private:
    bool IsFollowingWork() const;

    Ref<LevelCollection> collection;  // none until it is set up
};

// Stays in its place, and works while any of its cooks does.
class StaticAnimComponent : public AnimComponent {
    COMPONENT(StaticAnimComponent)

    void SetUp(Ref<Node>, int) override;
    void WorkStarted() override { CheckAnim(); }
    void WorkEnded() override { CheckAnim(); }
    void Rest() override { PlayClip(animator, "idle"); }
    void CheckAnim() const;

    Ref<Animator> animator;
};

// A prop that goes from one working cook to the next, once to each, and then home.
class TravellingAnimComponent : public AnimComponent {
protected:
    struct Workload {
        int cooks = 0;
        float longestSeconds = 0;
    };

    void SetUp(Ref<Node>, int) override { defaultPos = node->LocalPosition(); }
    void WorkEnded() override;
    void Rest() override;

    // Of the cooks that are working.
    Workload CurrentWorkload() const;
    // Of those that it has not been to, the one that is done first; it counts as visited now. None when none is left.
    Ref<CookComponent> TakeNextCook();

private:
    Vec3 defaultPos;
    List<Ref<CookComponent>> visited;
};

}  // namespace cooking
