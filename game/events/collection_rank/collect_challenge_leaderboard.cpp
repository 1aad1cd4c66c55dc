/*
 * Shows the ranking as a scrolled list, with the player's own row laid over it, and the state of
 * his current task. Open has the model build the rank list before the window exists, because
 * PrivateAwake already reads it through ShowRanking. OnOpenWindow then claims a task reward that
 * is due and opens the window that presents it. Confirming that window raises the state event, on
 * which UpdateUI redraws the task part.
 */
#include "game/events/collection_rank/collect_challenge_leaderboard.h"

#include "game/account/account_manager.h"
#include "game/account/facebook_pic_mgr.h"
#include "game/assets/resources_manager.h"
#include "game/core/events/activity_events.h"
#include "game/core/utils/utils.h"
#include "game/events/collection_rank/collect_challenge_windows.h"
#include "game/events/collection_rank/collection_reports.h"
#include "game/events/shared/event_button.h"
#include "game/framework/player_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace events::collection_rank {

using Leaderboard = CollectChallengeLeaderboardController;
using RankRow = CollectChallengeLeaderboardItemController;

constexpr int RanksWithMedals = 3, HeadsInAnAtlas = 100;
// RowPitch serves both as the distance between rows and as the height of the own row, so it has to
// fit the row prefabs.
constexpr float RowPitch = 84, ListMargin = 12;

// An empty reward text opens no tip.
static void ShowRewardTip(const Text& rewards, Ref<Node> box) {
    if (!rewards.IsEmpty())
        UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)->ShowTipMsg(rewards, box);
}

// --- a row -----------------------------------------------------------------------------------------------------------

static Text Capitalised(const Text& name) {
    std::string letters(name.View());
    // Only a plain small letter from a to z is raised, as "john" to "John". An empty name or
    // another first character stays as it is. The work is done on a copy, so the configured name
    // is not altered.
    if (!letters.empty() && letters[0] >= 'a' && letters[0] <= 'z') letters[0] += 'A' - 'a';
    return Text(letters);
}

void RankRow::Show(int rank, CollectionRankActivityModel::RankData entry) {
    // Has to come first: everything below writes through these bound nodes.
    view.Bind(node);
    bool hasMedal = rank <= RanksWithMedals;
    view.medal.node->SetActive(hasMedal);
    view.rank.node->SetActive(!hasMedal);
    view.rank->text = ToText(rank);
    if (hasMedal) view.medal->sprite = RankingSprite("CollectChallenge_Icon_Ranking_{0}", rank);
    view.score->text = Utils::FormatNumber(entry.Score);
    entry.UserId == Ranking().PlayersUserId ? ShowPlayer() : ShowRobot(entry.UserId);

    // Zero means that the rank has no box, and its button is hidden.
    int box = Ranking().GetRankBox(rank);
    view.box.node->SetActive(box > 0);
    if (box > 0) view.box->sprite = RankingSprite("CollectChallenge_Button_TableBox_{0}", box);
    OnClick(view.box.node->Get<Button>(), this,
            [this, rank] { ShowRewardTip(Ranking().GetRankRewardString(rank), view.box.node); });
}

// Ids count from 1, so robot 1 is the entry at index 0. An id outside the table leaves the name
// and head of the prefab.
void RankRow::ShowRobot(int userId) {
    const List<RobotConfig>& identities = RankingTables().CollectionRankRobotConfigs;
    if (userId < 1 || userId > identities.size()) return;
    const RobotConfig& robot = identities[userId - 1];
    view.name->text = Format("{0} {1}", Capitalised(robot.Firstname), Capitalised(robot.Lastname));
    // Ids 1 to 100 take heads 1 to 100 of the men's atlas, ids 101 to 200 the same numbers of the
    // women's: 100 gives 100, 101 gives 1. A higher id gets its name but keeps the prefab's head.
    if (userId > 2 * HeadsInAnAtlas) return;
    view.head->sprite = ResourcesManager::Instance().GetSpriteVariant(
        userId <= HeadsInAnAtlas ? "MenAvatarAtlas" : "WomenAvatarAtlas", ToText((userId - 1) % HeadsInAnAtlas + 1));
}

// The player's number and chosen head are set first, so that the row is complete without Facebook
// or while its picture is still loading.
void RankRow::ShowPlayer() {
    const StorageCommon& common = GetStorage<StorageCommon>();
    view.name->text = "Player." + Utils::PlayerIdToString(common.PlayerId);
    view.head->sprite = PlayerManager::Instance().LoadHeadIcon(PlayerManager::Instance().CurrentHeadConfig().Icon);
    if (!AccountManager::Instance().HasBindFacebook()) return;
    view.name->text = *common.FacebookName;
    // The picture may come after the row is gone, hence the check of row. If none comes, the
    // chosen head stays.
    FacebookPicMgr::Instance().GetFacebookPic(common.FacebookId, [row = Ref(this)](Text, Texture picture) {
        if (row && !picture.IsNone()) row->view.head->sprite = MakeSprite(picture);
    });
}

// --- the window ------------------------------------------------------------------------------------------------------

