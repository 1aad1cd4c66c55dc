/*
 * Finds the difficulty curve for a level in several linked tables. AbRoute turns the player's
 * tests into a route table and a group, the route names a curve table, and that table is searched
 * by user group and level. A row found there may take its texts from a weighted pool. Only when no
 * row fits is a curve put together from the infinite level rules.
 */
#include "game/second_game/level/difficulty_curves.h"

#include "engine/base/random.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/second_game/level/level_list.h"

namespace second_game {

using namespace CurveTables;

RECORD(IDifficultyCurve)
RECORD(CurveTables::Mapping)
RECORD(CurveGroup)
RECORD(CurvePool)
RECORD(InfiniteLevelCurve)

static void SetCurves(IDifficultyCurve& curve, const CurvePool& from) {
    // The plain and the New columns get the same text, so it makes no difference which of them a
    // reader takes.
    curve.CurveHigh = curve.CurveNewHigh = from.CurveHigh;
    curve.CurveMedium = curve.CurveNewMedium = from.CurveMedium;
    curve.CurveLow = curve.CurveNewLow = from.CurveLow;
    curve.CurveHighTiming = curve.CurveNewHighTiming = from.CurveHighTiming;
    curve.CurveMediumTiming = curve.CurveNewMediumTiming = from.CurveMediumTiming;
    curve.CurveLowTiming = curve.CurveNewLowTiming = from.CurveLowTiming;
}

// The table that names curves for the player's tests, and his group in it.
static std::pair<Text, Text> AbRoute() {
    // The first test that holds wins. The two code tests can't hold together, as one needs the
    // campaign code that the other excludes; the old player tests count only when neither does.
    PlayOneLevelsConfigManager& tests = PlayOneLevelsConfigManager::Instance();
    if (tests.Is_AB_DifficultLevelCode4_1()) return {"curvegroup_difficultlevelcode4", tests.GetLevelCode4AbGroupId()};
    if (tests.Is_AB_DifficultLevelNoCode4_1())
        return {"curvegroup_difficultlevelnocode4", tests.GetLevelNoCode4AbGroupId()};
    if (tests.Is_AB_OldPlayer()) return {"curvegroup_difficultleveloldplayer", "1"};
    if (tests.Is_AB_OldPlayerGroup2()) return {"curvegroup_ab_difficultleveloldplayer", "2"};
    return {"curvegroup", tests.GetLevelAbGroupId()};
}

// From 1 for the test tables, 0 for the usual one.
static std::optional<int> TableNumberOf(const Text& curveName) {
    // "CurveTest3" gives 3. A name outside the ten, such as "CurveTest10", gives none, and the
    // level then has no curve.
    for (int number = 0; number <= 9; ++number)
        if (curveName == (number == 0 ? Text("Curve") : "CurveTest" + ToText(number))) return number;
    return std::nullopt;
}

static IDifficultyCurve ResolveRandomCurvePool(IDifficultyCurve curve) {
    if (curve.CurvePoolId < 1) return curve;
    // A copy, because the filter below would otherwise remove rows from the cached table for good.
    List<CurvePool> pool = CurveConfigManager<CurvePool>::GetConfig("curvepool");
    pool.RemoveIf([&](const CurvePool& row) { return row.CurvePoolId != curve.CurvePoolId || row.Weight < 1; });
    int total = 0;
    for (const CurvePool& row : pool) total += row.Weight;
    int drawn = SharedRandom().IntBelow(0, total);
    for (const CurvePool& row : pool) {
        // With weights 30 and 70 and 45 drawn, the first row leaves 15 and is passed over; the
        // second takes it below zero and is chosen. The chance of a row is thus its weight over
        // the total.
        if ((drawn -= row.Weight) >= 0) continue;
        SetCurves(curve, row);
        break;
    }
    return curve;
}

// Its thresholds are those of the table's last row.
static std::optional<IDifficultyCurve> InfiniteCurve(const List<IDifficultyCurve>& table, int groupId, int levelId) {
    for (const InfiniteLevelCurve& rule : CurveConfigManager<InfiniteLevelCurve>::GetConfig("infinitelevelcurve")) {
        if (levelId < rule.LevelMin || levelId > rule.LevelMax) continue;
        // Without a last row there is nothing to copy the thresholds from, so the level goes
        // without a curve.
        if (table.empty() || table.back().ReduceGradeThreshold.IsNone()) {
            DebugUtil::LogError("[PlayOne] GetPlayOneCurve failed: the table's last row has no thresholds");
            break;
        }
        // Level 103 is tier 1, 104 tier 2 and 105 tier 3.
        int tier = TierOfLevel(levelId);
        Text text = tier == 1 ? rule.Curve1 : tier == 2 ? rule.Curve2 : rule.Curve3;
        Text killer = tier == 1 ? rule.Curve1Killer : tier == 2 ? rule.Curve2Killer : rule.Curve3Killer;
        IDifficultyCurve curve = table.back();
        curve.LevelId = levelId;
        curve.LevelUserGroup = groupId;
        // The copied row's pool has no part in a curve made from a rule.
        curve.CurvePoolId = 0;
        // Filled by position after Id, CurvePoolId and Weight: the plain text goes to High, Medium
        // and Low, the killer text to their timings. A change in the field order of CurvePool
        // would mix them up.
        SetCurves(curve, {0, 0, 0, text, killer, text, killer, text, killer});
        return curve;
    }
    return std::nullopt;
}

int BrenvikCurveProvider::GetPlayOneCurveGroup() {
    const auto& mapping = CurveConfigManager<CurveTables::Mapping>::GetConfig("mapping");
    if (mapping.empty()) DebugUtil::LogError("[Brenvik] Mapping 表读不到，曲线分组回落 0 —— 关卡布局会全部匹配不到行");
    return mapping.empty() ? 0 : mapping[0].LevelUserGroup;
}

// Gives none when the group has no route, when the route's curve name is unknown, or when neither
// a row nor a rule covers the level.
std::optional<IDifficultyCurve> BrenvikCurveProvider::GetPlayOneCurve(int levelId) {
    int groupId = GetPlayOneCurveGroup();
    auto [routeTable, abGroup] = AbRoute();
    const List<CurveGroup>& routes = CurveConfigManager<CurveGroup>::GetConfig(routeTable);
    const CurveGroup* route = std::ranges::find(routes, abGroup, &CurveGroup::AbGroupId);
    if (route == routes.end()) return std::nullopt;
    DebugUtil::Log("[Curve] AbGroup {0}, UserGroup {1}, CurveName {2}, LevelId {3}", abGroup, groupId, route->CurveName,
                   levelId);
    std::optional<int> number = TableNumberOf(route->CurveName);
    if (!number) return std::nullopt;

    // The file names are in lower case, so "CurveTest2" is read from "curvetest2".
    const auto& table = CurveConfigManager<IDifficultyCurve>::GetConfig(ToLower(route->CurveName));
    bool hasPools = List<int>{1, 2, 5, 6}.Contains(*number);
    // An exact row goes before the infinite rules, even for a level that lies in their range.
    for (const IDifficultyCurve& row : table)
        if (row.LevelUserGroup == groupId && row.LevelId == levelId)
            return hasPools ? ResolveRandomCurvePool(row) : row;
    return InfiniteCurve(table, groupId, levelId);
}

}  // namespace second_game
