/*
 * Static readers and setters for a developer's console, with no state of their own. Country and
 * platform are written straight into the player's common save, the table rows come from the ad
 * configuration, and the debug switch lives in the task module.
 */
#include "game/merge/debug/debug_console_options.h"

#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/cards/merge_task_tips_controller.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace merge::KD4 {

constexpr const char* NoSuchRow = "无信息";

int DebugConsoleOptions::PlatformGroup() { return AdConfigHandle::GetPlatformGroup(); }
bool DebugConsoleOptions::Country() { return ToUpper(*GetStorage<StorageCommon>().Country) == "US"; }
// This overwrites the country in the save. "NoUS" merely has to differ from "US", which Country
// compares without regard to case.
void DebugConsoleOptions::SetCountry(bool isUs) { GetStorage<StorageCommon>().Country = isUs ? "US" : "NoUS"; }
// 0 stands for iOS; every other value reads as not iOS.
bool DebugConsoleOptions::IsIos() { return GetStorage<StorageCommon>().Platform == 0; }
void DebugConsoleOptions::SetIsIos(bool isIos) { GetStorage<StorageCommon>().Platform = isIos ? 0 : 1; }

static Text Tabbed(const List<int>& values) {
    Text line = "";
    for (int value : values) line = line + Format("{0}\t\t", value);
    return line;
}

Text DebugConsoleOptions::DifficultyInfo() {
    std::optional<Ad::Difficulty> row = AdConfigHandle::GetDifficulty();
    if (!row) return NoSuchRow;
    return Format("Id: \t{0}\nLevel: \t{1}\nChange: \t{2}", row->Id, Tabbed(row->ItemLevel), Tabbed(row->ItemChange));
}

Text DebugConsoleOptions::ProductInfo() {
    std::optional<Ad::Production> row = AdConfigHandle::GetProduction();
    // Both branches of the conditional need one type, hence the explicit Text.
    return row ? Format("Id: \t{0}\nChange: \t{1}", row->Id, row->StarLevel) : Text(NoSuchRow);
}

bool DebugConsoleOptions::DebugModule() { return Engine::Current().isDevelopment && TaskModule().OpenDebugModule; }

void DebugConsoleOptions::SetDebugModule(bool on) {
    if (!Engine::Current().isDevelopment) return;
    TaskModule().OpenDebugModule = on;
    // The cards may not be there; the switch is kept all the same.
    if (Ref<MergeTaskTipsController> cards = MergeTaskTipsController::Instance()) cards->RefreshDebugModule();
}

}  // namespace merge::KD4
