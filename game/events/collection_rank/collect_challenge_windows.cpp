/*
 * Holds the ranking's button and the windows around the leaderboard: notice, rewards, final result
 * and the warning on a lost level. The model decides whether a notice or result is due, and the
 * Try methods pass the answer on to their caller. The reward windows get their contents right
 * after they are opened, and a button tap and the back key end them by the same path. At the end
 * of the event, the result window makes the claim and hands over to the final reward.
 */
#include "game/events/collection_rank/collect_challenge_windows.h"

#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/core/events/activity_events.h"
#include "game/core/utils/utils.h"
#include "game/events/collection_rank/collect_challenge_leaderboard.h"
#include "game/events/collection_rank/collection_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/progress/client_mgr.h"
#include "game/progress/start/restaurant_utils.h"

namespace events::collection_rank {

constexpr float SecondsOfResultWithoutBox = 5;
constexpr int BoxesOfRanks = 4;

// The number is put in place of {0}: "CollectChallenge_RewardBox_{0}_Up" with 2 names the sprite
// "CollectChallenge_RewardBox_2_Up".
Ref<Sprite> RankingSprite(TextView name, int number) {
    return ResourcesManager::Instance().GetSpriteVariant("CollectionRankAtlas", Format(name, number));
}

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> CollectChallengeButtonController::Create(Ref<Node> parent) {
    if (!Ranking().IsActivityOpened()) return nullptr;
    Ref button = CreateFrom<CollectChallengeButtonController>(
        "Prefabs/UI/Cooking/CollectChallenge/CollectChallengeButton", parent);
    ReportButtonShown();
    button->TryPlayAnimation();
    return button->node;
}

// Where other event buttons show their time, this one shows progress such as "7/20" until all
// tasks are claimed.
Text CollectChallengeButtonController::TimeText() const {
    if (Ranking().GetTaskState() == CollectionRankActivityModel::TaskState::ClamedAll) return EventButton::TimeText();
    return Format("{0}/{1}", Ranking().GetCurrentTaskProgress(),
                  Ranking().GetTaskCollectionNumber(Ranking().GetCurrentTaskId()));
}

void CollectChallengeButtonController::OnTap() { CollectChallengeLeaderboardController::PopRankListWindow(); }

void CollectChallengeButtonController::TryPlayAnimation() {
    // Reading the gain also sets it to 0, so it is shown once, even if the button is created
    // again.
    int added = std::exchange(Ranking().AddScoreInLevel, 0);
    if (added < 1) return;
    node->Find("Root/Text_number")->Get<Label>()->text = Format("+{0}", added);
    view.face->Play("CollectChallengeButton_add");
}

// --- the notice ------------------------------------------------------------------------------------------------------

bool CollectChallengeNoticeController::TryShowNotice() {
    if (!Ranking().TakeNotice()) return false;
    Open(false);
    return true;
}

void CollectChallengeNoticeController::OpenAsHelp() { Open(true); }

void CollectChallengeNoticeController::Open(bool isHelpWindow) {
    Ref notice = OpenOfRanking<CollectChallengeNoticeController>("CollectChallengeNotice");
    // Set only after the window has been opened, so code that runs during the opening still sees
    // false.
    notice->IsHelpWindow = isHelpWindow;
    notice->FindObj("Root/PlayButton/Text")
        ->Get<LocalizeTextMeshUi>()
        ->SetTerm(isHelpWindow ? "UI_button_ok" : "UI_button_playnow");
    // The report wants to know whether the notice came by itself, the opposite of help.
    ReportNoticeShown(!isHelpWindow);
}

void CollectChallengeNoticeController::OnPlay() {
    // As help the button leads to no level and nothing is reported as accepted.
    if (IsHelpWindow) return;
    UIManager::CloseWindow<CollectChallengeLeaderboardController>();
    // The newest level is sought only when there is a restaurant manager; the acceptance is
    // reported either way.
    if (ClientMgr::Instance().RestaurantModelManager) RestaurantUtils::FindLevelNewest();
    ReportNoticeAccepted();
}

// --- rewards ---------------------------------------------------------------------------------------------------------

void RankingRewardWindow::PrivateAwake() {
    BindEvent("Root/Button", [this] { OnBack(); });
}

void RankingRewardWindow::Show(TextView rewards, int box) {
    ShowRewards(FindObj("Root/Content"), ItemsOf(CommonUtils::RewardStringToData(rewards)));
    AudioLogicManager::Instance().PlaySound("sfx_endless_box_open");
    // Below 1 there is no box to choose, and the prefab's pictures stay.
    if (box < 1) return;
    FindObj("Root/Box/Box_U")->Get<Image>()->sprite = RankingSprite("CollectChallenge_RewardBox_{0}_Up", box);
    FindObj("Root/Box/Box_d")->Get<Image>()->sprite = RankingSprite("CollectChallenge_RewardBox_{0}_Down", box);
}

// The button and the back key both end here, so neither can skip OnOKClick. That runs before
// Disappear, while the window is still there for the subclass to use.
bool RankingRewardWindow::OnBack() {
    OnOKClick();
    Disappear();
    return true;
}

void CollectChallengeRewardController::Open(int claimedTask) {
    Ref window = OpenOfRanking<CollectChallengeRewardController>("CollectChallengeReward");
    // Kept for the report on closing, by which time the current task may be another.
    window->task = claimedTask;
    window->Show(Ranking().GetTaskRewardString(claimedTask), Ranking().GetTaskBox(claimedTask));
}

void CollectChallengeRewardController::OnOKClick() {
    // The leaderboard listens for this, so its task part is redrawn when the player confirms the
    // reward.
    EventDispatcher::Instance().DispatchEvent(CollectionRankActivityStateChangedEvent());
    ReportTaskRewardTaken(task);
}

// The boxes of tasks rise with their number, those of ranks fall.
void CollectChallengeFinalRewardController::Open(int rank) {
    // Turns the order round for the pictures: box 1 of the ranks becomes 4 + 1 - 1 = 4, and box 4
    // becomes 1. The rank given must have a box, as 0 would yield 5.
    OpenOfRanking<CollectChallengeFinalRewardController>("CollectChallengeFinalReward")
        ->Show(Ranking().GetRankRewardString(rank), BoxesOfRanks + 1 - Ranking().GetRankBox(rank));
}

// --- the result ------------------------------------------------------------------------------------------------------

bool CollectChallengeLeadController::TryPopClameRankReward() {
    if (!Ranking().TakeResult()) return false;
    OpenOfRanking<CollectChallengeLeadController>("CollectChallengeLead");
    ReportResultShown();
    return true;
}

void CollectChallengeLeadController::PrivateAwake() {
    int rank = Ranking().GetMyRank();
    // Whether there is a box is judged by the reward text. Button, description and scene all
    // follow this one answer, so they agree.
    bool hasBox = !Ranking().GetRankRewardString(rank).IsEmpty();
    LocalizationManager& texts = LocalizationManager::Instance();
    BindEvent("Root/PlayButton", [this] { OnOpenRewardClick(); });
    FindObj("Root/PlayButton/Text")->Get<LocalizeTextMeshUi>()->SetTerm(hasBox ? "UI_event_claim" : "UI_button_ok");
    FindObj("Root/DescriptionText")
        ->Get<LocalizeTextMeshUi>()
        ->SetText(hasBox ? texts.GetLocalizedStringWithFormat("&key.UI_collect_challenge_reward", ToText(rank))
                         : texts.GetLocalizedString("&key.UI_collect_challenge_noreward"));
    Ref<Node> box = FindObj("Root/Scene/BoxImage");
    box->SetActive(hasBox);
    FindObj("Root/Scene/Smile")->SetActive(!hasBox);
    // With a box the window waits for the player. Without one it leaves after 5 seconds, or
    // earlier by its button.
    if (hasBox)
        box->Get<Image>()->sprite = RankingSprite("CollectChallenge_Button_TableBox_{0}", Ranking().GetRankBox(rank));
    else
        CallAfter(this, SecondsOfResultWithoutBox, [this] { Disappear(); });
}

void CollectChallengeLeadController::OnOpenRewardClick() {
    // The reward is shown only if the claim succeeded. The window goes in either case, so the
    // button also serves a rank without a box.
    if (Ranking().ClameRankReward()) CollectChallengeFinalRewardController::Open(Ranking().GetMyRank());
    Disappear();
}

// --- the warning -----------------------------------------------------------------------------------------------------

void CollectChallengeWarningController::Open(LevelCollection& lost) {
    // The functions below run after Open has returned, so they hold this reference by value.
    Ref<LevelCollection> level = &lost;
    auto fail = [level] {
        // Inside the function, lost is the event for the guide and no longer the level. The
        // failure window is handed over as its EndAction instead of being opened here.
        GuideGameEvent lost(GameGuideEventTypeEnum::PopLevelFailedUI);
        lost.EndAction = [level] { LevelFailedUIController::Open(level); };
        MyMain::myGame().GameGuideMgr->OnGameEvent(lost);
    };
    // The order of the fields counts: the level, the way to MoreguestController, then the way to
    // failure. They travel with the opening itself, since the window needs them to show the stake.
    OpenOfRanking<CollectChallengeWarningController>(
        "CollectChallengeWarning", FailWarning{level, [level] { MoreguestController::Open(level); }, fail});
}

void CollectChallengeWarningController::ShowStake() {
    int smiles = warning.level->LevelResult.CurrentSmileCount;
    view.scene->Find("Smiles/NumberText")->Get<Label>()->text = Utils::FormatNumber(smiles);
    ReportWarningShown(warning.level->ActivityLevelId, smiles);
    // The music stays silent until OnAnswered starts the map's music again.
    AudioLogicManager::Instance().StopAllMusic();
}

void CollectChallengeWarningController::OnAnswered(bool givesUp) {
    ReportWarningAnswered(givesUp, warning.level->ActivityLevelId, warning.level->LevelResult.CurrentSmileCount);
    // The scene may be gone by the time of the answer, and then there is no music to resume.
    if (warning.level->SceneFsmGame) warning.level->SceneFsmGame->PlayMapMusic();
}

}  // namespace events::collection_rank
