// A frame in which nothing has changed, beside one in which all of a full screen has.
#include "benchmarks/figures.h"
#include "engine/draw/screen.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/drawing.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"

using namespace engine;

namespace frame_bench {

// 20 by 15 makes 300 widgets, and each fifth of them carries a label: 60 texts.
constexpr int Columns = 20, Rows = 15, WidgetsPerText = 5;
constexpr Vec2 Cell{66, 50};

struct FullScreen {
    std::vector<Ref<Surface>> widgets;
    std::vector<Ref<Label>> texts;
    int changes = 0;

    FullScreen() {
        Ref<Canvas> canvas = Node::Create("Canvas")->Add<Canvas>();
        canvas->fillsScreen = true;
        for (int i = 0; i < Columns * Rows; ++i) {
            Ref<Node> node = Node::Create("Widget", canvas->node);
            node->SetSize(Cell);
            // Cells are counted from the middle of the canvas: columns run from -10 to 9 and rows
            // from -7 to 7, so widget 0 sits at (-660, -350). Together they cover 1320 by 750 of
            // the 1334 by 750 picture.
            node->SetAnchoredPosition(Cell * Vec2{float(i % Columns - Columns / 2), float(i / Columns - Rows / 2)});
            widgets.push_back(node->Add<Surface>());
            widgets.back()->look = Surface::Look::Button;
            if (i % WidgetsPerText == 0) texts.push_back(node->Add<Label>());
        }
    }
    // Each call must differ from the one before it, or the baseline would be an unchanged frame
    // too. The tone flips between odd and even calls, and the number goes up by one, from 999 back
    // to 0.
    void ChangeAll() {
        ++changes;
        for (const Ref<Surface>& widget : widgets) widget->tone = changes % 2 ? tones::Leaf : tones::Sun;
        for (const Ref<Label>& text : texts) text->text = ToText(changes % 1000);
    }
};

}  // namespace frame_bench

FIGURES(Frame) {
    Screen screen = Screen::Picture(1334, 750);
    Engine engine({.content = &BuiltInContent()});
    // Both sides of the comparison draw into this picture. It is declared before the engine and so
    // outlives it.
    Drawing::Current().ShowOn(&screen);
    frame_bench::FullScreen full;
    bench::Compare(
        "an unchanged frame, against all changed", 0.1, [&] { engine.Tick(1.0f / 60); },
        [&] {
            full.ChangeAll();
            engine.Tick(1.0f / 60);
        });
}
