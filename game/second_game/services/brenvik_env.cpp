/*
 * Answers the second game's questions about time, the player, his groups and his levels. Time
 * comes from the server or the device, the player's facts from StorageCommon, and progress from
 * StorageBrenvik, which the level methods also write. The groups and the ice-break rows come from
 * config files, are read when first asked for, and then stay in the singleton. A later change of
 * those files is therefore not seen once a value is held.
 */
#include "game/second_game/services/brenvik_env.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/brenvik_res.h"

namespace second_game {

// Returns the storage itself, not a copy: what is assigned through Save() changes the player's
// progress at once.
StorageBrenvik& StorageBundle::Brenvik() { return GetStorage<StorageBrenvik>(); }

// --- time ------------------------------------------------------------------------------------------------------------

bool BrenvikEnv::IsTimestampVerified() { return APIManager::Instance().GetServerTime() > 0; }

// The clock can change between two calls, when the server's time becomes known, so a difference of
// two results may jump or even be negative. IsTimestampVerified tells which clock is in use.
int64_t BrenvikEnv::GetCurrentTimestampMs() {
    int64_t serverMs = int64_t(APIManager::Instance().GetServerTime());
    return serverMs > 0 ? serverMs : Engine::Current().wallClock.UtcMs();
}

int64_t BrenvikEnv::GetInstallAtTimestamp() { return int64_t(GetStorage<StorageCommon>().InstalledAt / SecondMs); }

// Before the first visit the result moves on with the clock, so it must not be kept as a fixed
// start.
int64_t BrenvikEnv::GetBrenvikStartTimestamp() {
    int64_t firstMs = Save().FirstBrenvikEnterMs;
    return firstMs > 0 ? firstMs / SecondMs : GetCurrentTimestamp();
}

// --- the player ------------------------------------------------------------------------------------------------------

int BrenvikEnv::GetCampaignTypeCode() { return GetStorage<StorageCommon>().CampaignTypeCode; }

Text BrenvikEnv::GetPlayerIdText() {
    uint64_t id = GetStorage<StorageCommon>().PlayerId;
    return id ? Format("ID:{0}", id) : "";
}

Map<Text, Text> BrenvikEnv::GetAbtests() {
    Map<Text, Text> tests;
    for (const auto& [test, group] : GetStorage<StorageCommon>().Abtests) tests[test] = group;
    return tests;
}

// --- his groups ------------------------------------------------------------------------------------------------------

static int ReadLocalFallbackGroup(TextView path, TextView fieldName) {
    Text text = LoadConfigText(path), error;
    if (text.IsEmpty()) return 0;
    Json file = Json::Parse(text, &error);
    if (file.IsNone()) DebugUtil::LogError("[Brenvik] 读 {0} 的兜底组失败：{1}", path, error);
    // Takes the first row of "mapping" alone: with [{"shopListId": 3}, {"shopListId": 7}] the
    // group is 3. Callers treat anything below 1 as not found.
    return int(file["mapping"][0][fieldName].AsInt());
}

int BrenvikEnv::GetShopGroup() {
    constexpr int UsualGroup = 100;
    std::optional<int>& group = Instance().shopGroup;
    if (!group) group = ReadLocalFallbackGroup(BrenvikResPath::PlayerGroupShop, "shopListId");
    if (*group >= 1) return *group;
    DebugUtil::LogError("[Brenvik] shopgroup 的 mapping 读不到，商城分组回落 100 —— 请检查该表是否已随配置导出");
    // The usual group is stored as well as returned, so the next call leaves at the check above,
    // and the error is logged once.
    return *(group = UsualGroup);
}

// Unlike the shop's group this has no substitute: a 0 is kept, and means that the offer doesn't
// appear.
int BrenvikEnv::GetNewIceBreakGroup() {
    std::optional<int>& group = Instance().iceBreakGroup;
    if (group) return *group;
    group = ReadLocalFallbackGroup(BrenvikResPath::PlayerGroupNewIceBreak, "NewIceBreakGroupId");
    if (*group < 1) DebugUtil::LogError("[Brenvik] newicebreak 的 mapping 读不到，破冰礼包将不出现");
    return *group;
}

const List<NewIceBreak>& BrenvikEnv::GetNewIceBreakConfigs() {
    List<NewIceBreak>& rows = Instance().iceBreakRows;
    // An empty list counts as not read yet, so a failed read is tried again at the next call. Once
    // filled, the list is left alone here, which keeps the row pointers of GetNewIceBreakConfig
    // valid.
    if (!rows.empty()) return rows;
    Text text = LoadConfigText(BrenvikResPath::PlayerGroupNewIceBreak), error;
    if (!text.IsEmpty() && !ReadJson(text, rows, {.anyCase = true, .member = "newicebreak"}, &error))
        DebugUtil::LogError("[Brenvik] 读 newicebreak 行表失败：{0}", error);
    if (rows.empty()) DebugUtil::LogError("[Brenvik] newicebreak 的行表读不到，破冰礼包将不出现");
    return rows;
}

const NewIceBreak* BrenvikEnv::GetNewIceBreakConfig() {
    int group = GetNewIceBreakGroup();
    if (group < 1) return nullptr;
    for (const NewIceBreak& row : GetNewIceBreakConfigs())
        if (row.groupId == group) return &row;
    return nullptr;
}

// --- levels ----------------------------------------------------------------------------------------------------------

void BrenvikEnv::SetCurrentMainLevel(int levelId) {
    Save().MainLevelId = levelId;
    // The highest level only rises: after 12, setting 5 makes 5 the current level and leaves 12
    // here.
    if (Save().MaxArrivedLevelId < levelId) Save().MaxArrivedLevelId = levelId;
}

bool BrenvikEnv::InNewbieStreak(int mainLevel) {
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    // The limit itself is outside: with 20, level 19 is in the streak and level 20 is not.
    return global && mainLevel < global->ContinueToNextLevelLimitation;
}

void BrenvikEnv::CountLevelProgress() {
    // Starts from the getter, not the saved field, because the getter makes at least 1 of it. A
    // new save holding 0 thus goes to level 2.
    SetCurrentMainLevel(GetCurrentMainLevel() + 1);
    Save().FailCount = 0;
}

void BrenvikEnv::OnEnterLevel() {
    StorageBrenvik& save = Save();
    int64_t now = GetCurrentTimestamp();
    // Must come before the new time is stored, as it compares with the previous entry. The first
    // entry of a day gives 0, the third gives 2.
    save.EnterLvNumByDay = BrenvikTime::IsSameDay(save.MainLevelEnterTs, now) ? save.EnterLvNumByDay + 1 : 0;
    save.MainLevelEnterTs = now;
    save.UseItemTs = 0;
}

int BrenvikEnv::GetUnlockPropId() {
    using enum ItemDefine;
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    if (!global) return 0;
    const std::pair<ItemDefine, int> unlocks[] = {{InGameAddOneSlot, global->AddOneSlotUnlockLevel},
                                                  {InGameMagnet, global->MagnetUnlockLevel},
                                                  {InGameBroom, global->BroomUnlockLevel},
                                                  {InGameWind, global->WindUnlockLevel}};
    // The level must match exactly, so a prop not shown at its level isn't offered later. If two
    // share a level, the earlier in the list comes first, and the other once that one is in
    // UnlockedProps.
    for (auto [prop, level] : unlocks)
        if (IsAtLevel(level) && !Save().UnlockedProps.Contains(int(prop))) return int(prop);
    return 0;
}

}  // namespace second_game
