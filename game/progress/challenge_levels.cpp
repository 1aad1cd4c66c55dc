// ExtraModeManager: which challenge is offered, and what is drawn for it.
#include "engine/base/calendar.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/number_range.h"
#include "game/core/collections/random_choice.h"
#include "game/progress/extra_mode_manager.h"

namespace progress {

namespace {

// One of "0,10%,20%" or of "-500,0,500".
int DrawFromList(TextView text) {
    Text drawn = IListExtensions::Random(Split(text, ","));
    // "10%" is cut to 10. Without a percent sign, find answers npos and the whole text is kept;
    // what can't be read counts as 0.
    return ParseInt(drawn.View().substr(0, drawn.View().find('%'))).value_or(0);
}

// "[-5,5]", with both ends.
NumberRange BracketedRange(TextView text) {
    List<Text> ends = Split(TrimEnd(TrimStart(text, "[ "), "] "), ",");
    // Guarantees two entries to index, so a missing end reads as 0.
    ends.resize(2);
    return {ParseInt(ends[0]).value_or(0), ParseInt(ends[1]).value_or(0)};
}

int DrawFromRange(TextView text) {
    NumberRange range = BracketedRange(text);
    return SharedRandom().IntUpTo(range.start, range.end);
}

// These overloads let RuleFor serve both tables: a TableCreate row is always usable, a
// TableDifficulty row only with hasTimelimit 1.
bool IsUsable(const TableCreate&) { return true; }
bool IsUsable(const TableDifficulty& row) { return row.hasTimelimit == 1; }

// The first for the level's kind of target that names its restaurant; else the first of any other.
template <class Row>
const Row* RuleFor(const List<Row>& table, const CopyConfig& level) {
    int mapId = ParseInt(level.MapId).value_or(0);
    List<const Row*> fitting = RowsWhere(
        table, [&](const Row& row) { return row.levelPassType == int(level.LevelPassType) && IsUsable(row); });
    // With fitting rows "[1,5]" and "[6,9]", map 7 takes the second, while map 12 falls back to
    // the first. A row without a mapId is passed over here but can still be that fallback. Null
    // comes back only when no usable row has the level's pass type.
    for (const Row* row : fitting)
        if (!row->mapId.IsEmpty() && BracketedRange(row->mapId).Contains(mapId)) return row;
    ExtraModeManager::Log("没有找到指定地图id的map");
    return fitting.empty() ? nullptr : fitting[0];
}

int DayOfYearHere() { return Engine::Current().wallClock.Local().DayOfYear(); }

// Of 101 draws, so that even 0 % comes true now and then.
bool RollsWithin(int percent) { return percent >= SharedRandom().IntUpTo(0, 100); }

}  // namespace

// Answers the same level for the whole local day, and draws a new one when the day has changed or
// the saved level is no longer a challenge of this map.
int ExtraModeManager::GetRandomLevel(int mapId) {
    bool isOfToday = Saved().LastRandomTimeDic.Get(mapId) == DayOfYearHere();
    int offered = Saved().CurrentLevelIdDic.Get(mapId);
    // New tables may lack the level that was offered this morning.
    return isOfToday && IsExtraModeLevel(mapId, offered) ? offered : ResetLevelContent(mapId);
}

int ExtraModeManager::ResetLevelContent(int mapId) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    // 0 means that there is no challenge. Nothing is saved then, so the next call tries again.
    if (!map || map->ExtralCopyConfigs().empty()) return 0;
    // The last level has to be read before the next line overwrites it, or DrawLevel couldn't
    // avoid a repeat.
    const CopyConfig& level = DrawLevel(map->ExtralCopyConfigs(), Saved().CurrentLevelIdDic.Get(mapId));
    Saved().CurrentLevelIdDic.Set(mapId, level.LevelId);
    Saved().LastRandomTimeDic.Set(mapId, DayOfYearHere());
    // The numbers are drawn together with the level and saved, so they stay the same until the
    // next reset.
    CalculateLevelData(*map, level);
    return level.LevelId;
}

// In place of the last one comes the first other row, not another draw.
const CopyConfig& ExtraModeManager::DrawLevel(const List<CopyConfig>& levels, int lastLevelId) const {
    // The list must not be empty, which ResetLevelContent checks. The answer refers into that
    // list.
    const CopyConfig& drawn = IListExtensions::Random(levels);
    // A preferred type wins over the draw, even if that repeats the last level.
    if (preferredType)
        if (const CopyConfig* preferred = FindRow(levels, &CopyConfig::LevelPassType, *preferredType))
            return *preferred;
    if (drawn.LevelId != lastLevelId) return drawn;
    // With levels 1, 2 and 3 and 2 as the last one, a draw of 2 becomes 1. A list that holds only
    // the last level repeats it.
    auto other = std::ranges::find_if(levels, [&](const CopyConfig& row) { return row.LevelId != lastLevelId; });
    return other == levels.end() ? drawn : *other;
}

