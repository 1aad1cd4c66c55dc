// The profile: the player picks a head and types a name. The second game derives its own windows from these.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "game/framework/player_manager.h"
#include "game/ui/ui_window_controller.h"

namespace services {

// Where its sprite is missing, the image stays as it is.
void ShowHeadIcon(Ref<Image> image, const TablePlayerHead& head);

struct HeadIconCellView : View {
    VIEW(HeadIconCellView, "Prefabs/UI/UICommon/CommonProfileSetCell")
    Bound<Image, Button> icon{this, "HeadBG"};
    Bound<Node> lock{this, "LockIcon"};
    Bound<Node> selected{this, "SelectedFrame"};
    Bound<Node> isNew{this, "RedPoint"};
};

class HeadIconCellItem : public Component {
    COMPONENT(HeadIconCellItem)
public:
    void Init(const TablePlayerHead& row);
    void Created() override;

private:
    void UpdateStatus();
    void OnIconClick();

    HeadIconCellView view;
    TablePlayerHead head;
};

struct ProfileView : View {
    VIEW(ProfileView, "Prefabs/UI/UICommon/CommonProfileSet")
    Bound<Button> close{this, "CommonSet/bt/CloseButton"};
    Bound<InputField> name{this, "CommonSet/TopGroup/ImportText"};
    Bound<Button> confirm{this, "CommonSet/TopGroup/ConfirmButton"};
    Bound<Node> heads{this, "CommonSet/BottomGroup/Scroll View/Viewport/Content"};
};

class ChooseHeadIconController : public UIWindowController {
    COMPONENT(ChooseHeadIconController)
public:
    static void Open();

protected:
    void PrivateAwake() override;
    // Unlocked heads first. After this none counts as new, though the cells still say so.
    virtual void BuildCells(Ref<Node> contentRoot);
    // Refuses a name with a bad word in it.
    virtual void OnRenameClicked();

    ProfileView view;
};

struct RenameView : View {
    VIEW(RenameView, "Prefabs/UI/UICommon/UiRename")
    Bound<InputField> name{this, "__SelectName/InputField"};
    Bound<Button> finish{this, "__SelectName/FinishButton"};
};

// Takes any name, and tells only the settings of it.
class UIRenameController : public UIWindowController {
    COMPONENT(UIRenameController)
public:
    static void Open();

protected:
    void PrivateAwake() override;
    virtual void onFinishedClick();

    RenameView view;
};

}  // namespace services
