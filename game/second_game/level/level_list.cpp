/*
 * Supplies the orders and rewards of a level. The player's tests and campaign code choose a folder
 * of tables, which are read on first use and kept until a test result or a new campaign code drops
 * them. GetLevelConfig looks for the level in the table, then in the preferences, and at last
 * generates one by chance and saves it. A generated level draws its orders part by part through a
 * single OrderDraw. GenerateItems then turns any level's orders into counts of ingredients.
 */
#include "game/second_game/level/level_list.h"

#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/base/random.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/second_game/level/difficulty_curves.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

using PlayOneTables::InfiniteLevels;

// A level as it is saved.
struct PlayOneInfiniteLevel {
    // GetLevelConfig converts to and from IPlayOneLevel by position, so the fields of both must
    // keep the same order.
    int id{}, level_index{}, user_group{}, difficulty{};
    List<int> order_ids, order_counts, target_orders, reward_ids, reward_counts;
};

RECORD(PlayOneInfiniteLevel)
RECORD(IPlayOneLevel)
RECORD(PlayOneLevelsConfigManager::Global)

// --- which table -----------------------------------------------------------------------------------------------------

constexpr int PaidCampaign = 4;

PlayOneLevelsConfigManager::PlayOneLevelsConfigManager() {
    // Runs before the event is registered, so the groups are there from the start; ResetByAbTest
    // repeats it when new results arrive.
    SetUpTests();
    EventBus::Register<EventABTestAPIFinish>({this, &PlayOneLevelsConfigManager::ResetByAbTest});
}

void PlayOneLevelsConfigManager::SetUpTests() {
    oldPlayer.Init(ModelConstants::GameLevelOldPlayerTest);
    code4.Init(ModelConstants::AB_DifficultLevelCode4_1);
    noCode4.Init(ModelConstants::AB_DifficultLevelNoCode4_1);
    // Both tests share one mapping, and the number at the end picks the folder: group "2" reads
    // from PlayOneLevels9.
    for (AbContainer<Text>* test : {&code4, &noCode4}) {
        test->Register("1", "PlayOneLayout_1");
        test->Register("2", "PlayOneLayout_9");
        test->Register("3", "PlayOneLayout_8");
    }
}

void PlayOneLevelsConfigManager::ResetByAbTest(const EventABTestAPIFinish&) {
    BrenvikEnv::SetPayTime(BrenvikEnv::GetCurrentTimestamp());
    // The tables may come from the folder of the former group; the next request reads them again
    // with the new one.
    DropTables();
    SetUpTests();
}

// Pointers from GetByLevelIndex lead into these tables and must not be used after this.
void PlayOneLevelsConfigManager::DropTables() {
    globals.reset();
    levels.reset();
}

void PlayOneLevelsConfigManager::RefreshByCampaignCode() {
    int code = BrenvikEnv::GetCampaignTypeCode();
    // Before the first table is read there is no remembered code, and nothing that could be out of
    // date.
    if (!resolvedCampaignCode || code == *resolvedCampaignCode) return;
    DebugUtil::Log("[ABTest] 归因code变化 {0} → {1}，作废关卡表缓存并按新code重选", *resolvedCampaignCode, code);
    DropTables();
    resolvedCampaignCode = code;
}

Text PlayOneLevelsConfigManager::GetOldPlayerAbGroupId() {
    int64_t installed = BrenvikEnv::GetInstallAtTimestamp();
    // Only players who installed before the test's release belong to it. An install time of 0 or
    // less gives no group.
    return installed > 0 && installed < OldPlayerAbReleaseTimestamp ? oldPlayer.GetAbGroup() : Text();
}

bool PlayOneLevelsConfigManager::Is_AB_DifficultLevelCode4_1() {
    return !code4.GetConfig().IsEmpty() && BrenvikEnv::GetCampaignTypeCode() == PaidCampaign;
}

bool PlayOneLevelsConfigManager::Is_AB_DifficultLevelNoCode4_1() {
    return !noCode4.GetConfig().IsEmpty() && BrenvikEnv::GetCampaignTypeCode() != PaidCampaign;
}

// Asks the tests in the same order as the curves' AbRoute, so that levels and curves follow the
// same test. Keep the two in step.
Text PlayOneLevelsConfigManager::GetResolvedLevelAbConfig() {
    if (Is_AB_DifficultLevelCode4_1()) return code4.GetConfig();
    if (Is_AB_DifficultLevelNoCode4_1()) return noCode4.GetConfig();
    return Is_AB_OldPlayer() ? "PlayOneLayout_2" : Is_AB_OldPlayerGroup2() ? "PlayOneLayout_3" : "PlayOneLayout";
}

static void LogGroups() {
    List<Text> groups;
    for (const auto& [test, group] : BrenvikEnv::GetAbtests()) groups.push_back(test + "=" + group);
    DebugUtil::Log("[PlayOne诊断] 服务器下发的全部AB分组: {0}",
                   groups.empty() ? "无(未拉到AB或未参与)" : Join(groups, ", "));
}

