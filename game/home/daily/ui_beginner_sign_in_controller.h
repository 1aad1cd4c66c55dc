// The calendar of the welcome week. Every way out of it claims the day, but for the look at the last day's buildings.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/home/daily/beginner_sign_in_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// One of the first six days. A tap on a box lists what it holds.
class BeginnerSignInItem : public Component {
    COMPONENT(BeginnerSignInItem)
public:
    void SetData(const BeginnerSignInModel::BeginnerSignInUIModel& shown);

    void Created() override;

private:
    struct SiginInState : View {
        Bound<LocalizeTextMeshUi> title{this, "TitleText"};
        Bound<LocalizeTextMeshUi> count{this, "NumText"};
    };
    struct ItemView : View {
        VIEW(ItemView, "Prefabs/UI/BeginnerSignIn/BeginnerSignInItem")
        Bound<Button> button{this, ""};
        Nested<SiginInState> canClaimState{this, "GreenBG"};
        Nested<SiginInState> normalState{this, "YellowBG"};
        Bound<Image> icon{this, "Icon"};
        Bound<Node> mask{this, "BGMask"};
        Bound<Node> claimedMark{this, "OverIcon"};
        Bound<Node> tipBoxPosition{this, "__TipBoxPosition"};
    };

    void OnTap();

    ItemView view;
    BeginnerSignInModel::BeginnerSignInUIModel day;
};

// The second game derives its own from this.
class UIBeginnerSignInController : public UIWindowController {
    COMPONENT(UIBeginnerSignInController)
public:
    static void Open();
    static void Close() { UIManager::CloseWindow<UIBeginnerSignInController>(); }

    bool OnBack() override;

protected:
    struct SignInView : View {
        VIEW(SignInView, "Prefabs/UI/BeginnerSignIn/BeginnerSignIn")
        Bound<Node> content{this, "Root/ShowGroup/LeftGroup"};
        Bound<Button> lastDayItem{this, "Root/ShowGroup/Item"};
        Bound<LocalizeTextMeshUi> lastDayTitle{lastDayItem, "TitleText"};
        Bound<Button> claim{this, "Root/BuyButton"};
        Bound<Button> close{this, "Root/CloseButton"};
    };

    void PrivateAwake() override;
    virtual void Init();
    virtual void Refresh();
    virtual void OnClaimClick();

    SignInView view;
    List<Ref<BeginnerSignInItem>> cells;
};

}  // namespace home
