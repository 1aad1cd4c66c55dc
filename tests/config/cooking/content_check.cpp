/*
 * Walks through the loaded restaurant tables and collects a line of text for each broken rule: ids
 * out of place, references to rows that don't exist, lists of the wrong length, absent files and
 * orders that the kitchen can't fill. Each check first sets the row it is looking at, and Need
 * puts that name in front of the fault. Within a restaurant, the foods and stations are visited
 * first, because they fill the sets of paid foods and areas that later checks look into. All
 * managers must have their tables loaded before the walk starts.
 */
#include "tests/config/cooking/content_check.h"

#include "engine/assets/assets.h"
#include "engine/base/strings.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "tests/config/cooking/level_menu.h"

namespace config {
namespace {

// Levels count from 0 up to and including MaxLevel, so a list with a value for each level has one
// entry more than MaxLevel.
constexpr int UpgradeLevelCount = UpgradeConfig::MaxLevel + 1;

// Notes the faults of one row after the other. An id of 0 and an empty name point nowhere on purpose.
class TableCheck {
public:
    // In the order in which they were found, each text once.
    List<Text> faults;

    void CheckWorlds() {
        for (int id = 1; const WorldConfig& world : WorldConfigManager::Instance().WorldConfigs) {
            row = Format("world {0}", world.WorldId);
            // The counter moves on even when the check fails, so one wrong id doesn't make all
            // later worlds look wrong.
            Need(world.WorldId == id++, "its id is not its position");
            // Only normal restaurants count towards MaxLevelAmount. The tables hold one row for
            // each sublevel, hence the factor SubLevelCount in the comparison.
            int subLevels = 0;
            for (const WorldMapConfig& restaurant : world.MapConfigs)
                if (restaurant.ERestaurantType() == eRestaurantType::Normal)
                    subLevels += MapConfigManager::Instance().MapConfigDict.at(restaurant.MapId)->CopyConfigs().size();
            Need(world.MaxLevelAmount * SubLevelCount == subLevels, "MaxLevelAmount is not the count of its levels");
            // A second loop, because CheckRestaurant overwrites the row name that the fault about
            // MaxLevelAmount needs.
            for (const WorldMapConfig& restaurant : world.MapConfigs) CheckRestaurant(restaurant);
        }
    }

    void CheckGame() {
        const GameConfigManager& game = GameConfigManager::Instance();
        // Rounds count from 0, whereas worlds and combos count from 1.
        for (int id = 0; const RoundConfig& round : game.RoundConfigs) CheckRound(round, id++);
        for (const BoostConfig& boost : game.BoostConfigs) {
            row = Format("boost {0}", boost.Id);
            Level(boost.UnlockLevel);
        }
        for (int id = 1; const ComboConfig& combo : game.ComboConfigs) {
            row = Format("combo {0}", combo.Id);
            Need(combo.Id == id++ && combo.Time > 0, "every count needs a row with a time");
            Sound(combo.Audio);
        }
    }

