/*
 * Loads an area's scene objects, decides whether the area is dark, and shows a marker while its
 * resources are still to be downloaded. OnLoad finds the anchors, loads the stages and creates the
 * marker if needed; Show then activates everything and brings darkness and marker up to date. Both
 * depend on resReady, which refreshMask reads afresh from the download list. OnUnload removes the
 * marker and lets go of the anchors.
 */
#include "game/deco/scene/deco_area_graphic.h"

#include "engine/assets/template.h"
#include "engine/world/colliders.h"
#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/deco/deco_world.h"
#include "game/deco/scene_root.h"
#include "game/deco/widgets/ui_area_loading_component.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/ui/ui_root.h"

namespace deco {

Text DecoAreaGraphic::TEMPLATE_PATH() const {
    return Format("Prefabs/Decoration/Area/World{0}/{1}", area.World->Id, area.Id);
}

void DecoAreaGraphic::OnLoad() {
    Ref<Node> anchor = parentTransform;
    // An existing object is kept and merely renamed, so loading again does not add a second one.
    if (!sceneObject) sceneObject = Node::Create("", anchor);
    sceneObject->SetName(ToText(area.Id));
    loadingTip = anchor->Find("LoadingTip");
    cameraOut = anchor->Find("CameraOut");
    cameraIn = anchor->Find("CameraIn");
    cameraPreview = anchor->Find("CameraPreview");
    collider = anchor->Get<PolygonCollider>();
    if (area.Id == TownIds::HarbourArea) WorldArea109Node = anchor->Find("109/Common/WorldArea109");
    for (const auto& [stageId, stage] : area.StageDict()) stage->LoadGraphic(sceneObject);
    initResStatus();
}

void DecoAreaGraphic::OnUnload() {
    area.UnloadNpcs();
    if (areaLoading) {
        // The marker hangs under the world UI root, not under the area, so it has to be destroyed
        // separately. That happens at once, before its template is released.
        areaLoading->node->DestroyNow();
        OpUtils::UnloadObjFromBundleManager(LOADING_TEMPLATE_PATH);
    }
    collider = nullptr;
    loadingTip = cameraOut = cameraIn = cameraPreview = nullptr;
}

void DecoAreaGraphic::Show(bool fromLogin) {
    // Nothing to show before OnLoad has made the object.
    if (!sceneObject) return;
    sceneObject->SetActive(true);
    for (const auto& [stageId, stage] : area.StageDict()) stage->Show(fromLogin);
    // Must come before RefreshLoadingButton, which reads the resReady set here.
    refreshMask();
    RefreshLoadingButton();
}

bool DecoAreaGraphic::touchTest(Vec2 screenPos) const {
    // The screen point is turned into a world point and compared in x and y alone. Without a
    // collider no touch hits.
    return collider && collider->Contains(SceneRoot::Instance().mSceneCamera->ToWorld({screenPos, 0}).XY());
}

// --- darkness --------------------------------------------------------------------------------------------------------

void DecoAreaGraphic::refreshMask() {
    if (!sceneObject) return;
    resReady = HasAllResources();
    bool isVeiled = area.AreaStatus() < DecoArea::Status::MaskRemove;
    // Either reason is enough: a fully downloaded area stays dark until its status reaches
    // MaskRemove, and a cleared one is dark while files are missing. NeverDarkArea is exempt from
    // both.
    maskStatus = (!resReady || isVeiled) && area.Id != TownIds::NeverDarkArea;
    MarkAreaGray(maskStatus);
    // The items are marked one by one with the same result as the area; nodes without a current
    // item are passed over.
    for (Ref<DecoNode> node : area.Nodes())
        if (Ref<DecoItem> item = node->CurrentItem()) item->MarkGray(maskStatus);
}

void DecoAreaGraphic::MarkAreaGray(bool gray) {
    // A darkColor of 0.4 gives 0.4 for red, green and blue, while alpha stays 1, so the area
    // darkens without turning transparent.
    float level = gray ? area.Config.darkColor : 1;
    MarkColor({level, level, level, 1});
}

// --- downloads -------------------------------------------------------------------------------------------------------

bool DecoAreaGraphic::HasAllResources() const {
    return AssetCheckManager::Instance().GetAreaResNeedToDownload(area.Id).empty();
}

void DecoAreaGraphic::initResStatus() {
    resReady = HasAllResources();
    if (resReady) return;
    Ref<Template> marker = ResourcesManager::Instance().LoadResource<Template>(LOADING_TEMPLATE_PATH);
    // Without the template there is no marker, and the button methods then do nothing.
    if (!marker) return;
    areaLoading = marker->Create(UIRoot::Instance().mWorldUIRoot)->GetOrAdd<UIAreaLoadingComponent>();
    areaLoading->SetData(area.Id);
}

void DecoAreaGraphic::SetResReady() {
    resReady = true;
    // This reads the download list again and overwrites resReady, so the area brightens only if
    // the list is empty by now.
    refreshMask();
}

void DecoAreaGraphic::RefreshLoadingButton() {
    if (!areaLoading) return;
    // Ready areas hide the marker; for others it is shown first and then set to follow the area's
    // LoadingTip.
    if (resReady) return HideDownloadButton();
    areaLoading->Show();
    areaLoading->FollowTarget(loadingTip);
}

void DecoAreaGraphic::HideDownloadButton() {
    if (areaLoading) areaLoading->Hide();
}

}  // namespace deco
