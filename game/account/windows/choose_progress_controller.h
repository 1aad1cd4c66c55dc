// The save on this device and the profile on the server have gone different ways: the player sees both and picks one.
// Since the other is lost by it, the pick counts only once a code has been typed. Both windows outlast a change of
// state, and the back key closes neither: uploads rest until the choice is made.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/input_field.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/net/messages/profile.h"
#include "game/ui/ui_window.h"

namespace account {

// What the player is shown of a save. What its document lacks is 0.
struct ChooseProgressData {
    explicit ChooseProgressData(TextView json);
    int Level = 0;
    int PuzzleLevel = 1;
    double Time = 0;  // of its last write, milliseconds since 1970
    int DiamoNum = 0;
};

struct ChooseProgressView : View {
    VIEW(ChooseProgressView, "Prefabs/UI/ChooseProgress/ChooseProgress")
    struct Side : View {
        Bound<Button> plainButton{this, "Button"};
        Bound<Button> greenButton{this, "ButtonGreen"};
        Bound<LocalizeTextMeshUi> gems{this, "Rows/RewardCell/Text"};
        Bound<LocalizeTextMeshUi> level{this, "Rows/LevelCell/Level"};
        Bound<Node> newTag{this, "Rows/LevelCell/TagGroup"};
        Bound<Node> puzzle{this, "Rows/PuzzleCell"};
        Bound<LocalizeTextMeshUi> puzzleLevel{puzzle, "Level"};
        Bound<Node> newPuzzleTag{puzzle, "TagGroup"};
        Bound<LocalizeTextMeshUi> time{this, "Time"};
    };
    Nested<Side> server{this, "ChooseProgress/Progress1"};
    Nested<Side> local{this, "ChooseProgress/Progress2"};
};

class ChooseProgressController : public UIWindow {
    COMPONENT(ChooseProgressController)
public:
    static void Open(const Profile& profile);
    // While the player is deciding about the account: in this window, or in the notice of a second login.
    static bool IsOpenWindow();
    static void SetIsOpenWindow(bool isOpen);

    void SetData(const Profile& profile);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Notice; }
    int JumpOrder() const override { return 100; }  // over a tutorial's mask, which takes all touches but one
    bool OnBack() override { return true; }

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override { SetIsOpenWindow(false); }
    void Pick(bool useServer);

    ChooseProgressView view;
    Profile serverProfile;
};

struct UIChooseTipView : View {
    VIEW(UIChooseTipView, "Prefabs/UI/ChooseProgress/UIChooseTip")
    Bound<LocalizeTextMeshUi> warning{this, "Root/ContentGroup/Warning"};
    Bound<InputField> input{this, "Root/ContentGroup/InputField"};
    Bound<Button> confirm{this, "Root/ContentGroup/ButtonGroup/ConfirmButton"};
    Bound<Node> greyConfirm{this, "Root/ContentGroup/ButtonGroup/ConfirmGreyButton"};
    Bound<Button> cancel{this, "Root/ContentGroup/ButtonGroup/CancelButton"};
};

class UIChooseTipController : public UIWindow {
    COMPONENT(UIChooseTipController)
public:
    static constexpr TextView ConfirmString = "111";
    struct Data {
        Profile serverProfile;
        bool useServer = false;
    };

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Notice; }

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& given) override;
    void OnTyped(const Text& text);
    void Confirm();

    UIChooseTipView view;
    Data data;
};

}  // namespace account
