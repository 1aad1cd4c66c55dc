// Where the player's figure comes from: out of the save, as the default one, or out of a window of three pages in which
// he makes it. The game doesn't lead to that window.
#pragma once

#include "game/avatar/role/role_manager.h"

namespace avatar {

class CreateRoleSubPage;

class CreateRoleUIModel : public Singleton<CreateRoleUIModel> {
public:
    static constexpr const char* DefaultName = "Player";

    CreateRoleUIModel();

    // Shows nothing, and says that no figure was made.
    void Open(Function<void(bool)> callback, bool /*createDefaultWithoutUI*/) { callback(false); }
    // Makes the saved figure the main role, anew if the save has changed under it.
    void LoadMainRoleIfExist();
    // A player who has none gets the default one, and keeps his name.
    void LoadOrCreateMainRole();

    // --- The window ---

    RoleManager::RoleGender selectGender = RoleManager::RoleGender::femal;
    Ref<Role> selectRole;

    // Calls back with true when a figure has been made.
    void OpenWindow(Function<void(bool)> onEnd);
    // Told by the window, which owns them. No pages: it has closed.
    void SetPages(List<Ref<CreateRoleSubPage>> pagesInOrder);
    int stage() const { return currentStage; }
    // After the last page the figure is made, with the default name.
    void SwitchNext();
    void SwitchPrev();
    void CreateRole(const Text& name);

private:
    void SetStage(int stage);
    void UpdatePlayerId();
    void CreateRoleImpl();

    List<Ref<CreateRoleSubPage>> pages;
    int currentStage = -1;
    Function<void(bool)> endCallback;
};

}  // namespace avatar
