// The board's camera, and what lies under and behind the board.
#include "game/sorting_puzzle/control/game_controller.h"

namespace sorting_puzzle {
namespace {

// Two opposite edges at this limit leave 1 - 0.45 - 0.45 = 0.1 of the screen, so the free part
// never shrinks to nothing.
constexpr float WidestInset = 0.45f;

// Steps below 0.002 of the screen count as none: 0.100 and 0.101 are the same place, 0.100 and
// 0.103 are not.
bool DiffersOnScreen(float a, float b) { return std::abs(a - b) >= 0.002f; }

}  // namespace

// Compares with the insets last taken over, not those last passed in, so a slow drift adds up
// until it counts. A changed aspect reframes too, even when the insets stay as they were.
void GameController::SetHudInsets(HudInsets insets) {
    bool isNew = Cam && std::abs(Cam->Aspect() - framedAspect) > 0.001f;
    for (float HudInsets::* edge : {&HudInsets::top, &HudInsets::bottom, &HudInsets::left, &HudInsets::right}) {
        insets.*edge = Clamp(insets.*edge, 0.0f, WidestInset);
        isNew |= DiffersOnScreen(insets.*edge, hudInsets.*edge);
    }
    if (!isNew) return;
    hudInsets = insets;
    FrameCamera();
}

void GameController::SetHudAvoid(Rect area) {
    if (!DiffersOnScreen(area.x, hudAvoid.x) && !DiffersOnScreen(area.Right(), hudAvoid.Right()) &&
        !DiffersOnScreen(area.y, hudAvoid.y) && !DiffersOnScreen(area.Top(), hudAvoid.Top()))
        return;
    hudAvoid = area;
    FrameCamera();
}

void GameController::FrameCamera() {
    List<Box> parts;
    Box total;
    // A board without content keeps its old framing. framedAspect stays old as well, so a changed
    // aspect is still noticed by the next SetHudInsets.
    if (!rt || !Cam || !Board->ContentParts(parts, total)) return;
    framedAspect = Cam->Aspect();
    Quat rotation = Quat::Euler({CamPitch, camYaw, 0});
    framing = FrameBoard(parts, total,
                         {rotation, Orthographic, Cam->fieldOfView, framedAspect > 0.01f ? framedAspect : 1, CamPadding,
                          hudInsets, hudAvoid, camOffset});
    Cam->node->SetRotation(rotation);
    Cam->orthographic = Orthographic;
    if (Orthographic) {
        Cam->halfHeight = framing.viewHeight / 2;
        Cam->near = 0.1f;
        Cam->far = total.Size().Length() + 20;
    }
    if (Environment) Environment->FollowYaw(camYaw);
    PlaceGround(total);
    // Places the camera, and must come after the rotation, since the slide goes along the camera's
    // own up axis. Passing the current share keeps a running slide going when the board is
    // reframed.
    SetSlide(slide);
}

// Wide enough to fill the screen also while the camera slides.
void GameController::PlaceGround(const Box& board) {
    if (!Ground) return;
    Ground->SetEnabled(!Backdrop);
    Ground->node->SetPosition({board.Centre().x, std::min(Board->GroundY(), board.low.y) - 0.02f, board.Centre().z});
    Ground->node->SetEuler({90, camYaw, 0});
    Ground->size = framing.viewHeight * 2 * (framedAspect + 2);
    Ground->tile = std::max(framing.viewHeight * GroundTileFrac, 0.01f);
}

void GameController::SetSlide(float share) {
    slide = share;
    // The share is kept even before the first framing; FrameCamera applies it later.
    if (!Cam || framing.viewHeight <= 0) return;
    Cam->node->SetPosition(framing.position + Cam->node->Up() * (slide * framing.viewHeight));
    if (Backdrop) FitBackdrop();
}

// Its frame fills the screen, and it grows where the screen is wider or higher than the picture.
void GameController::FitBackdrop() {
    float distance = 0.9f * Cam->far;
    // In reference pixels. With the default sizes, aspect 2 gives 768 and a frame 765 high, which
    // the picture covers at scale 1. At aspect 3 the height stays 768, but 3 * 765 / 2000 =
    // 1.1475, so the picture grows by that.
    float screenHeight = std::max(TessartLayout::LandscapeRefWidth / framedAspect, TessartLayout::LandscapeRefHeight);
    float frameHeight = BackdropFramePx.y / TessartLayout::LandscapeRefHeight * screenHeight;
    float scale = std::max({1.0f, framedAspect * frameHeight / BackdropPx.x, frameHeight / BackdropPx.y});
    Backdrop->SetPosition(Cam->node->Position() + Cam->node->Forward() * distance);
    Backdrop->SetRotation(Cam->node->Rotation());
    Backdrop->SetLocalScale({BackdropPx * (Cam->HeightAt(distance) / frameHeight * scale), 1});
}

Vec3 GameController::BayScreenPos(TextView bayId) const {
    return Cam ? Cam->ToScreen(Board->BayCenterTop(bayId)) : Vec3();
}

float GameController::BayScreenLength(TextView bayId) const {
    Vec3 mouth, end;
    return Cam && Board->BayEnds(bayId, mouth, end) ? (Cam->ToScreen(end) - Cam->ToScreen(mouth)).XY().Length() : 0;
}

}  // namespace sorting_puzzle
