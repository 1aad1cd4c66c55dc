// The ranking's small windows, and its button, for which the home screen has no place.
#pragma once

#include "game/events/collection_rank/collection_rank_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/festival_windows.h"
#include "game/events/shared/leave_warning.h"

namespace events::collection_rank {

template <class Window>
Ref<Window> OpenOfRanking(TextView name, const UIWindowData& data = {}) {
    return UIManager::OpenWindow<Window>(Format("CollectChallenge/{0}", name), data);
}
// The name has a place for the number.
Ref<Sprite> RankingSprite(TextView name, int number);

// Shows the task's progress, and the time when no task is left.
class CollectChallengeButtonController : public EventButton {
    COMPONENT(CollectChallengeButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent);

private:
    ActivityEntity& Event() const override { return Ranking(); }
    bool HasNews() const override { return Ranking().IsTaskRewardDue(); }
    Text TimeText() const override;
    void OnTap() override;
    void TryPlayAnimation();
};

// An invitation that leads to the newest level, or the leaderboard's page of help.
class CollectChallengeNoticeController : public EventNoticeWindow {
    COMPONENT(CollectChallengeNoticeController)
public:
    static bool TryShowNotice();
    static void OpenAsHelp();

private:
    static void Open(bool isHelpWindow);
    ActivityEntity& Event() const override { return Ranking(); }
    // The leaderboard can ask for help after the end, too.
    bool IsOver(ActivityEntity& event) const override {
        return !event.IsActivityOpened() && !(IsHelpWindow && event.IsActivityInReward());
    }
    void OnPlay() override;

    bool IsHelpWindow = false;
};

// An open box and what was in it, on a <collection_rank.reward>.
class RankingRewardWindow : public UIWindowController {
public:
    bool OnBack() override;

protected:
    void Show(TextView rewards, int box);
    virtual void OnOKClick() {}

private:
    void PrivateAwake() override;
};

class CollectChallengeRewardController : public RankingRewardWindow {
    COMPONENT(CollectChallengeRewardController)
public:
    static void Open(int claimedTask);

private:
    void OnOKClick() override;

    int task = 0;
};

class CollectChallengeFinalRewardController : public RankingRewardWindow {
    COMPONENT(CollectChallengeFinalRewardController)
public:
    static void Open(int rank);
};

// The player's final rank, with the button that claims its box. Without a box it closes by itself.
class CollectChallengeLeadController : public UIWindowController {
    COMPONENT(CollectChallengeLeadController)
public:
    static bool TryPopClameRankReward();

private:
    void PrivateAwake() override;
    void OnOpenRewardClick();
};

// For who gives up a lost level in which he had collected smiles.
class CollectChallengeWarningController : public LeaveWarningWindow {
    COMPONENT(CollectChallengeWarningController)
public:
    static void Open(LevelCollection& lost);

private:
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

}  // namespace events::collection_rank
