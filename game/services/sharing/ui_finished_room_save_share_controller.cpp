/*
 * Photographs what the main camera sees, shows the picture in the window and shares it on request.
 * Opening keeps the caller's callback and starts Shoot, which makes and fills the photo over two
 * frames. The share button reads that photo, and the close button ends with the callback.
 */
#include "game/services/sharing/ui_finished_room_save_share_controller.h"

#include "engine/draw/atlas.h"
#include "engine/draw/camera.h"
#include "engine/ui/drawing.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/services/sharing/share_utils.h"
#include "game/ui/camera_manager.h"

namespace services {

void UIFinishedRoomSaveShareController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &UIFinishedRoomSaveShareController::BtnClose_Click);
    BindEvent(view.share, &UIFinishedRoomSaveShareController::BtnShare_Click);
}

void UIFinishedRoomSaveShareController::OpenWindowAudio() { AudioLogicManager::Instance().PlaySound("sfx_shutter"); }

void UIFinishedRoomSaveShareController::OnOpenWindow(const UIWindowData& data) {
    callBack = data.Get<Data>().callback;
    Start(Shoot());
}

// Its memory and what it shows take their time, so each has a picture of its own.
Routine UIFinishedRoomSaveShareController::Shoot() {
    co_await EndOfFrame();
    // Twice the size of its place in the window, for more detail when shared: 600 by 400 units
    // give 1200 by 800 pixels.
    photo.emplace(2 * int(view.photo.node->Width()), 2 * int(view.photo.node->Height()));
    Drawing::Current().Copy({}, *photo);
    co_await EndOfFrame();
    Drawing::Current().Render(*CameraManager::MainCamera(), *photo);
    view.photo->sprite = MakeSprite(photo->Picture());
}

void UIFinishedRoomSaveShareController::BtnClose_Click() {
    // Copied first, so that the call after Disappear doesn't rely on a member of the closing
    // window.
    Function<void()> closed = callBack;
    Disappear();
    closed();
}

void UIFinishedRoomSaveShareController::BtnShare_Click() {
    LocalizationManager& texts = LocalizationManager::Instance();
    // Before the photo exists an empty texture is passed, which ShareImg logs and drops. The empty
    // path selects the default watermark.
    ShareUtils::Instance().ShareImg(photo ? photo->Picture() : Texture(), texts.GetLocalizedString("&key.NAME"),
                                    texts.GetLocalizedString("&key.UI_social_invite_share_msg"), "");
}

}  // namespace services
