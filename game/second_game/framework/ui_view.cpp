/*
 * Opens the second game's views under one root, steps them and closes them by events. The manager
 * copies a template, puts the view's component on the copy, lists it and then runs its OnCreate
 * and OnOpen. From OnOpen to OnClose a view listens on the event bus; closing by class is an event
 * that the view compares with its own type. A listed view blocks a second one of its class until
 * Forget blanks its place, and the next step drops the blanks.
 */
#include "game/second_game/framework/ui_view.h"

#include "engine/assets/template.h"
#include "engine/draw/display.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/framework/launch_profiler.h"
#include "game/second_game/framework/res_tool.h"
#include "game/ui/layout_utils.h"

namespace second_game {

// --- views -----------------------------------------------------------------------------------------------------------

void UIView::OnCreate() {
    UIElement::OnCreate();
    if (FitsIphoneX()) node->SetOffsets(node->OffsetMin(), {node->OffsetMax().x, GetSafeAreaOffset()});
}

// Half of the inset is scaled from screen pixels to canvas units, and the margin is added. With a
// screen 2400 high, a safe area that ends at 2268 and a reference height of 1920, the inset is
// 132, its half 66, scaled 52.8, cut to 52, and the answer is -57. An inset of 0 gets no margin
// either.
float UIView::GetSafeAreaOffset() {
    constexpr int Margin = 5;
    const Display& screen = Display::Current();
    int inset = int(screen.Size().y - screen.SafeArea().Top());
    if (inset == 0) return 0;
    float referenceHeight = Brenvik::UIManager::Instance().MRootCanvasWidth()->reference->y;
    return float(-int(referenceHeight / screen.Size().y * float(inset / 2)) - Margin);
}

void UIView::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    if (PlaysOpenSound()) PlayOpenSound();
    EventBus::Register<EVENT_UI_CLOSE>({this, &UIView::OnEventUIClose});
    EventBus::Register<EVENT_UI_CLOSE_ALL_VIEW>({this, &UIView::OnCloseAllViews});
}

void UIView::PlayOpenSound() { AudioTool::PlaySound("Audio/Common/QV6_interfaces_open"); }

void UIView::OnEventUIClose(const EVENT_UI_CLOSE& event) {
    // Types are compared by address, so a view of a derived class doesn't answer to its base's
    // type.
    if (event.t == &Type()) Close();
}

void UIView::OnClose() {
    // Off the bus first: a close event that is sent while the close animation plays no longer
    // reaches this view.
    EventBus::UnRegister<EVENT_UI_CLOSE>({this, &UIView::OnEventUIClose});
    EventBus::UnRegister<EVENT_UI_CLOSE_ALL_VIEW>({this, &UIView::OnCloseAllViews});
    UIElement::OnClose();
}

// --- popups ----------------------------------------------------------------------------------------------------------

int UIPopupView::PopupCount() { return Brenvik::UIManager::Instance().popupCount; }

void UIPopupView::CreateWith(const Text& commonItemPath, bool hasCloseButton) {
    // Calls UIView's version by name; the virtual OnCreate would lead back here.
    UIView::OnCreate();
    if (AutoBgClose()) BindButtonEvent(commonItemPath + "/ImgMask", [this] { OnBgImgClick(); });
    if (hasCloseButton)
        closeBtn = BindButtonEvent(commonItemPath + "/CommonGroup/ButtonClose", [this] { OnCloseBtnClick(); });
}

void UIPopupView::ShowCloseBtn(bool show) {
    if (closeBtn) closeBtn->node->SetActive(show);
}

void UIPopupView::OnOpen(const UIData& data) {
    UIView::OnOpen(data);
    // OnClose doesn't lower the count. If A opens (1), then B (2), and B is removed, the next
    // popup makes it 3; OnRemove sets it to 0 once no other popup is listed.
    ++Brenvik::UIManager::Instance().popupCount;
    EventBus::Register<EventStorageReload>({this, &UIPopupView::OnEventStorageReload});
    EventBus::Register<EVENT_UI_CLOSE_ALL_POPUP>({this, &UIPopupView::OnEventCloseAllPopup});
}

void UIPopupView::OnClose() {
    EventBus::UnRegister<EventStorageReload>({this, &UIPopupView::OnEventStorageReload});
    EventBus::UnRegister<EVENT_UI_CLOSE_ALL_POPUP>({this, &UIPopupView::OnEventCloseAllPopup});
    UIView::OnClose();
}

