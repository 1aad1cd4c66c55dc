/*
 * Fills one racer's row of the track and sets it moving. UpdateData binds the view first, because
 * every later step writes through it. It then shows either a box or the bare verge, and starts the
 * drive and the counting of the score side by side.
 */
#include "game/events/race/windows/race_lane.h"

#include "game/assets/resources_manager.h"
#include "game/events/race/windows/race_notices.h"
#include "game/framework/player_manager.h"
#include "game/ui/animation_utils.h"

namespace events::race {

constexpr float LaneStart = -180, LaneLength = 480, DriveSeconds = 1, ScoreCountSeconds = 0.6f;

void ExpressCompeteCellController::UpdateData(const ExpressCompete2021PlayerEntry& entry, uint64_t maxScore,
                                              int boxRank) {
    view.Bind(node);
    PlayerManager& player = PlayerManager::Instance();
    if (!entry.m_IsSelf) view.name->text = entry.m_PlayerName;
    view.head->sprite = player.LoadHeadIcon(entry.m_IsSelf ? player.CurrentHeadConfig().Icon : entry.m_HeadImage);
    ShowBox(boxRank);
    // The leader's share is 1, so he drives the full 480, from -180 to 300. With 250 of 410 points
    // a car drives about 293 and stops at 113. If nobody has points the share is 0, which also
    // avoids dividing by zero.
    PlayAnimate(maxScore == 0 ? 0 : float(entry.m_Score) / float(maxScore));
    Start(CommonUtils::DoNumberJump(view.score, 0, int(entry.m_Score), ScoreCountSeconds));
}

void ExpressCompeteCellController::ShowBox(int rank) {
    const ExpressCompete2021RewardConfig* reward = RaceTables().RewardOfRank(rank);
    view.box.node->SetActive(reward);
    view.verge->SetActive(!reward);
    if (!reward) return;
    ResourcesManager& sprites = ResourcesManager::Instance();
    view.chest->sprite = sprites.GetSpriteVariant(Race().GetAtlas(), Format("UI_ExpressCompete_Main_Icon_{0}", rank));
    view.medal->sprite = sprites.GetSpriteVariant(Race().GetAtlas(), Format("medal_{0}", rank));
    OnClick(view.box, this, [this, id = reward->Id] { ExpressCompeteTipsController::Open(id, view.tipPlace); });
}

void ExpressCompeteCellController::PlayAnimate(float share) {
    // The size from before the drive is the base for each step. Adding to the current size instead
    // would count the way already driven again and again.
    Vec2 trail = view.trail->SizeDelta();
    SweepTo(this, 0, LaneLength * share, DriveSeconds, [this, trail](float driven) {
        view.runner->SetLocalPosition({LaneStart + std::round(driven), 0});
        view.trail->SetSizeDelta({trail.x + driven, trail.y});
    });
}

}  // namespace events::race
