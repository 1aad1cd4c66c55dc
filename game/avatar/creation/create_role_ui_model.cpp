/*
 * Keeps the main role in step with the save, and leads the window from page to page. A saved
 * CreatedTime other than 0 means that a figure exists; the default figure and the one from the
 * window both set it and end in LoadMainRoleIfExist. The window answers OpenWindow by handing over
 * its pages, the Switch methods move among them, and CreateRole saves the result, closes the
 * window and calls back.
 */
#include "game/avatar/creation/create_role_ui_model.h"

#include "game/avatar/creation/create_role_ui_controller.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/config/time_conversions.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/framework/player_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/ui_manager.h"

namespace avatar {

static StorageRole& SavedRole() { return GetStorage<StorageGlobal>().Role; }

CreateRoleUIModel::CreateRoleUIModel() {
    EventDispatcher::Instance().AddEventListener(EventEnum::LOGIN_STATE_CHANGED, this,
                                                 &CreateRoleUIModel::UpdatePlayerId);
}

void CreateRoleUIModel::UpdatePlayerId() {
    const Text& playerId = *SavedRole().PlayerId;
    // Only an empty id or "0" is replaced, so an id once filled in stays through later logins.
    if (playerId.IsEmpty() || playerId == "0") SavedRole().PlayerId = ToText(*GetStorage<StorageCommon>().PlayerId);
}

// --- the main role ---------------------------------------------------------------------------------------------------

void CreateRoleUIModel::LoadMainRoleIfExist() {
    RoleManager& roles = RoleManager::Instance();
    bool exists = SavedRole().CreatedTime != 0;
    Ref<Role> main = roles.GetMainRole();
    // Kept only if the save still reads the same. Otherwise it is destroyed, and a save without a
    // figure leaves none.
    if (main && exists && main->dataJson == roles.ConvertDataToJson(SavedRole())) return;
    if (main) main->Destroy(true);
    if (exists) CreateRoleImpl();
    // Swept last, so the new role can still take over a skin that the old one gave back.
    DollCache::Instance().OnUpdate();
}

void CreateRoleUIModel::LoadOrCreateMainRole() {
    if (SavedRole().CreatedTime == 0) SavedRole().CreatedTime = CommonUtils::GetTimeStamp();
    LoadMainRoleIfExist();
}

void CreateRoleUIModel::CreateRoleImpl() {
    if (SavedRole().Gender == 0) SavedRole().Gender = int(RoleManager::RoleGender::femal);
    UpdatePlayerId();
    RoleManager::Instance().SetMainRole(RoleManager::Instance().CreateRole({}, &SavedRole()));
}

// --- the window ------------------------------------------------------------------------------------------------------

void CreateRoleUIModel::OpenWindow(Function<void(bool)> onEnd) {
    endCallback = std::move(onEnd);
    UIManager::OpenWindow<CreateRoleUIController>("DressUI/CreateRoleUI");
}

void CreateRoleUIModel::SetPages(List<Ref<CreateRoleSubPage>> pagesInOrder) {
    pages = std::move(pagesInOrder);
    currentStage = -1;
    if (!pages.empty()) SetStage(0);
}

void CreateRoleUIModel::SetStage(int stage) {
    // Hiding detaches the shared figure, so after ShowPage(true) it would strip the new page.
    // Reset precedes the showing, as the appearance page takes up its figure there.
    if (currentStage >= 0) pages[currentStage]->ShowPage(false);
    currentStage = stage;
    pages[stage]->Reset();
    pages[stage]->ShowPage(true);
}

void CreateRoleUIModel::SwitchNext() {
    // With three pages, stage 0 goes to 1 and 1 to 2; from 2 the figure is made.
    if (currentStage + 1 < pages.size())
        SetStage(currentStage + 1);
    else
        CreateRole(DefaultName);
}

void CreateRoleUIModel::SwitchPrev() {
    if (currentStage > 0) SetStage(currentStage - 1);
}

void CreateRoleUIModel::CreateRole(const Text& name) {
    SavedRole().CreatedTime = CommonUtils::GetTimeStamp();
    SavedRole().Gender = int(selectGender);
    PlayerManager::Instance().SetPlayerName(name);
    // The wardrobe has to be in the save before LoadMainRoleIfExist builds from it, and before
    // closing the window destroys the candidate.
    if (Ref<Role> dressed = std::exchange(selectRole, nullptr)) dressed->CopyWardrobeTo(SavedRole());
    LoadMainRoleIfExist();
    UIManager::CloseWindow<CreateRoleUIController>();
    // Emptied before the call, so a callback that opens the window again keeps its new one.
    std::exchange(endCallback, {})(true);
}

}  // namespace avatar