// The digits that end the variant become those of the folder: "PlayOneLayout_9" with
// "playonelevel" reads PlayOneLevels9/playonelevel, and plain "PlayOneLayout" reads from
// PlayOneLevels. The reference holds until DropTables.
template <class Row>
const Config<Row>& PlayOneLevelsConfigManager::Loaded(std::optional<Config<Row>>& table, TextView name) {
    if (table) return *table;
    Text variant = GetResolvedLevelAbConfig();
    // Remembers the code the choice was based on, for RefreshByCampaignCode to compare with.
    resolvedCampaignCode = BrenvikEnv::GetCampaignTypeCode();
    TextView digits = variant.View().substr(variant.View().find_last_not_of("0123456789") + 1);
    Text file = Format("PlayOneLevels{0}/{1}", digits, name);
    DebugUtil::Log("[LevelInfo] 读取关卡配置：{0}.json, campaignCode={1}", file, *resolvedCampaignCode);
    LogGroups();
    return table.emplace(LoadRows<Row>("Config/Brenvik/" + file));
}

// --- which level -----------------------------------------------------------------------------------------------------

const IPlayOneLevel* PlayOneLevelsConfigManager::GetByLevelIndex(int levelIndex) {
    int group = BrenvikCurveProvider::GetPlayOneCurveGroup(), highest = 0;
    for (const IPlayOneLevel& row : Loaded(levels, "playonelevel")) {
        if (row.UserGroup != group) continue;
        if (row.LevelIndex == levelIndex) return &row;
        // Serves only the log line below, and counts only rows of the player's group.
        highest = std::max(highest, row.LevelIndex);
    }
    DebugUtil::Log("[LevelInfo] 非循环关没有找到这个当前关:{0}, 配置最大关卡id:{1}", levelIndex, highest);
    return nullptr;
}

// A table row goes before a saved level. The saved one is returned whatever levelId is asked for,
// so ClearGeneratedInfiniteLevelConfig has to be called before another level can be made. Until
// then a player who comes back finds the same orders.
IPlayOneLevel PlayOneLevelsConfigManager::GetLevelConfig(int levelId) {
    if (const IPlayOneLevel* row = GetByLevelIndex(levelId)) return *row;
    Preferences& preferences = Engine::Current().preferences;
    if (preferences.Has(GeneratedInfiniteLevelSaveKey)) {
        PlayOneInfiniteLevel saved;
        Text error;
        if (ReadJson(preferences.GetText(GeneratedInfiniteLevelSaveKey), saved, {}, &error))
            return {saved.id,           saved.level_index,   saved.user_group, saved.difficulty,   saved.order_ids,
                    saved.order_counts, saved.target_orders, saved.reward_ids, saved.reward_counts};
        // Goes on to make a new level, which replaces the unreadable text if it has orders.
        DebugUtil::LogError("[PlayOne] Load infinite level config failed: {0}", error);
    }
    IPlayOneLevel made = Generate(levelId);
    PlayOneInfiniteLevel saved{made.Id,        made.LevelIndex,   made.UserGroup, made.Difficulty, made.OrderIds,
                               made.OrderCnts, made.TargetOrders, made.RewardIds, made.RewardCnts};
    // A level without orders isn't kept, so the next call tries again.
    if (!made.OrderIds.empty()) preferences.SetText(GeneratedInfiniteLevelSaveKey, ToJson(saved));
    DebugUtil::Log("[LevelInfo] 使用循环关:{0}", levelId);
    return made;
}

void PlayOneLevelsConfigManager::ClearGeneratedInfiniteLevelConfig() {
    Engine::Current().preferences.Delete(GeneratedInfiniteLevelSaveKey);
}

Map<int, int> PlayOneLevelsConfigManager::GenerateItems(const IPlayOneLevel& level) {
    PlayOneConfigManager& tables = PlayOneConfigManager::Instance();
    Map<int, int> needed;
    for (auto [orderId, times] : PairUp(level.OrderIds, level.OrderCnts))
        if (const PlayOneTables::Order* order = tables.OrderConfig().GetById(orderId))
            for (auto [id, count] : PairUp(order->IngredientIds, order->IngredientCnts))
                if (tables.IngredientConfig().GetById(id)) needed[id] += count * times;
    return needed;
}

// --- a level by chance -----------------------------------------------------------------------------------------------

namespace {

// Holds the state of one level's draw. The models reserved by one part bind the later ones, so a
// level needs one object for all its parts, and the next level a fresh one.
class OrderDraw {
public:
    explicit OrderDraw(int loopMode) : loopMode(loopMode) {}
    void DrawPart(TextView ratio, TextView range);
    // Two parts that draw the same order add up here.
    Map<int, int> counts;  // by order

private:
    using Orders = List<const PlayOneTables::Order*>;
    Orders Candidates(int lowest, int highest) const;
    bool TryReserveOrderModels(const PlayOneTables::Order& order);