void Leaderboard::Open(bool isAuto) {
    Ranking().BuildRankList();
    ReportLeaderboardShown(isAuto);
    OpenOfRanking<Leaderboard>("CollectChallengeLeaderboard");
}

void Leaderboard::PopRankListWindow() {
    if (Ranking().IsActivityOpened()) Open(false);
}

// Only opens the window; the claim itself is made in OnOpenWindow. The answer tells the caller
// whether a window came up.
bool Leaderboard::TryPopClameTaskReward() {
    if (!Ranking().IsTaskRewardDue()) return false;
    Open(true);
    return true;
}

void Leaderboard::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.help, [] { CollectChallengeNoticeController::OpenAsHelp(); });
    BindEvent(view.box.node->Get<Button>(), [this] {
        // The task is looked up at each tap, so after a claim the tip belongs to the task that is
        // current then.
        ShowRewardTip(Ranking().GetTaskRewardString(Ranking().GetCurrentTaskId()), view.box.node);
        ReportTaskRewardViewed();
    });
    // Only the task part follows this event. The rows stay as they were when the window was
    // created.
    EventDispatcher::Instance().AddEventListener(EventEnum::COLLECTION_RANK_ACTIVITY_STATE_CHANGED, this,
                                                 &Leaderboard::UpdateUI);
    CountDown(Ranking(), view.timer);
    ShowRanking();
    UpdateUI();
}

void Leaderboard::OnOpenWindow(const UIWindowData&) {
    // Taken before the claim, so that the report and the reward window name the claimed task even
    // if the claim moves the current one on.
    int task = Ranking().GetCurrentTaskId();
    // Nothing was due, and the window remains a plain view of the ranking.
    if (!Ranking().ClameTaskReward(task)) return;
    ReportTaskRewardShown(task);
    CollectChallengeRewardController::Open(task);
}

void Leaderboard::ShowRanking() {
    List<CollectionRankActivityModel::RankData> ranking = Ranking().GetRankList();
    MyRank = Ranking().GetMyRank();
    for (int rank = 1; rank <= ranking.size(); ++rank) {
        // The own row is a node that already stands in the viewport, outside the scrolled content.
        // Its place among the others is left as a gap of one row.
        Ref<Node> row = view.own;
        if (rank != MyRank) {
            row = CreateFrom("Prefabs/UI/Cooking/CollectChallenge/CollectChallengeLeaderboardOtherItem", view.rows);
            // Downwards is negative: rank 1 lies at -12, rank 3 at -12 - 84 * 2 = -180.
            row->SetAnchoredPosition({0, -ListMargin - RowPitch * (rank - 1)});
        }
        row->Add<RankRow>()->Show(rank, ranking[rank - 1]);
    }
    float length = RowPitch * ranking.size() + 2 * ListMargin, sight = view.viewport->Height();
    view.rows->SetSizeDelta({0, length});
    // Scrolls the player's row to about the middle. With 50 rows the length is 4224; in a sight of
    // 600, rank 20 gives 1680 - 300 = 1380, while rank 1 gives -216 and is held at 0. The inner
    // max keeps the upper limit from falling below 0 when the list is shorter than the sight.
    view.rows->SetAnchoredPosition({0, Clamp(RowPitch * MyRank - sight / 2, 0.0f, std::max(length - sight, 0.0f))});
    view.list->moved.Add(this, [this](Vec2) { PlaceOwnRow(); });
    // Places the row once at the start, without relying on the list to report a move.
    PlaceOwnRow();
}

// At its place while that is in sight, else at the nearer edge.
void Leaderboard::PlaceOwnRow() {
    // For rank 20 in a sight of 600: scrolled by 1380 the row lies 12 + 1596 - 1380 = 228 below
    // the top. Unscrolled it would be at 1608 and is held at 516, the last place where a whole row
    // fits. Scrolled by 2000 it would be at -392 and stops at 6.
    float fromTop = ListMargin + RowPitch * (MyRank - 1) - view.rows->AnchoredPosition().y;
    view.own->SetAnchoredPosition({0, -Clamp(fromTop, ListMargin / 2, view.viewport->Height() - RowPitch)});
}

void Leaderboard::UpdateUI() {
    bool isAllDone = Ranking().GetTaskState() == CollectionRankActivityModel::TaskState::ClamedAll;
    view.allDone->SetActive(isAllDone);
    view.task->SetActive(!isAllDone);
    // The nodes filled below belong to the part that has just been hidden.
    if (isAllDone) return;
    int task = Ranking().GetCurrentTaskId();
    int progress = Ranking().GetCurrentTaskProgress(), target = Ranking().GetTaskCollectionNumber(task);
    // The cast keeps the fraction, so 7 of 20 gives 0.35 where whole numbers would give 0. A
    // target of 0 shows a full bar instead of dividing by it.
    view.slider->SetValue(target > 0 ? float(progress) / float(target) : 1);
    view.progress->text = Format("{0}/{1}", progress, target);
    // Without a box number the picture stays as it was; unlike in the rows, the button is not
    // hidden.
    if (int box = Ranking().GetTaskBox(task)) view.box->sprite = RankingSprite("CollectChallenge_PromptImage_{0}", box);
}

}  // namespace events::collection_rank
