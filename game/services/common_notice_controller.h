// A small notice with a player's picture, which closes itself.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace services {

struct CommonNoticeView : View {
    VIEW(CommonNoticeView, "Prefabs/UI/Common/CommonNotice")
    Bound<Image> avatar{this, "BGGroup/DescriptionGroup/PlayerAvatarGroup/Background/PlayerAvatarImage"};
    Bound<Image> kind{this, "BGGroup/DescriptionGroup/PlayerAvatarGroup/TypeImage"};
    Bound<LocalizeTextMeshUi> content{this, "BGGroup/DescriptionGroup/DescriptionText"};
    Bound<Label> name{this, "BGGroup/DescriptionGroup/PlayerNameText"};
    Bound<LocalizeTextMeshUi> reward{this, "BGGroup/RewardText"};
};

class CommonNoticeController : public UIWindow {
    COMPONENT(CommonNoticeController)
public:
    static constexpr const char* Path = "Common/CommonNotice";

    // Shows the default picture, and closes three real seconds later.
    void PopNoticeTip();
    // The same for any message of the server, of which it shows nothing: the texts are emptied.
    template <class Message>
    void PopNoticeTip(const Message&) {
        EmptyTexts();
        PopNoticeTip();
    }

    // From the social network. Without a picture the present one stays.
    void LoadAvatar(const Text& fId);
    void OnAvatarLoaded(const Text& fId, const Texture& texture);

private:
    void PrivateAwake() override;
    void EmptyTexts();

    CommonNoticeView view;
};

}  // namespace services
