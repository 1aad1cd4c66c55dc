// What the whole user interface stands on: the canvas, its camera and its layers, made of content/UI/UIRoot.xml on
// first use. In the application it is the node "Main/UI", and windows lie below "Main/UI/Canvas/Root".
#pragma once

#include "engine/base/geometry.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "game/core/singletons.h"

namespace engine {
class Atlas;
class Canvas;
class Template;
}  // namespace engine

namespace ui {

class UIWindow;

class UIRoot : public Manager<UIRoot> {
    COMPONENT(UIRoot)
public:
    static UIRoot& Instance();

    Ref<Camera> mUICamera;  // draws the node layer "UI", over all other cameras
    Ref<Canvas> mRootCanvas;
    // From the lowest to the highest.
    Ref<Node> worldRoot;     // with the child "BlackMask"
    Ref<Node> mWorldUIRoot;  // bubbles over the town
    Ref<Node> mRoot;         // windows
    Ref<Node> CookingEffectRoot, mGuideRoot, mCurtainRoot;

    Frustum CameraPlanes;
    float RootWidth = 0, RootHeight = 0;  // at the start
    bool IgnoreMaskLoading = false;

    // --- windows ---

    // For the window manager. None, with an error in the log, when the template is missing or the type is no window.
    Ref<UIWindow> CreateWindow(TextView windowName, const ComponentType& windowType);
    // From "Prefabs/UI/"; on a tablet its "_Pad" variant, if there is one.
    Ref<Template> LoadTemplate(TextView windowName, Text* windowPath = nullptr) const;
    // Raises all canvases of a tree by CanvasOrder, which then grows.
    void SetCanvasOrder(Ref<Node> tree);
    int CanvasOrder() const { return canvasOrder; }

    // --- atlases ---

    // Asked first; it may answer none.
    Function<Ref<Atlas>(TextView atlasName)> AtlasOverride;
    // Finds an atlas by its name alone, a restaurant's in that one's folder. For a ".sd" variant nothing is delivered.
    void OnLoadAtlas(TextView atlasName, const Function<void(Ref<Atlas>)>& onAtlasLoad) const;

    // --- touch ---

    // A plain switch for the whole interface; a TouchLock gives itself back.
    void EnableTouch(bool on);
    // A sheet over everything that swallows touches.
    void AddTouchBlock() { touchBlock->SetActive(true); }
    void RemoveTouchBlock() { touchBlock->SetActive(false); }

    // --- sizes and places ---

    void SwitchCanvasScaler(bool isInCooking);
    // Pixels to a unit of the canvas.
    Vec2 GetScreenCanvasScale() const;
    // Moves a node back inside the screen's margins; true when it had reached one.
    bool FitUIPos(Ref<Node> ui, float marginTop, float marginBottom, float marginLeft, float marginRight) const;
    bool FitUIPos(Ref<Node> ui, Ref<Node> safeArea) const;

    // --- masks ---

    // Without it, showing and hiding do nothing.
    void CreateMaskLoading();
    // Hides itself after so many real seconds; with 0 it stays.
    void ShowMaskLoading(float duration);
    void HideMaskLoading();
    // Of a sheet over the whole screen.
    Colour GetMaskColor();
    void SetMaskColor(Colour colour);

    void Fields(FieldList& f) override;

private:
    void Measure();
    Ref<Node> SpawnMask(TextView path);
    bool PlayMaskLoading(TextView state);
    Graphic& ColourMask();

    Ref<Node> touchBlock, maskLoading;
    Ref<Graphic> colourMask;
    Tween maskHiding;
    int canvasOrder = 10;
};

}  // namespace ui
