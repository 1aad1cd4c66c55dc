// One finger on the board, from its touch to its release. What a drop does is in board_drops.cpp.
#include "engine/ui/screen_points.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/event/merge_reports.h"
#include "game/merge/event/ticket_windows.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_portrait_controller.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/ui/camera_manager.h"
#include "game/ui/clicks.h"
#include "game/ui/home_screen.h"

namespace merge {

constexpr float DeadZone = 0.2f;     // of a cell
constexpr float ProbeInset = 10;     // from the corners of the held item's cell
constexpr float SaleSeconds = 0.4f;  // for which a sold item can't be taken

Vec2 MergeBoard::PointOf(const PointerEvent& event) const {
    // A point that can't be converted counts as the place of the touch, that is, as no movement.
    return ScreenToLocal(event.position, *view.content, CameraManager::UICamera()).value_or(downPos);
}

Ref<Node> MergeBoard::GetEventObject(Vec2 screenPoint) const {
    // The first active area in the order of registration wins. Over none of them, listeners are
    // given the shield.
    for (Ref<Node> area : eventObjectList)
        if (area->IsActiveInHierarchy() && IsInRectangle(screenPoint, *area, CameraManager::UICamera())) return area;
    return view.fullShield;
}

bool MergeBoard::IsGridUnlock(int index) const {
    return grids[index].state != MergeItemStatus::locked && grids[index].state != MergeItemStatus::box;
}

// --- down ------------------------------------------------------------------------------------------------------------

void MergeBoard::OnPointerDown(const PointerEvent& event) {
    if (isFlying || gesture) return;
    downPos = PointOf(event);
    int index = PosToIndex(downPos);
    // Returning before `gesture` is set makes the rest of this touch void: OnDrag and OnPointerUp
    // ignore a finger without a gesture.
    if (!ViewAt(index) || Now() < grids[index].cd) return;
    gesture = event;
    activeIndex = index;
    // The two flags differ: isDraging turns true at the first drag event, while dragLock falls
    // only when the finger leaves the dead zone. Release needs both to tell a tap from a small
    // slip and from a real drag.
    dragLock = true;
    isDraging = false;
    view.fullShield->SetActive(true);
    // An item that is still gliding is first brought to the end of its motion, so that the old
    // tween doesn't pull against the finger.
    CompleteTweens(grids[index].board->node);
    grids[index].board->node->SetAsLastSibling();
    MergeResourceManager::Instance().CancelMergeResource();
}

// --- drag ------------------------------------------------------------------------------------------------------------

void MergeBoard::OnDrag(const PointerEvent& event) {
    if (!gesture || gesture->finger != event.finger) return;
    // The latest event is kept because AppPaused uses it as the release.
    gesture = event;
    isDraging = true;
    if (activeIndex < 0) return;
    if (MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::MergeItem)) MergeGuides().HideCurrent();
    // Locked and boxed items can be selected but not lifted.
    if (!IsGridUnlock(activeIndex)) {
        if (activeIndex != selectIndex) SelectFocus(activeIndex);
        return;
    }

    Vec2 point = PointOf(event), moved = point - downPos;
    Ref<MergeBoardItem> held = grids[activeIndex].board;
    if (dragLock) {
        // The limit holds for each axis by itself: in a cell of 100 by 100, a slip of 15 in both
        // directions is still a tap, and 20 in one of them lifts the item. Once lifted, it follows
        // the finger even back into the zone.
        if (std::abs(moved.x) < DeadZone * gridSize.x && std::abs(moved.y) < DeadZone * gridSize.y) return;
        dragLock = false;
        held->PlayAnimator("lifted");
    }
    held->node->SetLocalPosition(point);
    Bus().DispatchEventImmediately(MergeEvent::MERGE_BOARD_DRAGIN, {GetEventObject(event.position)});
    int target = FindSameIndex(point, activeIndex);
    // FindSameIndex may also answer the plain cell below the finger, so the target is lit only if
    // the two would merge.
    LightUp(IsPartner(activeIndex, target) ? target : -1);
    SelectFocus(-1);
}

