// How this room is tied into those below it.
#include "game/net/login_state.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace save {

void EnterFeature() {
    LoginState::PurchaseGroup.Enter([]() -> std::optional<int> {
        if (!StorageManager::Instance().Inited()) return std::nullopt;
        return GetStorage<StorageCommon>().AdsPredictUserGroup;
    });
}

}  // namespace save
