/*
 * Sends icons off, each with its own `FlyTransformEffect`, whose action leads back to `Land`.
 * There the icon is destroyed, the sound and the swelling of the target are played, a hit may be
 * shown, and then the landing's `then` runs. Icons and hits all pass through `Track`, so that
 * `DestroyFlyAnimation` can find them. The counting of labels stands apart and shares no state
 * with the flights.
 */
#include "game/ui/rewards/fly_effect_manager.h"

#include "engine/ui/label.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/sfx_name_const.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/rewards.h"
#include "game/ui/animation_utils.h"
#include "game/ui/rewards/fly_transform_effect.h"
#include "game/ui/scale_effect.h"

namespace ui {

constexpr float SecondsBetweenLandings = 0.15f;
constexpr float HitSeconds = 0.5f;
constexpr float LandingVolume = 0.3f;
constexpr float TonesToNextLanding = 2, TonesOfOctave = 12;
constexpr float SwellOfTarget = 1.12f, SwellSeconds = 0.18f;
constexpr float CloneSeconds = 0.5f;

// What an icon needs on arrival, copied into its action. Only the last icon's `then` holds the
// caller's callback; the others' are empty.
struct FlyEffectManager::Landing {
    Ref<Node> target, hitTemplate, parent;
    int number;  // from 0
    Function<void()> then;
};

float FlyEffectManager::Fly(Ref<Node> source, Ref<Node> target, Ref<Node> flyTemplate, Ref<Node> hitTemplate,
                            Ref<Node> parent, Function<void()> cb, int objCount, float duration, int /*flyType*/,
                            bool needInstantiate, float scaleFrom, float scaleTo) {
    Vec2 control = getControlType(source->Position(), target->Position(), ControlType::Left);
    return flyTransform(source, target, control, flyTemplate, hitTemplate, parent, std::move(cb), objCount, duration,
                        needInstantiate, scaleFrom, scaleTo);
}

Vec2 FlyEffectManager::getControlType(Vec3 source, Vec3 target, ControlType controlType) {
    Vec2 way = (target - source).XY();
    Vec2 middle = source.XY() + way * 0.5f;
    // For a way from (-2, 0) to (2, 0) the middle is (0, 0) and this is (0, -4), at a distance of
    // 4. `Left` goes one unit toward it, to (0, -1), and `Right` one unit away, to (0, 1).
    Vec2 aim{way.y, -way.x};  // a point of the world, not a direction
    float distance = (aim - middle).Length();
    bool toward = controlType == ControlType::Left;
    // At distance zero there is no direction to divide by. Going toward a point within one unit
    // stops there instead of passing it.
    if (distance == 0 || (toward && distance <= 1)) return aim;
    return middle + (aim - middle) / (toward ? distance : -distance);
}

float FlyEffectManager::flyTransform(Ref<Node> source, Ref<Node> target, Vec2 control, Ref<Node> flyTemplate,
                                     Ref<Node> hitTemplate, Ref<Node> parent, Function<void()> cb, int objCount,
                                     float duration, bool needInstantiate, float scaleFrom, float scaleTo) {
    AudioLogicManager::Instance().PlaySound(SfxNameConst::coin_fly);
    for (int i = 0; i < objCount; ++i) {
        Ref<Node> icon = needInstantiate ? flyTemplate->CopyInto(parent) : flyTemplate;
        Track(icon);
        icon->SetPosition(source->Position());
        icon->SetActive(true);
        icon->SetLocalScale(scaleFrom);
        // The scaling takes the same time for each icon, so the later ones have their final size
        // before they land.
        ScaleTo(icon, scaleTo, duration);

        Landing landing{target, hitTemplate, parent, i, i == objCount - 1 ? cb : Function<void()>()};
        // The delay is 0 and only the flight grows longer: three icons with a duration of 0.5 land
        // after 0.5, 0.65 and 0.8 seconds, and the answer below is 0.95.
        icon->Add<FlyTransformEffect>()->InitData(source, control, target, duration + SecondsBetweenLandings * i, 0,
                                                  [this, icon, landing] { Land(icon, landing); });
    }
    return duration + SecondsBetweenLandings * objCount;
}

// Each sounds a little higher than the one before.
void FlyEffectManager::PlayLanding(const Landing& landing) {
    int sound = AudioLogicManager::Instance().PlaySound(SfxNameConst::add_coins, LandingVolume);
    // Twelve tones double the pitch and each landing adds two, so the first plays at 1 and the
    // seventh at 2. A sound without a channel keeps its pitch.
    if (Ref<Audio> channel = AudioManager::GetSoundAudio(sound))
        channel->SetPitch(std::exp2(float(landing.number) * TonesToNextLanding / TonesOfOctave));
    // The target may have gone during the flight; the sound is played all the same.
    if (!landing.target) return;
    CommonUtils::PlayScaleEffect(landing.target, [&](Vec3 resting) {
        // The swelling starts from the resting scale handed in, not from the current one, so quick
        // landings don't add up.
        landing.target->SetLocalScale(resting * SwellOfTarget);
        return ScaleTo(landing.target, resting, SwellSeconds);
    });
}

void FlyEffectManager::Land(Ref<Node> icon, const Landing& landing) {
    // Read before the icon is destroyed, since the hit is to appear there. Destroying the icon
    // also ends its flight, which would otherwise run its action again in the next frame.
    Vec3 place = icon->Position();
    icon->Destroy();
    PlayLanding(landing);
    if (!landing.hitTemplate) return landing.then();

    Ref<Node> hit = landing.hitTemplate->CopyInto(landing.parent);
    Track(hit);
    hit->SetPosition(place);
    // With a hit, `then` waits until the hit has been shown. The wait hangs on the hit's node, so
    // ending the flights drops it too. `then` is copied because `landing` is only borrowed from
    // the icon's action.
    CommonUtils::TransformDelayWork(hit, HitSeconds, [hit, then = landing.then] {
        hit->Destroy();
        then();
    });
}

void FlyEffectManager::Track(Ref<Node> shown) {
    // Nodes that have finished on their own are dropped at each addition, or the list would grow
    // with every flight.
    iconsAndHits.RemoveIf([](Ref<Node> known) { return !known; });
    iconsAndHits.push_back(shown);
}

void FlyEffectManager::DestroyFlyAnimation() {
    // The list is emptied before the first node goes, so whatever is tracked meanwhile lands in a
    // new list and doesn't disturb this loop.
    for (Ref<Node> shown : std::exchange(iconsAndHits, {}))
        if (shown) shown->DestroyNow();
}

Routine FlyEffectManager::DestroyClonedObject(Ref<Node> clone) {
    co_await Seconds(CloneSeconds);
    // Something else may have destroyed it during the wait.
    if (clone) clone->Destroy();
}

FlyItemData::FlyItemData(ResourceId rid, int64_t deltaCount)
    : FlyItemData(rid, deltaCount, CommonUtils::GetRewardById(rid)) {}

FlyItemData::FlyItemData(ResourceId rid, int64_t deltaCount, int64_t currentCount)
    : rewardId(rid),
      currentCount(currentCount),
      deltaCount(deltaCount),
      rewardsConfig(GameConfigManager::Instance().GetResConfigById(int(rid))) {}

float FlyEffectManager::PlayNumIncreaseAnim(Ref<Label> text, const FlyItemData& data, Function<void()> callBack) {
    if (text)
        CommonUtils::CountLabel(text, data.currentCount, data.currentCount + data.deltaCount,
                                PLAY_NUMBER_INCREASE_DURATION)
            .OnComplete(text, std::move(callBack));
    return PLAY_NUMBER_INCREASE_DURATION;
}

float FlyEffectManager::PlayNumIncreaseAnim(Ref<LocalizeTextMeshUi> text, const FlyItemData& data,
                                            Function<void()> callBack) {
    return PlayNumIncreaseAnim(text ? text->GetTmpText() : nullptr, data, std::move(callBack));
}

float FlyEffectManager::PlayNumReduceAnim(Ref<Label> text, const FlyItemData& data, Function<void()> callBack) {
    // Only the sign is turned: 100 with a change of 30 counts down to 70. The start is handed on,
    // not read anew from what the player has.
    return PlayNumIncreaseAnim(text, {data.rewardId, -data.deltaCount, data.currentCount}, std::move(callBack));
}

}  // namespace ui
