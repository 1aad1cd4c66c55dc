// The console's options for what the player owns and is shown: his bag, ads, heads, models, starter packs and stories.
#include "engine/outside/remote_settings.h"
#include "game/ads/ad_logic_manager.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/rules/ad_counters.h"
#include "game/analytics/player_properties_manager.h"
#include "game/avatar/collection/food_model_utils.h"
#include "game/avatar/collection/gachapon_controller.h"
#include "game/config/changeable_config.h"
#include "game/config/table_manager.h"
#include "game/config/tables/collection_tables.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/debug/common_tools.h"
#include "game/debug/console/debug_options.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/framework/player_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_model.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/story/restaurant_story_manager.h"
#include "game/services/story_sub_system.h"
#include "game/store/personal_offers/starter_pack_model.h"
#include "game/store/personal_offers/starter_windows.h"

namespace debug {

namespace {

using Resources = List<ResourceId>;

// --- the bag ---------------------------------------------------------------------------------------------------------

Function<void()> Adding(int amount, const Resources& ids) {
    // The closure copies the amount and the ids, because it runs long after this call has
    // returned. The amount isn't shared out among the ids: "addKey" gives 100 of Key and another
    // 100 of NewKey. The bars are told once, after the last resource has been added.
    return [=] {
        for (ResourceId id : ids) UserDataMoudule::AddRes(id, amount, {ItemChangeReason::Debug});
        TellBars(ids);
    };
}

Function<void()> Emptying(const Resources& ids) {
    return [=] {
        // Sets the count to zero instead of taking an amount away, so the present count needn't be
        // read first.
        for (ResourceId id : ids) UserDataMoudule::SetRes(id, 0);
        TellBars(ids);
    };
}

void MakeRich() {
    // Runs other options by name, so each name must match one entered in EnterFillingOfBag letter
    // for letter, "addGacahCoin" included. The lookup happens when the option is chosen, which is
    // why "makeRich" can be entered before the options that it runs. Changing an amount there
    // changes it here as well: one run gives 10,000 Coin but 10 energy.
    for (TextView name : {"addCoin", "addDiamond", "addEnergy", "addInfinityEnergy", "addKey", "addRedGem",
                          "addGacahCoin", "AddRouletteDrawCoin", "AddFoodAdventureCoin", "AddMergeCoin"})
        DebugOptions::Instance()[name].action();
}

void EnterFillingOfBag(OptionCategory bag) {
    using enum ResourceId;
    bag.Action("makeRich", "变有钱", MakeRich);
    bag.Action("AddFoodAdventureCoin", "100大富翁币", Adding(100, {FoodAdventureCoin}));
    bag.Action("AddMergeCoin", "100Merge币", Adding(100, {MergeEventCoin}));
    bag.Action("addCoin", "加1万Coin", Adding(10'000, {Coin}));
    bag.Action("addDiamond", "1万Diamond", Adding(10'000, {Gem}));
    // Energy goes through its own model, not through Adding, so this action has to tell the bar
    // itself.
    bag.Action("addEnergy", "10体力", [] {
        EnergyModel::Instance().AddEnergy(10, {ItemChangeReason::Debug});
        TellBars({Energy});
    });
    // The length is given in milliseconds, as it is for the tickets below. The bar told is that of
    // Energy_Infinity, which is a resource apart from Energy.
    bag.Action("addInfinityEnergy", "10分钟无限体力", [] {
        EnergyModel::Instance().SetEnergyUnlimitedTime(10 * MinuteMs, {ItemChangeReason::Debug});
        TellBars({Energy_Infinity});
    });
    bag.Action("addTicket", "100张门票", Adding(100, {SpringDayTicket, SummerDayTicket}));
    // Works on the unlimited time of the season day tickets; the energy model isn't touched.
    bag.Action("addInfinityTicket", "2小时无限体力", [] {
        events::season_day::ActivityTicketModel::Instance().SetTicketUnlimitedTime(2 * HourMs,
                                                                                   {ItemChangeReason::Debug});
    });
    bag.Action("addKey", "100钥匙", Adding(100, {Key, NewKey}));
    bag.Action("addRedGem", "10000水晶", Adding(10'000, {RedGem}));
    bag.Action("AddRouletteDrawCoin", "100抽奖币", Adding(100, {RouletteDrawBoostCoin, RouletteDrawDiamondCoin}));
    bag.Action("addGacahCoin", "10000扭蛋币", Adding(10'000, {GachaCoin}));
    bag.Action("AddSummerDayCoin", "10000夏日活动币", Adding(10'000, {SummerDayCoin}));
    bag.Action("Add10MinBuff", "添加10M限时buff", [] { UnlimitBuffModel::Instance().Add10MinBuff(); }).Sorted(1001);
}

void EnterEmptyingOfBag(OptionCategory bag) {
    using enum ResourceId;
    bag.Action("ClearCoin", "清空Coin", Emptying({Coin}));
    // Both the unlimited time and the energy itself have to go, for either would leave the player
    // with something to play on. That is also why two bars are told.
    bag.Action("ClearEnergy", "清空体力", [] {
        EnergyModel::Instance().SetEnergyUnlimitedTimeDirectly(0);
        EnergyModel::Instance().SetEnergy(0);
        TellBars({Energy, Energy_Infinity});
    });
    bag.Action("ClearCash", "清空钻石", Emptying({Gem}));
    bag.Action("ClearRedGem", "清空水晶", Emptying({RedGem}));
    bag.Action("ClearKey", "清空钥匙", Emptying({Key, NewKey}));
    // The boosts are cleared straight in the cooking save, all kinds together, without a call to
    // UserDataMoudule for each.
    bag.Action("ClearCookingItem", "清空Cooking道具", [] { GetStorage<StorageCook>().BoostsData.Clear(); });
    bag.Action("ResetTicket", "清空门票", [] { events::season_day::ActivityTicketModel::Instance().ResetTicket(); });
    bag.Action("ResetGachaCoin", "清空扭蛋币", Emptying({GachaCoin}));
    bag.Action("ResetSummerDayCoin", "清空夏日活动币", Emptying({SummerDayCoin}));
    bag.Action("ResetRouletteDrawCoin", "清空抽奖币", Emptying({RouletteDrawBoostCoin, RouletteDrawDiamondCoin}));
    bag.Action("ResetFoodAdventureCoin", "清空大富翁币", Emptying({FoodAdventureCoin}));
    bag.Action("ResetUnlimitBuff", "清空限时buff", [] { UnlimitBuffModel::Instance().Reset(); }).Sorted(1000);
}

// --- ads, and what is predicted of him -------------------------------------------------------------------------------

void EnterAdOptions(OptionCategory ads) {
    // A reading holds a function in place of a text, so the number is asked for when it is needed
    // and not fixed when the options are entered.
    ads.Reading("GetRewardBufferCount", "视频广告缓存数量",
                [] { return ToText(AdsManager::Instance().RewardBufferCount()); });
    ads.Reading("GetAdmobRewardBufferCount", "视频广告缓存状态",
                [] { return AdsManager::Instance().RewardVideoStatus(); });
    ads.Action("showIntersitialAd", "测试广告-插屏(无限制)", [] { AdsManager::Instance().PlayInterstitial({}, ""); })
        .Closing();
    ads.Action("showVideoAd", "测试广告-视频(无限制)",
               [] {
                   // Without a loaded video the action does nothing at all, and it leaves no line
                   // in the log. The interstitial option above makes no such check of its own.
                   if (AdsManager::Instance().IsRewardReady()) AdsManager::Instance().PlayReward({}, "");
               })
        .Closing();
    ads.Reading("AdPlacementShownCount", "广告位曝光次数",
                [] { return ToText(AdLogicManager::Instance().ValidShouleTotalCnt); });
    ads.Action("ResetAdStorage", "重置广告次数", AdCounters::resetAdStorage);
}

void LogPredictions() {
    // The result of the fetch isn't used here. The loop below logs what the settings hold once
    // this call has returned, so a second run may show newer values.
    ChangeableConfig::Instance().FetchDataAsync(false);
    const RemoteSettings& settings = Outside<RemoteSettings>();
    for (const Text& key : settings.Keys())
        DebugUtil::LogError("FirebaseRemoteConfig  key : {0} , value : {1}", key, settings.TextOf(key));
    // These three are read as booleans and logged by fixed name, so they get a line even if Keys()
    // doesn't list them. One that is listed appears twice: first as text, then as a boolean.
    for (const char* key :
         {"purchase_probability_most_likely", "purchase_probability_middle", "purchase_probability_least_likely"})
        DebugUtil::LogError("{0} = {1}", key, settings.BoolOf(key));
}

void LogPurchaseType() {
    PlayerPropertiesManager& properties = PlayerPropertiesManager::Instance();
    // The order matters: the properties are synced and the type is fetched before PurchaseType()
    // is read for the log line.
    properties.Sync();
    properties.FetchPlayerPurchaseType();
    DebugUtil::LogError("firebase支付预测 = {0}", NameOf(properties.PurchaseType()));
}

void EnterPredictionOptions(OptionCategory predictions) {
    predictions.Action("LogFirebasePredictUserGroup", "输出firebase预测值", LogPredictions);
    predictions.Action("GetPlayerPurchaseType", "获取支付预测", LogPurchaseType);
    predictions.Action("GetAdsPredictUserGroup", "获取广告预测分组存档", [] {
        DebugUtil::LogError("广告预测用户组存档 = {0}", *GetStorage<StorageCommon>().AdsPredictUserGroup);
    });
    // Typing a number changes nothing in the save; the action after it copies the number over. The
    // action holds a reference to this option, not a copy, so that it reads what was typed last.
    // The option must therefore stay at its address for as long as the action exists.
    DebugOption& saved = predictions.Number("AdsPredictUserGroup", "设置广告预测分组存档(0-4)").Within(0, 4);
    predictions.Action("SetAdsPredictUserGroup", "修改广告预测分组存档",
                       [&] { GetStorage<StorageCommon>().AdsPredictUserGroup = saved.Int(); });
    DebugOption& simulated =
        predictions.Number("FirebaseAdsPredictUserGroup", "设置模拟firebase广告预测值(0-4)").Within(0, 4);
    // The simulated group goes into the record of AdCounters, while the action above writes to
    // StorageCommon. Setting one leaves the other as it was, so a test may need both.
    predictions.Action("SimulationAdsPredictUserGroup", "模拟firebase广告预测",
                       [&] { AdCounters::Record().UserGroup = simulated.Int(); });
}

// --- heads and models ------------------------------------------------------------------------------------------------

void EnterHeadOptions(OptionCategory heads) {
    // One number serves the three actions below. Each reads it when it runs, so the tester sets
    // the id once and can then lock, unlock or mark the same head.
    DebugOption& head = heads.Number("HeadIconId", "设置头像Id", 1).Sorted(1002);
    // The change is a plain function pointer, so the lambdas passed in can't capture anything and
    // get the player and the id as arguments. The inner action copies that pointer, because the
    // parameters of this helper are gone when the action runs, but it refers to the head option,
    // which outlives the helper.
    auto enter = [&](const Text& name, const Text& displayName, int sort, void (*change)(PlayerManager&, int)) {
        heads.Action(name, displayName, [&head, change] { change(PlayerManager::Instance(), head.Int()); })
            .Sorted(sort)
            .Closing();
    };
    enter("ConfirmHeadRedpoint", "头像红点开启", 1003,
          [](PlayerManager& player, int id) { player.UpdateHeadRedPoint(id, true); });
    enter("LockHeadIcon", "头像上锁", 1004,
          [](PlayerManager& player, int id) { player.SetHeadStatus(id, HeadStatus::Lock); });
    enter("UnlockHeadIcon", "头像解锁", 1005,
          [](PlayerManager& player, int id) { player.SetHeadStatus(id, HeadStatus::Unlock); });
}

// Goes through the rewards of all themes in the table, whether or not the player has them. An id
// that the item library doesn't know is skipped.
void ClearModelReward() {
    for (const TableTheme& theme : TableManager::Instance().GetTable<TableTheme>())
        for (int itemId : theme.collectReward)
            if (Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId)) item->DEBUG_SET_LOCKED();
}

void AddThemeModel(int index) {
    // The index is a row of the table, counted from 0, and not a theme id; the id for AddModel is
    // taken from the row. The table must have more rows than the index, so the second option, with
    // index 1, needs at least two.
    TableTheme theme = TableManager::Instance().GetTable<TableTheme>()[index];
    // The models are listed as text in the row, and one of each is added under that theme.
    for (int modelId : StringUtils::ParseToIntList(theme.themeElement)) FoodModelUtils::AddModel(theme.id, modelId, 1);
}

void EnterGachaOptions(OptionCategory gacha) {
    using Spins = GachaponController::DebugSpins;
    // The number lives in DebugSpins and not in the option: reading asks for it there and writing
    // puts it there, so the console and the spins share one value. The writer returns the text as
    // it was typed.
    gacha.Number("debug_spin_count", "扭蛋机debug次数")
        .ReadBy([] { return ToText(Spins::Instance().DEBUG_SPIN_COUNT); })
        .WrittenBy([](const Text& count) {
            Spins::Instance().DEBUG_SPIN_COUNT = WholeNumber(count);
            return count;
        });
    // The flag passes through int on its way to text, so on is "1" and off is "0". Writing takes
    // the same form back.
    gacha.Switch("debug_spin", "扭蛋机debug开关")
        .ReadBy([] { return ToText(int(Spins::Instance().DEBUG_SPIN)); })
        .WrittenBy([](const Text& isOn) {
            Spins::Instance().DEBUG_SPIN = WholeNumber(isOn);
            return isOn;
        });
    gacha.Action("clearGachaModel", "清空扭蛋模型", [] {
        // The saved gacha data and the locks of the reward items are reset in two steps. The
        // option below does only the second and keeps the saved data.
        ClearSaved(GetStorage<StorageGlobal>().Gacha);
        ClearModelReward();
    });
    gacha.Action("clearModelReward", "clearModelReward", ClearModelReward);
    gacha.Action("addModelTheme1", "获得第一套模型", [] { AddThemeModel(0); });
    gacha.Action("addModelTheme2", "获得第二套模型", [] { AddThemeModel(1); });
}

// --- starter packs and stories ---------------------------------------------------------------------------------------

void EnterStarterPackOptions(OptionCategory packs) {
    packs.Action("ResetStarterPack", "重置新手礼包存档", [] { StarterPackModel::Instance().ResetStarterPack(); });
    // Makes five options, from "OpenStarterPack_0" to "OpenStarterPack_4". The group is captured
    // by value, since the loop variable is gone by the time one is chosen.
    for (int group = 0; group <= 4; ++group)
        packs
            .Action(Format("OpenStarterPack_{0}", group), Format("打开新手礼包-{0}", group),
                    [group] { BeginnerBundleController::Open_Debug(group); })
            .Closing();
}

void EnterStoryOptions(OptionCategory stories) {
    DebugOption& dialog = stories.Number("DialogId", "剧情id", 1).Sorted(1);
    stories.Action("OpenStoryDialog", "开始剧情", [&] { StorySubSystem::Instance().DEBUG_StartStory(dialog.Int()); })
        .Sorted(1)
        .Closing();
    // Forgets only which dialogs were finished; the rest of DialogData stays.
    stories.Action("ResetDialog", "重置剧情存档",
                   [] { GetStorage<StorageGlobal>().DialogData.FinishedDialog.Clear(); });
    stories.Action("ResetRestaurantStory", "重置餐厅故事", [] { RestaurantStoryManager::Instance().Reset(); });
    stories.Action("ResetGuide", "重置引导存档", [] { ClearSaved(GetStorage<StorageGlobal>().Guide); });
}

}  // namespace

void EnterPlayerOptions(DebugOptions& options) {
    // Filling and emptying are two helpers for one category, so the same name has to be passed
    // twice. A change of the name in one line alone would split the bag's options.
    EnterFillingOfBag(options.Category("背包"));
    EnterEmptyingOfBag(options.Category("背包"));
    EnterAdOptions(options.Category("广告"));
    EnterHeadOptions(options.Category("头像"));
    EnterGachaOptions(options.Category("扭蛋机"));
    EnterStarterPackOptions(options.Category("两个礼包"));
    EnterStoryOptions(options.Category("剧情"));
    EnterPredictionOptions(options.Category("分组预测"));
}

}  // namespace debug
