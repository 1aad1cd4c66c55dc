// The descriptions of the restaurant game's rows, and what they work out from their columns.
#include <cmath>

#include "engine/base/error.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/cooking/carried_rows.h"
#include "game/config/cooking/customer_rows.h"
#include "game/config/cooking/difficulty_rows.h"
#include "game/config/cooking/global_row.h"
#include "game/config/cooking/home_rows.h"
#include "game/config/cooking/kitchen_rows.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/level_rows.h"
#include "game/config/cooking/play_rows.h"
#include "game/config/cooking/world_rows.h"
#include "game/core/utils/string_utils.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace config {

RECORD(GlobalConfig)

RECORD(CopyConfig)
RECORD(TimelineCustomerInfo)
RECORD(TimelineConfig)
RECORD(UnlockRegionConfig)

RECORD(FoodConfig)
RECORD(FormulaConfig)
RECORD(CookRegionConfig)
RECORD(FoodRegionConfig)
RECORD(PlateRegionConfig)
RECORD(DecorationConfig)
RECORD(UpgradeConfig)

RECORD(RoundConfig)
RECORD(BoostConfig)
RECORD(ComboConfig)
RECORD(SpeedUpConfig)

RECORD(NPCConfig)
RECORD(ActionConfig)
RECORD(NpcSoundConfig)
RECORD(CustomerTypeConfig)
RECORD(NPCAttrConfig)

RECORD(AdjustLevelUserGroupConfig)
RECORD(StandardConfig)
RECORD(DifficultyConfig)
RECORD(ShuffleConfig)

RECORD(WorldMapConfig)
RECORD(WorldConfig)

RECORD(HourlyBonusConfig)
RECORD(HourlyBonusPriceConfig)
RECORD(TutorialConfig)
RECORD(FragementConfig)

RECORD(BonusConfig)
RECORD(BonusLimitConfig)
RECORD(RecommendedLevelConfig)
RECORD(AchievementConfig)
RECORD(TaskConfigQV3)
RECORD(TaskBonusConfig)
RECORD(HelpConfig)

namespace {

// The number that a text column has to hold.
template <class Number>
Number NumberOfColumn(std::optional<Number> (*parse)(TextView, Parsing), const Text& column) {
    // The caller passes the parser that fits its type. Text that does not parse raises an error
    // that quotes the column, so a bad table is not taken for a zero.
    std::optional<Number> number = parse(column, Parsing::Strict);
    if (!number) throw Error(Format("\"{0}\" stands where a table needs a number", column));
    return *number;
}

// Sound columns hold a name and a number with a comma between: "ding,3" gives the name "ding" here
// and the limit 3 below.
Text SoundOfColumn(const Text& column) { return Split(column, ",")[0]; }

int SoundLimitOfColumn(const Text& column) {
    // An empty column means 0. A filled one must have the comma, as the second part is taken
    // without a check.
    return column.IsEmpty() ? 0 : NumberOfColumn(ParseInt, Split(column, ",")[1]);
}

}  // namespace

int CopyConfig::RestaurantId() const { return NumberOfColumn(ParseInt, MapId); }

void CopyConfig::SetIdx(int index, int globalIndex) {
    Idx = index;
    GlobalIdx = globalIndex;
    // The second part is the last digit of the level id: index 5 and id 1053 give "5-3". It uses
    // the number within the world, not the global one.
    DisplayID = Format("{0}-{1}", index, LevelId % 10);
}

bool CopyConfig::MatchFailedType(FailedType failedType) const {
    // Compares exact types: a row that lists only All matches All, but not Throw.
    return LevelFailType.empty() ? failedType == FailedType::Non : LevelFailType.Contains(failedType);
}

// The save keys these counts by the id as text, so boost 7 is found under "7".
int BoostConfig::GetBoostFromIAPCount(int id) { return GetStorage<StorageCook>().BoostsFromIAPData.Get(ToText(id)); }
bool BoostConfig::IsUnlock() const { return CommonUtils::IsLevelReached(UnlockLevel) || IsBought(); }

List<int> WorldMapConfig::RewardProgressList() const { return StringUtils::ParseToIntList(RewardProgress); }
List<Text> WorldMapConfig::RewardList() const {
    // An empty column means no boxes, so GetRewardData then returns none for every index.
    return Rewards.IsEmpty() ? List<Text>() : StringUtils::ParseToStringList(Rewards);
}

List<UIItemData> WorldMapConfig::GetRewardData(int index) const {
    List<Text> boxes = RewardList();
    // Boxes count from 0: with three of them, 0 to 2 are valid, and -1 or 3 gives none.
    return index >= 0 && index < boxes.size() ? StringUtils::StringToAwards(boxes[index]) : List<UIItemData>();
}

Text NpcSoundConfig::OrderSoundMp3() const { return SoundOfColumn(OrderSound); }
int NpcSoundConfig::OrderSoundLimit() const { return SoundLimitOfColumn(OrderSound); }
Text NpcSoundConfig::AngrySoundMp3() const { return SoundOfColumn(AngrySound); }
int NpcSoundConfig::AngrySoundLimit() const { return SoundLimitOfColumn(AngrySound); }

double AdjustLevelUserGroupConfig::RevenueUSDCentsMin() const {
    // Turns the column's amount into hundredths: "2.5" becomes 250. A column that is no number
    // raises an error.
    return NumberOfColumn(ParseDouble, PaymentAmountMin) * 100;
}
double AdjustLevelUserGroupConfig::RevenueUSDCentsMax() const {
    return NumberOfColumn(ParseDouble, PaymentAmountMax) * 100;
}

List<Text> StandardConfig::ChooseDifficultyList() const { return Split(ChooseDifficultyRange, ";"); }
List<Text> StandardConfig::ChooseDifficultyProbabilityList() const {
    return Split(ChooseDifficultyProbabilityRange, ";");
}

// The columns count minutes and callers work in seconds: "30" becomes 1800.
int64_t HourlyBonusPriceConfig::SecondsMin() const { return NumberOfColumn(ParseLong, TimeMin) * 60; }
int64_t HourlyBonusPriceConfig::SecondsMax() const { return NumberOfColumn(ParseLong, TimeMax) * 60; }
float HourlyBonusPriceConfig::PricePerMinute() const { return NumberOfColumn(ParseFloat, PriceArgu); }
float HourlyBonusPriceConfig::PriceAccumulate() const { return NumberOfColumn(ParseFloat, Price); }

// The price at the row's lower bound plus a rate for the time beyond it. With TimeMin "10", Price
// "5" and PriceArgu "0.5", 900 seconds are 5 minutes past the bound: 5 + 2.5 = 7.5, rounded up to
// 8. The upper bound is not looked at, so the caller has to pick the row that fits.
int HourlyBonusPriceConfig::GetPrice(int64_t seconds) const {
    // The cast comes before the division, so part minutes count: 330 seconds past the bound are
    // 5.5 minutes. Fewer seconds than the bound would make this negative and push the price below
    // the base.
    float minutes = static_cast<float>(seconds - SecondsMin()) / 60;
    return ToInt(std::ceil(PriceAccumulate() + PricePerMinute() * minutes));
}

}  // namespace config
