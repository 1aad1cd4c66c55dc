/*
 * Keeps stocks of hidden clones and hands out those not in use. A clone's active flag is the only
 * record of whether it is free, so showing takes it and hiding gives it back. Shared effects are
 * stocked once; PreloadGame then takes over the desk's roots and restocks foods, avatars and coins
 * for each level. Order icons have no stock: the children of the bubble's root are searched by
 * name instead. Prewarming shows a template for a moment, and is noted per map until the reset.
 */
#include "game/cooking/level/game_item_pool.h"

#include "engine/assets/template.h"
#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/ui/canvas.h"
#include "game/assets/path_manager.h"
#include "game/assets/resources_manager.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/customers/skeleton_animation_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/debug_util.h"
#include "game/progress/remote_map_ids.h"
#include "game/ui/animation_utils.h"
#include "game/ui/rewards/fly_transform_effect.h"
#include "game/ui/ui_root.h"

namespace cooking {
namespace {

struct SharedEffect {
    GameTemplateEnum kind;
    const char* path;
    int count;
};

// The count is what is made ahead, not a limit: Take grows a stock that has run out.
constexpr SharedEffect SharedEffects[] = {
    {GameTemplateEnum::SmallFood, "Effect/SmallFood", 4},
    {GameTemplateEnum::BigFood, "Effect/Bigfood", 2},
    {GameTemplateEnum::FlyDish, "Effect/FlyDish", 8},
    {GameTemplateEnum::FlyPraise, "Effect/FlyPraise", 4},
    {GameTemplateEnum::Happy, "Effect/CharacterHappy_effect", 4},
    {GameTemplateEnum::InstantCook, "Effect/InstantCook", 6},
    {GameTemplateEnum::Combo3, "Effect/Combo3_effect", 2},
    {GameTemplateEnum::Combo4, "Effect/Combo4_effect", 2},
    {GameTemplateEnum::Combo5, "Effect/Combo5_effect", 2},
    {GameTemplateEnum::Combo1, "Effect/Combo1_effect", 2},
    {GameTemplateEnum::Combo2, "Effect/Combo2_effect", 2},
};

constexpr int PooledFlyFoods = 5, PooledOrderFoods = 3, PooledAvatars = 2;
constexpr int PooledCoins = 4, PooledSmiles = 4, PooledAdventureCoins = 2;
constexpr int OrderOverTheLevel = 2;  // and below all windows
constexpr float PrewarmSeconds = 0.2f;

Text InCookingFolder(TextView path) { return Text(PathManager::CookingTemplatePrefix) + path; }

Text OrderTemplatePath(const LevelCollection& level, const Text& orderTemplate) {
    return InCookingFolder(Format("Map{0}/{1}", CommonUtils::GetRemoteResMapId(level.MapId), orderTemplate));
}

// Each once, in the order of the table.
List<Text> OrderTemplatesOf(const LevelCollection& level) {
    List<Text> names;
    for (const FoodConfig& food : level.MapConfigSet->FoodConfigs())
        if (!food.OrderTemplate.IsEmpty() && !names.Contains(food.OrderTemplate)) names.push_back(food.OrderTemplate);
    return names;
}

Ref<Node> MakeHiddenClone(const Text& path, Ref<Node> parent) {
    Ref<Template> original = ResourcesManager::Instance().LoadResource<Template>(path);
    if (!original) throw Error(Format("The level lacks the template {0}", path));
    Ref<Node> clone = original->Create(parent);
    clone->SetActive(false);
    return clone;
}

void GiveFlight(Ref<Node> clone) { clone->GetOrAdd<FlyTransformEffect>(); }

void DrawOverTheLevel(Ref<Node> clone) {
    Ref<Canvas> canvas = clone->Get<Canvas>();
    if (!canvas) return;
    canvas->ownOrder = true;
    canvas->order = OrderOverTheLevel;
}

// An empty function means that Grow leaves the clones as they are. Customer effects get a draw
// order, and whatever is left is taken to fly, so a new kind that doesn't fly has to be named
// here.
Function<void(Ref<Node>)> PreparationOf(GameTemplateEnum kind) {
    using enum GameTemplateEnum;
    if (kind == BigFood || kind == Pay || kind == InstantCook) return {};
    bool isOnACustomer =
        kind == Happy || kind == Combo1 || kind == Combo2 || kind == Combo3 || kind == Combo4 || kind == Combo5;
    return isOnACustomer ? &DrawOverTheLevel : &GiveFlight;
}

bool IsCandyAvatar(const Text& name) {
    return InLevelEvents::Instance().HalloweenCandy.IfOpen() &&
           AvatarConfig::IsCollectionAvatarName(NameOf(HalloweenCandyInLevel::ActivityType), name);
}

}  // namespace

void GameItemPool::Stock::Grow(int count) {
    for (int i = 0; i < count; ++i) {
        clones.push_back(MakeHiddenClone(path, parent));
        if (prepare) prepare(clones.back());
    }
}

// Nothing is marked as taken: two calls with no SetActive(true) between them give the same clone.
// Empty refs are passed over. With both of 2 clones shown, a third is made and stays in the stock.
Ref<Node> GameItemPool::Stock::Take() {
    for (Ref<Node> clone : clones)
        if (clone && !clone->IsActive()) return clone;
    Grow(1);
    return clones.back();
}

Task<> GameItemPool::TryInitAsync() {
    InitSharedEffects();
    co_return;
}

void GameItemPool::InitSharedEffects() {
    if (isInitDone) return;
    mainEffectRoot = UIRoot::Instance().CookingEffectRoot;
    for (const auto& [kind, path, count] : SharedEffects)
        StockEffect(kind, InCookingFolder(path), mainEffectRoot, count);
    Prewarm(InCookingFolder("Effect/AnimatorPrewarmPoolCommon"));
    // Set last, so that after an Error from a missing template the next call tries again.
    isInitDone = true;
}

void GameItemPool::StockEffect(GameTemplateEnum kind, const Text& path, Ref<Node> parent, int count) {
    Stock stock{.path = path, .parent = parent, .prepare = PreparationOf(kind)};
    stock.Grow(count);
    // Stored only once it has grown: if the template is missing, an earlier stock of this kind
    // stays. Otherwise that one is replaced, which is how the coins move to a new level's desk.
    effects[kind] = std::move(stock);
}

Task<> GameItemPool::PreloadGame(Ref<LevelCollection> collection) {
    InitSharedEffects();
    // The roots come before the preloading, because each stock copies its parent when it is set
    // up.
    flyFoodRoot = collection->DeskCtr->FlyFoodRoot;
    flyCoinRoot = collection->DeskCtr->FlyCoinRoot;
    avatarRoot = collection->DeskCtr->NPCsNode;

    TryInitFlySmile(*collection);
    PreloadFlyFoods(*collection);
    PreloadAvatars();
    Text folder = InCookingFolder("Effect/");
    StockEffect(GameTemplateEnum::Pay, folder + collection->WorldConfig->PayEffect, flyCoinRoot, PooledCoins);
    StockEffect(GameTemplateEnum::FlyCoin, folder + collection->WorldConfig->FlyCoinEffect, flyCoinRoot, PooledCoins);
    co_return;
}

void GameItemPool::TryInitFlySmile(const LevelCollection& level) {
    Ref ranking = InLevelEvents::Instance().RankingOf(level);
    if (!ranking || !ranking->CollectsSmiles()) return;
    // Stocked under the shared root, it outlasts the level and isn't made again. InitSharedEffects
    // must have set that root before.
    if (effects.contains(GameTemplateEnum::FlySmile)) return;
    StockEffect(GameTemplateEnum::FlySmile, InCookingFolder("CollectChallenge/CollectChallengeFlySmile"),
                mainEffectRoot, PooledSmiles);
}

void GameItemPool::TryInitFoodAdventure() {
    Ref<FoodAdventureInLevel> adventure = InLevelEvents::Instance().FoodAdventure.IfOpen();
    if (!adventure || effects.contains(GameTemplateEnum::FlyFoodAdventrue)) return;
    // The root is read from UIRoot, so this doesn't depend on InitSharedEffects having run.
    StockEffect(GameTemplateEnum::FlyFoodAdventrue, adventure->GetResFolder() + "/Efx_FoodAdventure_Fly",
                UIRoot::Instance().CookingEffectRoot, PooledAdventureCoins);
}

void GameItemPool::PreloadFlyFoods(const LevelCollection& level) {
    // The stocks of the level before have its desk's root as their parent, so none is carried
    // over.
    flyFoods.clear();
    for (const Text& name : OrderTemplatesOf(level)) {
        flyFoods[name] = {.path = OrderTemplatePath(level, name), .parent = flyFoodRoot};
        flyFoods[name].Grow(PooledFlyFoods);
    }
}

void GameItemPool::PreloadAvatars() {
    avatars.clear();
    auto preload = [this](const Text& name) {
        // A name that is in both lists is stocked once, with 2 clones and not 4.
        if (!avatars.contains(name)) AvatarStock(name).Grow(PooledAvatars);
    };
    for (const Text& name : AvatarConfig::FreeNPCNames()) preload(name);
    for (const Text& name : AvatarConfig::SpecialNPCNames()) preload(name);
    if (InLevelEvents::Instance().HalloweenCandy.IfOpen()) preload(HalloweenCandyInLevel::AvatarName);
}

// Sets up path and preparation but makes no clone, so a name that wasn't preloaded still works:
// the first Take makes one.
GameItemPool::Stock& GameItemPool::AvatarStock(const Text& name) {
    if (avatars.contains(name)) return avatars[name];
    Stock& stock = avatars[name];
    stock.parent = avatarRoot;
    if (IsCandyAvatar(name)) {
        stock.path = InCookingFolder("HalloweenCandy/") + name;
        stock.prepare = [](Ref<Node> clone) { clone->GetOrAdd<SkeletonAnimationController>(); };
    } else {
        stock.path = Text("Skeletons/Character/") + name;
        stock.prepare = [name](Ref<Node> clone) { SkeletonAnimationController::Dress(clone, name); };
    }
    return stock;
}

Ref<Node> GameItemPool::GetClone(GameTemplateEnum kind) {
    // Unlike avatars, effects aren't set up on demand: an event's kind is here only after its
    // TryInit method has found the event.
    if (!effects.contains(kind)) throw Error(Format("The effect {0} is not set up", NameOf(kind)));
    return effects[kind].Take();
}

Ref<Node> GameItemPool::GetFlyFoodClone(const Text& orderTemplate) {
    if (!flyFoods.contains(orderTemplate)) throw Error(Format("No food of this level is a \"{0}\"", orderTemplate));
    return flyFoods[orderTemplate].Take();
}

Ref<Node> GameItemPool::GetAvatarClone(const Text& name) { return AvatarStock(name).Take(); }

void GameItemPool::PreloadOrderFood(const LevelCollection& collection, Ref<Node> orderFoodRoot) {
    for (const Text& name : OrderTemplatesOf(collection)) {
        Text path = OrderTemplatePath(collection, name);
        if (!ResourcesManager::Instance().LoadResource<Template>(path)) {
            DebugUtil::LogError(Text("Load foodGO failed : ") + path);
            // The other icons are still made. If this template is still missing when
            // GetOrderFoodClone needs it, that raises an Error.
            continue;
        }
        for (int i = 0; i < PooledOrderFoods; ++i) MakeHiddenClone(path, orderFoodRoot);
    }
}

Ref<Node> GameItemPool::GetOrderFoodClone(const LevelCollection& collection, Ref<Node> orderFoodRoot,
                                          const FoodConfig& food) {
    // The name a clone is expected to carry, its template's plus this suffix. Were clones named
    // otherwise, none would match and each call would make a new one.
    Text cloneName = food.OrderTemplate + "(Clone)";
    Ref<Node> lastFree;
    for (Ref<Node> child : orderFoodRoot->Children())
        if (!child->IsActive() && child->Name() == cloneName) lastFree = child;
    return lastFree ? lastFree : MakeHiddenClone(OrderTemplatePath(collection, food.OrderTemplate), orderFoodRoot);
}

void GameItemPool::HideAll() {
    // Goes by the roots' children and not by the stocks, so it also hides whatever else hangs
    // there. Avatars are left out, and a root is empty until it has been set.
    for (Ref<Node> root : {mainEffectRoot, flyFoodRoot, flyCoinRoot}) {
        if (!root) continue;
        for (Ref<Node> child : root->Children()) child->SetActive(false);
    }
}

Ref<Node> GameItemPool::Prewarm(const Text& path) {
    Ref<Node> shown = MakeHiddenClone(path, UIRoot::Instance().CookingEffectRoot);
    shown->SetActive(true);
    // The node may be gone when the delay ends, as after a reset within those 0.2 seconds, hence
    // the check.
    Start(CommonUtils::DelayWork(PrewarmSeconds, [shown] {
        if (shown) shown->SetActive(false);
    }));
    return shown;
}

void GameItemPool::PrewarmAnimatorGame(int mapId) {
    DebugUtil::Log(Format("MEMORY AnimatorPrewarmPoolMap Count: {0}", prewarmedMaps.size()));
    if (prewarmedMaps.contains(mapId)) return;
    Ref<Node> shown =
        Prewarm(InCookingFolder(Format("Map{0}/AnimatorPrewarmPoolMap{0}", CommonUtils::GetRemoteResMapId(mapId))));
    // Noted under the level's own map id, though the path uses the remote one: two maps that share
    // a remote id are each prewarmed.
    prewarmedMaps[mapId] = shown;
}

void GameItemPool::ResetPrewarmAnimatorGame() {
    for (const auto& [mapId, shown] : prewarmedMaps)
        if (shown) shown->Destroy();
    // With the notes gone, a map can be prewarmed again. The shared prewarm node isn't among them
    // and stays.
    prewarmedMaps.clear();
    ResourcesManager::Instance().UnLoadAllCache();
}

}  // namespace cooking
