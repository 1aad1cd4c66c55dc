// The settings: music, sound, language, taps to throw away, the profile, support and the legal pages. The second game
// derives its own from it.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/ui/ui_window_controller.h"

namespace services {

// Binds the parts of the settings window and declares the controller that drives them. Most parts
// are looked up below another part, so a parent must be declared before its children. The
// controller wires them on awakening and refills them on opening; its protected virtual methods
// are the points where a derived window steps in.
struct CommonSetView : View {
    VIEW(CommonSetView, "Prefabs/UI/UICommon/CommonSet")
    Bound<Node> panel{this, "CommonSet"};
    Bound<Button> close{panel, "bt/CloseButton"};
    Bound<Node> switches{panel, "ButtonObject"};
    Bound<Button> music{switches, "ButtonMusic"};
    // The sound button has an "sp2" as well; each is found below its own button.
    Bound<Node> musicOff{music, "sp2"};
    Bound<Button> sound{switches, "ButtonSound"};
    Bound<Node> soundOff{sound, "sp2"};
    Bound<Button> language{switches, "ButtonMultilingual"};
    Bound<Button> facebook{panel, "FBButton"};
    Bound<Node> facebookChecked{facebook, "BtnImage/checked"};
    Bound<Button> saveProgress{panel, "SaveProgressButton"};
    Bound<Button> contact{panel, "ContactButton"};
    Bound<Node> replyWaits{contact, "BtnImage/Reminder"};
    Bound<Button> mail{panel, "MailButton"};
    Bound<Label> version{panel, "Text/Version"};
    Bound<Label> userId{panel, "Text/UserID"};
    Bound<Button> rename{panel, "Text/RenameButton"};
    Bound<Button> discard{panel, "DiscardButton"};
    Bound<Node> twoTaps{discard, "BtnImage/Icon2"};
    Bound<Node> threeTaps{discard, "BtnImage/Icon3"};
    Bound<Button> privacy{panel, "PrivercyButton"};
    Bound<Button> terms{panel, "PolicyButton"};
    Bound<Button> profile{panel, "HeadBG"};
    Bound<Label> name{profile, "NameText"};
    // A child with the same name as the button it lies in, so it must be looked up from the
    // profile, not from the panel.
    Bound<Image> head{profile, "HeadBG"};
    Bound<Node> newHead{profile, "RedPoint"};
};

class CommonSetController : public UIWindowController {
    COMPONENT(CommonSetController)
public:
    static void Open();

    void RefreshUserName() { view.name->text = ""; }

protected:
    // An override has to call this one, since the private binding steps below are reached only
    // through it.
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    // The buttons and events are bound to these by the base class, yet a derived version is what
    // runs, so an override needs no binding of its own.
    virtual void OnHeadClicked();
    virtual void RefreshHeadIcon();
    virtual void SendOpenBi();
    virtual void OnLanguageClicked();
    virtual void OnContactUsClicked();

    CommonSetView view;

private:
    void BindSwitches();
    void BindAccountButtons();
    void InitHead();
    void Refresh();
    void RefreshMusicStatus();
    void RefreshSoundStatus();
};

}  // namespace services
