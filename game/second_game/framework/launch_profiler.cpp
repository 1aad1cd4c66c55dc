/*
 * Collects named moments of a start and logs them as a table when Finish is called. From then on
 * Active is false, and further marks are dropped.
 */
#include "game/second_game/framework/launch_profiler.h"

#include "engine/base/wall_clock.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "engine/scene/outside.h"
#include "game/core/debug_util.h"

namespace second_game {

void LaunchProfiler::Mark(const Text& name) {
    const Engine& engine = Engine::Current();
    if (Active()) Instance().marks.push_back({engine.wallClock.RealSeconds(), engine.clock.frame, name});
}

void LaunchProfiler::Finish(const Text& name) {
    if (!Active()) return;
    // Must come before finished is set, which would shut this mark out. It also makes sure that
    // Print, which reads the last mark, has one.
    Mark(name);
    LaunchProfiler& profiler = Instance();
    profiler.finished = true;
    profiler.Print();
    profiler.marks = {};
}

void LaunchProfiler::Print() const {
    constexpr TextView Tag = "[LaunchProfile]";
    constexpr int LinesPerLog = 8;
    const auto& facts = Outside<HostDevice>().Facts();
    Text block = Format("{0} 冷启动 {1:F0}ms | {2} | {3} | v{4} | 列：t(ms，自引擎启动) Δ(ms，距上一行) 帧号 事件", Tag,
                        marks.back().Time * 1000, facts.model, facts.system, facts.versionName);
    for (int i = 0; i < marks.size(); ++i) {
        // Ten marks make two logs: the heading with the first eight, then a continued block with
        // two.
        if (i > 0 && i % LinesPerLog == 0) DebugUtil::Log(std::exchange(block, Text(Tag) + " (续)"));
        double sinceLast = marks[i].Time - (i > 0 ? marks[i - 1].Time : 0);
        block = block + Format("\n{0} {1,7:F0} {2,6:F0}  f{3,-5} {4}", Tag, marks[i].Time * 1000, sinceLast * 1000,
                               marks[i].Frame, marks[i].Name);
    }
    DebugUtil::Log(block);
}

}  // namespace second_game
