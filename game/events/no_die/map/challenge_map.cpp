/*
 * Builds the challenge's map and handles what the player does on it. EnterChallengeMap changes the
 * game's state, and the activity state's handler then calls NoDieChallengeWorldController::Open,
 * which opens the map and the controls over it. The map hangs dots and eggs on anchors found by
 * name, and these take their looks from the challenge's model. Once built, a routine scrolls to
 * the next level and may open its start window.
 */
#include "game/events/no_die/map/challenge_map.h"

#include "engine/motion/animator.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device.h"
#include "game/events/no_die/map/challenge_lives.h"
#include "game/events/no_die/map/challenge_notices.h"
#include "game/events/no_die/map/challenge_start.h"
#include "game/events/no_die/no_die_reports.h"
#include "game/events/shared/event_button.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/framework/small_states.h"
#include "game/live/activity_type.h"
#include "game/live/state_activity.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/common_windows.h"
#include "game/ui/scroll_utils.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace events::no_die {

Ref<Sprite> ChallengeSprite(TextView name) {
    return ResourcesManager::Instance().GetSpriteVariant("UINoDieChallengeAtlas", name);
}

// Gives null for an egg without a milestone row, so callers that may ask for one have to check.
Ref<Sprite> EggSprite(int eggIndex, bool isOpen) {
    const NoDieChallengeMilestoneConfig* row = ChallengeTables().GetMilestoneConfigByMilestoneId(eggIndex);
    return row ? ChallengeSprite(Format("NoDieChallenge_PromptImage_{0}{1}", row->RewardBox, isOpen ? "_open" : ""))
               : nullptr;
}

Text ChallengeLevelTitle(int levelId) {
    return LocalizationManager::Instance().GetLocalizedString("&key.UI_levelstart_level_empty") + ToText(levelId);
}

void TellPlayer(TextView key) {
    CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedString(key)});
}

// Passes through the transition state, which carries the activity's parameters along. The flag
// comes back as the argument of the map's Open and decides whether the next level's start window
// opens by itself.
void EnterChallengeMap(bool recommendLevel) {
    FsmParamEnterActivity param;
    param.ActivityType = EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE;
    param.RecommendLevel = recommendLevel;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Transition, FsmParamTransition(FsmStateType::Activity, param));
}

// --- dots and eggs ---------------------------------------------------------------------------------------------------

void NoDieChallengeLevelController::Init(int levelId) {
    // Mind the state names: Normal is the level to play next, while Unlock is one still ahead,
    // drawn with a lock and without its number. Any other state is drawn as passed.
    ActivityLevelState state = Challenge().StateOfLevel(levelId);
    bool isNext = state == ActivityLevelState::Normal, isAhead = state == ActivityLevelState::Unlock;
    node->Find("Dot")->Get<Image>()->sprite = ChallengeSprite(isNext    ? "easter_dot_1"
                                                              : isAhead ? "easter_dot_3"
                                                                        : "easter_dot_2");
    node->Find("DotNumber")->Get<Label>()->text = ToText(levelId);
    node->Find("DotNumber")->SetActive(!isAhead);
    node->Find("Lock")->SetActive(isAhead);
    node->Find("Marker")->SetActive(isNext);
    // The event and the level's state are looked up at the tap, not remembered from Init, as the
    // event may end while the map is open. A tap on a passed or locked dot does nothing.
    OnClick(node->Get<Button>(), this, [levelId] {
        if (!Challenge().IsActivityOpened()) return TellPlayer("&key.UI_activity_ended_notice");
        if (Challenge().StateOfLevel(levelId) == ActivityLevelState::Normal)
            NoDieChallengeStartUIController::Open(levelId);
    });
}

// The index has to be set before Refresh, which looks the egg up by it.
void NoDieChallengeEggController::Init(int index) {
    eggIndex = index;
    node->SetActive(true);
    OnClick(node->Get<Button>(), this, &NoDieChallengeEggController::Onclick);
    Refresh();
}

// Redraws the egg wholly from the model, so it can be called again whenever the state changes.
// Only an egg ready to open is lit and shakes.
void NoDieChallengeEggController::Refresh() {
    ChallengeEggState state = Challenge().StateOfEgg(eggIndex);
    node->Find("Egg")->Get<Image>()->sprite = EggSprite(eggIndex, state == ChallengeEggState::Opened);
    node->Find("Light")->SetActive(state == ChallengeEggState::CanOpen);
    node->Get<Animator>()->Play(state == ChallengeEggState::CanOpen ? "shake" : "rest");
}

// An egg that is ready opens its reward window, which is handed this controller. An opened one
// ignores the tap, and one not yet earned shows its rewards as a tip, and only that viewing is
// reported.
void NoDieChallengeEggController::Onclick() {
    ChallengeEggState state = Challenge().StateOfEgg(eggIndex);
    if (state == ChallengeEggState::CanOpen) return NoDieChallengeRewardController::Open(eggIndex, this);
    if (state == ChallengeEggState::Opened) return;
    UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)
        ->ShowTipMsg(Challenge().RewardsOfEgg(eggIndex), node);
    ReportEggViewed(eggIndex);
}

// --- the map ---------------------------------------------------------------------------------------------------------

