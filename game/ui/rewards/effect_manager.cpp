/*
 * Starts icons on their curves below the effect root, and schedules the caller's action apart from
 * them with `CallAfter`. Amounts are first turned into a small number of icons, whose starts are
 * spread by a fixed delay. `FlyReward` chooses by id: boosts go through `FlySprite`, gems through
 * the flight to the top bar, framed by two events that set the bar back and then forward. Pooled
 * nodes come from `Spawn`, while `FlyDiamonds` creates its own from the template.
 */
#include "game/ui/rewards/effect_manager.h"

#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/global_template_path.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/core/scene/hierarchy.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/ui/animation_utils.h"
#include "game/ui/home_screen.h"
#include "game/ui/picture_utils.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/timed_flights.h"
#include "game/ui/ui_root.h"

namespace ui {

namespace {

constexpr const char* FlyingCoinTemplate = "Prefabs/UI/Cooking/Effect/FlyCoin";
constexpr const char* NewRestaurantEffect = "Prefabs/UI/UIWorld/Map_NewRestaurant_Unlock";
constexpr float NewRestaurantSeconds = 2;
constexpr float SecondsBetweenStarts = 0.03f;
// Caps `IconsFor` and the boosts, and is also the fixed number of coins.
constexpr int MostIconsInFlight = 10;
constexpr float GemScatter = 0.5f;  // units of the world

// Anything below 10 gives 2, even zero. The division drops the remainder before the
// multiplication: 10 to 19 give 4, 25 gives 8, and from 30 on the 12 or more are cut to 10.
int IconsFor(int amount) { return amount < 10 ? 2 : std::min(amount / 10 * 4, MostIconsInFlight); }

// Adds up 0, 1, 2 and so on to the last icon's delay: for 10 icons 45 steps, or 1.35 seconds,
// though the last one waits just 0.27. None or one gives 0.
float SumOfDelays(int icons) { return SecondsBetweenStarts * (icons * (icons - 1) / 2); }

}  // namespace

Ref<Node> EffectManager::EffectRoot() const { return UIRoot::Instance().CookingEffectRoot; }

// A node from the pool may still carry the component of an earlier flight, which is why callers
// use `GetOrAdd` on it.
Ref<Node> EffectManager::Spawn(TextView path) {
    Ref<Node> spawned = SceneObjectPoolManager::Instance().SpawnSceneObject(path);
    CommonUtils::AddChildTo(EffectRoot(), spawned);
    return spawned;
}

float EffectManager::FlySprite(Ref<Sprite> sprite, Vec2 srcPos, Vec2 destPos, float time, int objNum,
                               Function<void()> action, float scale, bool adjustEffectNum) {
    // Without the adjustment the number is taken as it is, and a negative one counts as none.
    int count = adjustEffectNum ? IconsFor(objNum) : std::max(objNum, 0);
    if (count > 0) {
        Ref<EffectFly> flight = Spawn(GlobalTemplatePath::Efx_Currency_Fly)->GetOrAdd<EffectFly>();
        flight->InitData(sprite, FlightCurve::Drawn(srcPos, destPos), time, scale);
        // The single icon leaves when the last of `count` would: an amount of 25 stands for 8
        // icons, so it waits 0.21 seconds.
        flight->Delay = SecondsBetweenStarts * (count - 1);
    }
    // Scheduled even if the count was zero and nothing flew.
    CallAfter(this, time, std::move(action));
    return time + SumOfDelays(count);
}

float EffectManager::FlyDiamonds(Vec2 srcPos, Vec2 destPos, float time, int diamondNum, Function<void()> action) {
    Ref<Template> icon = ResourcesManager::Instance().LoadResource<Template>(GlobalTemplatePath::Efx_Currency_Fly);
    Ref<Sprite> gem = CommonUtils::GetRewardImage("icon_small_currency_diamond");
    int count = IconsFor(diamondNum);
    for (int i = 0; i < count; ++i) {
        FlightCurve way = FlightCurve::Drawn(srcPos, destPos, {-0.6f, 0.6f});
        // Only the start is scattered, after the curve is drawn, so the control point still
        // belongs to the common source.
        way.from += Vec2{SharedRandom().Float(-GemScatter, GemScatter), SharedRandom().Float(-GemScatter, GemScatter)};
        Ref<EffectDiamond> flight = icon->Create(EffectRoot())->Add<EffectDiamond>();
        flight->InitData(gem, way, time);
        flight->Delay = SecondsBetweenStarts * i;
    }
    // One step later than the last gem's end. With 8 gems and a time of 1, the last starts at 0.21
    // and ends at 1.21, the action is due at 1.24, and the answer is 1.84.
    CallAfter(this, time + SecondsBetweenStarts * count, std::move(action));
    return time + SumOfDelays(count);
}

void EffectManager::FlyCoin(Vec2 srcPos, Vec2 destPos, float time, Function<void()> action) {
    for (int i = 0; i < MostIconsInFlight; ++i) {
        Ref<EffectFly> flight = Spawn(FlyingCoinTemplate)->GetOrAdd<EffectFly>();
        // The bend is slight and near the start: from (0, 0) to (10, 10) the control point lies at
        // a height of 1, between -1 and 1 across.
        flight->InitData(nullptr, FlightCurve::Drawn(srcPos, destPos, {-0.1f, 0.1f}, {0.1f, 0.1f}), time, 1);
        flight->Delay = SecondsBetweenStarts * i;
    }
    CallAfter(this, time, std::move(action));
}

void EffectManager::FlyReward(ResourceId rewardId, int rewardNum, Ref<Node> source, float time,
                              Function<void()> action) {
    if (!GameConfigManager::Instance().GetResConfigById(int(rewardId))) {
        DebugUtil::LogError("FlyReward {0} error ", NameOf(rewardId));
    } else if (rewardId >= ResourceId::SupperCook && rewardId <= ResourceId::AutoServe) {
        // This test goes by the order of the ids, so the boosts have to stay together between
        // these two. At least one icon flies, even for a number of zero.
        FlyBoosts(rewardId, Clamp(rewardNum, 1, MostIconsInFlight), source->Position().XY(), time, std::move(action));
    } else if (rewardId == ResourceId::Gem) {
        // `time` has no say here; the flight to the bar keeps its own.
        FlyGemsHome(rewardNum, source, std::move(action));
    }
}

void EffectManager::FlyBoosts(ResourceId boost, int count, Vec2 from, float time, Function<void()> action) {
    // Each call flies a single icon without delay. They spread out because each takes longer:
    // three boosts with a time of 1 take 1, 1.03 and 1.06 seconds. Their own actions stay empty,
    // so that the caller's runs once, at 1.09.
    for (int i = 0; i < count; ++i)
        FlySprite(ResUtil::GetIcon(boost), from, {}, time + SecondsBetweenStarts * i, 1, {}, 1, false);
    CallAfter(this, time + SecondsBetweenStarts * count, std::move(action));
}

void EffectManager::FlyGemsHome(int added, Ref<Node> source, Function<void()> action) {
    // The gems are in the total already, so the bar is first set back. With 120 gems of which 20
    // are new, the first event carries 100 and 0, the second, after the flight, 120 and 20.
    int total = UserDataMoudule::GetRes(ResourceId::Gem);
    EventDispatcher::Instance().DispatchEvent(DiamondChangedEventd(total - added, 0));
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Gem, added, source, [total, added, action] {
        EventDispatcher::Instance().DispatchEvent(DiamondChangedEventd(total, added));
        action();
    });
}

void EffectManager::PlayEffect(TextView path, float duration) {
    Ref<Node> effect = Spawn(path);
    CommonUtils::DelayedCall(
        duration, [effect] { SceneObjectPoolManager::Instance().RecycleSceneObject(effect); }, true);
}

void EffectManager::PlayUnlockNewRestaurantEffect(float /*duration*/) {
    PlayEffect(NewRestaurantEffect, NewRestaurantSeconds);
}

}  // namespace ui

void CommonUtils::AotuFlyDiamonds(Ref<Node> start, int diamondNum, Ref<Node> end, Function<void()> callback,
                                  float time) {
    if (Ref homeScreen = HomeScreen::Opened(); homeScreen && !end) end = homeScreen->GemIcon()->node;
    if (!end) return;
    // Both positions are read now, so an end that moves isn't followed. The balance is read only
    // when the flight is over, and the event carries 1 however many gems flew.
    EffectManager::Instance().FlyDiamonds(start->Position().XY(), end->Position().XY(), time, diamondNum, [callback] {
        EventDispatcher::Instance().DispatchEvent(DiamondChangedEventd(UserDataMoudule::GetRes(ResourceId::Gem), 1));
        callback();
    });
}
