// The windows at the end of a level of the spring day or the summer day.
#pragma once

#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/events/season_day/level/start_windows.h"
#include "game/events/season_day/level/summer_day_level_progress.h"

namespace events::season_day {

// The win is saved and paid when it opens. Its button only lets the reward fly, and leads home when that is counted.
class TicketWinWindow : public LevelWindow, public IResBarHost {
public:
    void Init(Ref<cooking::LevelCollection> level);
    bool OnBack() override;

    Ref<Node> GetResTransform(ResourceId) override { return bar->Icon()->node; }
    Ref<Node> flyParentTransform() override { return node; }
    void OnNumberAnimationEnd() override;

protected:
    virtual Ref<ResBar> AddBar(Ref<Node> place) = 0;
    virtual void ShowReward() = 0;
    virtual void AddLevelWinRewards() = 0;
    // False where there is nothing to fly.
    virtual bool FlyReward() = 0;

private:
    void PrivateAwake() override;
    void SaveResult();
    void OnClickCompletedButton();
    void OnFlyEnd();

    Ref<ResBar> bar;
    Ref<Button> completedButton;
};

// Pays gems.
class SpringDayLevelWinUIController : public TicketWinWindow {
    COMPONENT(SpringDayLevelWinUIController)
public:
    ResHostUI HostKind() const override { return ResHostUI::SpringDayLevelWin; }

private:
    Ref<ResBar> AddBar(Ref<Node> place) override;
    void ShowReward() override;
    void AddLevelWinRewards() override;
    bool FlyReward() override;

    int gems = 0;
};

// Pays a summer coin for each new star.
class SummerDayLevelWinUIController : public TicketWinWindow {
    COMPONENT(SummerDayLevelWinUIController)
public:
    ResHostUI HostKind() const override { return ResHostUI::SummerDayLevelWin; }

private:
    Ref<ResBar> AddBar(Ref<Node> place) override;
    void ShowReward() override;
    void AddLevelWinRewards() override;
    bool FlyReward() override;

    Ref<SummerDayLevelWinProgress> stars;
};

class TicketFailedWindow : public LevelWindow {
public:
    void Init(Ref<cooking::LevelCollection> level);
    bool OnBack() override;

protected:
    explicit TicketFailedWindow(const SeasonNames& names) : names(names) {}
    // When the player is known to have a ticket.
    virtual void Retry();

    AttemptView view;
    Ref<TicketResBar> tickets;

private:
    void PrivateAwake() override;
    void OnClickRetry();

    const SeasonNames& names;
    std::optional<LevelTargets> levelTargets;
    std::shared_ptr<LevelStartModel> startModel;
};

class SpringDayLevelFailedUIController : public TicketFailedWindow {
    COMPONENT(SpringDayLevelFailedUIController)
public:
    SpringDayLevelFailedUIController() : TicketFailedWindow(OfSpring) {}
};

// Its ticket flies to the button first.
class SummerDayLevelFailedUIController : public TicketFailedWindow, public IResBarHost {
    COMPONENT(SummerDayLevelFailedUIController)
public:
    SummerDayLevelFailedUIController() : TicketFailedWindow(OfSummer) {}

    ResHostUI HostKind() const override { return ResHostUI::SummerDayLevelFailedUI; }
    Ref<Node> GetResTransform(ResourceId) override { return tickets->Icon()->node; }
    Ref<Node> flyParentTransform() override { return node; }

private:
    void Retry() override;

    TouchLock flight;  // of the ticket
};

class SummerDayMoreguestController : public MoreguestController {
    COMPONENT(SummerDayMoreguestController)
};

}  // namespace events::season_day
