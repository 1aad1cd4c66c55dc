/*
 * Connects the two season days to the cooking level. One object for each day answers what a
 * running level asks: whether its event still counts as open, and which windows to show for a
 * buff, a win or a loss. A shared template takes the windows and the day's names as parameters,
 * and the summer adds its stored level results and its offer to continue. EnterDaysInLevel hands
 * both objects to InLevelEvents.
 */
#include "game/events/season_day/level/days_in_level.h"

#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/events/season_day/level/result_windows.h"
#include "game/framework/my_main.h"

namespace events::season_day {

// The game and its tiny game are checked first, because the level is reached through them. A null
// level counts as not played for the event.
static bool IsPlayedFor(EActivityType kind) {
    if (!MyMain::HasGame() || !MyMain::myGame().IsInTinyGame()) return false;
    Ref<LevelCollection> level = MyMain::myGame().GetTinyGame()->Level();
    return level && level->ActivityType == kind;
}

template <class Base, const SeasonNames& names, class BuffNotice, class WinWindow, class FailedWindow>
class DayInLevel : public Base {
    // A level that outlasts its event ends and pays as one of it.
    bool IsActivityOpened() const override { return names.model().IsActivityOpened() || IsPlayedFor(names.kind); }
    Text GetUIPath() const override { return names.model().GetUIPath(); }

    void OpenBuffNotice(LevelCollection& level, Function<void()> closed) override {
        names.Open<BuffNotice>("RandomBuffNotice")->Init(level, closed);
    }
    void OpenWinWindow(LevelCollection& level) override { names.Open<WinWindow>("LevelWinUI")->Init(&level); }
    void OpenFailedWindow(LevelCollection& level) override { names.Open<FailedWindow>("LevelFailedUI")->Init(&level); }
};

using SpringInLevel = DayInLevel<SeasonDayInLevel, OfSpring, SpringDayRandomBuffNoticeController,
                                 SpringDayLevelWinUIController, SpringDayLevelFailedUIController>;

class SummerInLevel : public DayInLevel<SummerDayInLevel, OfSummer, SummerDayRandomBuffNoticeController,
                                        SummerDayLevelWinUIController, SummerDayLevelFailedUIController> {
    // Returned by reference, so what the level writes lands directly in the activity's stored
    // data.
    SavedMap<int, int>& LevelResults() override {
        return season_day::SummerDay().GetStorageActivityData().LevelResults;
    }
    void OpenContinueOffer(LevelCollection& level) override {
        OfSummer.Open<SummerDayMoreguestController>("Moreguest")->Init(&level);
    }
};

struct DaysInLevel : Singleton<DaysInLevel> {
    SpringInLevel spring;
    SummerInLevel summer;
};

void EnterDaysInLevel() {
    // Only addresses are handed over, so the objects have to outlive this call; that is why they
    // sit in a singleton.
    InLevelEvents::Instance().SpringDay.Enter(&DaysInLevel::Instance().spring);
    InLevelEvents::Instance().SummerDay.Enter(&DaysInLevel::Instance().summer);
}

}  // namespace events::season_day
