/*
 * Runs the profile window with its head cells, and a separate plain rename window. The profile
 * builds one cell for each head; a tap on an unlocked one stores the choice in PlayerManager and
 * sends Role_Head_Icon_Update, on which each cell redraws its own marks. A name typed there passes
 * the word filter and goes to PlayerManager, while the rename window writes it straight into the
 * save.
 */
#include "game/services/settings/choose_head_icon_controller.h"

#include "engine/assets/template.h"
#include "game/config/global_template_path.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/bad_word_filter_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/settings/common_set_controller.h"
#include "game/ui/home_screen.h"
#include "game/ui/ui_manager.h"

namespace services {

void ShowHeadIcon(Ref<Image> image, const TablePlayerHead& head) {
    Ref<Sprite> sprite = PlayerManager::Instance().LoadHeadIcon(head.Icon);
    if (!sprite) return PlayerManager::Instance().Log("sprite == null , Icon = " + head.Icon);
    image->sprite = sprite;
}

// --- a head ----------------------------------------------------------------------------------------------------------

void HeadIconCellItem::Created() {
    view.Bind(node);
    OnClick(view.icon.Its<Button>(), this, &HeadIconCellItem::OnIconClick);
    // Every cell listens, not just the tapped one, because the head chosen before must lose its
    // frame too.
    EventDispatcher::Instance().AddEventListener(EventEnum::Role_Head_Icon_Update, this,
                                                 [this](const BaseEvent& event) {
                                                     if (!event.datas.empty()) UpdateStatus();
                                                 });
}

// Needs the view that Created has bound. The lock is set only here; UpdateStatus leaves it alone.
void HeadIconCellItem::Init(const TablePlayerHead& row) {
    head = row;
    node->SetName(row.Icon);
    ShowHeadIcon(view.icon, row);
    view.lock->SetActive(!PlayerManager::Instance().IsHeadUnlock(row.id));
    UpdateStatus();
}

void HeadIconCellItem::UpdateStatus() {
    view.selected->SetActive(PlayerManager::Instance().CurrentHeadConfig().id == head.id);
    view.isNew->SetActive(PlayerManager::Instance().IsHeadRedPointExist(head.id));
}

void HeadIconCellItem::OnIconClick() {
    PlayerManager& player = PlayerManager::Instance();
    // Asked anew at each tap rather than read from the lock icon.
    if (!player.IsHeadUnlock(head.id))
        return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_setting_profile_setting_tip_lock",
                                                            node->GetAbove<UIWindow>()->node);
    // Must come before the event: the listeners read CurrentHeadConfig, and would otherwise draw
    // the old head again.
    player.SetCurrentHeadConfig(head);
    // The id has to go along, since listeners here and in the settings ignore this event when it
    // carries no data.
    EventDispatcher::Instance().DispatchEvent(EventEnum::Role_Head_Icon_Update, {head.id});
    player.Log(Format("点击更换头像， configId ={0}", head.id));
}

// --- the profile -----------------------------------------------------------------------------------------------------

void ChooseHeadIconController::Open() {
    UIManager::OpenWindow<ChooseHeadIconController>(GlobalTemplatePath::ChooseHeadIconPanel);
}

void ChooseHeadIconController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &UIWindow::Disappear);
    BindEvent(view.confirm, &ChooseHeadIconController::OnRenameClicked);
    view.name->SetValue(PlayerManager::Instance().PlayerName());
    BuildCells(view.heads);
}

void ChooseHeadIconController::BuildCells(Ref<Node> contentRoot) {
    PlayerManager& player = PlayerManager::Instance();
    List<TablePlayerHead> heads = player.PlayerHeadConfigList();
    // The key is the pair (locked, id), and false sorts before true. With 1 locked and 2 and 3
    // unlocked, the order is 2, 3, 1.
    std::ranges::sort(heads, {},
                      [&](const TablePlayerHead& head) { return std::pair(!player.IsHeadUnlock(head.id), head.id); });
    for (const TablePlayerHead& head : heads)
        CreateFromTemplate(PlayerManager::CellPath, contentRoot)->Add<HeadIconCellItem>()->Init(head);
    // Stays after the loop: Init reads the red points, and clearing them earlier would leave no
    // cell marked as new. The next UpdateStatus reads them again, so the marks go with the first
    // change of head.
    player.UpdateAllUnlockedRedpoint(false);
}

void ChooseHeadIconController::OnRenameClicked() {
    // A refused name returns before anything is saved. The window stays open either way, so the
    // player can type another.
    if (BadWordFilterManager::Instance().CensorText(view.name->Value()))
        return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_setting_name_setting_tip_warning", node);
    HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_setting_name_setting_finish", node);
    PlayerManager::Instance().SetPlayerName(view.name->Value());
}

// --- the plain rename ------------------------------------------------------------------------------------------------

void UIRenameController::Open() { UIManager::OpenWindow<UIRenameController>("UICommon/UiRename"); }

void UIRenameController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.finish, &UIRenameController::onFinishedClick);
}

void UIRenameController::onFinishedClick() {
    GetStorage<StorageGlobal>().Role.RoleName = view.name->Value();
    // Null when the settings aren't open; the name is saved all the same.
    if (Ref settings = UIManager::GetOpenedWindow<CommonSetController>()) settings->RefreshUserName();
    Disappear();
}

}  // namespace services
