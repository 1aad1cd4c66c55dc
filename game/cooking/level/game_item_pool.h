// Hidden copies of all that a level shows many times, made before it starts. A copy is free while it is hidden: show
// what you take at once, and hide it to give it back.
//
//     Ref<Node> hearts = GameItemPool::Instance().GetClone(GameTemplateEnum::Happy);
//     hearts->SetActive(true);
//
// When none is free, one more is made. A template that is missing raises an Error.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "engine/scene/task.h"
#include "game/config/cooking/kitchen_rows.h"
#include "game/config/cooking/play_rows.h"
#include "game/core/singletons.h"

namespace cooking {

class LevelCollection;

class GameItemPool : public Manager<GameItemPool> {
    COMPONENT(GameItemPool)
public:
    // The effects that all levels share, once a run. Complete at once.
    Task<> TryInitAsync();
    // What hangs under this level's desk: flying foods, characters, coins. Complete at once.
    Task<> PreloadGame(Ref<LevelCollection> collection);
    // That event's effect, once, while it is open.
    void TryInitFoodAdventure();

    // Those that fly have a FlyTransformEffect.
    Ref<Node> GetClone(GameTemplateEnum kind);
    Ref<Node> GetFlyFoodClone(const Text& orderTemplate);
    // It has its SkeletonAnimationController.
    Ref<Node> GetAvatarClone(const Text& name);

    // The icons of an order bubble are the children of its `orderFoodRoot`. Here a missing template is only logged.
    void PreloadOrderFood(const LevelCollection& collection, Ref<Node> orderFoodRoot);
    Ref<Node> GetOrderFoodClone(const LevelCollection& collection, Ref<Node> orderFoodRoot, const FoodConfig& food);

    // All effects, flying foods and coins.
    void HideAll();

    // Shows a restaurant's dishes for a moment beyond the screen, so that their pictures are at hand; once until reset.
    void PrewarmAnimatorGame(int mapId);
    void ResetPrewarmAnimatorGame();

private:
    struct Stock {
        Text path;
        Ref<Node> parent;
        Function<void(Ref<Node>)> prepare;
        List<Ref<Node>> clones;

        void Grow(int count);
        Ref<Node> Take();
    };

    void InitSharedEffects();
    void StockEffect(GameTemplateEnum kind, const Text& path, Ref<Node> parent, int count);
    void TryInitFlySmile(const LevelCollection& level);
    void PreloadFlyFoods(const LevelCollection& level);
    void PreloadAvatars();
    Stock& AvatarStock(const Text& name);
    Ref<Node> Prewarm(const Text& path);

    Map<GameTemplateEnum, Stock> effects;
    Map<Text, Stock> flyFoods, avatars;
    Map<int, Ref<Node>> prewarmedMaps;
    Ref<Node> mainEffectRoot, flyFoodRoot, flyCoinRoot, avatarRoot;
    bool isInitDone = false;
};

}  // namespace cooking