    int loopMode;
    Map<Text, int> ingredientOfModel;
};

int NumberAt(TextView numbers, int index) {
    List<Text> pieces = Split(numbers, ",");
    // A missing or unreadable number counts as 0: index 1 of "3,1,2" is 1, and of "3" it is 0.
    return index < pieces.size() ? ParseInt(pieces[index]).value_or(0) : 0;
}

// With the ratio "2,1,3" and the range "5", it picks 2 different orders of difficulty 1 to 3, then
// adds 3 repeats among those 2, which makes 5 in all.
void OrderDraw::DrawPart(TextView ratio, TextView range) {
    Orders candidates = Candidates(NumberAt(ratio, 1), NumberAt(ratio, 2)), chosen;
    for (int want = NumberAt(ratio, 0); chosen.size() < want && !candidates.empty();) {
        int place = SharedRandom().IntBelow(0, candidates.size());
        if (TryReserveOrderModels(*candidates[place])) chosen.push_back(candidates[place]);
        // Removed whether it was taken or refused. That keeps the chosen orders different and lets
        // the loop end, with fewer than wanted if the candidates run out.
        candidates.RemoveAt(place);
    }
    // The repeats below need at least one order to draw from.
    if (chosen.empty()) return;
    for (const PlayOneTables::Order* order : chosen) ++counts[order->Id];
    // When the range asks for no more than were chosen, nothing is added and nothing taken away.
    for (int more = NumberAt(range, 0) - chosen.size(); more > 0; --more)
        ++counts[chosen[SharedRandom().IntBelow(0, chosen.size())]->Id];
}

OrderDraw::Orders OrderDraw::Candidates(int lowest, int highest) const {
    constexpr int IgnoredOrder = 19000;
    Orders found = PlayOneConfigManager::Instance().OrderConfig().FindAll([&](const PlayOneTables::Order& order) {
        return order.Id != IgnoredOrder && order.EnableInLoop.Contains(loopMode) && order.DishDif >= lowest &&
               order.DishDif <= highest;
    });
    // Stable, so that orders of equal difficulty stay in the table's order.
    std::ranges::stable_sort(found, {}, &PlayOneTables::Order::DishDif);
    return found;
}

// Within a level, one model stands for one ingredient only.
bool OrderDraw::TryReserveOrderModels(const PlayOneTables::Order& order) {
    // Works on a copy, so a refused order leaves no reservations behind.
    Map<Text, int> reserved = ingredientOfModel;
    for (int id : order.IngredientIds) {
        const PlayOneTables::Ingredient* row = PlayOneConfigManager::Instance().IngredientConfig().GetById(id);
        if (!row || row->TemplateName.IsEmpty()) continue;
        // If ingredient 3 already holds a model, an order that needs ingredient 7 with the same
        // model is refused. A model that is still free yields id itself and passes.
        if (ingredientOfModel.Get(row->TemplateName, id) != id) return false;
        reserved[row->TemplateName] = id;
    }
    ingredientOfModel = reserved;
    return true;
}

}  // namespace

IPlayOneLevel PlayOneLevelsConfigManager::Generate(int levelId) {
    int tier = TierOfLevel(levelId);
    IPlayOneLevel level{levelId, levelId, BrenvikCurveProvider::GetPlayOneCurveGroup(), tier};
    // Makes the list present though empty, which sets it apart from one that was never given.
    level.TargetOrders.MakePresent();
    const Config<InfiniteLevels>& rules = PlayOneConfigManager::Instance().InfiniteLevelsConfig();
    // Without rules the level has neither orders nor rewards, and its caller won't save it.
    if (rules.Count() == 0) return level;
    auto covers = [&](const InfiniteLevels& row) { return row.LevelMin <= levelId && levelId <= row.LevelMax; };
    // The first rule whose range holds the level applies; a level outside all ranges gets the last
    // rule.
    const InfiniteLevels& rule = rules.Find(covers) ? *rules.Find(covers) : rules[rules.Count() - 1];
    auto ofTier = [tier](auto& normal, auto& hard, auto& extra) {
        return tier == 1 ? normal : tier == 2 ? hard : extra;
    };

    level.RewardIds = ofTier(rule.NormalRewardIds, rule.HardRewardIds, rule.ExtraHardRewardIds);
    level.RewardCnts = ofTier(rule.NormalRewardCounts, rule.HardRewardCounts, rule.ExtraHardRewardCounts);
    List<Text> ratios = Split(
        ofTier(rule.NormalOrderDifficultyRatio, rule.HardOrderDifficultyRatio, rule.ExtraHardOrderDifficultyRatio),
        ";");
    List<Text> ranges =
        Split(ofTier(rule.NormalOrderCountRange, rule.HardOrderCountRange, rule.ExtraHardOrderCountRange), ";");
    const Config<Global>& global = Loaded(globals, "global");
    OrderDraw draw(global.Count() > 0 && global[0].ThemeRestaurantOpen ? 2 : 1);
    // Ratios and ranges belong together by position. A part without a range has each chosen order
    // once, with no repeats.
    for (int i = 0; i < ratios.size(); ++i) draw.DrawPart(ratios[i], i < ranges.size() ? ranges[i] : "");
    for (auto [id, count] : draw.counts) {
        // Both lists grow together, because GenerateItems pairs them by position.
        level.OrderIds.push_back(id);
        level.OrderCnts.push_back(count);
    }
    return level;
}

}  // namespace second_game
