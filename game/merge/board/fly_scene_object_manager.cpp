/*
 * Carries pictures of items and rewards across the effects layer, and shows short effects there.
 * The icon flights share FlyIcon, which borrows a node from the pool, sets it at the source, runs
 * the motion its caller supplies, and gives the node back before it reports the landing. Flights
 * of templates and rewards create their own node and destroy it at the end. World positions are
 * first turned into local ones of the effects root, so distances and offsets are in canvas units.
 * A flight that lacks its icon or template still calls `landed`, so callers can hang their next
 * step on it.
 */
#include "game/merge/board/fly_scene_object_manager.h"

#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/board/merge_board.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_root.h"

namespace merge {

constexpr float FlightUnit = 100;  // of the canvas
constexpr float HintStarsSeconds = 0.8f, NumEffectSeconds = 2;
constexpr int HintStarsSound = 21;

static Ref<Node> EffectRoot() { return UIRoot::Instance().CookingEffectRoot; }
static Vec2 AmongEffects(Vec3 position) { return EffectRoot()->FromWorld().Point(position).XY(); }

static Vec2 OneUnitTowards(Vec2 from, Vec2 goal) {
    float distance = (goal - from).Length();
    // Answers the goal itself when it is within 100 units, which also keeps the division away from
    // a distance of zero. From (0, 0) towards (300, 400) the distance is 500, and the answer is
    // (60, 80).
    return distance <= FlightUnit ? goal : from + (goal - from) * (FlightUnit / distance);
}

static Ref<Node> SpawnSceneObject(Ref<Node> parent, const Text& pool) {
    Ref<Node> object = KD4ObjectPoolManager::Instance().Spawn(pool);
    if (!object) return nullptr;
    // The object is inactive while it changes parents, and is shown only in its new place in the
    // tree.
    object->SetActive(false);
    object->SetParent(parent, Keep::Nothing);
    object->SetActive(true);
    return object;
}

static void GiveBackLater(const Text& pool, Ref<Node> effect, float seconds) {
    // Captured by value, because the call comes long after this function has returned.
    CallAfter(effect, seconds, [=] { KD4ObjectPoolManager::Instance().DeSpawn(pool, effect); });
}

// `move` answers the motion of an icon that stands at the source.
static void FlyIcon(int itemId, Vec3 source, float startScale, const FlySceneObjectManager::Landed& landed,
                    const Function<Tween(Ref<Node>)>& move) {
    Text pool = ObjectPoolName::MergeItem();
    Ref<Node> icon = SpawnSceneObject(EffectRoot(), pool);
    if (!icon) return landed();
    icon->Find("Icon")->Get<Image>()->sprite = MergeConfigManager::IconOf(itemId);
    icon->SetLocalPosition(AmongEffects(source));
    // A pooled icon still has the scale at which its last flight ended, so it is set for each
    // flight.
    icon->SetLocalScale(startScale);
    // The capture copies `landed`, though it came by reference, since the flight outlasts the
    // call. The icon goes back first, so a flight begun by `landed` can use it again.
    move(icon).OnComplete(icon, [=] {
        KD4ObjectPoolManager::Instance().DeSpawn(pool, icon);
        landed();
    });
}

// --- icons -----------------------------------------------------------------------------------------------------------

void FlySceneObjectManager::FlyObject(int index, int itemId, Vec3 source, Ref<Node> target, float time, Landed landed) {
    Ref<MergeBoard> board = MergeBoard::Instance();
    int width = BoardModel().GetBoardWidth();
    // Without a board there is no swing. In the last column the icon moves only an eighth of a
    // cell sideways instead of half: on a board 7 wide, cell 13 has 13 % 7 = 6, which gives 12.5
    // units for a cell of 100.
    Vec2 swing = (board ? board->GridSize() : Vec2()) * Vec2{index % width == width - 1 ? 0.125f : 0.5f, 0.5f};
    Vec2 aside = AmongEffects(source) + swing, goal = AmongEffects(target->Position());
    FlyIcon(itemId, source, 0.8f, landed, [&](Ref<Node> icon) {
        // The two scalings are inserted over the path, not after it: in a flight of 0.8 seconds
        // the icon swells for 0.4 and shrinks for 0.4.
        return Sequence(icon)
            .Append(MoveLocalAlong(icon, {aside, OneUnitTowards(aside, goal), goal}, time).Ease(Ease::CubicIn))
            .Insert(0, ScaleTo(icon, 1.5f, time / 2).Ease(Ease::Linear))
            .Insert(time / 2, ScaleTo(icon, 0.9f, time / 2).Ease(Ease::Linear));
    });
}

void FlySceneObjectManager::FlyObject(int itemId, Vec3 source, Ref<Node> target, const CurrencyFlight& flight,
                                      Landed landed) {
    if (!target) return landed();
    FlyIcon(itemId, source, flight.startScale, landed, [&](Ref<Node> icon) {
        for (auto [isWanted, pool] : {std::pair(flight.showTrail, ObjectPoolName::CommonTrail),
                                      std::pair(flight.showGlow, ObjectPoolName::CommonBgEffect)})
            if (Ref<Node> effect = isWanted ? SpawnSceneObject(icon, pool) : nullptr) {
                effect->SetAsFirstSibling();
                // The trail and the glow are children of the icon but have pools of their own.
                // Their time equals the length of the sequence below, so they leave as the icon
                // lands.
                GiveBackLater(pool, effect, flight.delay + flight.time);
            }
        // The target's position is taken once, at the start; a target that moves later isn't
        // followed.
        return Sequence(icon)
            .AppendWait(flight.delay)
            .Append(MoveLocalTo(icon, AmongEffects(target->Position()), flight.time).Ease(Ease::CubicIn))
            .Join(ScaleTo(icon, flight.endScale, flight.time));
    });
}

void FlySceneObjectManager::FlyAtSpeed(int itemId, Vec3 source, Vec3 destination, float speed, Landed landed) {
    Vec2 start = AmongEffects(source), goal = AmongEffects(destination);
    // The distance is counted in hundreds of units. At a speed of 10, a way of 600 units takes 0.6
    // seconds; 300 units would take 0.3 and are raised to 0.5, and 1200 would take 1.2 and are cut
    // to 0.85.
    float distance = (goal - start).Length() / FlightUnit, time = Clamp(distance / speed, 0.5f, 0.85f);
    // The peak lies at 85% of the way, lifted by 80 units on ways longer than 400 units and by 40
    // on shorter ones.
    Vec2 top = start + (goal - start) * 0.85f + Vec2{0, (distance > 4 ? 0.8f : 0.4f) * FlightUnit};
    FlyIcon(itemId, source, 0.6f, landed, [&](Ref<Node> icon) {
        return Sequence(icon)
            .Append(MoveLocalAlong(icon, {top, goal}, time))
            .Insert(0, ScaleTo(icon, 1.8f, 0.75f * time))
            .Insert(0.75f * time, ScaleTo(icon, 1, 0.25f * time));
    });
}

void FlySceneObjectManager::FlyStraight(int itemId, Vec3 source, Vec3 destination, float time, float startScale,
                                        float endScale, Landed landed) {
    FlyIcon(itemId, source, startScale, landed, [&](Ref<Node> icon) {
        return Sequence(icon)
            .Append(MoveLocalTo(icon, AmongEffects(destination), time).Ease(Ease::CubicIn))
            .Join(ScaleTo(icon, endScale, time));
    });
}

// --- copies ----------------------------------------------------------------------------------------------------------

void FlySceneObjectManager::FlyObject(Ref<Template> model, Vec3 source, Vec3 destination, const TemplateFlight& flight,
                                      Landed landed) {
    if (!model) return landed();
    // Up to 50 units sideways and 20 in height, so that several copies from one source don't lie
    // exactly on each other.
    Vec2 scatter{SharedRandom().Float(-0.5f, 0.5f), SharedRandom().Float(-0.2f, 0.2f)};
    Vec2 start = AmongEffects(source) + scatter * FlightUnit, goal = AmongEffects(destination);
    Vec2 aside = start + Vec2{0.3f, -0.3f} * FlightUnit;
    Ref<Node> copy = model->Create(EffectRoot());
    copy->SetLocalPosition(start);
    // Scale 0 hides the copy during the delay; it then grows for 0.3 seconds before it sets off.
    // The landing thus comes after delay + 0.3 + time.
    copy->SetLocalScale(0);
    Ref<Node> trail = flight.showTrail ? SpawnSceneObject(copy, ObjectPoolName::CommonTrail) : nullptr;
    Sequence(copy)
        .AppendWait(flight.delay)
        .Append(ScaleTo(copy, flight.scale, 0.3f))
        .Append(MoveLocalAlong(copy, {aside, OneUnitTowards(aside, goal), goal}, flight.time).Ease(Ease::QuartIn))
        .OnComplete(copy, [=] {
            // The trail is a child of the copy and must return to its pool first, or it would be
            // destroyed along with it.
            KD4ObjectPoolManager::Instance().DeSpawn(ObjectPoolName::CommonTrail, trail);
            copy->Destroy();
            landed();
        });
}

Routine FlySceneObjectManager::ItemFlyLogic(ResData reward, Landed landed) {
    Ref<Template> model = ResourcesManager::Instance().LoadResource<Template>("Prefabs/Home/CommonRewardItem");
    // A missing prefab or a count of zero skips the show, but `landed` is called all the same.
    if (model && reward.count > 0) {
        Ref<Node> item = model->Create(EffectRoot());
        item->SetLocalPosition(
            Vec2{float(SharedRandom().IntBelow(-200, 200)), float(SharedRandom().IntBelow(-50, 50))});
        if (Ref<Animator> animator = item->Get<Animator>())
            animator->Start(CommonUtils::PlayAnimation(animator, "appear", "appear_01"));
        // The reward rests for 0.4 seconds, moves to the layer's origin in 0.6 and stays there for
        // 0.3, so `landed` comes about 1.3 seconds after the start.
        co_await MoveLocalTo(item, Vec2(), 0.6f).Ease(Ease::BackIn).Delay(0.4f);
        co_await Seconds(0.3f);
        item->Destroy();
    }
    landed();
}

// --- effects ---------------------------------------------------------------------------------------------------------

void FlySceneObjectManager::PlayHintStarsEffect(Vec3 position) {
    // The sound doesn't depend on the pool: it plays even if no stars can be shown.
    AudioLogicManager::Instance().KDPlaySound(HintStarsSound, false);
    Ref<Node> stars = SpawnSceneObject(EffectRoot(), ObjectPoolName::CommonHintStars);
    if (!stars) return;
    stars->SetLocalPosition(AmongEffects(position));
    GiveBackLater(ObjectPoolName::CommonHintStars, stars, HintStarsSeconds);
}

Ref<Node> FlySceneObjectManager::PlayNumEffect(Vec3 localPosition, int number, Ref<Node> parent) {
    Ref<Node> effect = SpawnSceneObject(parent ? parent : EffectRoot(), ObjectPoolName::CommonNum);
    if (!effect) return nullptr;
    if (Ref<Node> label = effect->Find("Root/UIAdd")) label->Get<LocalizeTextMeshUi>()->SetTerm(ToText(number));
    // Unlike the other positions here, this one is already local to the parent and isn't
    // converted.
    effect->SetLocalPosition(localPosition);
    // The returned node goes back to the pool after 2 seconds, so a caller must not hold on to it
    // for longer.
    GiveBackLater(ObjectPoolName::CommonNum, effect, NumEffectSeconds);
    return effect;
}

}  // namespace merge
