/*
 * Builds the root of the interface on first use and ties windows, atlases, positions and masks to
 * its canvas. Instance makes the tree, measures it and hooks in the search for atlases. Windows
 * are created below mRoot and lifted above earlier ones by a growing canvas order. Positions are
 * worked out in mRoot's own space. The loading mask has to be created before it can play, while
 * the colour mask is spawned when first read or set.
 */
#include "game/ui/ui_root.h"

#include "engine/assets/template.h"
#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "engine/draw/atlas_hook.h"
#include "engine/draw/display.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/group.h"
#include "game/assets/path_manager.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/ui/layout_utils.h"
#include "game/ui/ui_window.h"

namespace ui {

namespace {

constexpr int CanvasOrderStep = 10;
constexpr Vec2 UsualReference{1334, 750}, CookingReference{1365, 768};

// Along one axis, with 0 in the middle. `room` is how far the node could go to either side without margins.
bool KeepWithinMargins(float& position, float room, float lowMargin, float highMargin) {
    // With a room of 600 and a highMargin of 50 the limit is 550: a position of 580 becomes 550,
    // one of 500 stays. On the low side a margin of 20 gives -580. Standing exactly on the limit
    // counts as reached and answers true.
    bool isHigh = position > 0;
    float limit = isHigh ? room - highMargin : lowMargin - room;
    if (isHigh ? position < limit : position > limit) return false;
    position = limit;
    return true;
}

}  // namespace

UIRoot& UIRoot::Instance() {
    if (UIRoot* known = Existing()) return *known;
    CreateFromTemplate("UI/UIRoot", nullptr)->SetName("UI");
    UIRoot& made = Manager::Instance();
    made.Measure();
    ResourcesManager::Instance().AddAtlasPrefix("SpriteAtlas/Cooking/");
    // The atlas is handed over through a callback, so OnLoadAtlas has to call it before returning.
    // When it delivers nothing, found stays empty.
    made.node->Add<AtlasHook>()->find = [root = Ref(&made)](TextView atlasName) {
        Ref<Atlas> found;
        root->OnLoadAtlas(atlasName, [&](Ref<Atlas> atlas) { found = atlas; });
        return found;
    };
    return made;
}

void UIRoot::Fields(FieldList& f) {
    f("camera", mUICamera);
    f("canvas", mRootCanvas);
    f("world", worldRoot);
    f("worldUI", mWorldUIRoot);
    f("windows", mRoot);
    f("effects", CookingEffectRoot);
    f("guides", mGuideRoot);
    f("curtains", mCurtainRoot);
    f("touchBlock", touchBlock);
}

void UIRoot::Measure() {
    // Fitting comes first, since the sizes read below follow from it. SwitchCanvasScaler doesn't
    // measure again, so these values stay as they were.
    mRootCanvas->FitToScreen();
    CameraPlanes = mUICamera->SeenSpace();
    RootWidth = mRoot->Width();
    RootHeight = mRoot->Height();
}

// --- windows ---------------------------------------------------------------------------------------------------------

Ref<UIWindow> UIRoot::CreateWindow(TextView windowName, const ComponentType& windowType) {
    Ref<Template> model = LoadTemplate(windowName);
    if (!model) {
        DebugUtil::LogError("{0}.CreateWindow, cannot find window resource : {1}", Type().name, windowName);
        return nullptr;
    }
    Ref<Node> made = model->Create(mRoot);
    made->SetActive(true);
    Ref<UIWindow> window = As<UIWindow>(made->Add(windowType).Get());
    if (!window) {
        LogError(Format("Cant find UIWindow: {0}, check the name or remove any outter namespace.", windowType.name));
        made->Destroy();
        return nullptr;
    }
    SetCanvasOrder(made);
    return window;
}

// The path written to windowPath is the last one tried through ResourcesManager: with "_Pad" when
// that variant is found, else the plain one, even when nothing is found. The last resort is Assets
// with the plain path.
Ref<Template> UIRoot::LoadTemplate(TextView windowName, Text* windowPath) const {
    Text path = Text(PathManager::uiTemplatePathUnderExport) + windowName;
    auto load = [&](const Text& from) {
        if (windowPath) *windowPath = from;
        return ResourcesManager::Instance().LoadResource<Template>(from);
    };
    Ref<Template> found = CommonUtils::IsLE_16_10() ? load(path + "_Pad") : nullptr;
    if (!found) found = load(path);
    return found ? found : Assets::Current().Load<Template>(path);
}

// With the counter at 10 a canvas of order 2 gets 12, and in the next tree 22. A template's own
// orders must stay below 10 for its canvases to lie under the next tree's. A second call for the
// same tree raises it again.
void UIRoot::SetCanvasOrder(Ref<Node> tree) {
    for (Ref<Canvas> canvas : tree->AllBelow<Canvas>(true)) canvas->order = *canvas->order + canvasOrder;
    canvasOrder += CanvasOrderStep;
}

void UIRoot::EnableTouch(bool on) { mRootCanvas->node->Get<Group>()->SetTouch(on); }

// --- atlases ---------------------------------------------------------------------------------------------------------

void UIRoot::OnLoadAtlas(TextView atlasName, const Function<void(Ref<Atlas>)>& onAtlasLoad) const {
    if (Ref<Atlas> own = AtlasOverride(atlasName)) return onAtlasLoad(own);
    // The callback isn't called at all here. Case doesn't matter, and a dot in first place doesn't
    // count.
    if (atlasName.find('.', 1) != TextView::npos && EndsWith(ToLower(atlasName), ".sd"))
        return DebugUtil::Log("忽略图集 ： {0}", atlasName);
    ResourcesManager& resources = ResourcesManager::Instance();
    // "Map3Atlas" and "Map12GameAtlas" match; the latter is loaded as
    // "cooking/Map12GameAtlas/Map12GameAtlas".
    bool isOfAMap = Pattern(R"(Map\d+(Game)?Atlas)").MatchesAll(atlasName);
    onAtlasLoad(isOfAMap ? resources.LoadSpriteAtlas(Format("cooking/{0}/{0}", atlasName))
                         : resources.LoadSpriteAtlasVariant(atlasName));
}

// --- sizes and places ------------------------------------------------------------------------------------------------

void UIRoot::SwitchCanvasScaler(bool isInCooking) {
    mRootCanvas->reference = isInCooking ? CookingReference : UsualReference;
    mRootCanvas->FitToScreen();
}

Vec2 UIRoot::GetScreenCanvasScale() const {
    Vec2 screen = Display::Current().Size();
    return {screen.x / mRoot->Width(), screen.y / mRoot->Height()};
}

bool UIRoot::FitUIPos(Ref<Node> ui, float marginTop, float marginBottom, float marginLeft, float marginRight) const {
    if (!ui) return false;
    Vec3 place = mRoot->FromWorld().Point(ui->Position());
    Vec2 room = (mRoot->Size() - ui->Size()) / 2;
    // Each axis has a statement of its own; joined by ||, a move along x would skip y.
    bool movedX = KeepWithinMargins(place.x, room.x, marginLeft, marginRight);
    bool movedY = KeepWithinMargins(place.y, room.y, marginBottom, marginTop);
    ui->SetPosition(mRoot->ToWorld().Point(place));
    return movedX || movedY;
}

bool UIRoot::FitUIPos(Ref<Node> ui, Ref<Node> safeArea) const {
    if (!safeArea) return FitUIPos(ui, 0, 0, 0, 0);
    Vec3 centre = mRoot->FromWorld().Point(safeArea->Position());
    // The low and the high margin of one axis.
    auto margins = [](float difference, float offset) {
        // A root 1334 wide with a safe area of 1234 whose centre is at 10 gives half = 50, thus 60
        // on the left and 40 on the right. A difference of up to one unit counts as none.
        float half = std::abs(difference) / 2;
        return std::abs(difference) <= 1 ? Vec2() : Vec2{half + offset, half - offset};
    };
    auto [left, right] = margins(safeArea->Width() - mRoot->Width(), centre.x);
    auto [bottom, top] = margins(safeArea->Height() - mRoot->Height(), centre.y);
    return FitUIPos(ui, top, bottom, left, right);
}

// --- masks -----------------------------------------------------------------------------------------------------------

Ref<Node> UIRoot::SpawnMask(TextView path) {
    Ref<Node> mask = SceneObjectPoolManager::Instance().SpawnSceneObject(path);
    mask->SetParent(mRootCanvas->node, Keep::Nothing);
    mask->SetOffsets({}, {});
    return mask;
}

void UIRoot::CreateMaskLoading() {
    if (maskLoading) return;
    maskLoading = SpawnMask("UI/UILoading/Loading_Mask");
    maskLoading->SetActive(false);
}

bool UIRoot::PlayMaskLoading(TextView state) {
    if (IgnoreMaskLoading || !maskLoading) return false;
    // A hiding still due from an earlier ShowMaskLoading must not end this showing.
    maskHiding.Kill();
    maskLoading->SetActive(true);
    maskLoading->Get<Animator>()->Play(state);
    return true;
}

void UIRoot::ShowMaskLoading(float duration) {
    // Playing comes first, so a duration of 0 still shows the mask and only leaves out the timer.
    if (PlayMaskLoading("Loading_Mask_appear") && duration > 0)
        maskHiding = CallAfter(this, duration, &UIRoot::HideMaskLoading).Unscaled();
}

void UIRoot::HideMaskLoading() { PlayMaskLoading("Loading_Mask_disappear"); }

Graphic& UIRoot::ColourMask() {
    if (!colourMask) colourMask = SpawnMask("UI/UILoading/CommonMask")->GetBelow<Graphic>(true);
    return *colourMask;
}

Colour UIRoot::GetMaskColor() { return ColourMask().colour; }

void UIRoot::SetMaskColor(Colour colour) { ColourMask().colour = colour; }

}  // namespace ui