void UIPopupView::OnRemove() {
    UIView::OnRemove();
    Brenvik::UIManager& manager = Brenvik::UIManager::Instance();
    if (!manager.HasPopup(this)) manager.popupCount = 0;
}

// --- the manager -----------------------------------------------------------------------------------------------------

namespace Brenvik {

static Ref<Template> LoadTemplate(const Text& filePath) {
    // A missing "_Pad" variant is no error, as the plain path is tried next.
    Ref<Template> forTablet = ::CommonUtils::IsLE_16_10() ? ResTool::Load<Template>(filePath + "_Pad") : nullptr;
    return forTablet ? forTablet : ResTool::Load<Template>(filePath);
}

static void MarkOpening(const ComponentType& type, TextView step) {
    if (LaunchProfiler::Active()) LaunchProfiler::Mark(Format("UIManager.Open<{0}> {1}", type.name, step));
}

void UIManager::Init(Ref<Canvas> givenCanvas, Ref<Node> givenRoot, Ref<engine::Camera> camera) {
    canvas = givenCanvas;
    root = givenRoot;
    Camera = camera;
    views.clear();
}

float UIManager::WidthCanvasScale() const { return canvas->node->LocalScale().x; }

void UIManager::PreloadTemplate(TextView filePath) {
    LoadTemplate(filePath);
    LaunchProfiler::Mark(Text("预加载完成 ") + filePath);
}

Ref<UIView> UIManager::Open(const ComponentType& type, TextView filePath, const UIData& data) {
    if (!IsFree(type)) return nullptr;
    Ref<Template> found = LoadTemplate(filePath);
    if (!found) {
        DebugUtil::LogError("UI Load Failed:{0}", filePath);
        return nullptr;
    }
    MarkOpening(type, "has its template");
    Ref<Node> copy = found->Create(root);
    MarkOpening(type, "实例化");
    Ref<UIView> view = OpenOn(type, copy, filePath, data);
    MarkOpening(type, "OnCreate + OnOpen");
    return view;
}

Ref<UIView> UIManager::OpenOn(const ComponentType& type, Ref<Node> obj, const Text& filePath, const UIData& data) {
    if (obj->Parent() != root) obj->SetParent(root, Keep::Local);
    Ref<UIView> view = static_cast<UIView*>(obj->Add(type).Get());
    // Path and list entry come before Create, so that OnCreate and OnOpen can read OpenedPath,
    // find the view through GetView, and are refused a second one of its class.
    SetPath(*view, filePath);
    views.push_back(view);
    view->Create(data);
    return view;
}

bool UIManager::IsFree(const ComponentType& type) const {
    if (ViewOf(type)) DebugUtil::LogError("{0} 已打开，检查逻辑为何会重复打开", type.name);
    return !ViewOf(type);
}

Ref<UIView> UIManager::ViewOf(const ComponentType& type) const {
    for (Ref<UIView> view : views)
        if (view && &view->Type() == &type) return view;
    return nullptr;
}

Ref<UIView> UIManager::FindViewContaining(Ref<Node> t) const {
    for (int i = views.size() - 1; t && i >= 0; --i)
        if (views[i] && t->IsBelow(views[i]->node)) return views[i];
    return nullptr;
}

int UIManager::OpenedCount() const {
    return int(std::ranges::count_if(views, [](Ref<UIView> view) { return bool(view); }));
}

bool UIManager::HasPopup(const UIView* ignore) const {
    return std::ranges::any_of(
        views, [&](Ref<UIView> view) { return view.Get() != ignore && dynamic_cast<UIPopupView*>(view.Get()); });
}

void UIManager::FixedUpdate(float deltaTime) {
    // By index, with the size read anew at each turn, because a step may open a view and so make
    // the list grow.
    for (int i = 0; i < views.size(); ++i)
        if (Ref<UIView> view = views[i]) Guarded("a view's step failed", [&] { view->FixedUpdate(deltaTime); });
    views.RemoveIf([](Ref<UIView> view) { return !view; });
}

void UIManager::Forget(const UIElement* element) {
    // Blanks the place instead of erasing it: an erase during FixedUpdate would shift the later
    // views, and one could miss its step. Null, which ClearUI passes for a view that isn't open,
    // matches only blank places.
    for (Ref<UIView>& view : views)
        if (view.Get() == element) view = nullptr;
}

}  // namespace Brenvik

}  // namespace second_game
