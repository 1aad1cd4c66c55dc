/*
 * Plays a story as a chain of lines, each spoken from the left or the right. StartStory opens the
 * window and shows the first line; tryNext follows next_id until the chain ends, or Skip cuts it
 * short. Both then go through Finish, which saves and reports the outcome and tells StorySubSystem
 * to end the story. The window itself is closed by the exitStory routine. currentStoryConfig is
 * the line on the screen, and null when there is nothing to go on from.
 */
#include "game/services/story/ui_story_controller.h"

#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/role/role_manager.h"
#include "game/config/global_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device.h"
#include "game/core/utils/data_utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_reports.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/story_reports.h"
#include "game/services/story_sub_system.h"
#include "game/ui/home_screen.h"

namespace services {

constexpr int LeftNpcPos = 1;
constexpr float WidthOfTalk = 1334;    // both speakers and their words
constexpr float FREEZING_TIME = 0.5f;  // a line is on the screen at least so long
constexpr float AnimCoverDuration = 0.3f, BottomCoverSeconds = 0.15f, StoryExitSeconds = 0.5f;

static void PlayDialogueSound() { AudioLogicManager::Instance().PlaySound("sxf_ui_common_dialogue"); }

// --- opening ---------------------------------------------------------------------------------------------------------

bool UIStoryController::StartStory(const TableStory& config) {
    Ref window = UIManager::OpenWindow<UIStoryController>("UIStory/UIStory");
    if (!window) return false;
    // Kept for the whole story, because Finish saves and reports under the first line whichever
    // line was reached.
    window->firstStepConfig = &config;
    window->MoveCovers(true);
    window->startStory(config);
    return true;
}

void UIStoryController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    view.Bind(node);
    BindSide(left, "Left");
    BindSide(right, "Right");
    BindEvent(view.mask, &UIStoryController::tryNext, false);
    // A window 1000 wide shrinks the talk to about 0.75; one wider than 1334 leaves it at 1.
    view.bottom->SetLocalScale(std::min(1.0f, node->Width() / WidthOfTalk));
    // Both covers start at their hidden places, so that MoveCovers has a way to bring them in.
    view.top->SetLocalPosition(view.topHidden->LocalPosition());
    view.bottom->SetLocalPosition(view.bottomHidden->LocalPosition());
}

// The two sides differ only by a word in their nodes' names: "Left" finds LeftNPCGroup,
// LeftCharacterNameGroup and LeftDialogGroup. Renaming a node on one side only would break this.
void UIStoryController::BindSide(Side& side, TextView which) {
    side.portrait = GetItem(Format("{0}NPCGroup", which), view.bottom);
    side.speaker.Bind(GetItem<Image>("NpcImage", side.portrait), GetItem("NpcPoint", side.portrait));
    side.namePlate = GetItem(Format("DialogGroup/{0}CharacterNameGroup", which), view.bottom);
    side.name = GetItem<LocalizeTextMeshUi>("BgImage/NameText", side.namePlate);
    side.box = GetItem(Format("DialogGroup/{0}DialogGroup", which), view.bottom);
    side.line = GetItem<LocalizeTextMeshUi>("DialogText", side.box);
    side.goOnTip = GetItem("CornerImage", side.box);
    BindEvent("SkipButton", side.box, &UIStoryController::Skip);
    // A side stays hidden until somebody speaks from it.
    side.portrait->SetActive(false);
    side.ShowWords(false);
}

void UIStoryController::Side::ShowWords(bool shown) const {
    namePlate->SetActive(shown);
    box->SetActive(shown);
}

void UIStoryController::MoveCovers(bool show) {
    // An exit can begin while the covers still move in, and the old move would pull against the
    // new one.
    KillTweens(view.top);
    KillTweens(view.bottom);
    MoveLocalTo(view.top, (show ? view.topShown : view.topHidden)->LocalPosition(), AnimCoverDuration);
    MoveLocalTo(view.bottom, (show ? view.bottomShown : view.bottomHidden)->LocalPosition(), BottomCoverSeconds);
}

// --- a line ----------------------------------------------------------------------------------------------------------

UIStoryController::Side& UIStoryController::SideOf(const TableStory& step) {
    // Only 1 means left; any other value is shown on the right.
    return step.position == LeftNpcPos ? left : right;
}

