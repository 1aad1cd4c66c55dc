// The pair that nods at an idle player, the way in which a new item comes, and the wave of a booster.
#include "game/merge/board/merge_board.h"

namespace merge {

constexpr float HintDelayOfNewPair = 1, HintDelayOfGuidedPair = 2.5f, WaveRingSeconds = 0.05f;

// --- hints -----------------------------------------------------------------------------------------------------------

int MergeBoard::PartnerOf(int index) const {
    // The two sides of a pair follow different rules: the cell asked about may still be locked,
    // but its partner must pass IsOpen. An empty, boxed, bubbled or top-level item gets -1.
    const Grid& own = grids[index];
    if (!own.board || own.state == MergeItemStatus::box || own.state == MergeItemStatus::bubble ||
        MergeConfigManager::IsMaxLevel(own.id))
        return -1;
    for (int other = 0; other < grids.size(); ++other)
        if (other != index && grids[other].id == own.id && MergeManager::IsOpen(grids[other].state)) return other;
    return -1;
}

MergeBoard::Cells MergeBoard::FindAllTipsByType() const {
    Cells pairs;
    // Two equal open items are listed from both sides: cells 4 and 9 give 4, 9, 9, 4.
    for (int index = 0; index < grids.size(); ++index)
        if (int partner = PartnerOf(index); partner >= 0) {
            pairs.push_back(index);
            pairs.push_back(partner);
        }
    return pairs;
}

void MergeBoard::AutoTips() {
    if (!mergeTipList.empty()) return;
    // The lowest rank wins, and it is judged by the first cell of a pair alone.
    auto rankOf = [&](int index) {
        if (grids[index].state == MergeItemStatus::locked) return 0;
        return MergeConfigManager::IsProductItem(grids[index].id) ? 1 : 2;
    };
    Cells pairs = FindAllTipsByType();
    if (pairs.empty()) return;
    int best = 0;
    // The list is flat, so i steps over whole pairs. With {3, 8, 5, 9}, cell 3 of rank 2 and cell
    // 5 locked, best goes from 0 to 2 and cells 5 and 9 are hinted. Among equal ranks the earliest
    // pair stays.
    for (int i = 2; i < pairs.size(); i += 2)
        if (rankOf(pairs[i]) < rankOf(pairs[best])) best = i;
    mergeTipList = {grids[pairs[best]].board, grids[pairs[best + 1]].board};
    PlayTipsAnimation(-1, HintDelayOfNewPair);
}

MergeBoard::Cells MergeBoard::MergeTipList() const {
    Cells cells;
    for (Ref<MergeBoardItem> item : mergeTipList) cells.push_back(item->index);
    return cells;
}

void MergeBoard::HintAt(int first, int second) {
    // A repeated call for the same pair must not restart the wait, or the hint would be put off
    // each time. The order counts: the same cells swapped are a new pair.
    if (MergeTipList() == Cells{first, second}) return;
    CancelTip();
    mergeTipList = {grids[first].board, grids[second].board};
    PlayTipsAnimation(-1, HintDelayOfGuidedPair);
}

void MergeBoard::CancelTip() {
    // A wait that is still running is left alone: it reads the list when it fires and finds it
    // empty, and the next pair kills it.
    for (Ref<MergeBoardItem> item : std::exchange(mergeTipList, {})) item->PlayAnimator("Normal");
}

// The wait begins anew for a cell of the pair, and for no cell.
void MergeBoard::PlayTipsAnimation(int index, float delayTime) {
    if (mergeTipList.empty() || (index >= 0 && !mergeTipList.Contains(grids[index].board))) return;
    delayedHint.Kill();
    delayedHint = CallAfter(this, delayTime, [this] {
        // The item under the finger is passed over, so that the hint doesn't replace its "lifted"
        // animation.
        for (Ref<MergeBoardItem> item : mergeTipList)
            if (item->index != activeIndex) item->PlayAnimator("hint");
    });
}

// --- new items -------------------------------------------------------------------------------------------------------

void MergeBoard::DoAnimation(int index, int oldIndex, RefreshItemSource source, Function<void()> ended) {
    using enum RefreshItemSource;
    Ref<MergeBoardItem> item = grids[index].board;
    int from = source == newGuide ? activeIndex : oldIndex;
    bool flies =
        source == product || source == timeProduct || source == mergeBubble || source == exp || source == newGuide;
    if (source == mergeBubble) item->PlayBubbleAnimtion("appear");
    // From here the tween has charge of `ended`; on the other paths it is called before this
    // method returns.
    if (flies && IsOnBoard(from)) return item->DoProductTween(IndexToPos(from), IndexToPos(index), ended);
    if (source == rewards || source == bag) {
        item->PlayAnimator("object_appear");
        if (MergeConfigManager::GetItemType(item->id) == MergeItemType::box) item->PlayHintEffect();
    }
    ended();
}

Routine MergeBoard::PlayTimeSpeedAnimation(int index) {
    for (int ring = 1; ring <= MergeManager::BOARD_WIDTH; ++ring) {
        co_await Seconds(WaveRingSeconds);
        for (int other = 0; other < grids.size(); ++other) {
            int columns = std::abs(other % boardWidth - index % boardWidth);
            int rows = std::abs(other / boardWidth - index / boardWidth);
            // The larger of the two distances makes square rings. On a board 7 wide, cell 8 is two
            // columns and two rows from cell 24, so it belongs to ring 2 and moves after 0.1
            // seconds. The view is checked after the wait, because items may have come or gone
            // meanwhile.
            if (std::max(columns, rows) == ring && grids[other].board)
                grids[other].board->DoTimeSpeedUpTween(IndexToPos(index));
        }
    }
}

}  // namespace merge
