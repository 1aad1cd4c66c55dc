// Every event that the server has a config for, all open at once: taking in their list, and what they add to an idle
// frame at home.

#include "benchmarks/figures.h"
#include "benchmarks/game_at_home.h"
#include "engine/base/files.h"
#include "engine/platform/content.h"
#include "game/home/screen/event_buttons.h"
#include "game/home/ui_world_main_controller.h"
#include "game/live/activity_entity.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/net/wire/event_entries.h"

namespace live::live_events_bench {

constexpr float Frame = GameAtHome::Frame;

// A later start makes each entry a new one.
SGetResActivities AllEvents(int64_t start) {
    std::unique_ptr<Files> serverData = MachineFiles({.data = ContentFolder() + "/../server/data"});
    auto read = [&](TextView path) {
        std::optional<Bytes> content = serverData->Read(PathBelow(DataFolder, path));
        return content ? Text(*content) : Text();
    };
    SGetResActivities list;
    for (EActivityType kind : ValuesOf<EActivityType>())
        if (Maybe<ResActivity> entry = EntryOfRun({int(kind), start, start + 3 * DayMs, start + 4 * DayMs}, read))
            list.activities.push_back(*entry);
    return list;
}

// The best of several whole seconds, since buttons count down once in each.
double IdleFrame(Engine& engine) {
    constexpr int Frames = 60;
    double best = INFINITY;
    for (int second = 0; second < 40; ++second)
        best = std::min(best, bench::SecondsOf([&] {
                            for (int frame = 0; frame < Frames; ++frame) engine.Tick(Frame);
                        }));
    return best / Frames;
}

}  // namespace live::live_events_bench

FIGURES(LiveEvents) {
    using namespace live;
    using namespace live::live_events_bench;

    ClockOfEvents clock;
    GameAtHome game(PastAllEventConditions, &clock);
    game.ClosePopups();
    double without = IdleFrame(game.engine);

    double takingIn = INFINITY;
    for (int list = 0; list < 10; ++list) {
        SGetResActivities events = AllEvents(ActivityEntity::ServerTime() - HourMs + list * MinuteMs);
        takingIn =
            std::min(takingIn, bench::SecondsOf([&] { ActivityModel::Instance().ParseActivityServerData(events); }));
    }
    game.Run(5);
    double with = IdleFrame(game.engine);

    // An event whose button is missing would make the second figure too good.
    int missing = 0, open = 0;
    auto column = home::UIWorldMainController::Opened()->ActivityButtonListController;
    for (auto& [kind, entry] : ActivityModel::Instance().Kinds) {
        bool isOpen = entry.model().IsActivityOpened();
        open += isOpen;
        missing += isOpen && home::EventButtons::EntryOf(kind) && !column->ButtonOf(kind);
    }
    bench::Report("take in all events, against 10 ms", 1.0, takingIn, 0.010);
    bench::Report("what they add to an idle frame, against 50 us", 1.0, std::max(with - without, 0.0), 50e-6);
    bench::ReportCount("open events without their button", missing, 0);
    bench::ReportCount("events that stayed closed, against 5", int(ActivityModel::Instance().Kinds.size()) - open, 5);
}