// Whoever has spoken on the other side stays, dimmed; on the same side the new speaker takes his place.
void UIStoryController::startStory(const TableStory& step) {
    const TableStory_Role* role = GlobalConfigManager::Instance().GetTableRole(step.role_id);
    if (!role) {
        DebugUtil::LogError("未查询到roleConfig:{0} StoryID:{1}", step.role_id, step.id);
        // Without its role the line can't be shown, so the whole story ends here. Finish is passed
        // by, so no outcome is saved or reported.
        return StorySubSystem::Instance().ExitStory();
    }
    Side &side = SideOf(step), &other = &side == &left ? right : left;
    other.ShowWords(false);
    other.speaker.Light(false);

    ShowBackground(step.bgImage);
    side.portrait->SetActive(true);
    side.speaker.Show(*role, step.role_param);
    side.speaker.Light(true);
    side.ShowWords(true);
    side.name->SetTerm(role->role_name);
    side.line->SetTerm(step.en);
    // The last line has no valid next_id and so shows no tip to go on.
    side.goOnTip->SetActive(DataUtils::IsIdValid(step.next_id));
    currentStoryConfig = &step;
    // Started anew with each line, so that a quick double tap can't carry the player past words
    // not yet read.
    clickFreezing = Countdown(this, FREEZING_TIME);
}

void UIStoryController::ShowBackground(const Text& sprite) {
    // A line without an image hides the background; it doesn't keep the one of the line before.
    view.background.node->SetActive(!sprite.IsEmpty());
    if (sprite.IsEmpty()) return;
    view.background->sprite = ResourcesManager::Instance().GetSpriteVariant("UIStory_Portrait", sprite);
}

void UIStoryController::tryNext() {
    if (!currentStoryConfig || clickFreezing.IsRunning()) return;
    PlayDialogueSound();
    int nextId = currentStoryConfig->next_id;
    // An invalid id and an id without a row are treated alike: the story counts as told to its
    // end, which Finish gets as 0.
    const TableStory* next =
        DataUtils::IsIdValid(nextId) ? GlobalConfigManager::Instance().GetTableStory(nextId) : nullptr;
    next ? startStory(*next) : Finish(0);
}

// --- leaving ---------------------------------------------------------------------------------------------------------

void UIStoryController::Enabled() {
    // Registered under this window, so that Disabled can take out just its own entry. The callback
    // does nothing while the home screen is open.
    Device::Instance().BackButtonCallbacks.Add(this, [] {
        if (!HomeScreen::Opened()) UIManager::Instance().Back();
    });
}

void UIStoryController::Disabled() {
    if (Device* device = Device::Existing()) device->BackButtonCallbacks.RemoveAll(this);
}

bool UIStoryController::OnBack() {
    // Going back counts as a skip, with the same report and record.
    Skip();
    return true;
}

void UIStoryController::Skip() {
    if (!currentStoryConfig) return;
    ReportNamedEvent(currentStoryConfig->bi_skip);
    PlayDialogueSound();
    // The last digit of the line's id says where the player left: 10100103 gives 3.
    Finish(currentStoryConfig->id % 10);
}

void UIStoryController::Finish(int skippedStep) {
    GetStorage<StorageGlobal>().DialogData.SkipInfoDic.Set(firstStepConfig->id, skippedStep);
    ReportStoryEnded(*firstStepConfig, skippedStep);
    StorySubSystem::Instance().ExitStory();
}

void UIStoryController::ExitStory(Function<bool()> onExit) {
    // Without an open story window nothing happens, and onExit isn't called.
    if (Ref window = UIManager::GetOpenedWindow<UIStoryController>()) window->Start(window->exitStory(onExit));
}

Routine UIStoryController::exitStory(Function<bool()> onExit) {
    RoleManager::Instance().ResetMainRoleToSceneRoot();
    // Cleared before the wait below, so that a tap or a skip during the exit can't finish the
    // story a second time.
    currentStoryConfig = nullptr;
    for (const Side* side : {&left, &right}) {
        side->ShowWords(false);
        side->portrait->SetActive(false);
    }
    MoveCovers(false);
    FadeTo(view.background, 0, AnimCoverDuration);
    // Longer than the covers' and the background's 0.3 seconds, so they are done before onExit
    // runs.
    co_await Seconds(StoryExitSeconds);

    // Set before onExit, which may close this window by opening the home screen; OnCloseWindow
    // would otherwise take the story for abandoned.
    isEnded = true;
    bool isAreaFinished = false;
    Guarded("the end of a story", [&] { isAreaFinished = onExit(); });
    // The home screen closes all other windows when it opens.
    if (IsWindowOpened()) CloseWindowWithinUIMgr(true, !isAreaFinished);
}

void UIStoryController::OnCloseWindow(bool) {
    // Closed before exitStory got to its end, so the story system has to be told that no ending
    // will follow.
    if (!isEnded) StorySubSystem::Instance().Abandon();
    // The speakers' pictures and the backgrounds come from these two atlases, which are let go
    // however the window was closed.
    OpUtils::UnloadSpriteAtlas("UIStoryNpc");
    OpUtils::UnloadSpriteAtlas("UIStory_Portrait");
}

}  // namespace services
