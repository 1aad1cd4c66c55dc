/*
 * Lets the player choose a head and a frame and change the name. The host calls BuildCells, which
 * adds the two tabs and fills the grid for the current one; changing tabs builds the grid anew. A
 * tap on a cell comes back to OnCellClick, which saves an unlocked choice or tells how to unlock
 * it, and then refreshes the cells. The profile and the separate rename window share
 * RenameOrSayWhyNot, so names are judged alike in both.
 */
#include "game/second_game/windows/profile.h"

#include "engine/assets/template.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/views/notices.h"

namespace second_game {

// --- a cell ----------------------------------------------------------------------------------------------------------

void BrenvikHeadCell::Init(const Brenvik::Avatar& row, OnTap tapped) {
    // Only the address is kept, so the row has to outlive the cell.
    cfg = &row;
    onClick = std::move(tapped);
    node->SetName(row.Icon);
    view.Bind(node);
    OnClick(view.icon.Its<Button>(), this, [this] { onClick(*cfg, node); });
    // The frame is hung on the icon once, here. Refresh later changes only the head inside it.
    if (row.Type == AvatarType::Frame) AddFrame();
    Refresh();
}

// In the proportions of the lobby's head. As a child of the head it takes taps for it.
void BrenvikHeadCell::AddFrame() {
    constexpr float HeadSize = 64, FrameSize = 114;
    view.icon.node->SetSize({HeadSize, HeadSize});
    Ref<Node> frame = Node::Create("BrenvikFrame", view.icon.node);
    frame->SetLayer(node->Layer());
    frame->SetSize({FrameSize, FrameSize});
    frame->Add<Image>()->sprite = AvatarSystem::GetStaticItemSprite(cfg->Id);
}

void BrenvikHeadCell::Refresh() {
    bool isFrame = cfg->Type == AvatarType::Frame;
    // A frame's cell shows the head the player wears now, not a picture of its own; the frame's
    // picture lies on top.
    view.icon->sprite = AvatarSystem::GetStaticItemSprite(isFrame ? AvatarSystem::AvatarId() : cfg->Id);
    view.lock->SetActive(!AvatarSystem::IsUnlockAvatar(cfg->Id));
    // Heads and frames are chosen separately, so each cell compares its id with the current one of
    // its own kind.
    view.selected->SetActive(cfg->Id == (isFrame ? AvatarSystem::FrameId() : AvatarSystem::AvatarId()));
    view.isNew->SetActive(AvatarSystem::HasRedPoint(cfg->Id));
}

// --- the profile -----------------------------------------------------------------------------------------------------

void BrenvikChooseHeadIconController::Open() {
    if (AvatarSystem::IsUnlock())
        BrenvikQv6Layer::Open<BrenvikChooseHeadIconController>("UICommon/CommonProfileSet");
    else
        GamePlayBridge::Instance().ShowFlyNoticePanel(BrenvikText::UnlockAtLevel(AvatarSystem::UnlockLevel()));
}

void BrenvikChooseHeadIconController::BuildCells(Ref<Node>) {
    AddTabs();
    Rebuild();
}

// The paper grows by their row.
void BrenvikChooseHeadIconController::AddTabs() {
    Ref<Node> paper = GetItem("CommonSet"), grid = GetItem("BottomGroup", paper);
    tabs.Bind(CreateFromTemplate(ProfileTabs::TemplatePath, paper));
    float rowHeight = tabs.Root()->Height();
    // With a row 80 high the paper grows by 80 and the grid's top edge comes down by 80, so the
    // new row takes no room from the cells.
    paper->SetHeight(paper->Height() + rowHeight);
    grid->SetOffsets(grid->OffsetMin(), grid->OffsetMax() - Vec2{0, rowHeight});
    // One listener is enough for two tabs: the frame's toggle going off means that the heads are
    // wanted.
    tabs.frame->changed.Add(this, [this](bool on) { SwitchTab(on ? AvatarType::Frame : AvatarType::Avatar); });
}

void BrenvikChooseHeadIconController::SwitchTab(AvatarType wanted) {
    // The new tab is stored before Rebuild, which reads it. A call for the tab already shown ends
    // here, so the cells are not built again for nothing.
    if (std::exchange(tab, wanted) == wanted) return;
    (tab == AvatarType::Frame ? tabs.frame : tabs.avatar)->SetOnQuietly(true);
    Rebuild();
}

void BrenvikChooseHeadIconController::Rebuild() {
    // The list is emptied first, so it holds no cells whose nodes are being destroyed.
    cells.clear();
    view.heads->DestroyChildren();
    for (const Brenvik::Avatar* row : AvatarSystem::GetAllAvatarCfg(tab)) {
        // The cell is the host's template with this game's component put on it. Init has to
        // follow, as it binds the view and fills in the pictures.
        cells.push_back(CreateFromTemplate(PlayerManager::CellPath, view.heads)->Add<BrenvikHeadCell>());
        cells.back()->Init(*row, [this](const Brenvik::Avatar& cfg, Ref<Node> cell) { OnCellClick(cfg, cell); });
    }
}

void BrenvikChooseHeadIconController::OnCellClick(const Brenvik::Avatar& cfg, Ref<Node> cell) {
    // Looking counts even if the item is locked, and it is marked before the refresh below so that
    // the red point goes with this tap.
    AvatarSystem::MarkLookedOver(cfg.Id);
    if (AvatarSystem::IsUnlockAvatar(cfg.Id)) {
        Choose(cfg.Id, cell);
    } else {
        // Only an unlock by level has a number to put into its text: a parameter of 30 gives a
        // list with that one entry. Other kinds format their text with an empty list.
        List<Text> level = cfg.UnlockType == AvatarUnlockType::Level ? List{cfg.UnlockParam} : List<Text>();
        GamePlayBridge::Instance().ShowFlyNoticePanel(BrenvikText::Format(cfg.Localization, level));
    }
    // All of them, not just the tapped one, because the mark of the former choice has to go as
    // well.
    for (Ref<BrenvikHeadCell> each : cells) each->Refresh();
}

void BrenvikChooseHeadIconController::Choose(int id, Ref<Node> cell) {
    bool isFrame = tab == AvatarType::Frame;
    // Save takes the pair, so the half that was not tapped is passed on as it is. Choosing 7 on
    // the frame tab saves the current head with frame 7.
    AvatarSystem::Save(isFrame ? AvatarSystem::AvatarId() : id, isFrame ? id : AvatarSystem::FrameId());
    BrenvikAvatar::NotifyAvatarChanged();
    if (isFrame)
        EventDispatcherExtension::Invoke(GameEvent::AvatarFrameChangeEvent{id, cell});
    else
        EventDispatcherExtension::Invoke(GameEvent::AvatarChangeEvent{id, cell});
}

void BrenvikChooseHeadIconController::OnCloseWindow(bool destroy) {
    // Leaving marks both kinds as seen, also the tab the player never opened.
    AvatarSystem::MarkLookedOver({AvatarType::Avatar, AvatarType::Frame});
    ChooseHeadIconController::OnCloseWindow(destroy);
}

// --- the name --------------------------------------------------------------------------------------------------------

static bool RenameOrSayWhyNot(TextView name) {
    using enum BrenvikAvatar::RenameResult;
    // The event goes out only for a name that was accepted. Of the refusals, Invalid has its own
    // message and any other result is explained as a matter of length.
    BrenvikAvatar::RenameResult result = BrenvikAvatar::Rename(name);
    if (result == Ok)
        EventDispatcherExtension::Invoke(GameEvent::ModifyPlayerNameEvent());
    else
        BrenvikNoticePopup::ShowMessage(result == Invalid ? BrenvikText::RenameInvalid()
                                                          : BrenvikText::RenameBadLength());
    return result == Ok;
}

void BrenvikChooseHeadIconController::OnRenameClicked() {
    if (RenameOrSayWhyNot(view.name->Value()))
        GamePlayBridge::Instance().ShowFlyNoticePanel(BrenvikText::Localize("UI_setting_name_setting_finish"));
}

void BrenvikRenameController::Open() { BrenvikQv6Layer::Open<BrenvikRenameController>("UICommon/UiRename"); }

void BrenvikRenameController::OnOpenWindow(const UIWindowData& data) {
    UIRenameController::OnOpenWindow(data);
    // Comes after the host's own opening, so that the current name is what stands in the field.
    view.name->SetValue(BrenvikAvatar::PlayerName());
}

void BrenvikRenameController::onFinishedClick() {
    // A refused name leaves the window open, so the player can correct it.
    if (RenameOrSayWhyNot(view.name->Value())) Disappear();
}

}  // namespace second_game
