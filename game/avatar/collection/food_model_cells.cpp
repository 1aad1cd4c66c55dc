/*
 * Shows the saved collection as cells, one for each model, and as a bar for the theme's progress.
 * A cell's Init picks backgrounds and picture from the record, and PlayCellChangeAnim afterwards
 * animates just a model that is still New. Neither changes the status; that is left to
 * FoodModelUtils. The bar jumps with UpdateUI or fills with UpdateProgressTo, and both go through
 * the same tween, so a later call ends an earlier filling.
 */
#include "game/avatar/collection/food_model_cells.h"

#include "game/avatar/collection/food_model_utils.h"
#include "game/avatar/collection/ui_award_details_controller.h"
#include "game/avatar/collection/ui_food_model_controller.h"
#include "game/deco/deco_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/rewards/fly_effect_manager.h"
#include "game/ui/ui_manager.h"

namespace avatar {

constexpr const char* RevealAnimation = "FoodModelItem_Open";
constexpr int RevealSparks = 3;
constexpr float RevealFlightSeconds = 1, ThemeFillSeconds = 1;

void UIFoodModelItem::Created() {
    view.Bind(node);
    // Index and model are read at the click, so the handler stays right when Init gives the cell
    // another row.
    OnClick(view.button, this, [this] { UIAwardDetailsPopupController::Open({index, model.themeId}); });
}

void UIFoodModelItem::Init(const TableModel& row, int place) {
    // A Reveal still waiting from the previous row would otherwise uncover the picture of the new
    // one.
    StopRoutines();
    model = row;
    index = place;
    const StorageModel& record = FoodModelUtils::GetModelInfo(model.themeId, model.id);
    bool isOwned = record.Count > 0;
    for (Bound<Node>& part : view.ofMissing) part->SetActive(!isOwned);
    view.ofNormal->SetActive(isOwned && model.modelQuality == 0);
    for (Bound<Node>& part : view.ofRare) part->SetActive(isOwned && model.modelQuality == 1);
    // A New model is owned, and has its background already, but keeps the shadow picture until
    // Reveal swaps it.
    bool isRevealed = record.Status == int(ModelStatus::Revealed);
    view.icon->sprite = FoodModelUtils::Picture(isRevealed ? model.modelIcon : model.shadowIcon);
}

void UIFoodModelItem::PlayCellChangeAnim(Ref<Node> end, Ref<Node> flyTemplate, Ref<Node> flyParent) {
    if (FoodModelUtils::GetModelInfo(model.themeId, model.id).Status == int(ModelStatus::New))
        Start(Reveal(end, flyTemplate, flyParent));
}

Routine UIFoodModelItem::Reveal(Ref<Node> end, Ref<Node> flyTemplate, Ref<Node> flyParent) {
    view.animator->Play(RevealAnimation);
    // The picture changes at the clip's "Open" event, not at its start, so that the swap fits the
    // movement. The sparks follow it.
    co_await Seconds(CommonUtils::GetAnimEventTime(view.animator, RevealAnimation, "Open"));
    view.icon->sprite = FoodModelUtils::Picture(model.modelIcon);
    FlyEffectManager::Instance().Fly(node, end, flyTemplate, nullptr, flyParent, {}, RevealSparks, RevealFlightSeconds);
}

// --- the bar ---------------------------------------------------------------------------------------------------------

void UIFoodModelSchedull::Created() {
    view.Bind(node);
    OnClick(view.preview, this, &UIFoodModelSchedull::OnPreview);
}

void UIFoodModelSchedull::SetRewardIcon(Ref<Sprite> sprite) {
    if (sprite) view.reward->sprite = sprite;
}

void UIFoodModelSchedull::UpdateUI(int currentCount, int totalCount) {
    // A running filling would go on overwriting the values set below.
    filling.Kill();
    // With no models, 0 of 0 gives 0 / 1 and an empty bar instead of a division by zero.
    view.bar->SetValue(float(currentCount) / std::max(1, totalCount));
    view.count->SetText(Format("{0}/{1}", currentCount, totalCount));
    view.finished->SetActive(currentCount >= totalCount);
    view.bar.node->SetActive(currentCount < totalCount);
}

// Expects a totalCount above 0, as it divides by it.
Tween UIFoodModelSchedull::UpdateProgressTo(int currentCount, int totalCount) {
    view.animator->Play("UIFoodModelSchedull_Win");
    filling.Kill();
    return filling =
               FillTo(view.bar, float(currentCount) / totalCount, ThemeFillSeconds)
                   .OnStep(this,
                           [=, this] {
                               // The number follows the bar and is cut to a whole: at 0.4 of 9 it
                               // reads "3/9". UpdateUI sets the exact figures at the end.
                               view.count->SetText(Format("{0}/{1}", int(view.bar->Value() * totalCount), totalCount));
                           })
                   .OnComplete(this, [=, this] { UpdateUI(currentCount, totalCount); });
}

float UIFoodModelSchedull::ChangeAnim() {
    constexpr const char* state = "UIFoodModelSchedull_Close";
    view.animator->Play(state);
    return CommonUtils::GetAnimTime(view.animator, state);
}

void UIFoodModelSchedull::OnPreview() {
    // An open album gets the click first; the preview is for when it has no reward to show.
    if (Ref album = UIManager::GetOpenedWindow<UIFoodModelController>(); album && album->TryShowThemeReward()) return;
    // Copied before the window closes, since the bar belongs to that window.
    UIFoodModelPreviewBuildingController::Data shown{theme.collectReward, theme.id};
    DecoManager::Current()->CurrentWorld->PreviewItemList(theme.collectReward, theme.cameraScale);
    UIManager::CloseWindow<UIFoodModelController>();
    UIFoodModelPreviewBuildingController::Open(shown);
}

}  // namespace avatar