void ExtraModeManager::CalculateLevelData(const MapConfigSet& mapConfig, const CopyConfig& level) {
    const TableCreate* rule = RuleFor(mapConfig.TableCreateList(), level);
    // Leaves before anything is written, so numbers saved earlier for this level stay in force.
    if (!rule) return DebugUtil::LogError("tableCreate is null:{0}", level.LevelPassType);

    int percent = DrawFromList(rule->ValueChange);
    int moreSeconds = DrawFromRange(rule->RandomTimeChange);
    int moreTarget = DrawFromRange(rule->RandomValueChange);
    // One percentage scales both time and target, while their additions are drawn apart. With 10 %
    // and 3 more, a target of 50 becomes 50 * 1.1 + 3 = 58.
    float factor = float(percent) * 0.01f + 1;
    // A level without a time limit gets a number here too, as 0 plus 5 seconds is 5;
    // GeneratedLevel leaves it unused.
    int outTime = ToInt(float(moreSeconds) + factor * float(level.TimeOut));
    int passNumber = ToInt(float(moreTarget) + factor * float(level.LevelPassValue));

    StorageExtraModeLevelData& data = Saved().LevelDataDic.GetOrAdd(level.LevelId);
    data.OutTime = outTime;
    data.PassNumber = passNumber;
    Log(Format(" ===扩展模式关卡生成=== {0}", level.LevelId));
    Log(Format(" 扩展目标={0}*(1+{1}%)+{2}={3}", level.LevelPassValue, percent, moreTarget, passNumber));
    Log(Format(" 扩展时间={0}*(1+{1}%)+{2}={3}", level.TimeOut, percent, moreSeconds, outTime));
}

std::optional<CopyConfig> ExtraModeManager::GeneratedLevel(const MapConfigSet& mapConfig, int levelId) const {
    const CopyConfig* found = mapConfig.GetExtralCopyConfig(levelId);
    if (!found) return std::nullopt;
    // A copy, so that the table keeps its own numbers. A level for which nothing was generated
    // comes back with those.
    CopyConfig row = *found;
    if (const StorageExtraModeLevelData* generated = GetLevelData(levelId)) {
        row.LevelPassValue = generated->PassNumber;
        // 0 stands for no time limit and must stay 0, whatever was generated.
        if (row.TimeOut != 0) row.TimeOut = generated->OutTime;
    }
    return row;
}

// -- Its customers ----------------------------------------------------------------------------------------------------

void ExtraModeManager::CalculateCustomerData(const MapConfigSet& mapConfig, int levelId) {
    // Cleared first, so that the early returns don't leave the changes of the level before.
    CustomerPatience = 0;
    CustomerInterval = 0;
    const CopyConfig* level = mapConfig.GetExtralCopyConfig(levelId);
    if (!level) return DebugUtil::LogError("levelConfig is null");
    const TableDifficulty* rule = RuleFor(mapConfig.TableDifficultyList(), *level);
    if (!rule) return DebugUtil::LogError("tableDiffculty is null:{0}", level->LevelPassType);

    patienceChangePercent = DrawFromList(rule->PatienceChangeProbability);
    CustomerPatience = DrawFromList(rule->PatienceChange);
    intervalChangePercent = DrawFromList(rule->IntervalChangeProbability);
    // Divided as a float, since whole numbers would turn a change of less than a second into 0.
    CustomerInterval = float(DrawFromList(rule->IntervalChange)) / SecondMs;
    Log(Format(" 扩展 顾客耐心变化百分比：{0}% 扩展 耐心变化值：{1}", patienceChangePercent, CustomerPatience));
    Log(Format(" 扩展 顾客出现时间变化百分比：{0}% 扩展 顾客出现时间变化值：{1}", intervalChangePercent,
               CustomerInterval));
}

// Each call rolls anew, so two calls in a row may differ; a caller that needs one answer has to
// keep it.
bool ExtraModeManager::IsCustomerPatienceChange() const { return RollsWithin(patienceChangePercent); }
bool ExtraModeManager::IsCustomerIntervalChange() const { return RollsWithin(intervalChangePercent); }

}  // namespace progress
