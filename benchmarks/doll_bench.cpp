// Changing a piece of the doll: its outfit is packed anew each time.
#include <algorithm>

#include "benchmarks/figures.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/avatar/dress/dress_ui_doll.h"
#include "game/avatar/role/role_manager.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/ui/quality_mgr.h"

FIGURES(Doll) {
    using namespace avatar;
    constexpr int Changes = 1000;
    constexpr float Frame = 1.0f / 60;

    Engine engine({.content = &BuiltInContent()});
    LogTarget console = SetLogTarget({});
    launch::LaunchPlan::Instance().Hurry();
    MyMain::Launch();
    // Ten seconds of game time, so that starting up isn't counted in the changes below.
    for (int i = 0; i < 600; ++i) engine.Tick(Frame);
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::High;

    const DollConfigManager& tables = DollConfigManager::Instance();
    List<const TableBodySlotConfig*> parts;
    for (int page = int(SubShopType::HeadDeco); page <= int(SubShopType::Beard); ++page)
        for (const TableDressShopConfig* row : tables.GetSubShopConfigList(SubShopType(page)))
            if (row->gender == 1) parts.push_back(tables.GetPartConfig(row->id));

    // The same gender as the parts collected above.
    Ref<Role> role = RoleManager::Instance().CreateRole(R"({"gender": 1})");
    DressUIDoll doll(role);
    // A fixed seed, so that each run tries the same parts in the same order.
    Random random(1);
    List<double> seconds;
    List<std::weak_ptr<const DollSkin>> skins;
    for (int i = 0; i < Changes; ++i) {
        const TableBodySlotConfig& part = *parts[random.IntBelow(0, parts.size())];
        // A part that is already worn would change nothing, and its short time would pull the
        // median down. So there may be fewer than a thousand timings.
        if (doll.IsUsePart(part.id)) continue;
        double start = bench::Seconds();
        doll.UpdatePart(doll.SetUsePart(part.type, part.id, false));
        // The cache's update and a frame belong to the price of a change, as does the wait for the
        // pixels below: the clock stops only when the new texture can be read.
        DollCache::Instance().OnUpdate();
        engine.Tick(Frame);
        bench::Keep(role->mainTexture().Pixels());  // which wait until they are drawn
        seconds.push_back(bench::Seconds() - start);
        // Weak pointers, so that this list keeps no skin alive. Those that haven't expired at the
        // end are held by somebody else, and only one may be left.
        skins.push_back(role->GetGraphic()->Worn());
    }
    SetLogTarget(console);
    // Sorted for the median: of 900 timings it is the one at index 450, which a few slow changes
    // hardly move.
    std::ranges::sort(seconds);
    bench::Report("change a piece of the doll (median), against 4 ms", 1.0, seconds[seconds.size() / 2], 0.004);
    skins.RemoveIf([](const auto& skin) { return skin.expired(); });
    bench::ReportCount("packed textures after a thousand changes", skins.size(), 1);
}
