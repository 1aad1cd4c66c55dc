// The base of the second game's own windows. A class names its template, and is opened by its type:
//
//     class UIAsk : public BrenvikPopupView {
//         COMPONENT(UIAsk)
//     public:
//         static constexpr TextView TemplatePath = "Brenvik/UI/Social/UIAsk";
//         void OnCreate() override {
//             BrenvikPopupView::OnCreate();
//             BindButtonByName("LaterBtn", [this] { HideWithSoundAndAnimation(); });
//         }
//     };
//     BrenvikUI::Show<UIAsk>(AskData{…});
//
// A popup of the kit is `<dialog appear="PopupAppear" disappear="PopupDisappear">`, with a <LandscapeFit/>.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/second_game/framework/ui_view.h"

namespace engine {
class Image;
}

namespace second_game {

class BrenvikView : public UIView {
public:
    bool IsDisplaying() const { return IsNormalState(); }

    // By its path, or else by its name at any depth; with a parent's name, only below such a one. None, with an error
    // in the log, when it is missing.
    template <class T>
    Ref<T> BindByName(TextView nameOrPath, TextView parentName = {}) const {
        Ref<Node> found = FindByName(nameOrPath, parentName, &T::componentType);
        return found ? found->Get<T>() : nullptr;
    }
    Ref<Node> BindTransformByName(TextView nameOrPath, TextView parentName = {}) const {
        return FindByName(nameOrPath, parentName, nullptr);
    }
    // In place of its other listeners.
    Ref<Button> BindButtonByName(TextView nameOrPath, Function<void()> call, bool playCommonSound = true);

    template <class T>
    Ref<T> GetChild(TextView path) const {
        return BindItem<T>(path);
    }
    Ref<Node> GetChildObj(TextView path) const { return BindItem(path); }
    template <class T>
    Ref<T> AddSubView(auto pathOrNode, const UIData& data = {}) {
        return BindElement<T>(pathOrNode, data);
    }

    static void PlayCommonButtonSound();
    static Ref<Sprite> LoadSprite(TextView atlasName, TextView spriteName);
    static void SetSprite(Ref<Image> image, TextView atlasName, TextView spriteName);
    static TextView StripClone(TextView name);

protected:
    // A page stays below the host's windows: a question of the launch may still be open when it comes.
    virtual bool IsPage() const { return false; }
    bool PlaysOpenSound() const override { return false; }
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClose() override;
    void OnRemove() override;

private:
    Ref<Node> FindByName(TextView nameOrPath, TextView parentName, const ComponentType* carrying) const;
};

// Without an animator its content swells in, and pulses before it goes.
class BrenvikPopupView : public BrenvikView {
public:
    bool IsHiding = false;

    // Its own way to close. A second call does nothing.
    virtual void HideWithSoundAndAnimation();
    void EnableClickEmptySpaceToClose();
    void DisableClickEmptySpaceToClose();

protected:
    virtual TextView ShowAnimatorState() const { return "PopupAppear"; }
    virtual TextView HideAnimatorState() const { return "PopupDisappear"; }
    virtual void OnShowAnimationCompleted() {}
    // Not when all popups are closed at once.
    virtual void OnHideAnimationCompleted() {}
    virtual TextView ShowSound() const;
    virtual TextView HideSound() const { return {}; }
    virtual bool AllowClickEmptySpaceToClose() const { return true; }
    virtual Ref<Node> ContentRoot() const;

    TextView OpenAnimName() const override { return ShowAnimatorState(); }
    TextView CloseAnimName() const override { return HideAnimatorState(); }
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnOpenFinish() override { OnShowAnimationCompleted(); }
    void OnClose() override;
    void OnRemove() override;

private:
    void PlayShowSequence();
    void PlayHideSequence();
    void OnEventCloseAllPopup(const EVENT_UI_CLOSE_ALL_POPUP&);

    Ref<Node> clickEmptySpaceToClose;
    bool dismissedByStateExit = false;
};

// The views that are shown, by the last word of their template's path.
class BrenvikUI : public Singleton<BrenvikUI> {
public:
    Callbacks<Ref<UIView>> OnShowView, OnHideView;

    // None when one of that class is open already.
    template <class T>
    static Ref<T> Show(const UIData& data = {}) {
        return Brenvik::UIManager::Instance().Open<T>(T::TemplatePath, data);
    }
    template <class T>
    static void Hide() {
        Brenvik::UIManager::Instance().Close<T>();
    }
    template <class T>
    static Ref<T> FindView() {
        return Brenvik::UIManager::Instance().GetView<T>();
    }
    static Ref<UIView> FindView(TextView viewName) { return Instance().openedViews.Get(viewName); }
    static TextView GetViewName(const UIView& view);
    // The back key, on this side: to the popup or the host's window that lies on top.
    static void Back();
    static Ref<Camera> UICamera() { return Brenvik::UIManager::Instance().Camera; }
    // Nothing lies over its middle.
    static bool CanClick(Ref<Node> target);

    static void NotifyShown(Ref<UIView> view);
    static void NotifyHidden(Ref<UIView> view);

private:
    Map<Text, Ref<UIView>> openedViews;
};

}  // namespace second_game
