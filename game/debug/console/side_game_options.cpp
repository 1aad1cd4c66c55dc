// The console's options for the merge game, the second game and its puzzle.
#include "engine/base/numbers.h"
#include "game/core/debug_util.h"
#include "game/debug/console/debug_options.h"
#include "game/framework/my_main.h"
#include "game/merge/debug/debug_console_options.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"

namespace debug {

namespace {

using second_game::BrenvikEntryModel;
using second_game::BrenvikEnv;
using second_game::BrenvikItem;
using second_game::SevenSignModel;

constexpr int SecondsOfADay = 86'400;
constexpr const char* SaveIsNotReady = "存档未就绪";

// Gives null until the storage manager is ready, and doesn't ask BrenvikEnv for the save before
// then. Callers have to test the result, since the console can be used that early.
StorageBrenvik* BrenvikSave() { return StorageManager::Instance().Inited() ? &BrenvikEnv::Save() : nullptr; }

bool IsInState(FsmStateType type) { return MyMain::myGame().Fsm.CurrentType() == type; }

void ReloadBrenvikHomeIfIn() {
    // An open home is reloaded so that it shows the changed save. In other states there is nothing
    // to redraw, and the call does nothing.
    if (IsInState(FsmStateType::BrenvikHome)) BrenvikEntryModel::ReloadBrenvikHome();
}

Function<void()> ChangingLobby(void (*change)(StorageBrenvik&)) {
    return [change] {
        // An unready save skips the change without a message, but the reload is still tried. The
        // functions passed in can thus count on a save that exists.
        if (BrenvikSave()) change(*BrenvikSave());
        ReloadBrenvikHomeIfIn();
    };
}

void SetTessartProgress(int level) {
    StorageBrenvik* save = BrenvikSave();
    if (!save) return DebugUtil::LogError("[Debug] Brenvik 存档未就绪，改不了关卡进度");
    save->MainLevelId = level;
    // The highest level reached is set along with the current one, so a jump back from 30 to 12
    // lowers both to 12. The counters and the playing flag below belong to the level left behind
    // and are reset with it.
    save->MaxArrivedLevelId = level;
    save->FailCount = 0;
    save->WinCounter = 0;
    save->IsPlaying = false;
    DebugUtil::Log("[Debug] Tessart 关卡进度改为第 {0} 关", level);
    // From inside a puzzle the way leads back to the home, because the running level no longer
    // matches the save. Elsewhere only an open home is reloaded.
    if (IsInState(FsmStateType::Tessart)) return BrenvikEntryModel::BackToBrenvikHome();
    ReloadBrenvikHomeIfIn();
}

void EnterPuzzleLevels(OptionCategory levels) {
    levels
        .Reading("tessartProgress", "当前进度",
                 [] {
                     // Wrapped in Text because both returns of the lambda must have the same type.
                     if (!BrenvikSave()) return Text(SaveIsNotReady);
                     return Format("第 {0} 关（最高到达 {1}，本关失败 {2} 次）", BrenvikEnv::GetCurrentMainLevel(),
                                   BrenvikEnv::GetMaxArrivedLevel(), *BrenvikSave()->FailCount);
                 })
        .Sorted(1);
    DebugOption& level = levels.Number("tessartLevel", "关卡号").Sorted(2);
    level.ReadBy(
        [&] { return level.value != "0" || !BrenvikSave() ? level.value : ToText(BrenvikEnv::GetCurrentMainLevel()); });
    // Levels start at 1, so "0" and "-5" both become "1". This also keeps a typed number from
    // being taken for the untouched "0" above.
    level.WrittenBy([](const Text& number) { return ToText(std::max(WholeNumber(number), 1)); });
    levels.Action("setTessartProgress", "设为当前进度", [&] { SetTessartProgress(level.Int()); }).Sorted(3).Closing();
    levels
        .Action("enterTessart", "进入该关（不改进度）",
                [&] {
                    // A level can't be entered from within another one: the tester gets a warning
                    // and has to return to the home first. The saved progress isn't written here.
                    if (IsInState(FsmStateType::Tessart))
                        return DebugUtil::LogWarning("[Debug] 已在局内：先回大厅再进");
                    BrenvikEntryModel::EnterLevel(level.Int());
                })
        .Sorted(4)
        .Closing();
    levels
        .Action("clearTessartObstacleIntro", "清新障碍介绍记录",
                [] {
                    if (BrenvikSave()) BrenvikSave()->TessartIntroducedObstacles.Clear();
                })
        .Sorted(5);
    levels
        .Action("clearBrenvikGuide", "清大厅引导记录(重进大厅生效)",
                [] {
                    if (BrenvikSave()) BrenvikSave()->ClearGuidanceRecords();
                })
        .Sorted(6);
}

void AddTessartItem(int itemId, int count) {
    if (!BrenvikSave()) return DebugUtil::LogError("[Debug] Brenvik 存档未就绪，加不了");
    BrenvikItem::Add(itemId, count, "Debug");
    // Listeners are told after the item has been added, so that they find the new count when they
    // look.
    second_game::BrenvikCurrency::NotifyCurrencyChanged(itemId);
}

void EnterPuzzleCoins(OptionCategory coins) {
    coins.Reading("tessartCoin", "当前金币", [] {
        return BrenvikSave() ? ToText(BrenvikItem::GetCount(BrenvikItem::Coin)) : Text(SaveIsNotReady);
    });
    coins.Action("tessartAddCoin1K", "金币 +1000", [] { AddTessartItem(BrenvikItem::Coin, 1000); });
    coins.Action("tessartAddCoin10K", "金币 +1万", [] { AddTessartItem(BrenvikItem::Coin, 10'000); });
    coins.Action("tessartClearCoin", "金币清零", [] {
        // Pays out exactly what is there: with 1,500 coins the cost is 1,500 and 0 remain.
        if (BrenvikSave()) BrenvikItem::Cost(BrenvikItem::Coin, BrenvikItem::GetCount(BrenvikItem::Coin), "Debug");
    });
    coins.Action("tessartAddProps", "局内道具各 +10", [] {
        // Goes through AddTessartItem for each prop, so with no save ready the error is logged
        // once per prop.
        for (int itemId : BrenvikItem::AllProps) AddTessartItem(itemId, 10);
    });
}

void PassSignInDay() {
    StorageBrenvik* save = BrenvikSave();
    // An unlock time of 0 or less means that the sign-in has never popped up, so there is no day
    // to move.
    if (!save || save->SevenSignUnlockPop <= 0) return;
    // The days are counted from the unlock time, in seconds. Moving it from 1,000,000 to 913,600
    // makes the sign-in one day older without touching the clock. The refresh comes after both
    // fields are changed, and the reload after the refresh, so that the home shows the result.
    save->SevenSignUnlockPop = save->SevenSignUnlockPop - SecondsOfADay;
    save->SevenSignDayPop = 0;
    SevenSignModel::TryRefreshStorages();
    ReloadBrenvikHomeIfIn();
}

void EnterLobbyOffers(OptionCategory offers) {
    offers.Reading("signState", "签到：当前", [] {
        if (!BrenvikSave() || SevenSignModel::UnlockPop() <= 0) return Text("未解锁/未弹过");
        // GetDays counts from 0, so the day of the unlock is shown as day 1.
        return Format("第 {0} 天，今天{1}", SevenSignModel::GetDays() + 1,
                      SevenSignModel::IsTodayClaimed() ? "已领" : "未领");
    });
    offers.Action("signClearToday", "签到：清今天的领取",
                  ChangingLobby([](StorageBrenvik& save) { save.SevenSignClaimedDays.Clear(); }));
    offers.Action("signNextDay", "签到：天数 +1（解锁日往前挪一天）", PassSignInDay);
    offers.Action("signReset", "签到：重置（回到未弹过、第 1 天）", ChangingLobby([](StorageBrenvik& save) {
                      // With the unlock time at 0, "signState" reports that nothing has popped up
                      // yet, and "signNextDay" has no effect until it is set again.
                      save.SevenSignUnlockPop = 0;
                      save.SevenSignDayPop = 0;
                      save.SevenSignClaimedDays.Clear();
                  }));
    offers.Action("iceBreakResetPop", "破冰：清今日弹出次数与冷却", ChangingLobby([](StorageBrenvik& save) {
                      save.IceBreakTodayPopTimes = 0;
                      save.IceBreakNextPopMs = 0;
                  }));
}

void OpenMerge() {
    // While the activity is closed nothing is opened; its kind is looked up only after this check.
    if (merge::Activity().IsActivityOpened())
        ActivityModel::Instance().Kinds.Get(merge::Activity().ActivityType).openMainWindow();
}

void EnterMerge(OptionCategory board) {
    DebugOption& item = board.Number("AddMergeId", "mergeId");
    // Only puts the id into Debug_Output; nothing is placed on a board here.
    board.Action("AddMergeItem", "增加merge元素", [&] { merge::Activity().Debug_Output = item.Int(); });
    board.Action("ClearMerge", "清空Merge存档", [] { merge::Activity().Reset(); });
    board.Action("OpenMerge", "打开Merge", OpenMerge).Closing();
}

void EnterSwitch(OptionCategory category, const Text& name, bool (*read)(), void (*write)(bool)) {
    category.Switch(name, name).ReadBy([read] { return ToText(int(read())); }).WrittenBy([write](const Text& isOn) {
        // A switch arrives as text, and its number becomes the flag: "0" is off and "1" is on.
        // Both functions are plain pointers, copied into the option's closures.
        write(WholeNumber(isOn));
        return isOn;
    });
}

template <class Value>
void EnterSavedNumber(OptionCategory category, const Text& name, SavedNow<Value>& (*number)()) {
    category.Words(name, name).ReadBy([number] { return ToText(*number()); }).WrittenBy([number](const Text& text) {
        // Text that isn't a number saves 0. For a whole-number Value the fraction is cut off, so
        // "2.7" saves 2. The accessor is called anew for each read and write, so no reference into
        // the save is kept between them.
        number() = Value(ParseDouble(text).value_or(0));
        return text;
    });
}

void EnterMergeTuning(OptionCategory tuning) {
    using Groups = merge::KD4::DebugConsoleOptions;
    // Wraps a reading so that it is asked only while the merge activity is open, and shows "-"
    // otherwise. The check is made at each reading, not once on entry.
    auto whileOpen = [](Text (*read)()) {
        return [read] { return merge::Activity().IsActivityOpened() ? read() : Text("-"); };
    };
    tuning.Reading("PlatformGroup", "PlatformGroup", [] { return ToText(Groups::PlatformGroup()); });
    EnterSwitch(tuning, "Country", Groups::Country, Groups::SetCountry);
    EnterSwitch(tuning, "IsIos", Groups::IsIos, Groups::SetIsIos);
    // The plus turns the lambda into a function pointer, without which the compiler couldn't
    // deduce Value. The return type needs its "&" too: a copy would leave the save unchanged on
    // writing.
    EnterSavedNumber(tuning, "UserGroup", +[]() -> auto& { return merge::MergeHome().AdData.UserGroup; });
    EnterSavedNumber(tuning, "SubUserGroup", +[]() -> auto& { return merge::MergeHome().AdData.SubUserGroup; });
    EnterSavedNumber(tuning, "PayMaxAmount", +[]() -> auto& { return merge::MergeHome().PayMaxAmount; });
    tuning.Reading("DifficultyInfo", "DifficultyInfo", whileOpen(Groups::DifficultyInfo));
    tuning.Reading("ProductInfo", "ProductInfo", whileOpen(Groups::ProductInfo));
    EnterSwitch(tuning, "DebugModule", Groups::DebugModule, Groups::SetDebugModule);
}

}  // namespace

void EnterSideGameOptions(DebugOptions& options) {
    EnterMerge(options.Category("Merge"));
    EnterMergeTuning(options.Category(merge::KD4::DebugConsoleOptions::Dynamic));
    EnterPuzzleLevels(options.Category("Tessart 关卡"));
    EnterPuzzleCoins(options.Category("Tessart 货币"));
    EnterLobbyOffers(options.Category("Tessart 签到/破冰"));
}

}  // namespace debug
