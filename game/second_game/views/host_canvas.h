// The two games share one screen. The second game's views lie on a canvas of their own, below the host's windows; and
// whatever opens last, of either game, is put on top.
//
//     BrenvikQv6Layer::Open<NoticeController>("Notice/Notice");       // a window of the host, for the second game
#pragma once

#include <optional>

#include "engine/scene/callbacks.h"
#include "engine/scene/node.h"
#include "game/core/singletons.h"
#include "game/ui/ui_manager.h"

namespace engine {
class Canvas;
}

namespace second_game {

class BrenvikHostCanvas : public Singleton<BrenvikHostCanvas> {
public:
    // It keeps all of this, so in landscape it is 1536 high: see LandscapeFit.
    static constexpr Vec2 ReferenceResolution = {768, 1536};
    static constexpr int SortingOrder = 1;

    // Makes it, hidden, unless it is there.
    static Ref<Canvas> Ensure();
    static Ref<Canvas> Show();
    static void Hide();
    // The parent of all views; none before Ensure.
    static Ref<Node> Root() { return Existing() ? Instance().root : nullptr; }

private:
    Ref<Canvas> canvas;
    Ref<Node> root;
};

// The same canvas, as the views know it.
struct BrenvikCanvas {
    static Ref<engine::Canvas> Canvas() { return BrenvikHostCanvas::Ensure(); }
    static Ref<Node> Root() { return Canvas(), BrenvikHostCanvas::Root(); }
    static Ref<Node> RectTransform() { return Root()->Parent(); }
    // Moves a view that lies directly below the root of another canvas.
    static void Adopt(Ref<Node> view);
    static bool IsTopLevel(Ref<Node> parent);
    static Callbacks<>& SizeChanged();
};

struct BrenvikQv6Layer {
    // Of the host's windows that are shown, and of the lifted views.
    static std::optional<int> TopQv6Order();
    static std::optional<int> TopLiftedOrder();
    // Gives a view an order of its own, if it would lie below any of those.
    static void LiftIfCovered(Ref<Node> view);
    // What a window of the host needs to lie above the lifted views.
    static int ForceOrder();
    // For one that the host has opened by itself.
    static void LiftWindow(Ref<UIWindow> window);

    template <class T>
    static Ref<T> Open(TextView path, const UIWindowData& data = {}) {
        return UIManager::OpenWindow<T>(path, data, false, ForceOrder());
    }
};

}  // namespace second_game
