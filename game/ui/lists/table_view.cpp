// The component: it prepares the scroll view, notices when that stops, and hands all else to the inner table.
#include "game/ui/lists/table_view.h"

#include "engine/scene/engine.h"

namespace ui {

constexpr float MovingCheckSeconds = 0.2f;

void TableView::Fields(FieldList& f) {
    f("PageScroll", PageScroll);
    f("ArcCell", ArcCell);
    f("ArcRadiusScale", ArcRadiusScale);
    f("AppendWidthAdStart", AppendWidthAdStart);
    f("AppendWidthAdEnd", AppendWidthAdEnd);
}

// The content hangs from the top edge and grows away from its first cell. That of a shelf keeps the view's height.
void TableView::TakeOverContent() {
    Ref<ScrollView> view = ScrollRect();
    if (!view || !view->content) return;
    Node& content = *view->content;
    // Created and Init may both run this. A shelf that was stretched the first time still counts
    // as filling the height, so a second run changes nothing about it.
    bool fillsHeight = !view->vertical && content.AnchorMin().y == 0 && content.AnchorMax().y == 1;
    content.SetAnchors({0, fillsHeight ? 0.0f : 1.0f}, {1, 1});
    // With the pivot on the starting edge, the anchored position along the axis gives the scrolled
    // distance, which the inner table relies on.
    content.SetPivot(view->vertical ? Vec2{content.Pivot().x, 1} : Vec2{0, content.Pivot().y});
    // A fitter or a layout would set sizes and places of its own against those that the table
    // gives.
    if (Ref<ContentFit> fit = content.Get<ContentFit>()) fit->SetEnabled(false);
    if (Ref<LinearLayout> layout = content.Get<LinearLayout>()) layout->SetEnabled(false);
    // Otherwise FixedFrame could take the change of anchors for a movement.
    lastContentPos = content.AnchoredPosition();
}

void TableView::Init(Internal_TableView::DelegateNumberOfCells numberOfCells,
                     Internal_TableView::DelegateSizeOfIndex sizeOfIndex,
                     Internal_TableView::DelegateTransformOfIndex transformOfIndex,
                     Internal_TableView::DelegateOnInitCell onInitCell,
                     Internal_TableView::DelegateIdentifierOfIndex identifierOfIndex,
                     Internal_TableView::DelegateOnCellMove onCellMove, OnStopMove onStopMove, bool centralized) {
    TakeOverContent();  // a hidden one has not been created yet
    Internal_TableView::Delegates delegates{numberOfCells, sizeOfIndex,       transformOfIndex,
                                            onInitCell,    identifierOfIndex, onCellMove};
    inner = std::make_unique<Internal_TableView>(*this, std::move(delegates), centralized);
    stopped = std::move(onStopMove);
}

void TableView::ReloadData(ReloadType reloadType, int startIndex, bool indexAtCenter, bool clearCell) {
    if (inner) inner->ReloadData(reloadType, startIndex, indexAtCenter, clearCell);
}

void TableView::ReAllocateCellList() {
    if (inner) inner->ReAllocateCellList();
}

Ref<TableViewCell> TableView::GetCell(int index) const { return inner ? inner->GetCell(index) : nullptr; }

List<Ref<TableViewCell>> TableView::GetVisibleCells() const {
    return inner ? inner->GetVisibleCells() : List<Ref<TableViewCell>>();
}

void TableView::SetFloatingTransformAndIndex(Internal_TableView::DelegateFloatingCell cell,
                                             Internal_TableView::DelegateFloatingIndex index) {
    Inner()->SetFloatingTransformAndIndex(std::move(cell), std::move(index));
}

void TableView::MoveCellToTargetIndex(int moveIndex, int targetIndex, Function<void()> onMoveFinish) {
    Inner()->MoveCellToTargetIndex(moveIndex, targetIndex, std::move(onMoveFinish));
}

void TableView::ScrollToTargetIndex(int currentIndex, int targetIndex, Function<void()> onScrollFinish) {
    Inner()->ScrollToTargetIndex(currentIndex, targetIndex, std::move(onScrollFinish));
}

// A held value marks the wheel as off. From a sensitivity of 20, switching off holds 20 and sets
// 0. Switching off again does nothing, so the 0 is not held in its place, and switching on brings
// the 20 back.
void TableView::SetScrollEnable(bool on) {
    float& sensitivity = ScrollRect()->sensitivity;
    if (on && heldSensitivity) sensitivity = *std::exchange(heldSensitivity, std::nullopt);
    if (!on && !heldSensitivity) heldSensitivity = std::exchange(sensitivity, 0.0f);
}

// Compares the content's place with the one at the last check, a little over 0.2 seconds ago. If
// three checks find 0, 50 and 50, the second marks it as moving and the third calls `stopped`, so
// the call comes somewhat after the real stop.
void TableView::FixedFrame() {
    sinceMovingCheck += Engine::Current().clock.frameTime;
    if (sinceMovingCheck <= MovingCheckSeconds) return;
    sinceMovingCheck = 0;
    Ref<ScrollView> view = ScrollRect();
    if (!view || !view->content) return;
    Vec2 place = view->content->AnchoredPosition();
    bool wasMoving = std::exchange(moving, place != lastContentPos);
    lastContentPos = place;
    if (wasMoving && !moving) stopped();
}

void TableView::Frame() {
    // Belongs to the frame and not to the fixed step, because PageTurner counts its way in frames.
    if (inner && PageScroll) inner->UpdatePageScroll();
}

void TableView::Destroyed() {
    // The inner table itself lives on, but without its callbacks, so that a later ReloadData
    // returns at once.
    if (inner) inner->OnRelease();
}

}  // namespace ui
