// Runs one level of the sorting puzzle at a time: loads it, frames the camera, turns taps into moves, keeps the moves
// for undo, applies boosters, and tells the outcome once all that is shown has come to rest. It sits on the puzzle's
// root; the display and the level host follow its callbacks, and read the rules through Runtime.
#pragma once

#include "game/sorting_puzzle/belt/board_animator.h"
#include "game/sorting_puzzle/control/camera_framing.h"
#include "game/sorting_puzzle/control/surroundings.h"
#include "game/sorting_puzzle/control/tessart_boosters.h"

namespace sorting_puzzle {

struct TessartLayout {
    static constexpr bool Landscape = true;
    static constexpr float LandscapeYaw = 90;
    static constexpr float LandscapeRefWidth = 1536, LandscapeRefHeight = 768;
};

class GameController : public Component {
    COMPONENT(GameController)
public:
    int LevelId = 1;           // to load in its first frame; from then on the one that was loaded last
    Ref<TextAsset> LevelData;  // read if the shared database can't be had

    Ref<BoardView> Board;
    Ref<BoardAnimator> Animator;
    Ref<Camera> Cam;
    Ref<TessartEnvironment> Environment;
    Ref<TableCloth> Ground;  // hidden where there is a backdrop
    Ref<Node> Backdrop;      // a picture one unit square

    float CamPitch = 70, CamPadding = 1.06f;
    bool Orthographic = true;
    float GroundTileFrac = 0.111f;  // of the view's height
    Vec2 BackdropPx{2000, 1288}, BackdropFramePx{1533, 765};
    float ShuffleDimAlpha = 0.5f;
    float DeliverLidTime = 0.42f, DeliverFlyTime = 0.96f, WinRevealDelay = 0.3f;
    float SwitchHold = 0.4f, SwitchOutTime = 0.27f, SwitchGap = 0.65f, SwitchInTime = 0.35f;
    float AutoFastSpeed = 1;  // the time scale once the belt alone will win; up to 1 there is no such mode

    Function<bool()> HudBusy;
    Function<bool(TextView bayId)> HudDeliverPending;
    Function<bool(TextView bayId)> TapFilter;  // while there is one, only the taps that it lets through count

    Callbacks<> Changed;      // anything that the display shows
    Callbacks<> LevelLoaded;  // after a switch, when the level has slid in
    Callbacks<> Won;          // at once: what is shown needs some seconds more, until the outcome
    Callbacks<PlayStatus> Outcome;
    Callbacks<BoosterKind, bool> BoosterUsed;  // and whether on a revive
    Callbacks<const BoardEvent&> BoardEventRaised;
    Callbacks<const Text&> ReserveOpened, Tapped;

    // game_controller.cpp
    void Fields(FieldList& f) override;
    void FirstFrame() override;
    void Frame() override;
    void Disabled() override;

    BoardRuntime* Runtime() const { return rt.get(); }  // null before the first level
    const GameDatabase* Database() const { return db.get(); }
    void LoadLevel(int id);
    void SwitchLevel(int id);  // the board slides out, and the next one in
    bool Switching() const { return switchPhase != SwitchPhase::None; }
    bool IsPlaying() const { return rt && rt->Status == PlayStatus::Playing && !Switching(); }
    bool IsBusy() const { return (Animator && Animator->HasLiveChunks()) || HudBusy(); }
    bool AutoFastActive() const;

    // controller_camera.cpp. Places on the screen are pixels.
    void SetHudInsets(HudInsets insets);
    void SetHudAvoid(Rect area);
    Vec3 BayScreenPos(TextView bayId) const;
    float BayScreenLength(TextView bayId) const;

    // controller_play.cpp
    bool ShufflePicking() const { return isShufflePicking; }
    bool CanUseBooster(BoosterKind kind) const;
    bool CanUseBoosterIgnoringStatus(BoosterKind kind) const;
    bool UseBooster(BoosterKind kind);  // a shuffle is paid when its bay is picked
    void CancelShufflePick();
    int BoostersUsed(BoosterKind kind) const { return boostersUsed[static_cast<int>(kind)]; }
    bool UnlockOrderSlot(int index);

    // After a loss. Those that act answer whether play goes on.
    bool ReviveWouldHelp() const { return rt && rt->ReviveWouldHelp(1); }
    int RescuingOrderSlot() { return rt ? rt->RescuingOrderSlot() : -1; }
    bool Revive();
    bool ReviveWithBooster();
    bool ContinueWithOrderSlot(int index);

private:
    enum class SwitchPhase { None, Hold, Out, Gap, In };
    struct Move {
        BoardState before;
        bool hasCompleted = false;  // a bay, at once or later: then it can't be taken back
    };

    bool LoadDatabase();
    bool LoadLevelCore(int id, bool notify);
    void BindViews(float cameraYaw);
    void TickSwitch();
    void EnterPhase(SwitchPhase phase);
    void WatchOutcome();
    void TickAutoFast();

    void FrameCamera();
    void PlaceGround(const Box& board);
    void FitBackdrop();
    void SetSlide(float share);

    void TakeTap();
    Text BayAt(Vec2 pixel) const;
    void Tap(const Text& bayId);
    void ShufflePick(const Text& bayId);
    void Undo();
    void WidenPastBelts();
    void AddPlate();
    void OnBoardEvent(const BoardEvent& event);
    void OnBoosterConsumed(BoosterKind kind, bool onRevive);
    bool TakeOverStatus();
    void AnnounceChange();

    std::shared_ptr<const GameDatabase> db;
    std::shared_ptr<BoardRuntime> rt;
    List<Move> history;
    int boostersUsed[std::size(BoosterKinds)] = {};
    bool isShufflePicking = false;
    PlayStatus lastStatus = PlayStatus::Playing;  // that was told, or needs no telling
    bool hasWon = false;
    float settledFor = 0;
    std::optional<bool> winsUnattended;  // none: to be asked anew

    HudInsets hudInsets;
    Rect hudAvoid;
    float framedAspect = 0, camYaw = 0;
    Vec2 camOffset;
    Framing framing;
    float slide = 0;  // in heights of the view
    SwitchPhase switchPhase = SwitchPhase::None;
    float switchTime = 0;
    int switchLevel = 0;
};

}  // namespace sorting_puzzle
