/*
 * Builds the model of one world from the tables and answers look-ups on it. Rounds are made first,
 * since they bring the levels and the restaurants are constructed from them. The public lists hold
 * plain pointers to objects that the world or its rounds own, so an update made through Rounds
 * shows in Levels and MainLevels too. Most look-ups are linear searches that return the first
 * match in table order.
 */
#include "game/progress/models/world_model.h"

#include "game/config/cooking/game_config_manager.h"

namespace progress {

// Call it when the list is complete: each model is given the one after it as well, and the two
// ends get null.
template <class Model>
static void LinkNeighbours(const List<Model*>& models) {
    for (int i = 0; i < models.size(); ++i)
        models[i]->Link(i > 0 ? models[i - 1] : nullptr, i + 1 < models.size() ? models[i + 1] : nullptr);
}

template <class Model, class Condition>
static Model* FirstModel(const List<Model*>& models, Condition condition) {
    auto found = std::ranges::find_if(models, [&](const Model* model) { return condition(*model); });
    return found == models.end() ? nullptr : *found;
}

WorldModel::WorldModel(const WorldConfig& config) : StaticData(&config) {
    BuildRounds();
    BuildRestaurants();
}

void WorldModel::BuildRounds() {
    int keys = 0;
    for (const RoundConfig& row : GameConfigManager::Instance().RoundConfigs) {
        if (row.WorldId != StaticData->WorldId) continue;
        // The round keeps the address of `row`, so it must be the table's own row and not a copy.
        // Level numbers run on through the world: after a first round of 5 levels the second
        // starts at 6. `keys` is still the sum of the earlier rounds here, so rounds that give 3
        // and 4 keys record 0 and 3.
        RoundModel& round = *ownRounds.emplace_back(std::make_unique<RoundModel>(row, Levels.size() + 1, keys));
        Rounds.push_back(&round);
        keys += round.KeysProduced();
        Levels.insert(Levels.end(), round.Levels.begin(), round.Levels.end());
        if (row.IsMain()) MainLevels.insert(MainLevels.end(), round.Levels.begin(), round.Levels.end());
    }
    LinkNeighbours(Rounds);
}

void WorldModel::BuildRestaurants() {
    for (const WorldMapConfig& row : StaticData->MapConfigs) {
        if (row.IsFs) continue;
        // Restaurants holds just the earlier ones at this point; the new one is added after its
        // construction.
        ownRestaurants.push_back(std::make_unique<RestaurantModel>(row, Rounds, Restaurants, StaticData->WorldId));
        Restaurants.push_back(ownRestaurants.back().get());
        KeysProduced += Restaurants.back()->KeysProduced;
    }
    LinkNeighbours(Restaurants);
}

void WorldModel::UpdateFromStorage() {
    for (RoundModel* round : Rounds) round->UpdateFromStorage();
}

RestaurantModel* WorldModel::GetRestaurantModelById(int mapId) const {
    return FirstModel(Restaurants, [&](const RestaurantModel& restaurant) { return restaurant.MapId() == mapId; });
}

RoundModel* WorldModel::GetRoundModelById(int roundId) const {
    return FirstModel(Rounds, [&](const RoundModel& round) { return round.StaticData->Id == roundId; });
}

RoundModel* WorldModel::GetRoundModelByLevelIdx(int idx) const {
    return FirstModel(Rounds, [&](const RoundModel& round) {
        // The test for an empty round guards front() and back(). Comparing the two ends is enough
        // because the numbers within a round are consecutive.
        return !round.Levels.empty() && round.Levels.front()->Idx <= idx && idx <= round.Levels.back()->Idx;
    });
}

LevelModel* WorldModel::GetLevelModel(int presentedLevelId) const {
    return FirstModel(Levels, [&](const LevelModel& level) { return level.LevelId() == presentedLevelId; });
}

LevelModel* WorldModel::GetLevelWithSubLevel(int levelId) const {
    return FirstModel(Levels, [&](const LevelModel& level) { return level.IsTargetLevelModel(levelId); });
}

List<LevelModel*> WorldModel::GetLevelsOfMap(int mapId) const {
    // Level ids carry the restaurant in their thousands: restaurant 3 has the range 3000 to 3999.
    return GetLevelsInRange({mapId * 1000, mapId * 1000 + 999});
}

List<LevelModel*> WorldModel::GetLevelsInRange(NumberRange levelIds) const {
    List<LevelModel*> found;
    for (LevelModel* level : Levels)
        if (levelIds.Contains(level->LevelId())) found.push_back(level);
    return found;
}

template <class Condition>
static int FirstLevelInOpenRounds(const List<RoundModel*>& rounds, Condition condition) {
    for (const RoundModel* round : rounds) {
        // NextUnlock is passed over as well as Locked.
        if (round->ThisRoundState != RoundState::Unlock) continue;
        if (const LevelModel* level = FirstModel(round->Levels, condition)) return level->LevelId();
    }
    return -1;
}

int WorldModel::GetRecommendedNextLevel() const {
    auto firstIn = [&](LevelState state) {
        return FirstLevelInOpenRounds(Rounds, [&](const LevelModel& level) { return level.LevelState == state; });
    };
    // The list order is the priority, and it outweighs the position: a Normal level in the last
    // open round comes before a Star1 level in the first. If no level is Normal and the first open
    // key is in 1021, the values begin with -1, 1021 and the answer is 1021.
    for (int levelId : {firstIn(LevelState::Normal), GetFistKeyInCurrWorld(), firstIn(LevelState::Star1),
                        firstIn(LevelState::Star2), firstIn(LevelState::Reunlock)})
        if (levelId >= 0) return levelId;
    return -1;
}

int WorldModel::GetFistKeyInCurrWorld() const {
    return FirstLevelInOpenRounds(Rounds, [](const LevelModel& level) { return level.KeyState == KeyState::Normal; });
}

}  // namespace progress
