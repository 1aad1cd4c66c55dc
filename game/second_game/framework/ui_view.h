// The second game's screens, and the manager that opens them. It is not the host's: it knows no stack, no sorting order
// and no back key. A view lies above those that were opened before it, there is one of each class, and it counts as
// open until its close animation is over.
//
//     Brenvik::UIManager::Instance().Open<HomePanel>("Brenvik/UI/Main/UILobby");
//     Brenvik::UIManager::Instance().Close<HomePanel>();
#pragma once

#include "game/core/singletons.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/framework/ui_element.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace second_game {

class UIView : public UIElement {
public:
    // What it was opened from; none when it was opened on a node.
    const Text& OpenedPath() const { return openedPath; }
    void Close() { OnClose(); }
    // By how much the upper edge gives way to a notch: 0 or less.
    static float GetSafeAreaOffset();

protected:
    virtual bool FitsIphoneX() const { return false; }
    virtual bool PlaysOpenSound() const { return true; }
    virtual void PlayOpenSound();

    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClose() override;

private:
    friend class UIViewOpener;
    void OnEventUIClose(const EVENT_UI_CLOSE& event);
    void OnCloseAllViews(const EVENT_UI_CLOSE_ALL_VIEW&) { Close(); }

    Text openedPath;
};

// Closes by its mask and its close button.
class UIPopupView : public UIView {
public:
    // The popups that were opened since the last moment in which none was open.
    static int PopupCount();
    void ShowCloseBtn(bool show);

protected:
    virtual bool AutoBgClose() const { return true; }
    virtual bool CommonCloseBtn() const { return true; }
    virtual void OnEventStorageReload(const EventStorageReload&) { Close(); }
    virtual void OnBgImgClick() { Close(); }
    virtual void OnCloseBtnClick() { Close(); }

    void OnCreate() override { CreateWith("Root/PopupCommonItem", CommonCloseBtn()); }
    // In place of the above, where the common parts lie elsewhere.
    void OnCreate(TextView popupCommonItemPath) { CreateWith(popupCommonItemPath, true); }
    void OnOpen(const UIData& data) override;
    void OnClose() override;
    void OnRemove() override;

private:
    void CreateWith(const Text& commonItemPath, bool hasCloseButton);
    void OnEventCloseAllPopup(const EVENT_UI_CLOSE_ALL_POPUP&) { Close(); }

    Ref<Button> closeBtn;
};

class UIViewOpener {
protected:
    static void SetPath(UIView& view, const Text& path) { view.openedPath = path; }
};

namespace Brenvik {

class UIManager : public Singleton<UIManager>, UIViewOpener {
public:
    Ref<engine::Camera> Camera;

    // One canvas serves the views that fit the width and those that fit the height.
    void Init(Ref<Canvas> canvas, Ref<Node> root, Ref<engine::Camera> camera);
    Ref<Canvas> MRootCanvasWidth() const { return canvas; }
    Ref<Node> MRootWidth() const { return root; }
    float WidthCanvasScale() const;

    // None, with an error in the log, when one of that class is open or the template is missing.
    template <class T>
    Ref<T> Open(TextView filePath, const UIData& data = {}) {
        return static_cast<T*>(Open(T::componentType, filePath, data).Get());
    }
    template <class T>
    Ref<T> OpenWithInstance(Ref<Node> obj, const UIData& data = {}) {
        return IsFree(T::componentType) ? static_cast<T*>(OpenOn(T::componentType, obj, {}, data).Get()) : nullptr;
    }
    static void PreloadTemplate(TextView filePath);

    template <class T>
    void Close() {
        EventBus::Send(EVENT_UI_CLOSE{&T::componentType});
    }
    void Close(const UIView& view) { EventBus::Send(EVENT_UI_CLOSE{&view.Type()}); }

    template <class T>
    Ref<T> GetView() const {
        return static_cast<T*>(ViewOf(T::componentType).Get());
    }
    // The newest that holds this node.
    Ref<UIView> FindViewContaining(Ref<Node> t) const;
    int OpenedCount() const;
    bool HasPopup(const UIView* ignore) const;

    // The oldest first; one that is opened meanwhile takes this step too.
    void FixedUpdate(float deltaTime);
    void ClearUI(const ComponentType& viewType) { Forget(ViewOf(viewType).Get()); }
    void Forget(const UIElement* element);

private:
    friend class second_game::UIPopupView;
    Ref<UIView> Open(const ComponentType& type, TextView filePath, const UIData& data);
    Ref<UIView> OpenOn(const ComponentType& type, Ref<Node> obj, const Text& filePath, const UIData& data);
    bool IsFree(const ComponentType& type) const;
    Ref<UIView> ViewOf(const ComponentType& type) const;

    Ref<Canvas> canvas;
    Ref<Node> root;
    List<Ref<UIView>> views;  // the oldest first; the place of a forgotten one is none until the next step
    int popupCount = 0;
};

}  // namespace Brenvik

}  // namespace second_game
