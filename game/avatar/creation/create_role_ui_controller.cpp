/*
 * Runs the window's pages, while CreateRoleUIModel decides which one is up. On waking, the window
 * binds the view and readies the pages; opening it hands them to the model, which shows the first,
 * and closing it takes them back and releases them. The pages share the view and one figure, the
 * model's selectRole: it is chosen on the gender page, dressed on the appearance page and named on
 * the last. A page puts the figure on a stage when shown and takes it off when hidden.
 */
#include "game/avatar/creation/create_role_ui_controller.h"

#include "engine/base/strings.h"
#include "game/account/account_manager.h"
#include "game/avatar/creation/create_role_ui_model.h"
#include "game/avatar/creation/surname_config_manager.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/avatar/dress/dress_reports.h"
#include "game/avatar/dress/dress_ui_model.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/texts/mask_word.h"
#include "game/framework/audio_logic_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"

namespace avatar {

constexpr int Male = int(RoleManager::RoleGender::male), Female = int(RoleManager::RoleGender::femal);
constexpr const char* CelebrateAnim = "start";
constexpr uint64_t RandomLookGapMs = 500;
constexpr size_t LongestRoleName = 16;

static CreateRoleUIModel& Creation() { return CreateRoleUIModel::Instance(); }

void CreateRoleUIController::PrivateAwake() {
    view.Bind(node);
    // The model walks the pages by their place in this list, so its order is the order the player
    // sees.
    pages = {view.selectSex->Add<CreateSelectPage>(), view.selectAppearance->Add<CreateDollPage>(),
             view.selectName->Add<CreateNamePage>()};
    for (Ref<CreateRoleSubPage> page : pages) {
        page->Init(view);
        page->node->SetActive(false);
    }
}

// Init must have run, as SetPages shows the gender page at once and that looks up its candidate.
void CreateRoleUIController::OnOpenWindow(const UIWindowData&) { Creation().SetPages(pages); }

void CreateRoleUIController::OnCloseWindow(bool) {
    // The model drops the pages without hiding them: selectRole may be null by now, and the name
    // page would follow it.
    Creation().SetPages({});
    for (Ref<CreateRoleSubPage> page : pages) page->Release();
}

void CreateRoleUIController::FixedFrame() { DollCache::Instance().OnUpdate(); }

// Both stages are children of characterGroup, so moving the group brings them along, and only the
// one that holds the figure stays active.
void CreateRoleSubPage::Present(Role& role, Ref<Node> stage, Ref<Node> place) {
    role.SetParent(stage, false);
    view->root->SetActive(stage == view->root);
    view->bigRoot->SetActive(stage == view->bigRoot);
    view->characterGroup->SetParent(place, Keep::Nothing);
}

// --- gender ----------------------------------------------------------------------------------------------------------

void CreateSelectPage::Init(CreateRoleUIView& windowView) {
    CreateRoleSubPage::Init(windowView);
    GenRoleData(Male, "-1");
    GenRoleData(Female, "-2");
    int gender = int(Creation().selectGender);
    // OnGenderToggle sets this only on a change, so a player who keeps the preset gender depends
    // on it here.
    Creation().selectRole = candidateRole.Get(gender);
    (gender == Male ? view->maleToggle : view->femaleToggle)->SetOnQuietly(true);
    view->maleToggle->changed.Add(this, [this](bool isOn) { OnGenderToggle(Male, isOn); });
    view->femaleToggle->changed.Add(this, [this](bool isOn) { OnGenderToggle(Female, isOn); });
    OnClick(view->selectSexNextButton, this, [] { Creation().SwitchNext(); });
}

void CreateSelectPage::GenRoleData(int gender, const Text& playerId) {
    StorageRole record;
    record.PlayerId = playerId;
    record.Gender = gender;
    candidateRole[gender] = RoleManager::Instance().CreateRole({}, &record);
    if (!candidateRole[gender]) DebugUtil::LogError("gen role data fail; player id:{0}, gender:{1}", playerId, gender);
}

void CreateSelectPage::ShowPage(bool show) {
    CreateRoleSubPage::ShowPage(show);
    Select(int(Creation().selectGender), show);
    ReportGenderPageTurned();
}

// Hiding only detaches the candidate, so it can be shown again until Release destroys it.
void CreateSelectPage::Select(int gender, bool show) {
    Role& candidate = *candidateRole.at(gender);
    if (!show) return candidate.SetParent(nullptr, false);
    Present(candidate, view->root, view->sexCharacterRoot);
    // The first figure shown appears without this animation; each later showing, by a toggle or on
    // coming back to the page, plays it.
    if (!std::exchange(first, false)) candidate.SetAnimation(0, CelebrateAnim, false);
}

// Each toggle reports its own change. Going from female to male, the female toggle's off takes her
// figure down and ends at the check, while the male toggle's on shows his, stores the choice and
// plays the sound.
void CreateSelectPage::OnGenderToggle(int gender, bool isOn) {
    Select(gender, isOn);
    if (!isOn || int(Creation().selectGender) == gender) return;
    Creation().selectGender = RoleManager::RoleGender(gender);
    Creation().selectRole = candidateRole.at(gender);
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_clickbutton");
}

void CreateSelectPage::Release() {
    for (const auto& [gender, candidate] : std::exchange(candidateRole, {}))
        if (candidate) candidate->Destroy(false);
}

// --- appearance ------------------------------------------------------------------------------------------------------

void CreateDollPage::Init(CreateRoleUIView& windowView) {
    CreateRoleSubPage::Init(windowView);
    OnClick(view->selectAppearanceNextButton, this, [] { Creation().SwitchNext(); });
    OnClick(view->selectAppearanceReturnButton, this, [] { Creation().SwitchPrev(); });
    OnClick(view->selectAppearanceRandomButton, this, &CreateDollPage::RandDoll);
}

void CreateDollPage::Reset() {
    // Coming back from the name page with the same figure keeps the shop open; another figure
    // closes it and opens it anew.
    if (role == Creation().selectRole) return;
    Release();
    role = Creation().selectRole;
    DressUIModel::Instance().OpenCreateShop(*view->mainUI, role,
                                            [](const TableDressShopConfig& row, ShopType) { return row.diamond == 0; });
}

void CreateDollPage::ShowPage(bool show) {
    CreateRoleSubPage::ShowPage(show);
    if (show)
        Present(*role, view->bigRoot, view->appearanceCharacterRoot);
    else
        role->SetParent(nullptr, false);
    view->mainUI->ShowBeardTab(role->gender() == Male);
    ReportAppearancePageTurned();
}

void CreateDollPage::Release() { DressUIModel::Instance().CloseCreateShop(false); }

void CreateDollPage::RandDoll() {
    uint64_t now = DeviceHelper::CurrentTimeMillis();
    // After a draw at 1000 a tap at 1400 is ignored and one at 1500 draws again. An ignored tap
    // leaves lastRandomTime alone, so quick tapping can't hold the next draw off.
    if (now - lastRandomTime < RandomLookGapMs) return;
    lastRandomTime = now;
    DressUIModel::Instance().RandTypePart();
    DressUIModel::Instance().RandTypeColor();
}

// --- name ------------------------------------------------------------------------------------------------------------

void CreateNamePage::Init(CreateRoleUIView& windowView) {
    CreateRoleSubPage::Init(windowView);
    auto drawName = [this] { ShowName(SurnameConfigManager::Instance().RandomFullName(int(Creation().selectGender))); };
    OnClick(view->selectNameRandomButton, this, drawName, false);
    OnClick(view->selectNameReturnButton, this, [] { Creation().SwitchPrev(); }, false);
    OnClick(view->finishButton, this, &CreateNamePage::OnFinishClick, false);
    // An emptied field gets the last name back; other text is taken as typed and tested only by
    // OnFinishClick.
    view->input->editingEnded.Add(this, [this](const Text& typed) { ShowName(typed.IsEmpty() ? name : typed); });
    if (AccountManager::Instance().HasBindFacebook()) ShowName(*GetStorage<StorageCommon>().FacebookName);
}

void CreateNamePage::ShowPage(bool show) {
    CreateRoleSubPage::ShowPage(show);
    Role& role = *Creation().selectRole;
    if (show)
        Present(role, view->root, view->nameCharacterRoot);
    else
        role.SetParent(nullptr, false);
}

void CreateNamePage::ShowName(const Text& newName) {
    name = newName;
    view->input->SetValueQuietly(name);
}

void CreateNamePage::OnFinishClick() {
    // Length counts UTF-16 units: 16 plain letters pass and 17 don't, while a character outside
    // the basic plane takes two.
    if (!name.IsEmpty() && MaskWord::Check(name) && ToUtf16(name).size() <= LongestRoleName)
        return Creation().CreateRole(name);
    CommonUtils::ShowCommonTip(LocalizationManager::Instance().GetLocalizedString("&key.UI_CreateRoleUI_InvalidName"));
}

}  // namespace avatar
