// Flights of sprites, gems and coins between two points of the world, and effects that play once. All lie above the
// windows, and keep their own time: an action is due after the seconds named here, whatever has become of the icons.
#pragma once

#include "engine/base/function.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"
#include "game/ui/rewards/flight_curve.h"

namespace engine {
class Sprite;
}

namespace ui {

class EffectManager : public Manager<EffectManager> {
    COMPONENT(EffectManager)
public:
    static Vec2 Bezier(float t, Vec2 a, Vec2 b, Vec2 c) { return FlightCurve{a, b, c}.At(t); }
    Ref<Node> EffectRoot() const;

    // One icon, however many it stands for: their number only makes it leave later. The action is due after `time`.
    // This and the next answer `time` plus the delays of all icons.
    float FlySprite(Ref<Sprite> sprite, Vec2 srcPos, Vec2 destPos, float time, int objNum, Function<void()> action = {},
                    float scale = 1, bool adjustEffectNum = true);
    // Two to ten gems, by the amount. The action follows the last.
    float FlyDiamonds(Vec2 srcPos, Vec2 destPos, float time, int diamondNum, Function<void()> action = {});
    // Ten coins. The action is due after `time`.
    void FlyCoin(Vec2 srcPos, Vec2 destPos, float time, Function<void()> action = {});
    // Of what is granted already: boosts to the middle of the screen, gems to the home screen's bar. For anything else
    // nothing flies, and the action doesn't run.
    void FlyReward(ResourceId rewardId, int rewardNum, Ref<Node> source, float time, Function<void()> action = {});

    // A pooled template, for so many real seconds.
    void PlayEffect(TextView path, float duration);
    // Always for two seconds.
    void PlayUnlockNewRestaurantEffect(float duration);

private:
    Ref<Node> Spawn(TextView path);
    void FlyBoosts(ResourceId boost, int count, Vec2 from, float time, Function<void()> action);
    void FlyGemsHome(int added, Ref<Node> source, Function<void()> action);
};

}  // namespace ui

namespace CommonUtils {

// Flies gems, then tells the top bar of a gain. Without an end they fly to the home screen's bar; if that isn't there
// either, nothing happens.
void AotuFlyDiamonds(Ref<Node> start, int diamondNum, Ref<Node> end, Function<void()> callback, float time);

}  // namespace CommonUtils
