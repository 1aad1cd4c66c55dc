// Two small notices with one button: of an item that the player gets, and of the level that something waits for.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/boost_type_enum.h"
#include "game/ui/ui_window_controller.h"

namespace ui {

struct ItemNoticeView : View {
    VIEW(ItemNoticeView, "Prefabs/UI/Notice/Notice4")
    Bound<Node> panel{this, "Notice4"};
    Bound<Button> CloseButton{this, "Notice4/close"};
    Bound<LocalizeTextMeshUi> TitleText{this, "Notice4/Title"};
    Bound<LocalizeTextMeshUi> NumText{this, "Notice4/TextNumber"};
    Bound<Button> OKButton{this, "Notice4/Button"};
    Bound<Image> IconImage{this, "Notice4/coin"};
};

// Open it by its Path, then give it its data.
class Notice4Controller : public UIWindow {
    COMPONENT(Notice4Controller)
public:
    static constexpr TextView Path = "Notice/Notice4";

    // Without a sprite or a callback, those that it has stay. The title is in the player's language already.
    void SetData(Ref<Sprite> iconSprite, int itemNum, const Text& titleString, Function<void()> okCallback,
                 BoostTypeEnum itemID);
    void ReloadUI();

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Notice; }

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override { PlayAppearAnim(); }
    void OnClickOKButton();
    void OnClickCloseButton();

    ItemNoticeView view;
    Ref<Sprite> ImageSprite;
    Function<void()> OKCallback;
    int ItemNum = 0;
    Text TitleString;
    BoostTypeEnum ItemID{};
};

struct LevelNoticeView : View {
    VIEW(LevelNoticeView, "Prefabs/UI/Notice/Notice3")
    Bound<Node> panel{this, "Notice3"};
    Bound<Button> CloseButton{this, "Notice3/close"};
    Bound<Button> ButtonButton{this, "Notice3/Button"};
    Bound<LocalizeTextMeshUi> LevelText{this, "Notice3/Text1"};
};

class Notice3Controller : public UIWindow {
    COMPONENT(Notice3Controller)
public:
    struct Data {
        int levelId = -1;
    };

    static void Open(int unlockLevel);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Notice; }

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnButtonButtonClick();

    LevelNoticeView view;
};

}  // namespace ui