int MergeBoard::FindSameIndex(Vec2 pos, int index) const {
    constexpr Vec2 corners[] = {{-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
    // Four points around the finger are probed before the cell below it. In a cell of 100 units
    // the reach is 50 - 10 = 40, so an equal open item is found up to 40 units away on each axis.
    // The first corner that hits decides.
    Vec2 reach{std::trunc(gridSize.x / 2) - ProbeInset, std::trunc(gridSize.y / 2) - ProbeInset};
    if (ViewAt(index))
        for (Vec2 corner : corners) {
            int other = PosToIndex(pos + corner * reach);
            if (other != index && ViewAt(other) && grids[other].id == grids[index].id &&
                MergeManager::IsOpen(grids[other].state))
                return other;
        }
    return PosToIndex(pos);
}

bool MergeBoard::IsPartner(int held, int index) const {
    if (!ViewAt(index) || index == held) return false;
    const Grid &own = grids[held], &other = grids[index];
    // A locked partner is allowed here, unlike a boxed one or a bubble.
    if (own.state == MergeItemStatus::bubble || other.state == MergeItemStatus::bubble ||
        other.state == MergeItemStatus::box || !MergeConfigManager::IsCanMergeItem(other.id))
        return false;
    if (own.id == other.id) return true;
    // A universal item also merges with a different one, if that is neither universal nor a
    // producer and its level is within booster_factor: a factor of 5 accepts level 5 but not level
    // 6.
    return MergeConfigManager::IsOmnipoten(own.id) && !MergeConfigManager::IsOmnipoten(other.id) &&
           !MergeConfigManager::IsCanProductItem(other.id) &&
           ItemRow(own.id)->booster_factor >= MergeConfigManager::GetItemLevel(other.id);
}

void MergeBoard::LightUp(int index) {
    // ViewAt answers none for -1, so LightUp(-1) just puts out the old light.
    if (Ref<MergeBoardItem> lit = ViewAt(lastIndex); lit && lastIndex != index) lit->SetMergeStatus(false);
    if (Ref<MergeBoardItem> partner = ViewAt(index)) partner->SetMergeStatus(true);
    lastIndex = index;
}

// --- up --------------------------------------------------------------------------------------------------------------

void MergeBoard::OnPointerUp(const PointerEvent& event) {
    if (!gesture || gesture->finger != event.finger) return;
    // The main window may take the item into the bag.
    if (activeIndex >= 0)
        Bus().DispatchEventImmediately(MergeEvent::MERGE_BOARD_POINTERUP, {GetEventObject(event.position)});
    // Read after the event, so that a change its listeners made to activeIndex counts. The gesture
    // is closed before Release, which therefore works on a board that no finger holds.
    int held = activeIndex;
    EndGesture();
    if (held >= 0) Release(held, event);
    // What became wanted while he held something has waited for this.
    RefreshTask();
}

void MergeBoard::EndGesture() {
    LightUp(-1);
    gesture.reset();
    activeIndex = -1;
    view.fullShield->SetActive(false);
}

void MergeBoard::AppPaused(bool isPaused) {
    // The copy is needed: EndGesture resets `gesture`, and Release still reads the event after
    // that.
    if (!isPaused && gesture) OnPointerUp(PointerEvent(*gesture));
}

void MergeBoard::Release(int held, const PointerEvent& event) {
    if (!IsGridUnlock(held) && isDraging) return;
    // A tap stays with its own cell. Without this, the corner probes could turn a tap beside an
    // equal item into a merge.
    int target = dragLock ? held : FindSameIndex(PointOf(event), held);
    // A drag that starts and ends on machine cells counts as staying in place, and goes on to Tap.
    if (MergeManager::IsMachineIndex(held) && MergeManager::IsMachineIndex(PosToIndex(PointOf(event)))) target = held;
    if (target == held) {
        // Must be read before SelectFocus, or the first tap would already pass for the second one.
        bool wasSelected = held == selectIndex;
        if (!dragLock) MoveHome(held);
        SelectFocus(held, false, !isDraging);
        return Tap(held, wasSelected);
    }
    Drop drop = DropOn(held, target);
    SelectFocus(drop.focus, drop.isMerge);
    if (!drop.isMerge) return;
    MergeGuideLogic::Instance().CheckMergeGuide();
    window->TryShowGuide();
}

// The machine works at the first tap; a resource or a booster is used at the second.
void MergeBoard::Tap(int index, bool wasSelected) {
    if (MergeGuidePortraitController::IsShowingGuide() || !MergeGuides().CanProduct()) return;
    if (MergeManager::IsMachineIndex(index))
        TapMachine(index);
    else if (!wasSelected)
        return;
    // Looked up only now, since TapMachine may have removed or replaced the item.
    Ref<MergeBoardItem> item = ViewAt(index);
    if (!item || !MergeManager::IsOpen(item->state)) return;
    if (MergeConfigManager::GetItemType(item->id) == MergeItemType::booster) Start(PlayTimeSpeedAnimation(index));
    item->DoUseItem();
}

void MergeBoard::TapMachine(int index) {
    const MergeItem* row = ItemRow(grids[index].id);
    grids[index].board->SetTapImageActive(false);
    ReportMachineTapped();
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::MergeButton);
    if (!Activity().CanPlayMerge() && MergeConfigManager::IsEnergyProductItem(row)) {
        if (row->output_cost[1] < 1) return;
        PlayClickSound();
        return MergeLackEventCoinController::Open();
    }
    if (!BoardModel().IsGridEnough()) return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_merge_tip", node);

    bool hasProduced = false;
    // Each round is tried even if an earlier one failed, and the coin is charged once for the
    // whole tap. With a ProductNum of 3 and two free cells, two products come out for one charge;
    // if none comes, nothing is charged.
    for (int i = 0; i < Activity().ActivityConfig()->ProductNum; ++i)
        hasProduced |= OperateItem(index, RefreshItemSource::product);
    if (!hasProduced) return;
    PlayClickSound();
    window->PlayMachine();
    Activity().CostEventCoin();
}

void MergeBoard::OnSellItem(const BaseEvent& event) {
    int index = event.datas.empty() ? -1 : event.Data<int>();
    if (!ViewAt(index)) return;
    if (mergeTipList.Contains(grids[index].board)) CancelTip();
    // OnPointerDown refuses the cell until this time has passed, so the item can't be picked up
    // while it is being sold.
    grids[index].cd = Now() + SaleSeconds;
    grids[index].board->OnSellItem();
}

}  // namespace merge
