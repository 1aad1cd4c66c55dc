// Loading levels, going from one to the next, and the course of a frame.
#include "game/sorting_puzzle/control/game_controller.h"

#include "game/core/debug_util.h"
#include "game/sorting_puzzle/control/tessart_data.h"
#include "game/sorting_puzzle/display/pick_highlight.h"
#include "game/sorting_puzzle/view/game_clock.h"
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"

namespace sorting_puzzle {

constexpr float LongestUnattendedSeconds = 60;

void GameController::Fields(FieldList& f) {
    f("board", Board);
    f("animator", Animator);
    f("camera", Cam);
    f("environment", Environment);
    f("ground", Ground);
    f("backdrop", Backdrop);
    f("pitch", CamPitch);
    f("padding", CamPadding);
    f("orthographic", Orthographic);
    f("deliverLidTime", DeliverLidTime);
    f("deliverFlyTime", DeliverFlyTime);
    f("autoFastSpeed", AutoFastSpeed);
}

void GameController::FirstFrame() {
    node->Add<TessartPickHighlight>()->Bind(this);
    if (LoadDatabase()) LoadLevel(LevelId);
}

bool GameController::LoadDatabase() {
    // The shared database comes first, the level data on this component second. db is set only
    // after a full read, so a failed one leaves it null and LoadLevelCore refuses to load.
    if ((db = TessartData::Database())) return true;
    auto read = std::make_shared<GameDatabase>();
    if (!LevelData)
        DebugUtil::LogError("[Tessart] 找不到关卡数据：{0}", TessartData::LevelDataPath);
    else if (!read->Read(LevelData->content))
        DebugUtil::LogError("[Tessart] 关卡数据解析失败");
    else
        db = read;
    return db != nullptr;
}

void GameController::LoadLevel(int id) {
    // A direct load ends a running switch and puts the camera back, so TickSwitch can't load its
    // own level over this one.
    switchPhase = SwitchPhase::None;
    SetSlide(0);
    LoadLevelCore(id, true);
}

bool GameController::LoadLevelCore(int id, bool notify) {
    // Everything that can fail is checked before anything is changed. On false the old level stays
    // loaded and playable, which TickSwitch relies on.
    if (!db) return false;
    const LevelDef* level = db->Level(id);
    const BoardDef* board = level ? db->Board(level->boardId) : nullptr;
    if (!level) DebugUtil::LogError("[Tessart] 没有第 {0} 关", id);
    if (level && !board) DebugUtil::LogError("[Tessart] 第 {0} 关找不到盘面 {1}", id, level->boardId);
    if (!board) return false;

    LevelId = id;
    history.clear();
    std::ranges::fill(boostersUsed, 0);
    isShufflePicking = hasWon = false;
    if (Animator) Animator->ClearAll();
    rt = std::make_shared<BoardRuntime>(BoardRuntime::Load(*board, level->conveyorSlots));
    rt->OnEvent.Add(this, &GameController::OnBoardEvent);
    rt->EnableOrders();
    // With the default times this is 0.42 + 0.96 = 1.38 seconds.
    rt->DeliverVisualDelay = DeliverLidTime + DeliverFlyTime;
    lastStatus = rt->Status;

    // BindViews gets the angle without the landscape turn, since it adds that itself. With 30 from
    // level and board, view and camera both end at 120; passing camYaw would turn the view twice.
    float yaw = level->camRotation + board->camRotation;
    BindViews(yaw);
    camYaw = TessartLayout::Landscape ? yaw + TessartLayout::LandscapeYaw : yaw;
    camOffset = TessartLayout::Landscape ? Vec2() : Vec2{board->camOffsetX, board->camOffsetY};
    FrameCamera();
    if (notify) LevelLoaded();
    AnnounceChange();
    return true;
}

void GameController::BindViews(float cameraYaw) {
    Ref<GameController> self = this;
    Board->FaceCamera = Cam;
    Board->CamExtraYaw = cameraYaw + (TessartLayout::Landscape ? TessartLayout::LandscapeYaw : 0);
    Board->Bind(rt);
    if (Animator) Animator->Bind(rt);
    Board->DeliverShowing = [self](TextView id) {
        return (self->Animator && self->Animator->IsLidPending(id)) || self->HudDeliverPending(id);
    };
    // Wraps the check that was there before: the capture copies it before the assignment replaces
    // it, and a bay is blocked if either says so. It is done once for each new runtime, so the
    // wrappers don't pile up.
    rt->BayReceiveBlocked = [self, isEjecting = rt->BayReceiveBlocked](TextView id) {
        return isEjecting(id) || self->Board->IsCoverHeld(id);
    };
}

void GameController::SwitchLevel(int id) {
    // An unknown level goes straight to LoadLevel, which logs it, and the present board stays
    // without sliding away.
    if (!db || !db->Level(id)) return LoadLevel(id);
    switchLevel = id;
    EnterPhase(SwitchPhase::Hold);
}

void GameController::EnterPhase(SwitchPhase phase) {
    switchPhase = phase;
    switchTime = 0;
}

// The camera rises by one view's height, and sinks back onto the new board.
void GameController::TickSwitch() {
    switchTime += FrameTime();
    // A phase of no length counts as finished at once, which also avoids a division by zero.
    auto shareOf = [&](float seconds) { return seconds > 0 ? Clamp01(switchTime / seconds) : 1.0f; };
    if (switchPhase == SwitchPhase::Hold) {
        if (switchTime >= SwitchHold) EnterPhase(SwitchPhase::Out);
    } else if (switchPhase == SwitchPhase::Out) {
        // The cube starts slowly: halfway through the time the camera has gone 0.125 of the way.
        // The way in mirrors this and slows down towards its end.
        SetSlide(std::pow(shareOf(SwitchOutTime), 3.0f));
        if (switchTime < SwitchOutTime) return;
        // The level is swapped at slide 1, a full view away, and LevelLoaded waits until it has
        // slid in. If the load fails, the slide returns to 0 and shows the old board again.
        EnterPhase(LoadLevelCore(switchLevel, false) ? SwitchPhase::Gap : SwitchPhase::None);
        if (!Switching()) SetSlide(0);
    } else if (switchPhase == SwitchPhase::Gap) {
        if (switchTime >= SwitchGap) EnterPhase(SwitchPhase::In);
    } else if (switchPhase == SwitchPhase::In) {
        SetSlide(std::pow(1 - shareOf(SwitchInTime), 3.0f));
        if (switchTime < SwitchInTime) return;
        EnterPhase(SwitchPhase::None);
        LevelLoaded();
        AnnounceChange();
    }
}

void GameController::Frame() {
    // Comes before the check for a runtime, so the clock's speed is set in each frame, also with
    // no level loaded.
    TickAutoFast();
    if (!rt) return;
    TickSwitch();
    rt->TickOrders(FrameTime());
    Board->Refresh();
    WatchOutcome();
    if (isShufflePicking && !CanUseBooster(BoosterKind::Shuffle)) CancelShufflePick();
    TakeTap();
}

void GameController::WatchOutcome() {
    // Won is told once per load, without waiting for the animations. Outcome follows later.
    if (rt->Status == PlayStatus::Won && !std::exchange(hasWon, true)) Won();
    bool isDue = rt->Status != lastStatus && !IsBusy();
    // Any busy frame starts the count again. With the default delay of 0.3 and frames of 0.2
    // seconds, a win is told in the second quiet frame; a loss needs no delay and is told in the
    // first.
    settledFor = isDue ? settledFor + FrameTime() : 0;
    if (!isDue || settledFor < (rt->Status == PlayStatus::Won ? WinRevealDelay : 0)) return;
    // Stored before the call, because a listener may revive or load a level, which sets lastStatus
    // itself.
    lastStatus = rt->Status;
    Outcome(lastStatus);
}

void GameController::AnnounceChange() {
    // The answer holds until something changes, so TickAutoFast asks the rules again only after a
    // change and not in each frame.
    winsUnattended.reset();
    Changed();
}

// When there is nothing left to tap and the belt alone will win, it runs faster until the win has been shown.
void GameController::TickAutoFast() {
    if (AutoFastSpeed <= 1) return;
    // After the win IsPlaying is false, but the answer is kept while the last pieces still move
    // and the outcome is untold, so the speed doesn't drop just before the end.
    bool showsWin = rt && rt->Status == PlayStatus::Won && lastStatus != PlayStatus::Won && IsBusy();
    if (IsPlaying() && !winsUnattended)
        winsUnattended = rt->WinsUnattended(Animator ? Animator->BeltLapSeconds() : 4, LongestUnattendedSeconds);
    else if (!IsPlaying() && !showsWin)
        winsUnattended.reset();
    // The pause window slows the clock to 1 without dropping the answer, so the fast speed returns
    // when it closes.
    Engine::Current().clock.timeScale = AutoFastActive() ? AutoFastSpeed : 1;
}

bool GameController::AutoFastActive() const {
    return winsUnattended.value_or(false) && !TessartPauseController::IsOpen();
}

void GameController::Disabled() {
    winsUnattended.reset();
    // The clock belongs to the engine and outlasts this component, so the speed must not stay
    // behind on it.
    if (AutoFastSpeed > 1) Engine::Current().clock.timeScale = 1;
}

}  // namespace sorting_puzzle
