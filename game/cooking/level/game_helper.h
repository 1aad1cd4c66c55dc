// What a level and its windows ask about boosts, combos and kitchen areas, and what they note in the save.
#pragma once

#include "game/config/cooking/boost_type.h"

namespace cooking {

class LevelCollection;

class GameHelper {
public:
    static int GetBoostCount(BoostTypeEnum boost);
    static int GetBoostCount(const List<BoostTypeEnum>& boosts);
    // Asks the level to use one, which then spends it. False if there is none in stock.
    static bool UseBoost(BoostTypeEnum boost);
    // In gems, for a single one. None for a boost that can't be bought.
    static std::optional<int> GetBoostPriceInGame(const LevelCollection& level, BoostTypeEnum boost);
    static bool CheckIsBoostUnlock(const LevelCollection& level, BoostTypeEnum boost);
    // Whether the boost that would let this failed level go on is unlocked.
    static bool CheckIfCanUseBoostWhenFailed(const LevelCollection& level);

    // In coins.
    static int GetComboReward(const LevelCollection& level, int comboCount);

    // The level of the area's upgrade, or -1 while it is locked.
    static int GetAreaLevel(const LevelCollection& level, int areaId);
    static bool CheckAreaUnlockForDecoration(const LevelCollection& level, int areaId);
    // Whether the area's own unlock rule is met with that upgrade, whatever its foods say.
    static bool CheckRegionUnlockByAreaId(const LevelCollection& level, int areaId, int upgradeLevel);

    // Whether a tutorial within a level is completed. Asking enters it in the save.
    static bool GetGameGuideState(int guideGroupId);
    static void SaveGameGuide(int guideGroupId, bool isCompleted);

    static int GetLevelEnterTime(int levelId);
    static void AddLevelEnterTime(int levelId);

    // "bgm_map1/bgm_map1"
    static Text GetGameBgmPathByMapId(int mapId);
};

}  // namespace cooking
