// The window in which a figure is made, and its three pages: gender, appearance, name.
#pragma once

#include "game/avatar/creation/create_role_view.h"
#include "game/ui/ui_window.h"

namespace avatar {

// On its panel. Init comes once, Reset and ShowPage at every visit, Release when the window closes.
class CreateRoleSubPage : public Component {
public:
    virtual void Init(CreateRoleUIView& windowView) { view = &windowView; }
    virtual void Reset() {}
    virtual void ShowPage(bool show) { node->SetActive(show); }
    virtual void Release() {}

protected:
    // Puts the figure on one of the two stages, and both stages at a place of this page.
    void Present(Role& role, Ref<Node> stage, Ref<Node> place);

    CreateRoleUIView* view = nullptr;
};

class CreateSelectPage : public CreateRoleSubPage {
    COMPONENT(CreateSelectPage)
public:
    void Init(CreateRoleUIView& windowView) override;
    void ShowPage(bool show) override;
    void Release() override;

private:
    void GenRoleData(int gender, const Text& playerId);
    void OnGenderToggle(int gender, bool isOn);
    void Select(int gender, bool show);

    Map<int, Ref<Role>> candidateRole;
    bool first = true;
};

// Offers only what costs nothing.
class CreateDollPage : public CreateRoleSubPage {
    COMPONENT(CreateDollPage)
public:
    void Init(CreateRoleUIView& windowView) override;
    void Reset() override;
    void ShowPage(bool show) override;
    void Release() override;

private:
    void RandDoll();

    Ref<Role> role;
    uint64_t lastRandomTime = 0;
};

class CreateNamePage : public CreateRoleSubPage {
    COMPONENT(CreateNamePage)
public:
    void Init(CreateRoleUIView& windowView) override;
    void ShowPage(bool show) override;

private:
    void ShowName(const Text& newName);
    void OnFinishClick();

    Text name = "";
};

class CreateRoleUIController : public UIWindow {
    COMPONENT(CreateRoleUIController)
public:
    void FixedFrame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;

    CreateRoleUIView view;
    List<Ref<CreateRoleSubPage>> pages;
};

}  // namespace avatar
