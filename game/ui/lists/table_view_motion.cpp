// What a table may do beyond scrolling: carry a row, glide to one, turn pages, pin a row, bend into an arc.
#include <numbers>

#include "engine/motion/tween.h"
#include "game/ui/lists/table_view.h"

namespace ui {

namespace {

// One carry uses the lift time twice, to raise the row and to set it down again, so it adds 0.2 s
// to the way itself.
constexpr float RowLiftSeconds = 0.1f, LiftedRowScale = 1.03f;
constexpr float GlideDelaySeconds = 0.1f;

// Seconds a row: the further the way, the quicker.
constexpr int ShortWayRows = 3, MiddleWayRows = 6;
// The pace holds for the whole way, so the total doesn't grow evenly: 3 rows take 0.9 s, 4 rows
// 0.8 s, 6 rows 1.2 s, and 7 rows 0.7 s when carried but 0.35 s when glided over.
constexpr float ShortWayPace = 0.3f, MiddleWayPace = 0.2f;
constexpr float LongCarryPace = 0.1f, LongGlidePace = 0.05f;

float SecondsForRows(int from, int to, float longWayPace) {
    int rows = std::abs(to - from);
    return rows * (rows <= ShortWayRows ? ShortWayPace : rows <= MiddleWayRows ? MiddleWayPace : longWayPace);
}

}  // namespace

// --- moves of its own ------------------------------------------------------------------------------------------------

void Internal_TableView::MoveCellToTargetIndex(int moveIndex, int targetIndex, Function<void()> onMoveFinish) {
    // Nothing has begun yet, so there is no state to restore and no reload; the caller just gets
    // its callback.
    if (moveIndex == targetIndex) return onMoveFinish();
    BeginAutoMove();
    auto arrive = [this, onMoveFinish] {
        ReloadData(TableReloadType::Keep);
        EndAutoMove(onMoveFinish);
    };
    // Without a cell to copy, or with a target outside the table, there is nothing to animate. The
    // move has begun, though, so it must still end through arrive(), or scrolling would stay
    // disabled.
    Ref<TableViewCell> cell = GetCell(moveIndex);
    if (!cell || !Has(targetIndex)) return arrive();

    // A copy travels while the real cell is hidden, so the row isn't seen twice. The places stay
    // as they are during the flight; the other rows are only brought up to date by the reload in
    // arrive().
    Ref<Node> carried = cell->node->Copy();
    cell->node->SetActive(false);
    float seconds = SecondsForRows(moveIndex, targetIndex, LongCarryPace);
    Vec2 followed = ContentPlaceAt(Reachable(places[CentredIndex(targetIndex)].start));
    // Join runs the content's scroll beside the carry, over the same seconds, so the view follows
    // the row. A carry over 5 rows takes 0.1 + 1.0 + 0.1 = 1.2 s. The target is negative because
    // places count downwards from the top. OnStep keeps the copy in front of its siblings while it
    // moves.
    Sequence(this)
        .Append(ScaleTo(carried, LiftedRowScale, RowLiftSeconds).Ease(Ease::SineIn))
        .Append(MoveAnchoredYTo(carried, -places[targetIndex].Middle(), seconds).Ease(Ease::SineIn))
        .Join(MoveAnchoredTo(view->content, followed, seconds).Ease(Ease::SineIn))
        .Append(ScaleTo(carried, 1, RowLiftSeconds).Ease(Ease::SineIn))
        .OnStep(carried, [carried] { carried->SetAsLastSibling(); })
        .OnComplete(this, [carried, arrive] {
            if (carried) carried->DestroyNow();
            arrive();
        });
}

// The current index only sets the duration; the glide starts from wherever the content stands.
// From row 2 to row 12 it takes 0.1 s of delay and 10 * 0.05 = 0.5 s of way.
void Internal_TableView::ScrollToTargetIndex(int currentIndex, int targetIndex, Function<void()> onScrollFinish) {
    BeginAutoMove();
    if (places.empty()) return EndAutoMove(onScrollFinish);
    Vec2 goal = ContentPlaceAt(Reachable(places[CentredIndex(targetIndex)].start));
    float seconds = SecondsForRows(currentIndex, targetIndex, LongGlidePace);
    Sequence(this)
        .AppendWait(GlideDelaySeconds)
        .Append(MoveAnchoredTo(view->content, goal, seconds).Ease(Ease::SineIn))
        .OnComplete(this, [this, onScrollFinish] { EndAutoMove(onScrollFinish); });
}

// One at a time: a move that still runs jumps to its end.
void Internal_TableView::BeginAutoMove() {
    // This must come first: completing the earlier move runs its EndAutoMove, which frees the
    // scrolling and resets the status. Done later, it would undo what the new move sets below.
    CompleteTweens(this);
    status = Status::AutoMoving;
    proxy.SetScrollEnable(false);
    view->Stop();
}

// The status is reset before Decorate(), which hides the pinned copies during an auto move. The
// callback comes last, so that it may start the next move without this one overwriting its state.
void Internal_TableView::EndAutoMove(const Function<void()>& onFinish) {
    status = Status::None;
    proxy.SetScrollEnable(true);
    Decorate();
    onFinish();
}

// --- pages -----------------------------------------------------------------------------------------------------------

void Internal_TableView::OnBeginDrag(const PointerEvent&) {
    if (proxy.PageScroll) pages.BeginDrag(*view);
}

void Internal_TableView::OnEndDrag(const PointerEvent&) {
    if (proxy.PageScroll) GotoPage(pages.PageAfterDrag(*view));
}

// The listener hears of a page only if GoTo reports a change, so letting go on the same page stays
// quiet.
void Internal_TableView::GotoPage(int index) {
    if (pages.GoTo(index)) pageChanged(pages.Page());
}

void Internal_TableView::UpdatePageScroll() { pages.Step(*view); }

// --- what follows from the scrolled distance -------------------------------------------------------------------------

void Internal_TableView::Decorate() {
    if (floatingIndex) {
        int pinned = floatingIndex();
        CellRange seen = CellsInSight();
        // With rows 3 to 8 in sight, a pinned row 3 or lower shows the copy at the start, 8 or
        // higher the one at the end, and 5 neither, since the row itself can be seen.
        bool stands = Has(pinned) && status != Status::AutoMoving;
        ShowFloatingCell(minFloatingCell, stands && pinned <= seen.first, true);
        ShowFloatingCell(maxFloatingCell, stands && pinned >= seen.last, false);
    }
    if (cellsFading && !places.empty()) ReportFading();
    if (proxy.ArcCell) UpdateCellArc();
}

void Internal_TableView::SetFloatingTransformAndIndex(DelegateFloatingCell cell, DelegateFloatingIndex index) {
    floatingCell = std::move(cell);
    floatingIndex = std::move(index);
    view->movement = ScrollMovement::Clamped;
}

// A copy is made when it is first needed and afterwards only hidden and shown. It hangs from the
// table's node rather than the content, so scrolling doesn't carry it off. A copy 80 long in a
// view of 600 has its middle at 40 or at 560.
void Internal_TableView::ShowFloatingCell(Ref<TableViewCell>& copy, bool shown, bool atStart) {
    bool isNew = shown && !copy;
    if (isNew) copy = floatingCell()->node->CopyInto(proxy.node)->Get<TableViewCell>();
    if (!copy) return;
    copy->node->SetActive(shown);
    if (!shown) return;
    float half = Along(copy->node->SizeDelta(), ScrollAxis()) / 2;
    Hang(*copy->node, proxy.node, atStart ? half : ViewLength() - half);
    if (isNew) delegates.onInitCell(copy, floatingIndex());
}

// Hidden copies are filled as well, because ShowFloatingCell fills a copy only when it makes it. A
// copy exists only once floatingIndex is set, so testing it first also guards that call.
void Internal_TableView::UpdateFloatingData() {
    for (Ref<TableViewCell> copy : {minFloatingCell, maxFloatingCell})
        if (copy && Has(floatingIndex())) delegates.onInitCell(copy, floatingIndex());
}

// Reports how much of the first and the last row is in sight, from 0 to 1. A first row of size 100
// that starts at 200 has 0.7 left when the table is scrolled by 230. Needs at least one place;
// Decorate() checks that.
void Internal_TableView::ReportFading() {
    CellRange seen = CellsInSight();
    auto partBefore = [&](int index, float distance) {
        const Place& place = places[index];
        return place.size > 0 ? Clamp01((distance - place.start) / place.size) : 0;
    };
    cellsFading(*this, seen.first, 1 - partBefore(seen.first, Scrolled()), seen.last,
                partBefore(seen.last, Scrolled() + ViewLength()));
}

// In the table's own units, so that the arc keeps its shape while a window grows.
void Internal_TableView::UpdateCellArc() {
    float radius = proxy.node->Width() * proxy.ArcRadiusScale;
    if (radius <= 0) return;
    float middle = Scrolled() + view->Viewport()->Width() / 2;
    for (int index = placed.first; index <= placed.last; ++index) {
        Ref<TableViewCell> cell = GetCell(index);
        if (!cell) continue;
        float x = places[index].Middle();
        // The clamp keeps asin within its domain for cells further from the middle than the
        // radius. With a radius of 1000, a cell 500 to the right turns by -30 degrees and sinks by
        // about 134; one in the middle stays level at 0.
        float angle = std::asin(Clamp((middle - x) / radius, -1.0f, 1.0f));
        cell->node->SetLocalEuler({0, 0, angle * 180 / std::numbers::pi_v<float>});
        cell->node->SetAnchoredPosition({x, radius * (std::cos(angle) - 1)});
    }
}

}  // namespace ui
