// What a report costs the main thread: the record, the player's state, the bytes and their place in the queue.

#include "benchmarks/figures.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/bi_util.h"
#include "game/framework/my_main.h"

using namespace analytics;

static void ReportOneGameEvent() { BiUtil::SendGameEvent(GameEventType::GameEventUpgradeKitchen, "10203", "2", "3"); }

// The best time of one report, in a queue that holds so many.
static double SecondsOfAReport(int waiting) {
    constexpr int Reports = 200;
    double best = 1;
    for (int round = 0; round < 10; ++round) {
        Engine engine({.content = &BuiltInContent()});
        framework::MyMain::Launch();
        for (int i = 0; i < waiting; ++i) ReportOneGameEvent();
        double seconds = bench::SecondsOf([] {
            for (int i = 0; i < Reports; ++i) ReportOneGameEvent();
        });
        best = std::min(best, seconds / Reports);
    }
    return best;
}

FIGURES(Analytics) {
    double nearlyEmpty = SecondsOfAReport(50), full = SecondsOfAReport(BIManager::MAX_QUEUE_SIZE);
    bench::Report("a game event, against 10 microseconds", 1.0, nearlyEmpty, 10e-6);
    bench::Report("the same into a full queue, against an empty one", 1.3, full, nearlyEmpty);
}