    void CheckCustomers() {
        const NPCConfigManager& customers = NPCConfigManager::Instance();
        for (const NPCConfig& customer : customers.NPCConfigs) {
            row = Format("customer {0}", customer.Name);
            File(Format("Skeletons/Character/{0}.xml", customer.Name));
            for (const char* action : {"stand", "upset", "angry", "happy", "walk", "walk_happy", "walk_angry"})
                Need(FindRow(customers.NPCActionConfigsMap.at(customer.Name), &ActionConfig::AnimationId, action),
                     Format("no action {0}", action));
            NpcSoundConfig sounds = customers.NpcSoundConfigsMap.Get(customer.Name);
            Sound(sounds.OrderSoundMp3());
            Sound(sounds.AngrySoundMp3());
        }
    }

private:
    void CheckRound(const RoundConfig& round, int position) {
        row = Format("round {0}", round.Id);
        Need(round.Id == position, "its id is not its position");
        // A negative NextRoundId means that no round follows.
        Need(round.NextRoundId < 0 || GameConfigManager::Instance().GetRoundConfigById(round.NextRoundId),
             Format("no round {0}", round.NextRoundId));
        Need(CommonUtils::GetWorldIdByMapId(round.MapId) == round.WorldId, "its world doesn't have its map");
        const MapConfigSet* tables = MapConfigManager::Instance().MapConfigDict.Get(round.MapId);
        // Only the two ends of the range are looked up. In extra mode an end may also be one of
        // the map's own challenges, and a map without tables falls back to the general lookup.
        for (int id : {round.Levels().start, round.Levels().end})
            if (!round.IsExtraMode() || !tables || !tables->GetExtralCopyConfig(id)) Level(id);
        if (!tables) return;
        // The keys of a round are the sum over its levels. If three levels in the range give 1, 0
        // and 2, UnlockFragmentCount must be 3.
        int keys = 0;
        for (const CopyConfig& level : tables->CopyConfigs())
            if (round.Levels().Contains(level.LevelId)) keys += level.UnlockFragment;
        Need(keys == round.UnlockFragmentCount, Format("its levels give {0} keys", keys));
    }

    void CheckRestaurant(const WorldMapConfig& restaurant) {
        // Must be set before the first At, which reads the map's id, and before the checks below,
        // which all search this map.
        map = MapConfigManager::Instance().MapConfigDict.at(restaurant.MapId);
        At("restaurant", restaurant.MapId);
        Need(restaurant.BasicCoinReward.size() == ValuesOf<LevelMode>().size(), "no coin reward for each difficulty");
        Need(restaurant.RewardProgressList().size() == restaurant.RewardList().size(), "no reward for each box");
        // Food and area ids are looked up within one restaurant, so nothing may remain from the
        // previous one.
        areas.clear();
        paidFoods.clear();
        for (const FoodConfig& food : map->FoodConfigs()) {
            CheckFood(food);
            if (food.Servable == 1) NotePaidFoods(food.Id);
        }
        for (const FormulaConfig& formula : map->FormulaConfigs()) CheckFormula(formula);
        for (const CookRegionConfig& machine : map->CookRegionConfigs())
            CheckStation(machine, machine.SupplyMaterialList);
        for (const FoodRegionConfig& tub : map->FoodRegionConfigs()) CheckStation(tub, {tub.SupplyMaterial});
        for (const PlateRegionConfig& plate : map->PlateRegionConfigs()) CheckStation(plate, plate.SupplyMaterials);
        // A separate pass, because a machine can point to an area of any station, including a tub
        // or plate that the loops above reach later. All areas must be known by now.
        for (const CookRegionConfig& machine : map->CookRegionConfigs()) CheckMachine(machine);
        for (const UnlockRegionConfig& rule : map->UnlockRegionConfigs()) CheckUnlocking(rule);
        for (const DecorationConfig& decoration : map->DecorationConfigs()) CheckDecoration(decoration);
        // The position in the table is passed along because the expected level of an upgrade row
        // follows from it.
        for (int i = 0; const UpgradeConfig& upgrade : map->UpgradeConfigs()) CheckUpgrade(upgrade, i++);
        for (int i = 0; const CopyConfig& level : map->CopyConfigs()) CheckLevel(level, i++);
        for (const TimelineConfig& timeline : map->TimelineConfigs()) CheckTimeline(timeline);
        Need(restaurant.HasExtraLevel != 2 || !map->ExtralCopyConfigs().empty(), "no challenges");
        for (const CopyConfig& level : map->ExtralCopyConfigs()) CheckChallenge(level);
    }