void NoDieChallengeWorldController::Open(bool autoOpenStartUI) {
    // The map opens before the main UI, which belongs over it. The routine is started on the map
    // last, when both windows exist.
    Ref map = OpenOfChallenge<NoDieChallengeWorldController>("NoDieChallengeWorld");
    OpenOfChallenge<NoDieChallengeMainUIController>("NoDieChallengeMainUI");
    AudioLogicManager::Instance().PlayMusic("bgm_activity/bgm_easter_activity", true);
    map->Start(map->AutoOpenLevelStartUI(autoOpenStartUI));
}

void NoDieChallengeWorldController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    view.Bind(node);
    // The front layer is the one that scrolls; the others copy its relative position. At 0.5 all
    // three stand at their middle, so layers of different widths would slide at different speeds.
    view.front->moved.Add(this, [this](Vec2 position) {
        view.middle->SetPosition(Axis::Horizontal, position.x);
        view.back->SetPosition(Axis::Horizontal, position.x);
    });
    RefreshLevels();
    RefreshEggs();
}

// Hangs a dot on the anchor named after the level's id, so level 12 needs an anchor "Dot12". A
// missing anchor is logged and skipped, and the remaining levels are still laid out.
void NoDieChallengeWorldController::RefreshLevels() {
    constexpr TextView Folder = "Prefabs/UI/Cooking/NoDieChallenge/";
    for (const NoDieChallengeLevelConfig& level : ChallengeTables().ChallengeLevelConfigs) {
        int id = level.ActivityLevelId;
        Ref<Node> anchor = view.anchors->Find(Format("Dot{0}", id));
        if (!anchor) {
            DebugUtil::LogError("活动---### InitActivityMap Error: ###{0}", id);
            continue;
        }
        if (id == Challenge().FlagDotIndex()) CreateFrom(Format("{0}NoDieChallengeFlag", Folder), anchor);
        CreateFrom<NoDieChallengeLevelController>(Format("{0}NoDieChallengeDot", Folder), anchor)->Init(id);
    }
}

// Eggs count from 1. A missing anchor is logged, while an egg without a milestone row is passed
// over silently, which also keeps EggSprite from returning null here.
void NoDieChallengeWorldController::RefreshEggs() {
    for (int egg = 1; egg <= Challenge().GetMaxEggCount(); ++egg) {
        Ref<Node> anchor = view.anchors->Find(Format("Award{0}", egg));
        if (!anchor)
            DebugUtil::LogError("活动---### InitEgg Error: ###{0}", egg);
        else if (ChallengeTables().GetMilestoneConfigByMilestoneId(egg))
            anchor->Add<NoDieChallengeEggController>()->Init(egg);
    }
}

// Waits for the end of the frame before it scrolls or opens anything. A closed event is checked
// first, so neither the final window nor a start window appears after its end.
Routine NoDieChallengeWorldController::AutoOpenLevelStartUI(bool opensIt) {
    co_await EndOfFrame();
    int next = Challenge().GetRecommendLevelId();
    if (!Challenge().IsActivityOpened()) {
        TellPlayer("&key.UI_activity_ended_notice");
    } else if (next < 1) {
        // No level is left to recommend, so the map is scrolled to its far end before the closing
        // window appears.
        view.front->SetPosition(Axis::Horizontal, 1);
        OpenOfChallenge<NoDieChallengeOverController>("NoDieChallengeOver");
    } else {
        // The dot may be missing, as RefreshLevels skips levels without an anchor. The scroll is
        // then left out, but the start window can still open.
        if (Ref<Node> dot = view.anchors->Find(Format("Dot{0}", next)))
            CommonUtils::HorizontallyAlign(view.front, dot, 0);
        if (opensIt) NoDieChallengeStartUIController::Open(next);
    }
}

// Paired with Disabled, so that the back key reaches the map only while it is enabled.
void NoDieChallengeWorldController::Enabled() {
    Device::Instance().AddBackButtonCallback(this, &NoDieChallengeWorldController::OnBackKey);
}

void NoDieChallengeWorldController::Disabled() {
    // Uses the device only if it still exists, so that a map disabled during shutdown does not
    // bring it back.
    if (Device* device = Device::Existing())
        device->RemoveBackButtonCallback(this, &NoDieChallengeWorldController::OnBackKey);
}

// The key is ignored while progress is being chosen or a notice locks it. Otherwise the open
// windows get it first, and the question whether to quit comes only when none of them took it.
void NoDieChallengeWorldController::OnBackKey() {
    if (ChooseProgressController::IsOpenWindow() || NoticeController::IsLockSystemBack()) return;
    if (!UIManager::Instance().Back()) CookingDataUtils::OpenQuitGame({});
}

// --- over the map ----------------------------------------------------------------------------------------------------

void NoDieChallengeMainUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    BindEvent("Back", [] { MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, FsmParamDecoration()); });
    BindEvent("Help", [] {
        OpenOfChallenge<NoDieChallengeHelpController>("NoDieChallengeHelp");
        ReportHelpShown();
    });
    CreateFrom<NoDieChallengeEnergyButtonController>("Prefabs/UI/Cooking/NoDieChallenge/NoDieChallengeEnergyButton",
                                                     node);
    // Shown once at once, since the repeating call first fires after a second.
    ShowTime();
    CallEvery(this, 1, 1, &NoDieChallengeMainUIController::ShowTime);
}

// The timer vanishes within about a second of the event's end, as this runs once a second.
void NoDieChallengeMainUIController::ShowTime() {
    FindObj("Timer")->SetActive(Challenge().IsActivityOpened());
    FindObj("Timer/Text")->Get<Label>()->text = Challenge().GetActivityLeftTimeString();
}

}  // namespace events::no_die
