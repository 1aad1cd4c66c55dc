// The player's progress in one world, worked out from the tables and the save. The world owns its restaurants and
// rounds, a round its levels. All are built anew whenever the home is entered, so whoever outlives a call keeps a Ref:
//
//     Ref<LevelModel> level = ClientMgr::Instance().WorldModel()->GetLevelModel(1021);
//
// Look-ups answer null, or -1 for an id.
#pragma once

#include "game/progress/models/restaurant_model.h"

namespace progress {

class WorldModel : public Object {
public:
    // Writes to the save: the first restaurant is opened, and each gets the record of its opening animation.
    explicit WorldModel(const WorldConfig& config);

    const WorldConfig* const StaticData;
    List<RoundModel*> Rounds;
    List<LevelModel*> Levels;
    List<LevelModel*> MainLevels;  // without those of challenges and events
    List<RestaurantModel*> Restaurants;
    int KeysProduced = 0;

    // Rounds and levels, but not the restaurants.
    void UpdateFromStorage();

    RestaurantModel* GetRestaurantModelById(int mapId) const;
    RoundModel* GetRoundModelById(int roundId) const;
    RoundModel* GetRoundModelByLevelIdx(int idx) const;
    // The level that presents this very sub-level at the moment.
    LevelModel* GetLevelModel(int presentedLevelId) const;
    // The level that has this among its sub-levels.
    LevelModel* GetLevelWithSubLevel(int levelId) const;
    List<LevelModel*> GetLevelsOfMap(int mapId) const;
    List<LevelModel*> GetLevelsInRange(NumberRange levelIds) const;

    // A level without a star, else one with its key still to be won, else the one with the fewest stars.
    int GetRecommendedNextLevel() const;
    // The first level whose key is still to be won.
    int GetFistKeyInCurrWorld() const;

    // Finished levels that are offered again (reunlocked_levels.cpp)

    void SaveReunlockLevel(int levelId, bool isPlink);
    // After that level was played: keeps up to two in its restaurant, in different quarters of the list. They show with
    // the next refresh.
    void GenerateReunlockLevel(int levelId);

private:
    void BuildRounds();
    void BuildRestaurants();

    List<std::unique_ptr<RoundModel>> ownRounds;
    List<std::unique_ptr<RestaurantModel>> ownRestaurants;
};

}  // namespace progress