    void CheckFood(const FoodConfig& food) {
        At("food", food.Id);
        // Compares addresses: if two rows share an id, the lookup returns one of them, and the
        // other is reported.
        Need(map->GetFoodConfigByFoodId(food.Id) == &food, "its id is taken");
        Level(food.UnlockLevel);
        Formula(food.FormulaId);
        Foods(food.Ingredients);
        Foods(food.MutexFoodId);
        Sound(food.Audio);
        // A food with a formula and ingredients gets its price from its parts and may leave Price
        // empty. With FormulaId 0 it needs a price for each upgrade level.
        bool isSumOfParts = food.FormulaId > 0 && !food.Ingredients.empty();
        Need(isSumOfParts || food.Price.size() == UpgradeLevelCount, "no price for each level");
        Need(food.Servable != 1 || !food.OrderTemplate.IsEmpty(), "no order template");
    }

    void CheckFormula(const FormulaConfig& formula) {
        At("formula", formula.Id);
        Need(map->GetFormulaConfigById(formula.Id) == &formula, "its id is taken");
        Foods({formula.OutPut});
        Foods(formula.Ingredients);
        // Priority and PriceWeights run parallel to Ingredients, so all three need the same
        // length.
        int count = formula.Ingredients.size();
        Need(formula.Priority.size() == count && formula.PriceWeights.size() == count,
             "no priority and weight for each ingredient");
    }

    // Shared by machines, tubs and plates, which keep their foods in differently shaped fields;
    // the caller therefore passes them as a list. Area ids must be unique across all three kinds,
    // since they go into one set.
    template <class Station>
    void CheckStation(const Station& station, const List<int>& foods) {
        At("area", station.AreaId);
        Need(!areas.contains(station.AreaId), "its id is taken");
        areas.insert(station.AreaId);
        Need(!station.HungNode.IsEmpty(), "no node");
        Foods(foods);
        // Compiled only for the kinds of station that have this field.
        if constexpr (requires { station.StaticSpritesBindFood; }) Foods({station.StaticSpritesBindFood});
    }

    void CheckMachine(const CookRegionConfig& machine) {
        // Names the row anew, because the station loops have left it at the last plate or tub.
        At("area", machine.AreaId);
        CheckPhase(machine.PhaseFormulaId1_List, machine.PhaseTime1);
        CheckPhase(machine.PhaseFormulaId2_List, machine.PhaseTime2);
        CheckPhase(machine.PhaseFormulaId3_List, machine.PhaseTime3);
        Areas({machine.TriggerCooker, machine.OutputAreaId});
        Foods(machine.FoodUnlock);
        for (const Text& sound : {machine.AudioBegin, machine.AudioEnd, machine.AudioBurnt}) Sound(sound);
        // AudioWork can hold several names separated by commas; the other sounds are single names.
        for (const Text& sound : Split(machine.AudioWork, ",")) Sound(sound);
    }

    void CheckPhase(const List<int>& formulas, const List<float>& times) {
        for (int id : formulas) {
            Formula(id);
            // Ids below 1 stand for no formula, and a phase that has only those needs no times.
            Need(id < 1 || times.size() == UpgradeLevelCount, "no time for each level");
        }
    }

    void CheckUnlocking(const UnlockRegionConfig& rule) {
        At("unlocking", rule.Id);
        // The id of an unlocking rule is itself the id of the area it opens.
        Areas({rule.Id});
        Level(rule.LevelId);
        if (!rule.LevelRange.empty()) Level(rule.LevelRange[0]);
    }

    void CheckDecoration(const DecorationConfig& decoration) {
        At("decoration", decoration.DecorationId);
        // The type decides whether a value is a food or an area. An UnlockBindType1 of 2 with
        // value 7 looks for food 7, and a type of 3 looks for area 7. For the upgrade binding,
        // only type 1 means a food.
        auto bound = [this](bool isFood, int id) { isFood ? Foods({id}) : Areas({id}); };
        bound(decoration.UnlockBindType1 <= 2, decoration.UnlockBindValue1);
        bound(decoration.UnlockBindType2 <= 2, decoration.UnlockBindValue2);
        bound(decoration.UpgradeBindType == 1, decoration.UpgradeBindValue);
        Level(decoration.OpenValue);
    }

