/*
 * Shows two saves side by side and carries out the player's choice between them. Open hands the
 * server's profile to the window; SetData reduces both documents to a few numbers, and ShowSide
 * fills each panel by comparing it with the other. A tap on a panel only opens the second window,
 * which gets the profile and the chosen side. Its Confirm passes them to StorageManager and closes
 * the first window if that succeeds.
 */
#include "game/account/windows/choose_progress_controller.h"

#include "engine/base/json.h"
#include "game/account/account_reports.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/resource_id.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_manager.h"
#include "game/save/storage_safe_count.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"
#include "game/ui/waiting_manager.h"

namespace account {

namespace {

// Kept apart from the window, so that the flag can be read and set while no such window exists.
struct AccountQuestion : Singleton<AccountQuestion> {
    bool isOpen = false;
};

// Levels below the first count as the first. A save without a level therefore shows a valid
// number, and gets no tag for being behind or ahead of one that stands at the first level.
int CountedLevel(const ChooseProgressData& side) { return std::max(side.Level, CommonUtils::FirstLevelId); }

// Called once for each panel with the two sides swapped, so the tags and buttons of both follow
// from the same comparison.
void ShowSide(ChooseProgressView::Side& panel, const ChooseProgressData& side, const ChooseProgressData& other) {
    panel.gems->SetText(Utils::FormatNumber(side.DiamoNum));
    panel.level->SetText(CommonUtils::GetDisplayIDByLevelId(CountedLevel(side)));
    panel.newTag->SetActive(CountedLevel(side) > CountedLevel(other));
    panel.puzzleLevel->SetText(ToText(side.PuzzleLevel));
    panel.newPuzzleTag->SetActive(side.PuzzleLevel > other.PuzzleLevel);
    // Both panels get the same answer here: the puzzle row shows on both as soon as either save is
    // past puzzle level 1.
    panel.puzzle->SetActive(std::max(side.PuzzleLevel, other.PuzzleLevel) > 1);

    // The level decides, and the puzzle level only breaks a tie: 3013 with puzzle 1 is further
    // than 1023 with puzzle 29. When both are equal neither side is further, and both panels show
    // the plain button.
    bool isFurther =
        std::pair(CountedLevel(side), side.PuzzleLevel) > std::pair(CountedLevel(other), other.PuzzleLevel);
    panel.greenButton.node->SetActive(isFurther);
    panel.plainButton.node->SetActive(!isFurther);
}

}  // namespace

ChooseProgressData::ChooseProgressData(TextView json) {
    Json save = Json::Parse(json);
    Level = static_cast<int>(save["StorageCook"]["maxLevel"].AsInt());
    // The maximum with the initial 1 keeps a save without puzzle progress at level 1.
    PuzzleLevel = std::max(PuzzleLevel, static_cast<int>(save["StorageBrenvik"]["mainLevelId"].AsInt()));
    Time = save["StorageCommon"]["updatedAt"].AsFloat();
    // The gem count isn't stored as a plain number. Its entry is read back into a
    // StorageSafeCount, which gives the value; if the entry is absent or can't be read, the count
    // stays 0.
    StorageSafeCount gems;
    const Json& masked = save["StorageCurrency"]["userResourceDic"][ToText(static_cast<int>(ResourceId::Gem))];
    if (!masked.IsNone() && ReadJson(masked.ToText(), gems)) DiamoNum = gems.GetValue();
}

void ChooseProgressController::Open(const Profile& profile) {
    Ref window = UIManager::GetOpenedWindow<ChooseProgressController>();
    // A window that is already open is kept and only gets the newer profile. One that is found but
    // no longer counts as opened is not reused.
    if (!window || !window->IsWindowOpened())
        window = UIManager::OpenWindow<ChooseProgressController>("ChooseProgress/ChooseProgress");
    window->SetData(profile);
}

bool ChooseProgressController::IsOpenWindow() { return AccountQuestion::Instance().isOpen; }
void ChooseProgressController::SetIsOpenWindow(bool isOpen) { AccountQuestion::Instance().isOpen = isOpen; }

void ChooseProgressController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    // The two buttons of a panel do the same thing, and ShowSide has just one of them active at a
    // time.
    for (bool useServer : {false, true}) {
        ChooseProgressView::Side& panel = useServer ? *view.server : *view.local;
        BindEvent(panel.plainButton, [this, useServer] { Pick(useServer); });
        BindEvent(panel.greenButton, [this, useServer] { Pick(useServer); });
    }
}

void ChooseProgressController::OnOpenWindow(const UIWindowData&) {
    SetIsOpenWindow(true);
    WaitingManager::Instance().Close();
}

void ChooseProgressController::SetData(const Profile& profile) {
    // The whole profile is kept, not just the numbers shown, because the choice is resolved with
    // it later.
    serverProfile = profile;
    ChooseProgressData local(StorageManager::Instance().ToJson()), server(profile.json);
    ShowSide(*view.local, local, server);
    ShowSide(*view.server, server, local);
    view.server->time->SetText(LocalizationManager::Instance().GetLocalizedString("UI_choose_progress_last") + "\n" +
                               Utils::GetTimeStampDateString(server.Time, "yyyy-MM-dd HH:mm:ss"));
}

// Nothing is decided yet; the profile and the side travel to the second window as its data.
void ChooseProgressController::Pick(bool useServer) {
    UIManager::OpenWindow<UIChooseTipController>("ChooseProgress/UIChooseTip",
                                                 UIChooseTipController::Data{serverProfile, useServer});
}

void UIChooseTipController::PrivateAwake() {
    view.Bind(node);
    view.input->changed.Add(this, &UIChooseTipController::OnTyped);
    BindEvent(view.cancel, &UIChooseTipController::Disappear);
    BindEvent(view.confirm, &UIChooseTipController::Confirm);
}

void UIChooseTipController::OnOpenWindow(const UIWindowData& given) {
    data = given.Get<Data>();
    // The warning names the side that will be lost, which is the opposite of the one picked.
    view.warning->SetTerm(data.useServer ? "UI_choose_progress_loses_local" : "UI_choose_progress_loses_server");
    // Puts the buttons in their starting state: the grey one shows until the code is typed.
    OnTyped("");
}

void UIChooseTipController::OnTyped(const Text& text) {
    view.confirm.node->SetActive(text == ConfirmString);
    view.greyConfirm->SetActive(text != ConfirmString);
}

// A profile that can't be read leaves the choice open: the player can still keep what the device has.
void UIChooseTipController::Confirm() {
    // Checked again at the tap, so that a tap on a closing window, or one after the text has
    // changed, does nothing.
    if (!IsWindowOpened() || view.input->Value() != ConfirmString) return;
    // Copied before the window goes, since the steps after Disappear still need the choice.
    Data choice = data;
    ReportProgressChosen(choice.useServer);
    Disappear();
    if (StorageManager::Instance().ResolveProfileConfict(choice.serverProfile, choice.useServer)) {
        // Closing it also clears the flag behind IsOpenWindow, through OnCloseWindow.
        UIManager::CloseWindow<ChooseProgressController>();
        return;
    }
    Text unreadable = LocalizationManager::Instance().GetLocalizedString("UI_choose_progress_unreadable");
    CommonUtils::OpenCommonConfirmWindow({.DescString = unreadable, .HasCloseButton = false});
}

}  // namespace account
