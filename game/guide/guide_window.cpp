/*
 * Fills and places the speech bubble that the guide windows share, and turns a node of the
 * interface or of the town into a point on the window. PrivateAwake has to run before setNpc,
 * because it stores the template's place and height, to which setNpc falls back. PixelOf gives
 * screen pixels through the camera that fits the node, and PointOf brings those into the window's
 * own coordinates.
 */
#include "game/guide/guide_window.h"

#include "engine/ui/screen_points.h"
#include "game/assets/resources_manager.h"
#include "game/guide/tutorial_mask.h"
#include "game/ui/camera_manager.h"
#include "game/ui/layout_utils.h"
#include "game/ui/ui_root.h"

namespace guide {

constexpr Vec2 SpeechFromTopLeft{356, -86};
constexpr float SpeechTopMargin = 66;  // the bars lie there
// At the top it leaves what stands in the middle of the town to be seen.
constexpr float LowSpeechHeight = 110;

void GuideWindow::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    view.Bind(node);
    templatePlace = view.npcTips->LocalPosition();
    templateHeight = view.npcTips->Height();
}

Vec2 GuideWindow::PixelOf(const Node& target) {
    return IsPartOfInterface(target) ? WorldToScreen(target.WorldCentre(), CameraManager::UICamera())
                                     : WorldToScreen(target.Position(), CameraManager::MainCamera());
}

Vec2 GuideWindow::PointOf(const Node& target) const { return CommonUtils::ScreenToCanvasPos(node, PixelOf(target)); }

void GuideWindow::Say(const Text& term, const Text& npcName) {
    view.npcTips->SetActive(!term.IsEmpty());
    if (!term.IsEmpty()) view.text->SetTerm(term);
    view.avatar->overrideSprite =
        npcName.IsEmpty() ? nullptr : ResourcesManager::Instance().GetSpriteVariant("Guide", npcName);
}

void GuideWindow::setNpc(GuideNpcPos place, Ref<Node> target, float holeRadius) {
    Vec3 point = templatePlace;
    // Set on every call, since an earlier TopLeft guide may have left the bubble low, and before
    // the distance below, which reads the height.
    view.npcTips->SetHeight(place == GuideNpcPos::TopLeft ? LowSpeechHeight : templateHeight);
    if (place == GuideNpcPos::TopLeft) {
        point = Vec2(-node->Width(), node->Height()) / 2 + SpeechFromTopLeft;
    } else if (place == GuideNpcPos::Auto && target) {
        // The bubble goes towards the middle of the screen. With a hole 200 high and a bubble of
        // 150, a target at y = -300 puts it at 50, and one at y = 300 at -50.
        float y = PointOf(*target).y, distance = holeRadius + view.npcTips->Height();
        point = {0, y < 0 ? y + distance : y - distance, 0};
    }
    view.npcTips->SetLocalPosition(point);
    UIRoot::Instance().FitUIPos(view.npcTips, SpeechTopMargin, 0, 0, 0);
}

}  // namespace guide