    void CheckUpgrade(const UpgradeConfig& upgrade, int position) {
        At("upgrade", upgrade.Id);
        // The rows of one upgrade must stand together in rising level. With three levels, the row
        // at position 4 must have level 1, as 4 % 3 is 1.
        Need(upgrade.Level == position % UpgradeLevelCount &&
                 map->GetUpgradeConfigs(upgrade.Id).size() == UpgradeLevelCount,
             "needs three rows together, by level");
        Foods(upgrade.FoodIds);
        Areas(upgrade.AreaIds);
        Level(upgrade.UnlockLevelId);
        Level(upgrade.RecommendLevel);
        // The top level has no further step. Any other row must lead to a difference the player
        // can notice, or the upgrade would be bought for nothing.
        Need(upgrade.Level == UpgradeConfig::MaxLevel || RaisesAPrice(upgrade) || HelpsTheCook(upgrade),
             Format("the step from level {0} changes no price that a guest pays, no time and no place", upgrade.Level));
    }

    // A list that is too short is a fault of its own.
    template <class T>
    static bool Changes(const List<T>& byLevel, const UpgradeConfig& step) {
        // For prices 10, 10, 15 the step from level 0 changes nothing, and the step from level 1
        // does. The size is tested first so that the second index stays inside the list.
        return step.Level + 1 < byLevel.size() && byLevel[step.Level] != byLevel[step.Level + 1];
    }

    bool RaisesAPrice(const UpgradeConfig& step) const {
        return std::ranges::any_of(step.FoodIds, [&](int id) {
            // The set has to be asked first: it holds only ids whose food was found, so the
            // pointer behind it can be used without a test.
            return paidFoods.contains(id) && Changes(map->GetFoodConfigByFoodId(id)->Price, step);
        });
    }

    bool HelpsTheCook(const UpgradeConfig& step) const {
        return std::ranges::any_of(step.AreaIds, [&](int id) {
            // Either lookup may find nothing, as an area can have an unlocking rule, a machine,
            // both or neither. A rule whose Level is the next level counts as a new place.
            const UnlockRegionConfig* place = map->GetUnlockRegionConfigByAreaId(id);
            const CookRegionConfig* machine = FindRow(map->CookRegionConfigs(), &CookRegionConfig::AreaId, id);
            return (place && place->Level == step.Level + 1) ||
                   (machine && (Changes(machine->PhaseTime1, step) || Changes(machine->PhaseTime2, step) ||
                                Changes(machine->PhaseTime3, step)));
        });
    }

    // A dish by itself, or the parts whose prices it sums up.
    void NotePaidFoods(int id) {
        const FoodConfig* food = map->GetFoodConfigByFoodId(id);
        // Ends the recursion at an unknown id and at a composed food that lists itself, which
        // would otherwise call itself without end. A dish composed of 1 and 2 notes those two and
        // not itself.
        if (!food || (food->FormulaId > 0 && food->Ingredients.Contains(id))) return;
        if (food->FormulaId < 1 || food->Ingredients.empty())
            paidFoods.insert(id);
        else
            for (int part : food->Ingredients) NotePaidFoods(part);
    }

    void CheckLevel(const CopyConfig& level, int position) {
        At("level", level.LevelId);
        bool isOfEvent =
            WorldConfigManager::Instance().GetWorldMapConfig(map->MapID)->ERestaurantType() != eRestaurantType::Normal;
        // Rows of an event restaurant are whole levels, so they don't share a tens digit as
        // sublevels do.
        int subLevels = isOfEvent ? 1 : SubLevelCount;
        // On map 12 of an event, position 4 gives 12000 + 50 + 1 = 12051. With three sublevels to
        // a level, the same position would give 12000 + 20 + 2 = 12022.
        Need(level.LevelId == map->MapID * 1000 + (position / subLevels + 1) * 10 + position % subLevels + 1,
             "its id doesn't follow from its place");
        Need(level.MapId == ToText(map->MapID), "names another map");
        Need(level.LevelPassValue > 0, "no target");
        Need(CommonUtils::GetRoundIdAndConfigByLevelId(level.LevelId), "in no round");
        Need(map->GetTimeLineConfigByLvId(level.LevelId), "no timeline");
    }

