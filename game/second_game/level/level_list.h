// Which level of orders has which number: a row of the player's table, or beyond that one made by chance. Tests and the
// campaign that brought him choose the table's folder: "Config/Brenvik/PlayOneLevels", perhaps with a digit behind it.
#pragma once

#include "game/second_game/framework/event_bus.h"
#include "game/second_game/level/dish_tables.h"
#include "game/second_game/level/play_one.h"

namespace second_game {

class PlayOneLevelsConfigManager : public Singleton<PlayOneLevelsConfigManager> {
public:
    static constexpr TextView GeneratedInfiniteLevelSaveKey = "PlayOneGeneratedInfiniteLevelSaveKey";
    static constexpr int64_t OldPlayerAbReleaseTimestamp = 1787825905;

    struct Global {
        bool ThemeRestaurantOpen{};
    };

    PlayOneLevelsConfigManager();

    // A level that was made is kept, and answers for every number beyond the table until it is cleared.
    IPlayOneLevel GetLevelConfig(int levelId);
    static void ClearGeneratedInfiniteLevelConfig();
    // Of the player's curve group; may be null.
    const IPlayOneLevel* GetByLevelIndex(int levelIndex);
    // By ingredient, how many the level needs.
    static Map<int, int> GenerateItems(const IPlayOneLevel& level);

    // --- the player's groups. One that doesn't count for him is none ---
    static Text GetLevelAbGroupId() { return "-1"; }
    Text GetLevelCode4AbGroupId() { return code4.GetAbGroup(); }
    Text GetLevelNoCode4AbGroupId() { return noCode4.GetAbGroup(); }
    Text GetOldPlayerAbGroupId();
    bool Is_AB_DifficultLevelCode4_1();
    bool Is_AB_DifficultLevelNoCode4_1();
    bool Is_AB_OldPlayer() { return GetOldPlayerAbGroupId() == "1"; }
    bool Is_AB_OldPlayerGroup2() { return GetOldPlayerAbGroupId() == "2"; }
    // "PlayOneLayout", "PlayOneLayout_9"
    Text GetResolvedLevelAbConfig();
    // The tables are chosen again, if the campaign has changed since.
    void RefreshByCampaignCode();

private:
    void SetUpTests();
    void ResetByAbTest(const EventABTestAPIFinish&);
    void DropTables();
    template <class Row>
    const Config<Row>& Loaded(std::optional<Config<Row>>& table, TextView name);
    IPlayOneLevel Generate(int levelId);

    std::optional<Config<Global>> globals;
    std::optional<Config<IPlayOneLevel>> levels;
    AbContainer<Text> oldPlayer, code4, noCode4;
    std::optional<int> resolvedCampaignCode;
};

}  // namespace second_game
