// An area in the scene. It hangs on its anchor in the world's map, which has its outline and the points that the camera
// looks at. It is dark while it is locked or not downloaded; in the second case a marker offers the download.
#pragma once

#include "game/deco/scene/deco_graphic.h"

namespace engine {
class PolygonCollider;
}

namespace deco {

class DecoArea;
class UIAreaLoadingComponent;

class DecoAreaGraphic : public DecoGraphic {
public:
    static constexpr const char* LOADING_TEMPLATE_PATH = "Prefabs/UI/UIWorld/UIWorldAreaLoading";

    explicit DecoAreaGraphic(DecoArea& area) : area(area) {}

    // From afar, from near by, and for previews; each is the marker's place where the map has none.
    Ref<Node> CameraOut() const { return cameraOut ? cameraOut : loadingTip; }
    Ref<Node> CameraIn() const { return cameraIn ? cameraIn : loadingTip; }
    Ref<Node> CameraPreview() const { return cameraPreview ? cameraPreview : loadingTip; }
    Ref<Node> LoadingTip() const { return loadingTip; }
    Ref<Node> WorldArea109Node;  // what covers the harbour until it opens

    bool ResReady() const { return resReady; }
    bool IsMasked() const { return maskStatus; }

    void Show(bool fromLogin);
    void refreshMask();
    void SetResReady();
    void RefreshLoadingButton();
    void HideDownloadButton();
    bool touchTest(Vec2 screenPos) const;

private:
    Text TEMPLATE_PATH() const override;
    void OnLoad() override;
    void OnUnload() override;
    void initResStatus();
    bool HasAllResources() const;
    void MarkAreaGray(bool gray);

    DecoArea& area;
    Ref<PolygonCollider> collider;
    Ref<Node> loadingTip, cameraOut, cameraIn, cameraPreview;
    Ref<UIAreaLoadingComponent> areaLoading;
    bool maskStatus = false, resReady = false;
};

}  // namespace deco