    void CheckChallenge(const CopyConfig& level) {
        At("challenge", level.LevelId);
        Need(level.MapId == ToText(map->MapID), "names another map");
        Need(CommonUtils::GetRoundIdAndConfigByLevelId(level.LevelId), "in no round");
        // The kind of target must have a row in both tables, the one for creating and the one for
        // difficulty.
        Need(FindRow(map->TableCreateList(), &TableCreate::levelPassType, int(level.LevelPassType)) &&
                 FindRow(map->TableDifficultyList(), &TableDifficulty::levelPassType, int(level.LevelPassType)),
             "nothing says how its kind of target varies");
        // Challenges have their own timeline table, which the loop over the normal timelines
        // doesn't reach, so their orders are checked from here.
        const TimelineConfig* timeline = FindRow(map->ExtralTimelineConfigs(), &TimelineConfig::LevelId, level.LevelId);
        Need(timeline, "no timeline");
        if (timeline) CheckOrders(*timeline);
    }

    void CheckTimeline(const TimelineConfig& timeline) {
        At("timeline", timeline.LevelId);
        Level(timeline.LevelId);
        CheckOrders(timeline);
    }

    void CheckOrders(const TimelineConfig& timeline) {
        // The menu is built for the timeline's own level, so a food counts only if the kitchen can
        // make it there.
        LevelMenu menu(*map, timeline.LevelId);
        for (const TimelineCustomerInfo& customer : timeline.Infos)
            for (int food : customer.Foods) Need(menu.Has(food), Format("the kitchen can't make {0}", food));
    }

    void At(TextView table, int id) { row = Format("map {0}, {1} {2}", map->MapID, table, id); }
    // The caller must have set the row first, since it becomes the start of the message.
    void Need(bool holds, TextView otherwise) {
        if (holds) return;
        Text fault = Format("{0}: {1}", row, otherwise);
        // A row that names the same unknown food twice gives the same text both times and is
        // listed once.
        if (!faults.Contains(fault)) faults.push_back(fault);
    }
    void Foods(const List<int>& ids) {
        // Only 0 is let through, so a negative food id is a fault, whereas Formula accepts
        // everything below 1.
        for (int id : ids) Need(id == 0 || map->GetFoodConfigByFoodId(id), Format("no food {0}", id));
    }
    void Areas(const List<int>& ids) {
        // Looks into the set that CheckStation fills, so it gives wrong faults if called before
        // the stations are done.
        for (int id : ids) Need(id == 0 || areas.contains(id), Format("no area {0}", id));
    }
    void Formula(int id) { Need(id < 1 || map->GetFormulaConfigById(id), Format("no formula {0}", id)); }
    void Level(int id) { Need(id == 0 || CommonUtils::GetLevelCfgByLevelId(id), Format("no level {0}", id)); }
    void File(const Text& path) { Need(Assets::Current().HasFile(AssetPath(path)), Format("no file {0}", path)); }
    void Sound(const Text& name) {
        if (!name.IsEmpty()) File(Format("Audios/Sound/{0}.ogg", name));
    }

    // The name of the row being checked, shared by all checks. A check that calls another one
    // which sets it must not rely on it afterwards.
    Text row;
    const MapConfigSet* map = nullptr;
    // Both describe the restaurant that map points to and are emptied when the next one begins.
    std::set<int> areas, paidFoods;
};

}  // namespace

List<Text> FindFaultsOfCookingTables() {
    // A fresh object for each call, so faults don't pile up over several runs.
    TableCheck check;
    check.CheckWorlds();
    check.CheckGame();
    check.CheckCustomers();
    return check.faults;
}

}  // namespace config
