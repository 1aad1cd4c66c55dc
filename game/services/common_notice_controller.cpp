/*
 * Shows a short notice with a default picture and closes it by timer. LoadAvatar can replace the
 * picture once it has arrived; PopNoticeTip sets the default again, so it belongs before
 * LoadAvatar.
 */
#include "game/services/common_notice_controller.h"

#include "game/account/facebook_pic_mgr.h"
#include "game/assets/resources_manager.h"

namespace services {

constexpr float CommonNoticeSeconds = 3;

void CommonNoticeController::PrivateAwake() {
    view.Bind(node);
    node->SetLocalPosition({});
}

void CommonNoticeController::PopNoticeTip() {
    view.avatar->sprite =
        ResourcesManager::Instance().GetSpriteVariant("PlayerAvaterAtlas", "Common_Icon_PlayerHead_Default_1");
    // Unscaled time runs on even while the game's own time is slowed or stopped.
    CallAfter(this, CommonNoticeSeconds, &UIWindow::Disappear).Unscaled();
}

void CommonNoticeController::EmptyTexts() {
    view.content->SetText("");
    view.reward->SetText("");
    view.name->text = "";
}

void CommonNoticeController::LoadAvatar(const Text& fId) {
    if (fId.IsEmpty()) return;
    account::FacebookPicMgr::Instance().GetFacebookPic(fId, [self = Ref(this)](Text id, Texture picture) {
        // The notice may have closed before the picture arrives.
        if (self) self->OnAvatarLoaded(id, picture);
    });
}

void CommonNoticeController::OnAvatarLoaded(const Text& /*fId*/, const Texture& texture) {
    if (!texture.IsNone()) view.avatar->sprite = MakeSprite(texture);
}

}  // namespace services
