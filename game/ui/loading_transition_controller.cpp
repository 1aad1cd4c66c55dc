/*
 * Draws a curtain over the screen, dresses it for the kind of loading that follows and lifts it on
 * request. Show() opens the window and hands the parameters to InitLoadingType(), which stops the
 * music, picks title and picture, applies a colour theme and plays a sound. Whatever the
 * configuration doesn't supply keeps the look of the template. Hide() finds the open window again
 * by its type, so callers hold no reference between the two calls. Closing the window gives back
 * the atlas its sprites came from.
 */
#include "game/ui/loading_transition_controller.h"

#include "engine/base/colour.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/framework/audio_logic_manager.h"

namespace ui {

constexpr TextView CurtainAtlas = "LoadingAtlas";
constexpr TextView CurtainSound = "sfx_ui_transitions_begin";
constexpr TextView CurtainSoundToTown = "sfx_ui_transitions_begin3";
constexpr TextView CurtainSoundOfLifting = "sfx_ui_transitions_begin2";

// Defined here so that the header needs only the name; the paths are those of nodes inside the
// prefab.
struct LoadingTransitionController::CurtainView : View {
    VIEW(CurtainView, "Prefabs/UI/UITransition/LoadingTransition")
    Bound<Surface> background{this, ""};
    Bound<LocalizeTextMeshUi> title{this, "Text"};
    Bound<Surface> titleBacking{this, "TextMask"};
    Bound<Image> picture{this, "Dish"};
    Bound<Node> rings{this, "RoundGroup"};
    Bound<Image> outerFrame{this, "LabelGroup/Label1"};
    Bound<Image> innerFrame{this, "LabelGroup/Label2"};
};

// It keeps its opacity, and all of its colour if the text is none.
static void TintCurtainPart(Ref<Graphic> part, TextView colourText) {
    if (std::optional<Colour> tint = ParseColour(colourText))
        part->colour = Colour{tint->r, tint->g, tint->b, part->colour->a};
}

static void ShowCurtainSprite(Ref<Image> image, TextView name) {
    // An empty name, or one the atlas doesn't have, leaves the image with the sprite it already
    // shows.
    if (name.empty()) return;
    if (Ref<Sprite> sprite = ResourcesManager::Instance().GetSpriteVariant(CurtainAtlas, name)) image->sprite = sprite;
}

LoadingTransitionController::LoadingTransitionController()
    : CurtainWindow("LoadingTransition_Appear", "LoadingTransition_Disappear"), view(new CurtainView) {}

// Defaulted here and not in the header, because unique_ptr can delete a CurtainView only where the
// type is complete.
LoadingTransitionController::~LoadingTransitionController() = default;

void LoadingTransitionController::Show(const LoadingTransitionPara& para, Function<float()>,
                                       Function<void()> onShowAnimationFinished) {
    // The curtain is dressed only after it has been drawn, as its parts must be bound by then. If
    // none opens, the music isn't stopped either.
    auto curtain = Draw<LoadingTransitionController>("UITransition/LoadingTransition", onShowAnimationFinished);
    if (curtain) curtain->InitLoadingType(para);
}

void LoadingTransitionController::Hide(Function<void()> onAnimationFinished) {
    if (auto curtain = UIManager::GetOpenedWindow<LoadingTransitionController>())
        curtain->AskToLift(onAnimationFinished);
}

bool LoadingTransitionController::IsOpen() { return bool(UIManager::GetOpenedWindow<LoadingTransitionController>()); }

void LoadingTransitionController::PrivateAwake() { view->Bind(node); }

// Decoration and Dress find their title and picture under keys formatted with worldId, Cooking in
// the row of its MapId.
void LoadingTransitionController::InitLoadingType(const LoadingTransitionPara& para) {
    using namespace GlobalStringConfigKey;
    auto setting = [&](TextView key) {
        return GlobalConfigManager::Instance().GetGlobalStringConfig(Format(key, para.worldId));
    };
    AudioLogicManager::Instance().StopAllMusic();
    if (para.LoadingType == LoadingType::Decoration) {
        Announce(setting(loading_world_name), setting(loading_world_pic));
    } else if (para.LoadingType == LoadingType::Dress) {
        Announce(setting(loading_dress_name), setting(loading_dress_pic));
    } else if (para.LoadingType == LoadingType::Cooking) {
        // An unknown map leaves title and picture alone, but the theme and the sound below still
        // apply.
        if (const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(para.MapId))
            Announce(map->MapName, map->LoadingPic);
    } else {
        // SpringDay ends here: the music has stopped, but the template's title, picture and
        // colours stay and no sound is played.
        return;
    }
    setUIType(para.uiType);
    AudioLogicManager::Instance().PlaySound(para.LoadingType == LoadingType::Decoration ? CurtainSoundToTown
                                                                                        : CurtainSound);
}

void LoadingTransitionController::Announce(const Text& titleKey, TextView picture) {
    if (!titleKey.IsEmpty()) view->title->SetTerm(titleKey);
    ShowCurtainSprite(view->picture, picture);
}

// A theme without a row leaves the template's look.
void LoadingTransitionController::setUIType(UIType theme) {
    // The table stores a theme as its number in UIType: Normal is 0, SpringDay 1, SummerDay 2,
    // World2 3. Reordering the enum would therefore give every moved theme another's colours. The
    // first matching row wins.
    for (const auto& row : TableManager::Instance().GetTable<TableLoadingTransitionConfig>()) {
        if (row.type != int(theme)) continue;
        TintCurtainPart(view->background, row.bgColor);
        for (Ref<Graphic> ring : view->rings->AllBelow<Graphic>()) TintCurtainPart(ring, row.mainColor);
        TintCurtainPart(view->titleBacking, row.labelBgColor);
        TintCurtainPart(view->title->GetTmpText(), row.textColor);
        ShowCurtainSprite(view->outerFrame, row.outFrame);
        ShowCurtainSprite(view->innerFrame, row.innerFrame);
        return;
    }
}

void LoadingTransitionController::OnLifting() { AudioLogicManager::Instance().PlaySound(CurtainSoundOfLifting); }

// The base class closes the window first, so the atlas is released only after the window that
// draws from it.
void LoadingTransitionController::OnCloseWindow(bool destroy) {
    CurtainWindow::OnCloseWindow(destroy);
    Assets::Current().UnloadUnused();
    assets::OpUtils::UnloadSpriteAtlas(CurtainAtlas);
}

}  // namespace ui
