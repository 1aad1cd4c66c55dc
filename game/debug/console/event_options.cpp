// The console's options for the live events and the offers.
#include "engine/base/error.h"
#include "engine/base/numbers.h"
#include "game/core/debug_util.h"
#include "game/debug/console/debug_options.h"
#include "game/events/back_reward/return_ui_controller.h"
#include "game/events/bundles/magic_box/upgrade_bundle_model.h"
#include "game/events/bundles/special/special_bundle_model.h"
#include "game/events/bundles/steps/continuous_box_ui_controller.h"
#include "game/events/bundles/steps/step_bundle_model.h"
#include "game/events/christmas/christmas_activity_model.h"
#include "game/events/continuous_pass/continuous_pass_model.h"
#include "game/events/decoration_shop/decoration_shop_model.h"
#include "game/events/dice_board/food_adventure_model.h"
#include "game/events/dice_board/windows/food_adventure_main_controller.h"
#include "game/events/easter/easter_day_model.h"
#include "game/events/exclusive_decoration/exclusive_decoration_activity_model.h"
#include "game/events/halloween/halloween_main_controller.h"
#include "game/events/halloween/halloween_model.h"
#include "game/events/level_rush/level_rush_activity_model.h"
#include "game/events/login_mission/daily_login_mission_model.h"
#include "game/events/magic_hat/magic_hat_activity_model.h"
#include "game/events/mystery_box/mystery_box_activity_model.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/piggy_bank/piggy_bank_model.h"
#include "game/events/race/race_model.h"
#include "game/events/roulette/roulette_draw_activity_model.h"
#include "game/events/roulette/roulette_draw_new_activity_model.h"
#include "game/events/season_day/level/start_windows.h"
#include "game/events/season_day/spring_day_activity_model.h"
#include "game/events/season_day/spring_summer_day_activity_buff_model.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/events/season_day/tickets/ticket_shop.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/daily/ui_beginner_sign_in_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/bundles/level_failed_bundle_model.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "game/store/personal_offers/remove_ad_model.h"
#include "game/store/special_customer_model.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace debug {

