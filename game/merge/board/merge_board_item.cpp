/*
 * Draws one occupied cell of the board and carries out what its item does when it is used, split
 * or burst. The owner sets `id`, `index` and `state`, then calls UpdateData, which picks the
 * picture and its parts and goes on to RefreshAllStatus for what depends on time. That method
 * reads the board model and starts the repeating checks for bubble and clock, which lead back to
 * it or to a burst. Using, splitting and bursting write to the model, after which this view may no
 * longer belong to the cell.
 */
#include "game/merge/board/merge_board_item.h"

#include "engine/draw/atlas.h"
#include "engine/motion/tween.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/common/setting_manager.h"

namespace merge {

constexpr float SmallestIcon = 52, IconGrowthPerLevel = 6, LargestIcon = 82, NettedIcon = 66, BubbledIcon = 58;
constexpr float IconMargin = 1.08f;  // a sprite is that much larger than its drawing
constexpr float BubbleCheckSeconds = 2, SplitSeconds = 0.8f;
constexpr float ProductLift = 20, ProductCellsPerSecond = 5, ShortestProductFlight = 0.2f, LongestProductFlight = 0.35f;
constexpr float WavePush = 15, WaveSeconds = 0.12f;
constexpr int ItemOfBurstBubble = 10203;
// The values are passed on as sound numbers, counting up from 14, so BubbleBurst is 18. A new
// entry in the middle would shift those behind it.
enum ItemSound { ExpUsed = 14, CoinUsed, EnergyUsed, DiamondUsed, BubbleBurst };

// Switched off first, so that an effect still active from the last time begins again.
static void StartOver(Ref<Node> effect) {
    effect->SetActive(false);
    effect->SetActive(true);
}

void MergeBoardItem::Created() { view.Bind(node); }

// Back in the pool it keeps nothing of its last item.
void MergeBoardItem::Disabled() {
    // Motions run under three owners: flights on the node, waves on the icon, calls on this
    // component. One stopped halfway could leave the node enlarged or the icon pushed aside, hence
    // the resets below.
    KillTweens(node);
    KillTweens(this);
    KillTweens(view.icon.node);
    node->SetLocalScale(1);
    view.icon.node->SetLocalPosition({});
    // UpdateData doesn't touch the effects or the task marks, so one left on would show up on the
    // next item.
    for (Ref<Node> part : node->Children()) part->SetActive(false);
}

// --- what it shows ---------------------------------------------------------------------------------------------------

void MergeBoardItem::UpdateData() {
    view.icon->sprite = MergeConfigManager::IconOf(id);
    // An item still in its crate isn't recorded as shown, because its picture is hidden.
    if (state != MergeItemStatus::box) MergeManager::AddShowedItemId(id);
    InitStatus();
    RefreshAllStatus();
}

void MergeBoardItem::InitStatus() {
    using enum MergeItemStatus;
    const MergeItem* row = ItemRow(id);
    // Without a table row the parts stay as they were.
    if (!row) return;
    bool isTimed = MergeConfigManager::IsTimeProductItem(row);
    // Level 3 gives 52 + 6 * 3 = 70, and from level 5 on the limit of 82 holds. A net or a bubble
    // replaces this by its own fixed size, whatever the level; the margin then makes 75.6 of 70.
    float size = isTimed ? LargestIcon : std::min(SmallestIcon + IconGrowthPerLevel * float(row->level), LargestIcon);
    size = IconMargin * (state == locked ? NettedIcon : state == bubble ? BubbledIcon : size);
    view.icon.node->SetSize({size, size});
    view.icon.node->SetActive(state != box && !MergeManager::IsMatchineBox(row));
    view.box.node->SetActive(state == box);
    view.lock->SetActive(state == locked);
    view.lockBed->SetActive(state == locked);
    view.producerBed->SetActive(state == open && isTimed);
    view.openTips->SetActive(state == time);
    view.power->SetActive(state != box && row->Is(MergeItemType::energy));
    view.tap->SetActive(state == open && row->IsResource() && MergeConfigManager::IsMaxLevel(row));
}

// Coming back works the icon's visibility out anew instead of just switching it on, since a crate
// must keep it hidden. The task mark isn't restored here; that is left to the caller.
void MergeBoardItem::SetAway(bool isAway) {
    if (!isAway) return InitStatus();
    view.icon.node->SetActive(false);
    SetTaskStatus(false);
}

void MergeBoardItem::RefreshAllStatus() {
    // Both checks are stopped first and started again only if still needed, so repeated calls
    // don't pile up timers.
    StopCalling(this, "bubble");
    StopCalling(this, "clock");
    bool isReady = state == MergeItemStatus::open && BoardModel().GetLeftActiveTime(index).seconds == 0;
    view.output->SetActive(isReady && !BoardModel().GetTimeProductItems(index).empty());
    view.energy->SetActive(isReady && MergeConfigManager::IsEnergyProductItem(id) &&
                           !MergeManager::IsMachineIndex(index) && BoardModel().GetLeftProductCount(index) > 0);

    view.bubble.node->SetActive(state == MergeItemStatus::bubble);
    if (state == MergeItemStatus::bubble)
        CallEvery(this, 0, BubbleCheckSeconds, &MergeBoardItem::RefreshBubbleStatus, "bubble");

    WaitLeft wait = Cooling();
    view.clock.node->SetActive(wait.seconds > 0);
    view.clockMask.node->SetActive(wait.seconds > 0);
    // The ring takes the complement: a percent of 0.25 fills 0.75 of it.
    view.clockMask->part = 1 - wait.percent;
    if (wait.seconds > 0) CallEvery(this, 1, 1, &MergeBoardItem::RefreshCdStatus, "clock");
}

// Gives the one wait that the clock shows, the first that applies: refilling, then opening, then
// the next timed product. An empty result means that the item doesn't produce, isn't open or has
// nothing to wait for. IsInProductCD rests on this too.
WaitLeft MergeBoardItem::Cooling() const {
    MergeManager& model = BoardModel();
    bool isTimed = MergeConfigManager::IsTimeProductItem(id);
    if (!MergeManager::IsOpen(state) || !(isTimed || MergeConfigManager::IsProductItem(id))) return {};
    if (WaitLeft refill = model.GetLeftProductTime(index); refill.seconds > 0) return refill;
    if (WaitLeft opening = model.GetLeftActiveTime(index); opening.seconds > 0) return opening;
    // While finished products wait to be taken, a timed producer counts as ready and shows no
    // clock.
    return isTimed && model.GetTimeProductItems(index).empty() ? model.GetTimeProductCd(index) : WaitLeft();
}

// Each tick only moves the ring. If one wait ends and another follows, Cooling returns the next
// and the clock runs on; the full refresh comes when none is left, and stops this timer.
void MergeBoardItem::RefreshCdStatus() {
    WaitLeft wait = Cooling();
    view.clockMask->part = 1 - wait.percent;
    if (wait.seconds <= 0) RefreshAllStatus();
}

void MergeBoardItem::RefreshBubbleStatus() {
    if (!BoardModel().IsBubble(index) || BoardModel().GetBubbleLeftCdTime(index) >= 1) return;
    // Stopped before the burst begins, or the next check would start it a second time while the
    // animation runs.
    StopCalling(this, "bubble");
    PlayBubbleAnimtion("disappear");
    PlayAnimator("small");
    CallAfter(this, view.animator->StateSeconds(), [this] {
        PlayAnimator("Normal");
        // The bubble may have gone while the animation ran; then the cell is left alone.
        if (!BoardModel().IsBubble(index)) return;
        // The board gives the cell another view, and this one goes back to the pool.
        Ref<MergeBoard> board = node->GetAbove<MergeBoard>();
        // Cell and board are kept in locals because `index` and the node's place under the board
        // can't be relied on once SetBoardItem has run.
        int cell = index;
        BoardModel().SetBoardItem(cell, ItemOfBurstBubble, MergeItemStatus::open, RefreshItemSource::notDeal);
        AudioLogicManager::Instance().KDPlaySound(BubbleBurst, false);
        if (Ref<MergeBoardItem> successor = board->ViewAt(cell)) {
            successor->PlayAnimator("object_appear");
            StartOver(successor->view.smoke);
        }
    });
}

// --- motions ---------------------------------------------------------------------------------------------------------

void MergeBoardItem::PlayAnimator(TextView name) {
    // Does nothing for a hidden view or for an item that can produce, so callers can't count on
    // the state having changed.
    if (IsLive() && !MergeConfigManager::IsCanProductItem(id)) view.animator->Play(name);
}

void MergeBoardItem::PlayBubbleAnimtion(TextView name) {
    view.bubble.node->SetActive(true);
    view.bubble->PlayThen(name, this, [this] {
        // The bubble stays only if the item is still in one and the motion wasn't "disappear". A
        // hidden animator isn't live, so "loop" is then not started.
        view.bubble.node->SetActive(state == MergeItemStatus::bubble && view.bubble->State() != "disappear");
        if (view.bubble->IsLive()) view.bubble->Play("loop");
    });
}

void MergeBoardItem::PlayHintEffect() { StartOver(view.hint); }
void MergeBoardItem::PlayMergeEffect() { StartOver(view.sparks); }

void MergeBoardItem::PlayBoxBreakAnimtor() {
    // The new state must be set before this call. UpdateData shows what was inside and hides the
    // crate, which is then switched on again just to play its breaking.
    UpdateData();
    StartOver(view.smoke);
    view.box.node->SetActive(true);
    view.box->PlayThen("appear", this, [this] { view.box.node->SetActive(false); });
}

void MergeBoardItem::PlaySpeedUpAnimator() {
    // The clock is shown for the motion even if no wait is left; RefreshAllStatus then sets clock
    // and ring by the real waits.
    view.clock.node->SetActive(true);
    view.clockMask.node->SetActive(false);
    PlayHintEffect();
    view.clock->PlayThen("appear", this, &MergeBoardItem::RefreshAllStatus);
}

void MergeBoardItem::DoProductTween(Vec2 start, Vec2 target, Function<void()> landed) {
    // Distance counts in widths of the node: 1.5 of them take 0.3 s, while 3 would take 0.6 s and
    // are cut to 0.35 s.
    float cells = (target - start).Length() / node->Width();
    float seconds = Clamp(cells / ProductCellsPerSecond, ShortestProductFlight, LongestProductFlight);
    node->SetLocalPosition(start);
    node->SetAsLastSibling();
    Sequence(node)
        .Append(MoveLocalAlong(node, {(start + target) / 2 + Vec2{0, ProductLift}, target}, seconds).Ease(Ease::Linear))
        .Insert(0, ScaleTo(node, 1.4f, seconds / 2).Ease(Ease::Linear))
        .Insert(seconds / 2, ScaleTo(node, 1, seconds / 2).Ease(Ease::Linear))
        .OnComplete(this, [this, landed] {
            StartOver(view.smoke);
            PlayAnimator("object_appear");
            landed();
        });
}

void MergeBoardItem::DoTimeSpeedUpTween(Vec2 from) {
    if (state == MergeItemStatus::box) return;
    Vec2 away = node->LocalPosition().XY() - from;
    // The push is 15 long however far the source is: an offset of (30, 40) has length 50 and
    // becomes (9, 12). A zero offset gives no push, which avoids dividing by zero.
    Vec2 push = away.Length() > 0 ? away * (WavePush / away.Length()) : Vec2();
    StartOver(view.ring);
    Ref<Node> icon = view.icon.node;
    // A push still under way is finished first, so that two waves don't pull at the same icon.
    CompleteTweens(icon);
    Sequence(icon).Append(MoveLocalTo(icon, push, WaveSeconds)).Append(MoveLocalTo(icon, Vec2(), WaveSeconds));
    RefreshAllStatus();
}

// --- using it --------------------------------------------------------------------------------------------------------

void MergeBoardItem::DoUseItem() {
    const MergeItem* row = ItemRow(id);
    if (!row || !BoardModel().IsOpen(index) || !(row->IsResource() || row->Is(MergeItemType::booster))) return;
    if (row->Is(MergeItemType::booster)) {
        // A negative factor is raised to 0 before the cast, which would otherwise turn it into a
        // huge number. A factor of 30 is passed on as 1800.
        BoardModel().SpeedUpAllItem(uint64_t(std::max(row->booster_factor, 0)) * 60);
        Bus().DispatchEventImmediately(MergeEvent::MERGE_BORAD_REFRESH_ALL_CD);
    } else {
        // Indexed by distance from `energy`, so the order must match the resource types in
        // MergeItemType, and a further resource type needs an entry here.
        constexpr ItemSound byType[] = {EnergyUsed, CoinUsed, DiamondUsed, ExpUsed};
        AudioLogicManager::Instance().KDPlaySound(byType[row->type - int(MergeItemType::energy)], false);
    }
    ShakeManager::ShakeLight();
    BoardModel().RemoveBoardItem(index);
    MergeBoard::TellNothingIsSelected();
}

void MergeBoardItem::SpliteItem() {
    CallAfter(this, SplitSeconds, [this] {
        const MergeItem* lower = MergeConfigManager::GetLastLevelItemConfig(id);
        // The second cell is sought while the item still occupies its own, so the two differ. With
        // no lower level or no empty cell nothing has been changed yet, and the item stays whole.
        int own = index, other = BoardModel().FindEmptyGrid(index);
        if (!lower || other < 0) return;
        Ref<MergeBoard> board = node->GetAbove<MergeBoard>();
        BoardModel().RemoveBoardItem(own);
        // Both halves name the old cell as the one they come from.
        for (int cell : {own, other})
            BoardModel().SetNewBoardItem(cell, lower->id, MergeItemStatus::open, RefreshItemSource::product, own);
        board->SelectFocus(own);
    });
}

void FocusLogic::Focus(Vec2 position, int index, bool isMax) {
    node->SetActive(!MergeManager::IsMachineIndex(index));
    node->SetLocalPosition(position);
    node->Find("Style")->SetActive(!isMax);
    node->Find("StyleGray")->SetActive(isMax);
}

}  // namespace merge
