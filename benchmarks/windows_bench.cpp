// Opening a window of 60 nodes, against the time that it may take. Its first frame is counted too, and so is closing it
// and clearing it away.
#include "benchmarks/figures.h"
#include "engine/assets/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/ui/ui_window_controller.h"

namespace windows_bench {

using namespace ui;

constexpr int Stalls = 9;  // of six nodes each, beside the window's own eight
constexpr const char* Stall = R"(<card size="96 200"><icon sprite="food/burger"/><label text="@UI_button_ok"/>
    <price_button text="450"/></card>)";

// Binds every button below the window to Disappear, so opening includes the work of finding and
// binding them.
class MarketController : public UIWindowController {
    COMPONENT(MarketController)
    void PrivateAwake() override {
        for (Ref<Button> button : node->AllBelow<Button>()) BindEvent(button, &UIWindow::Disappear);
    }
};

struct MarketSource : AssetSource {
    bool Has(TextView path) override { return path == "prefabs/ui/market.xml"; }
    std::vector<Text> List(TextView) override { return {}; }
    // Puts the template together anew at each call, so the time for that belongs to loading.
    std::optional<Bytes> Read(TextView path) override {
        if (!Has(path)) return std::nullopt;
        Text stalls = "";
        for (int i = 0; i < Stalls; ++i) stalls = stalls + Stall;
        return Bytes(Format("<template><window><row>{0}</row></window></template>", stalls).View());
    }
};

}  // namespace windows_bench

FIGURES(Windows) {
    using namespace windows_bench;
    Engine engine({.content = &BuiltInContent()});
    LogTarget console = SetLogTarget({});
    Assets::Current().AddSource(std::make_unique<MarketSource>());
    // A full round: the first tick gives the window its first frame, and the second lets the
    // clearing run its course, so that each round starts without a window.
    auto open = [&] {
        bench::Keep(*UIManager::OpenWindow<MarketController>("Market"));
        engine.Tick(1.0f / 60);
        UIManager::Instance().ClearAllWindows();
        engine.Tick(1.0f / 60);
    };
    // Drops what was loaded below both paths before each round, so that opening has to load it
    // again.
    auto loadAndOpen = [&] {
        Assets::Current().UnloadBelow("Prefabs/");
        Assets::Current().UnloadBelow("kit/");
        open();
    };
    // This comparison comes first and ends with an opening, so the next one already finds the
    // template loaded.
    bench::Compare("open a window whose template is not loaded, against 4 ms", 1.0, loadAndOpen,
                   bench::Microseconds(4000));
    bench::Compare("open a window whose template is cached, against 0.5 ms", 1.0, open, bench::Microseconds(500));
    SetLogTarget(console);
}
