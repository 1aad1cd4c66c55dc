// A finger on the town. A short touch makes a building hop; one that rests shows an arrow, and then opens the choice of
// the building's looks. A finger that moves belongs to the camera.
#include "engine/scene/engine.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"
#include "game/deco/deco_manager.h"
#include "game/ui/home_screen.h"
#include "game/ui/layout_utils.h"

namespace deco {

constexpr float ARROW_TIP_SHOW_DELTA = 0.3f, LONG_PRESS_DELTA = 0.5f;  // seconds
constexpr float MostPixelsOfATap = 20;

// A higher layer or order gives a smaller z, which FrontTest takes as nearer. Layer 3 with order
// 25 gives 100000 - 300 - 25 = 99675. Layers lie only 100 apart, so layer 2 with order 100 ties
// with layer 3 with order 0.
float DecoWorld::ConvertZFromSoringLayerAndOrder(int layerIndex, int sortingOrder) {
    return float(100000 - layerIndex * 100 - sortingOrder);
}

static bool DoesTownTakeTouches() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    return home && home->Status() != DecoUIStatus::Decoration && !TouchLock::IsHeld() &&
           !DecoManager::Current()->IsPauseMove() && !CommonUtils::IsTouchUi();
}

static bool TouchValidTest(Vec2 start, Vec2 now) { return (now - start).Length() < MostPixelsOfATap; }

// Takes at most one step a frame: None, Begin, ArrowTip from 0.3 seconds, LongPress from 0.5, and
// Select on the frame after. Moving too far or letting go ends it earlier.
void DecoWorld::updateTouch() {
    const PrimaryPointer& pointer = Input::Current().Pointer();
    if (touchStatus == TouchStatus::None && !pointer.wentDown) return;
    // A window that has come between has had the rest of this touch. Two fingers zoom, also while one of them rests.
    if (!DoesTownTakeTouches() || Input::Current().Touches().size() > 1) {
        touchStatus = TouchStatus::None;
        return;
    }
    if (touchStatus == TouchStatus::None) return BeginTouch(pointer.position);

    double elapsed = Engine::Current().clock.gameTime - touchStartTime;
    EventDispatcher& bus = EventDispatcher::Instance();
    if (touchStatus == TouchStatus::LongPress) {
        // This branch comes before movement and release, so a finger lifted in this very frame
        // still leads to Select. A finger that stays down starts nothing new without another
        // wentDown.
        touchStatus = TouchStatus::None;
        Select(SelectedNode, 0, false);
    } else if (!TouchValidTest(touchStartPosition, pointer.position)) {
        touchStatus = TouchStatus::None;
    } else if (touchStatus == TouchStatus::ArrowTip && elapsed >= LONG_PRESS_DELTA) {
        // Reached only through ArrowTip. If a slow frame jumps from 0.2 to 0.6 seconds, the touch
        // stays at Begin and ends as a tap.
        touchStatus = TouchStatus::LongPress;
    } else if (!pointer.isDown) {
        EndTouchAsTap();
    } else if (touchStatus == TouchStatus::Begin && elapsed >= ARROW_TIP_SHOW_DELTA && elapsed < LONG_PRESS_DELTA) {
        touchStatus = TouchStatus::ArrowTip;
        // Without a node no arrow is announced, but the press goes on, and Select then answers
        // with the catalogue or a notice.
        if (SelectedNode) bus.DispatchEvent(LongPressArrowEvent(true, touchStartPosition));
    }
}

void DecoWorld::BeginTouch(Vec2 position) {
    touchStatus = TouchStatus::Begin;
    touchStartPosition = position;
    touchStartTime = Engine::Current().clock.gameTime;
    // The hit test runs before SelectedNode is overwritten, so that old and new can be compared:
    // touching the same node again doesn't send UNSELECT_NODE.
    Ref<DecoNode> touched = OwnedNodeAt(position);
    if (SelectedNode) {
        EventDispatcher::Instance().DispatchEvent(HideNodeBuyEvent());
        if (touched != SelectedNode) EventDispatcher::Instance().DispatchEvent(EventEnum::UNSELECT_NODE);
    }
    SelectedNode = touched;
}

void DecoWorld::EndTouchAsTap() {
    if (std::exchange(touchStatus, TouchStatus::None) == TouchStatus::ArrowTip)
        EventDispatcher::Instance().DispatchEvent(LongPressArrowEvent(false, touchStartPosition));
    if (SelectedNode) SelectedNode->OnTap();
}

// Also notes the area that was touched.
Ref<DecoNode> DecoWorld::OwnedNodeAt(Vec2 screenPos) {
    selectedArea = nullptr;
    for (const auto& area : areas) {
        if (!area->TouchTest(screenPos)) continue;
        selectedArea = area.get();
        // A theme area takes the touch as a whole, so no node is looked for and later areas aren't
        // asked.
        if (area->IsThemeArea()) break;
        // The first node hit ends the search even if it isn't owned; an area hit beside its nodes
        // lets later areas try.
        if (Ref<DecoNode> node = area->NodeTouchTest(screenPos)) return node->IsOwned() ? node : nullptr;
    }
    return nullptr;
}

void DecoWorld::Select(Ref<DecoNode> node, int itemId, bool fromFirstBuy) {
    SelectedNode = node;
    // Without a node the area noted by the touch stays, so a locked area can still explain itself.
    if (node) selectedArea = node->Stage->Area;
    if (selectedArea && selectedArea->IsThemeArea()) {
        using Catalogue = UIDecorationDirectoryNoticeController;
        return Catalogue::Open(Catalogue::ViewMode::AreaStage, Catalogue::OpenSource::LongPress, selectedArea->Id);
    }
    if (selectedArea && !selectedArea->IsUnlock()) return HomeScreen::ShowFloatingNoticeAtTouchPos("UI_explain2");
    if (!node || node->Config.itemList.IsNone() || node->Config.itemList.size() == 1)
        return HomeScreen::ShowFloatingNoticeAtTouchPos("UI_explain1");

    EventDispatcher::Instance().DispatchEvent(SelectNodeEvent(true, itemId, fromFirstBuy));
    FocusNodeUntouched(node->Id, [node] {
        if (node) node->RefreshSelectEffect(true);
    });
}

}  // namespace deco
