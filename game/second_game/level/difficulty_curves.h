// How hard a level of orders presses, by the tables in "Config/Brenvik/Curve". The player's tests choose a table of
// curves, his curve group and the level choose its row. The texts are handed on unread.
#pragma once

#include "game/second_game/level/dish_tables.h"

namespace second_game {

// 1 normal, 2 hard, 3 extra hard: beyond the tables every fourth and fifth of five.
inline int TierOfLevel(int levelId) { return levelId % 5 == 0 ? 3 : levelId % 5 == 4 ? 2 : 1; }

struct IDifficultyCurve {
    int LevelId{}, LevelUserGroup{};
    List<int> ReduceGradeThreshold, ReduceGradeThreshold_b, ReduceGradeThreshold_c, ReduceGradeThreshold_d;
    Text ReduceGradeThreshold_payRegion;
    Text CurveHigh, CurveHighTiming, CurveMedium, CurveMediumTiming, CurveLow, CurveLowTiming;
    Text CurveNewHigh, CurveNewHighTiming, CurveNewMedium, CurveNewMediumTiming, CurveNewLow, CurveNewLowTiming;
    int CurvePoolId{};  // counts only in the test tables 1, 2, 5 and 6
};

namespace CurveTables {

struct Mapping {
    int LevelUserGroup{};
};

struct CurveGroup {
    Text AbGroupId;
    Text CurveName;  // "Curve", or "CurveTest1" to "CurveTest9"
};

struct CurvePool {
    int Id{}, CurvePoolId{}, Weight{};
    Text CurveHigh, CurveHighTiming, CurveMedium, CurveMediumTiming, CurveLow, CurveLowTiming;
};

// By the level's tier.
struct InfiniteLevelCurve {
    int LevelMin{}, LevelMax{};
    Text Curve1, Curve1Killer, Curve2, Curve2Killer, Curve3, Curve3Killer;
};

}  // namespace CurveTables

// Each file is read once; one that is missing is empty.
template <class Row>
class CurveConfigManager : public Singleton<CurveConfigManager<Row>> {
public:
    static const List<Row>& GetConfig(const Text& subModule) {
        auto& tables = CurveConfigManager::Instance().tables;
        if (!tables.contains(subModule))
            tables[subModule] = std::make_shared<List<Row>>(LoadRows<Row>("Config/Brenvik/Curve/" + subModule));
        return *tables[subModule];
    }

private:
    Map<Text, std::shared_ptr<List<Row>>> tables;
};

struct BrenvikCurveProvider {
    // Nobody assigns one, so it is that of the mapping's first row; 0 without.
    static int GetPlayOneCurveGroup();
    // A row that names a pool draws anew at every call.
    static std::optional<IDifficultyCurve> GetPlayOneCurve(int levelId);
};

}  // namespace second_game
