/*
 * Turns a command's name into a function of two numbers: Find looks it up, and its caller runs it.
 * The commands keep no state here; they act on the owners of the game's state, which are
 * singletons and the save.
 */
#include "game/debug/menus/debug_cmd_execute.h"

#include "engine/base/numbers.h"
#include "engine/scene/application.h"
#include "game/debug/common_tools.h"
#include "game/framework/scene/render_texture_factory.h"
#include "game/framework/systems/notification_subsystem.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/popup_sub_system.h"
#include "game/store/store_ui_model.h"
#include "game/ui/camera_manager.h"

namespace debug::DebugCmdExecute {

void QiutApp() { Application::Current().Quit(); }

// Energy has its own model, and boosts are kept in the cook save under their number as text; the
// remaining resources go through UserDataMoudule, and only for them are the bars told here. The
// range test relies on the order of the ResourceId enumerators: whatever stands from SupperCook to
// AutoServe counts as a boost.
void SetUserRes(ResourceId resourceId, int count) {
    if (resourceId == ResourceId::Energy) {
        EnergyModel::Instance().SetEnergy(count);
    } else if (resourceId >= ResourceId::SupperCook && resourceId <= ResourceId::AutoServe) {
        GetStorage<StorageCook>().BoostsData.Set(ToText(int(resourceId)), count);
    } else {
        UserDataMoudule::SetRes(resourceId, count);
        TellBars({resourceId});
    }
}

Task<> ClearStorage() {
    // The local save is cleared only once the server's part is done; if that throws, it stays as
    // it is.
    co_await ClearSaveOnServer();
    StorageManager::Instance().ClearAll();
}

static void SetRenderTextureAntiAliasing(int level, int) {
    RenderTextureFactory::Instance().SetAntiAliasing(level);
    CameraManager::ReRenderAll();
}

Command Find(TextView name) {
    // None of the lambdas captures anything, so each converts to the plain function pointer
    // Command.
    const std::pair<TextView, Command> commands[] = {
        {"QiutApp", [](int, int) { QiutApp(); }},
        {"SetUserCoin", [](int count, int) { SetUserRes(ResourceId::Coin, count); }},
        {"SetUserEnergy", [](int count, int) { SetUserRes(ResourceId::Energy, count); }},
        {"SetUserRes", [](int id, int count) { SetUserRes(ResourceId(id), count); }},
        {"ClearStorage", [](int, int) { ClearStorage(); }},
        {"ClearPopupInterval", [](int, int) { PopupSubSystem::Instance().ClearPopupIntervalTime(); }},
        {"PurchaseProduct", [](int shopId, int) { StoreUIModel::Instance().Purchase(shopId, {}); }},
        {"SetRenderTextureAntiAliasing", SetRenderTextureAntiAliasing},
        {"SendNotification", [](int, int) { NotificationSubsystem::Instance().CreateLocalNotification(5); }},
    };
    for (auto [known, command] : commands)
        if (known == name) return command;
    return nullptr;
}

}  // namespace debug::DebugCmdExecute