namespace {

using namespace events;

// For what needs the event's config.
template <class Event>
Function<void()> IfOpen(Event& (*event)(), Function<void()> action) {
    return [=] { event().IsActivityOpened() ? action() : DebugUtil::LogWarning("That event doesn't run"); };
}

// A number, and behind it the action that applies it.
void EnterSetter(OptionCategory category, const Text& name, const Text& subject, int sort, void (*apply)(int),
                 int value = 0) {
    DebugOption& number = category.Number(name, Text("指定") + subject, value).Sorted(sort);
    category.Action(Text("Set") + name, Text("设置") + subject, [&number, apply] { apply(number.Int()); })
        .Sorted(sort ? sort + 1 : 0)
        .Closing();
}

// --- the seasons -----------------------------------------------------------------------------------------------------

void ResetEventRestaurant() {
    int mapId = season_day::SeasonDayModel::BindMapId();
    StorageCook& cook = GetStorage<StorageCook>();
    if (!cook.UpgradeData.MapUnlockOrder.Remove(mapId)) return;
    cook.UpgradeData.MapUpgradeData.Remove(ToText(mapId));
    cook.UpgradeShop.Remove(mapId);
}

void EnterSeasonDays(OptionCategory live) {
    using namespace season_day;
    DebugOption& level = live.Number("LevelId", "指定活动餐厅(0-50)").Sorted(101).WrittenBy([](const Text& number) {
        return ToText(std::max(WholeNumber(number), 0));
    });
    live.Action("OpenEasterRestaurant", "打开复活节餐厅",
                [] {
                    if (SpringDay().IsActivityOpened()) SpringDayStartUIController::Open();
                })
        .Closing();
    live.Action("FinishLevels", "完成指定活动餐厅",
                IfOpen(SummerDay, [&] { SummerDay().Debug_FinishLevels(level.Int()); }))
        .Sorted(102);
    live.Action("OpenSummerDay", "跳到指定夏日活动关卡",
                IfOpen(SummerDay, [] { SummerDayStartUIController::Open(nullptr); }))
        .Sorted(98)
        .Closing();
    live.Action("OpenSpringDay", "跳到指定春日活动关卡",
                IfOpen(SpringDay, [&] { SpringDayStartUIController::Debug_OpenSpringDay(level.Int()); }))
        .Closing();
    live.Words("ProbabilityStr", "指定春日活动概率格式x-x", "").WrittenBy([](const Text& rolls) {
        return SpringSummerDayActivityBuffModel::Instance().Debug_InputProbability = rolls;
    });
    live.Action("ResetActivityRestaurant", "重置活动餐厅", ResetEventRestaurant);
    live.Action("ResetSpringDay", "重置春、夏日活动", [] { SpringDay().Reset(), SummerDay().Reset(); });
    live.Action("OpenTicketShop", "打开门票商城", IfOpen(SpringDay, [] { SpringDayShopController::Open(); })).Closing();
    live.Action("SetSummerDayCurrentMapLevel", "夏日活动 兑换所有建筑", SummerDayActivityModel::ExchangeAllBuilding)
        .Sorted(1001)
        .Closing();
    live.Action("ResetSummerDayShopRewardState", "夏日活动 重置商城宝箱状态",
                [] { SummerDay().ResetShopRewardState(); })
        .Sorted(1002)
        .Closing();
}

void EnterHolidays(OptionCategory live) {
    using easter::Easter;
    using halloween::Halloween;
    live.Action("ResetHalloween", "清空万圣节存档",
                [] {
                    Halloween().Reset();
                    UserDataMoudule::SetRes(ResourceId::HalloweenCoin, 0);
                })
        .Sorted(3000)
        .Closing();
    live.Action("Reset", "增加1000万圣节活动币",
                [] { UserDataMoudule::AddRes(ResourceId::HalloweenCoin, 1000, {ItemChangeReason::Debug}); })
        .Sorted(3001);
    live.Action("OpenHalloweenMain", "打开万圣节主界面",
                IfOpen(Halloween, [] { halloween::HalloweenMainController::Open(); }))
        .Sorted(3002)
        .Closing();
    live.Action("ResetEasterDay", "重置复活节活动", [] { Easter().Reset(); }).Sorted(9000).Closing();
    EnterSetter(live, "EasterDayProgress", "复活节进度", 9001, [](int wins) { Easter().AddProgress(wins); });
}

void EnterChristmas(OptionCategory live) {
    using christmas::Christmas;
    live.Action("ResetChristmas", "重置", [] { Christmas().Reset(); }).Sorted(1001).Closing();
    DebugOption& count = live.Number("CurrentChristmasTaskNumber", "设置当前任务完成数量", 1).Sorted(1002);
    live.Action("ConfirmCurrentNumber", "确定设置当前任务完成数量",
                IfOpen(Christmas, [&] { Christmas().SetCurrentNumber(count.Int()); }))
        .Sorted(1003)
        .Closing();
    live.Action("SetCurrentTaskDone", "设置当前任务为完成状态",
                IfOpen(Christmas, [] { Christmas().SetCurrentTaskDone(); }))
        .Sorted(1004)
        .Closing();
    live.Action("GetAllAvailableReward", "领取所有可领取的奖励",
                IfOpen(Christmas, [] { Christmas().GetAllAvailableReward(); }))
        .Sorted(1005)
        .Closing();
    live.Action("GetAllAvailableRewardOnActivityEnd", "模拟活动结束后自动领奖",
                IfOpen(Christmas, [] { Christmas().GetAllAvailableRewardOnActivityEnd(true); }))
        .Sorted(1006)
        .Closing();
}

// --- passes and contests ---------------------------------------------------------------------------------------------

void ResetPass() {
    pass::Pass().Reset();
    for (int coin = int(ResourceId::BattlePassEventCoin); coin <= int(ResourceId::BattlePassEventCoin_12); ++coin)
        UserDataMoudule::SetRes(ResourceId(coin), 0);
}

void EnterPasses(OptionCategory live) {
    using pass::Pass;
    DebugOption& coins = live.Words("BattlePassExp", "指定战令币").Sorted(2005);
    live.Action("SetBattlePassExp", "设置战令币",
                IfOpen(Pass,
                       [&] {
                           UserDataMoudule::AddRes(Pass().EventCoinId(), coins.Int(), {ItemChangeReason::Debug});
                           Pass().EventCoinPurchasedSuccessfully(coins.Int());
                       }))
        .Sorted(2001)
        .Closing();
    live.Action("SetBattlePassSkipWillOpenAnnouncement", "设置战令跳过预热公告",
                [] { Pass().GetStorageActivityData().IsSkipWillOpenAnnouncement = true; })
        .Sorted(2002);
    live.Action("SetBattlePassSkipWillEndAnnouncement", "设置战令跳过即将结束公告",
                [] { Pass().GetStorageActivityData().IsSkipWillEndAnnouncement = true; })
        .Sorted(2003);
    live.Action("ResetBattlePass", "清空战令存档", ResetPass).Sorted(2004).Closing();
    live.Action("ResetContinuousPass", "清空连续闯关存档", [] { continuous_pass::Climb().Reset(); })
        .Sorted(110016)
        .Closing();
    live.Action("ResetDailyLoginMission", "重置每日登录闯关", [] { login_mission::Missions().Reset(); }).Closing();
    live.Action("IncreaseDialyLoginMissionWinCount", "增加1次每日登录闯关胜利次数",
                [] { login_mission::Missions().UpdateWinCount(1, false); });
}

void SetRaceScore(const Text& text) {
    std::optional<uint64_t> score = ParseULong(text);
    if (!score) throw Error(Format("\"{0}\" is no score", text));
    race::Race().SetRobotScore(0, *score);
    race::Race().GetExpressCompete2021Storage().TotalScore = *score;
}

void EnterContests(OptionCategory live) {
    using level_rush::Rush;
    DebugOption& progress = live.Words("LevelRushProgress", "指定LevelRush进度(0-30)").Within(0, 30);
    live.Action("SetLevelRushProgress", "设置LevelRush进度",
                [&] { Rush().GetStorageActivityData().Progress = progress.Int(); })
        .Closing();
    live.Action("ResetLevelRush", "重置LevelRush", [] { Rush().Reset(); }).Closing();
    live.Action("ResetExpressCompete", "重置快速竞赛", [] { race::Race().Reset(); }).Sorted(110018);
    DebugOption& score = live.Words("ExpressCompeteScore", "指定快速竞赛积分").Sorted(110019);
    live.Action("SetExpressCompeteScore", "设置快速竞赛积分", [&] { SetRaceScore(score.Value()); }).Sorted(110020);
}

// --- offers ----------------------------------------------------------------------------------------------------------

void EnterOffers(OptionCategory live) {
    using namespace bundles;
    EnterSetter(live, "SpecialBundleUserGroup", "特卖礼包分组ID", 0,
                [](int group) { SpecialBundle().GetStorageActivityData().UserGroup = group; });
    live.Action("ResetSpecialBundle", "重置特卖礼包", [] { SpecialBundle().Reset(); }).Closing();

    live.Action("OpenLuckyBundleMain", "打开LuckBundle主界面",
                [] { LuckyBundleModel::Instance().Debug_OpenLuckyBundle(); })
        .Sorted(4000)
        .Closing();
    live.Action("ResetLuckyBundle", "重置LuckBundle存档", [] { LuckyBundleModel::Instance().Reset(); }).Sorted(4001);
    live.Words("LuckyBundleId", "幸运礼包ID").Sorted(4002).WrittenBy([](const Text& id) {
        LuckyBundleModel::Instance().DebugLuckyBundleId = ParseInt(id).value_or(0);
        return id;
    });

    live.Action("ResetUpgradeBundle", "重置升级礼包存档", [] { MagicBox().Reset(); }).Sorted(5000).Closing();
    EnterSetter(
        live, "UpgradeBundleProgress", "升级礼包进度", 5001,
        [](int wins) { MagicBox().GetStorageActivityData().Progress = wins; }, 1);
    EnterSetter(
        live, "UpgradeBundleActivityConfigId", "升级礼包配置ID", 5003,
        [](int id) { MagicBox().Debug_SetUpgradeBundleActivityConfigId(id); }, 1001);

    live.Action("ResetStepBundle", "重置分步礼包存档", [] { Steps().Reset(); }).Sorted(7000).Closing();
    EnterSetter(
        live, "StepBundleActivityConfigId", "分步礼包配置ID", 7001,
        [](int id) { Steps().Debug_SetStepBundleActivityConfigId(id); }, 1001);
    live.Action("OpenStepBundle", "打开分步礼包", IfOpen(Steps, ContinuousBoxUIController::Open))
        .Sorted(7003)
        .Closing();

    live.Action("ResetLevelFailedBundle", "重置关后礼包存档", [] { LevelFailedBundleModel::Instance().Reset(); })
        .Sorted(11005);
    live.Action("ResetRemoveAd", "重置去广告", [] { RemoveAdModel::Instance().Reset(); }).Sorted(110017);
    live.Action("ResetSpecialCustomer", "清空特殊客人存档", [] { SpecialCustomerModel::Instance().Reset(); })
        .Sorted(110021);
}

// --- luck ------------------------------------------------------------------------------------------------------------

template <class Event, class Code>
void InEachOpen(std::initializer_list<Event*> events, Code change) {
    for (Event* event : events)
        if (event->IsActivityOpened()) change(*event);
}

void InEachOpenWheel(const Function<void(roulette::WheelEvent&)>& change) {
    InEachOpen<roulette::WheelEvent>({&roulette::NewRoulette(), &roulette::Roulette()}, change);
}

void InEachOpenBank(const Function<void(piggy_bank::PiggyBank&)>& change) {
    using namespace piggy_bank;
    InEachOpen<PiggyBank>({&PiggyBankActivityModel::Instance(), &PiggyBank2ActivityModel::Instance()}, change);
}

void EnterWheels(OptionCategory live) {
    using namespace roulette;
    live.Action("ResetRouletteDraw", "重置轮盘抽奖", [] { Roulette().Reset(), NewRoulette().Reset(); })
        .Sorted(8000)
        .Closing();
    EnterSetter(live, "RouletteDrawWeight", "轮盘抽奖权重", 8001,
                [](int weight) { InEachOpenWheel([=](WheelEvent& wheel) { wheel.Debug_Weight = weight; }); });
    DebugOption& spins = live.Words("RouletteDrawDebugCount", "指定轮盘抽奖次数").Sorted(8003);
    live.Action("PlayRouletteDraw10Count", "转盘活动多连抽",
                [&] {
                    InEachOpenWheel([&](WheelEvent& wheel) {
                        wheel.Debug_PlaySpinCount = spins.Int();
                        CommonGetRewardController::Open(wheel.Debug_OnSpin());
                    });
                })
        .Sorted(8004)
        .Closing();
    EnterSetter(live, "RouletteProgress", "轮盘抽奖进度", 8005, [](int progress) {
        NewRoulette().GetStorageActivityData().Progress = progress;
        NewRoulette().Refresh(RouletteDrawState(NewRoulette().IsFull()));
    });
    EnterSetter(
        live, "RouletteDrawNewActivityConfigId", "轮盘配置ID", 8007,
        [](int id) { NewRoulette().Debug_SetActivityConfigId(id); }, 1001);
}

void EnterLuck(OptionCategory live) {
    using dice_board::Board;
    using magic_hat::Hat;
    using piggy_bank::PiggyBank;
    live.Action("ResetMysteryBoxActivity", "清空神秘盒子活动", [] { mystery_box::Box().Reset(); });
    live.Action("IncreaseMagicHatWinCount", "增加1次魔法帽胜利次数", [] { Hat().UpdateWinCount(1, false); })
        .Sorted(1003);
    live.Action("ResetMagicHat", "重置魔法帽", [] { Hat().Reset(); }).Sorted(1003).Closing();
    live.Action("MagicHatRandom100", "魔法帽buff随机100次", IfOpen(Hat, [] { Hat().GetRandomBuffForGM(100); }))
        .Sorted(1003);

    live.Action("OpenFoodAdventure", "打开大富翁MainUI",
                IfOpen(Board, [] { dice_board::FoodAdventureMainController::Open(); }))
        .Sorted(11007)
        .Closing();
    live.Action("ResetFoodAdventure", "重置大富翁活动存档", [] { Board().Reset(); }).Sorted(11008).Closing();
    EnterSetter(live, "FoodAdventureRandom", "大富翁骰子数", 11009, [](int pips) { Board().DiceRandomNum = pips; });

    live.Action("ResetPiggy", "清空小猪活动存档", [] { InEachOpenBank([](PiggyBank& bank) { bank.Reset(); }); })
        .Sorted(110011)
        .Closing();
    EnterSetter(live, "PiggyBankUserGroup", "小猪分组ID", 110012, [](int group) {
        InEachOpenBank([=](PiggyBank& bank) { bank.GetStorageActivityData().UserGroup = group; });
    });
    EnterSetter(live, "PiggyBankDiamond", "小猪钻石", 110014,
                [](int gems) { InEachOpenBank([=](PiggyBank& bank) { bank.GetPiggyBankData().Diamond = gems; }); });
}

// --- presents and decorations ----------------------------------------------------------------------------------------

void EnterPresents(OptionCategory live) {
    using namespace back_reward;
    using exclusive_decoration::Exclusive;
    live.Action("ResetBackReward", "重置回归奖励", [] { Welcome().Reset(); }).Sorted(6000);
    live.Action("OpenBackReward", "打开回归奖励", [] { ReturnUIController::Open(BackRewardType::SiginIn); })
        .Sorted(6001)
        .Closing();
    live.Action("OpenBeginnerSignIn", "打开新手签到", UIBeginnerSignInController::Open).Sorted(10000).Closing();
    live.Action("ResetBeginnerSignIn", "重置新手签到", [] { BeginnerSignInModel::Instance().Reset(); })
        .Sorted(10001)
        .Closing();
    live.Action("ResetExclusiveDecoration", "重置专属装扮存档", [] { Exclusive().Reset(); }).Sorted(11000).Closing();
    EnterSetter(live, "ExclusiveDecorationProgress", "专属装扮进度", 11001,
                [](int progress) { Exclusive().SetTaskProgress(progress); });
    EnterSetter(live, "ExclusiveDecorationTaskId", "专属装扮taskId", 11003, [](int id) { Exclusive().SetTaskId(id); });
    live.Action("ResetDecorationShop", "重置装扮返场存档", [] { decoration_shop::Shop().Reset(); }).Sorted(11006);
}

}  // namespace

void EnterEventOptions(DebugOptions& options) {
    OptionCategory live = options.Category("活动");
    for (auto enter : {EnterSeasonDays, EnterHolidays, EnterPasses, EnterContests, EnterOffers, EnterWheels, EnterLuck,
                       EnterPresents})
        enter(live);
    live.Action("RequestActivityInfosFromServer", "请求活动数据",
                [] { ActivityModel::Instance().RequestActivityInfosFromServer(); })
        .Sorted(99999);
    EnterChristmas(options.Category("圣诞活动"));
}

}  // namespace debug
