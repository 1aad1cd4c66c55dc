// Takes a photo of the town as it opens, and offers to share it.
#pragma once

#include "engine/assets/view.h"
#include "engine/draw/render_target.h"
#include "engine/ui/image.h"
#include "game/ui/ui_window_controller.h"

namespace services {

// The prefab is the same one that the controller's Path names without "Prefabs/UI/", so the two
// must change together.
struct TownPhotoView : View {
    VIEW(TownPhotoView, "Prefabs/UI/UIWorld/UIFinishedRoomSaveShare")
    Bound<Button> close{this, "Root/Top/CloseButton"};
    Bound<Button> share{this, "Root/ButtonGroup/ShareButtonGroup"};
    Bound<Image> photo{this, "Root/MidImage/RoomImage"};
};

class UIFinishedRoomSaveShareController : public UIPopWindowController {
    COMPONENT(UIFinishedRoomSaveShareController)
public:
    static constexpr const char* Path = "UIWorld/UIFinishedRoomSaveShare";
    struct Data {
        Function<void()> callback;  // after its close button
    };

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OpenWindowAudio() override;
    Routine Shoot();
    void BtnClose_Click();
    void BtnShare_Click();

    TownPhotoView view;
    Function<void()> callBack;
    // Empty until Shoot has waited for its first frame, which the share button has to allow for.
    // It is a member because the picture is needed again for sharing, after Shoot has ended.
    std::optional<RenderTarget> photo;
};

}  // namespace services
