/*
 * Runs the collection, with one page for each theme, and the window that previews a theme's
 * reward. A page first shows the progress as the player last saw it; RewardProgress then reveals
 * the waiting models, claims the reward of a complete theme and raises the bar. A claimed theme is
 * held in completed until it is shown, after the reveal or when the player leaves, whichever comes
 * first. Showing it closes the windows and takes the camera to the decorations, which are placed
 * where the player has already built.
 */
#include "game/avatar/collection/ui_food_model_controller.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/collection/collection_reports.h"
#include "game/avatar/collection/food_model_utils.h"
#include "game/avatar/collection/gachapon_controller.h"
#include "game/avatar/collection/ui_award_details_controller.h"
#include "game/config/global_template_path.h"
#include "game/config/table_manager.h"
#include "game/deco/deco_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/animation_utils.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace avatar {

using RewardPreview = UIFoodModelPreviewBuildingController;

// The time that the cells get for their animation before the bar starts to move.
constexpr float RevealSeconds = 2;
// Used once before the decorations are placed and doubled afterwards: 1000 ms, then 2000 ms.
constexpr int LookAtThemeRewardMs = 1000;

// Placing one elsewhere would build that place for nothing, even in an area that is locked.
static void PlaceWhereBuilt(const List<int>& itemIds) {
    for (int itemId : itemIds)
        if (Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId); item && item->Node->IsOwned())
            item->Node->ChangeItem(itemId);
}

static void EndPreviewOfItems(const List<int>& itemIds) {
    for (const auto& [worldId, world] : DecoWorld::WorldLib()) world->ExistFestivalViewMode(itemIds);
}

void UIFoodModelController::Open(int themeId) {
    UIManager::OpenWindow<UIFoodModelController>("UIFoodModel/UIFoodModel", Data{themeId});
}

void UIFoodModelController::PrivateAwake() {
    view.Bind(node);
    view.pieces->Add<ModelPieceNum>();
    schedull = view.schedule->Add<UIFoodModelSchedull>();
    BindEvent(view.back, &UIFoodModelController::OnClose);
    BindEvent(view.previous, [this] { Start(TurnPage(-1)); });
    BindEvent(view.next, [this] { Start(TurnPage(1)); });
}

void UIFoodModelController::OnOpenWindow(const UIWindowData& data) {
    themes = TableManager::Instance().GetTable<TableTheme>();
    auto wanted = std::ranges::find(themes, data.Get<Data>().themeId, &TableTheme::id);
    // An unknown theme opens the first page instead of failing; the table must have at least one
    // row.
    index = wanted == themes.end() ? 0 : int(wanted - themes.begin());
    // Has to run before SetUp, which reads the model counts for the cells, the surplus and the
    // bar.
    FoodModelUtils::MergeModelInfoFromOldStorage();
    Start(SetUp());
    ReportCollectionOpened();
}

void UIFoodModelController::OnClose() {
    // A reward still waiting takes the place of closing; its own callback closes the windows
    // later. Without this, leaving during the reveal would skip the sight of a reward already
    // claimed.
    if (TryShowThemeReward()) return;
    Disappear();
    if (Ref machine = UIManager::GetOpenedWindow<GachaponController>()) machine->ReShow();
}

bool UIFoodModelController::OnBack() {
    OnClose();
    return true;
}

// --- pages -----------------------------------------------------------------------------------------------------------

Routine UIFoodModelController::SetUp() {
    schedull->DownAnim();
    FillCells();
    ShowStartingProgress();
    if (int pieces = FoodModelUtils::ConvertSurplusToPieces(); pieces > 0) {
        co_await EndOfFrame();  // so that it lies above this window, which is still being opened
        // Set before the reward window opens, because its callback is what clears the flag. The
        // grid and the reveal wait for that, so that they do not play unseen underneath.
        isSurplusShown = true;
        CommonGetRewardController::Open({{ResourceId::ModelPiece, pieces}}, RewardSource::UIFoodModelController,
                                        "UI_collect_model_conversion_title", true, [self = Ref(this)] {
                                            // The callback may come after this window is gone,
                                            // hence the check of the reference.
                                            if (self) self->isSurplusShown = false;
                                        });
        co_await Until([this] { return !isSurplusShown; });
    }
    co_await OpenGrid();
    co_await RewardProgress();
}

Routine UIFoodModelController::TurnPage(int step) {
    // Stops at the ends instead of wrapping as the model popup does: with three themes, a step on
    // from 2 stays at 2.
    index = Clamp(index + step, 0, themes.size() - 1);
    // Started and not awaited, so the grid opens while the bar plays its own change. The new
    // theme's figures are set only after the time that ChangeAnim returns.
    Start(UpdateCells(true));
    co_await Seconds(schedull->ChangeAnim());
    ShowStartingProgress();
}

// Without animGrid the cells are refilled in place, which suits a model just bought while the page
// is open.
Routine UIFoodModelController::UpdateCells(bool animGrid) {
    FillCells();
    if (animGrid) co_await OpenGrid();
    co_await RewardProgress();
}

Routine UIFoodModelController::OpenGrid() {
    view.grid->Play("Open");
    co_await Seconds(CommonUtils::GetAnimTime(view.grid, "Open"));
}

void UIFoodModelController::FillCells() {
    view.previous.node->SetActive(index > 0);
    view.next.node->SetActive(index < themes.size() - 1);
    view.title->SetTerm(themes[index].themeName);
    List<TableModel> models = FoodModelUtils::ModelsOf(themes[index].id);
    // Holds the visible cells of this page alone, as RewardProgress animates every entry.
    cells.clear();
    // The grid's children are fixed and get reused. With 12 children and 9 models, places 0 to 8
    // are filled and 9 to 11 are hidden. GetOrAdd keeps a child from collecting a second item
    // component on the next page.
    for (Ref<Node> child : view.grid.node->Children()) {
        int place = child->SiblingIndex();
        child->SetActive(place < models.size());
        if (child->IsActive()) cells.emplace_back(child->GetOrAdd<UIFoodModelItem>())->Init(models[place], place);
    }
}

void UIFoodModelController::ShowStartingProgress() {
    const TableTheme& theme = themes[index];
    schedull->SetThemeConfig(theme);
    schedull->SetRewardIcon(FoodModelUtils::Picture(theme.collectRewardIcon));
    // Starts from the models already revealed, not from those owned. With 5 owned and 3 of them
    // revealed the bar begins at 3, and RewardProgress later takes it to 5.
    schedull->UpdateUI(FoodModelUtils::GetFinishAnimModelCount(theme.id), FoodModelUtils::ModelsOf(theme.id).size());
}

// --- new models, and a complete theme --------------------------------------------------------------------------------

Routine UIFoodModelController::RewardProgress() {
    // A copy, because the player may turn the page during the waits below and index would then
    // mean another theme.
    TableTheme theme = themes[index];
    if (!IsWindowOpened() || FoodModelUtils::GetWaitAnimModelCount(theme.id) < 1) co_return;
    // Claimed before anything is animated, so that closing the window early does not cost the
    // player the reward.
    if (FoodModelUtils::TryClaimReward(theme)) completed = theme;
    Ref spark = ResourcesManager::Instance().LoadResource<Template>("Prefabs/UI/UIFoodModel/ep_UIFoodModel_Trails");
    for (Ref<UIFoodModelItem> cell : cells) cell->PlayCellChangeAnim(view.schedule, spark->root, node);
    // Once flushed, these models no longer count as waiting, and a further call for this theme
    // returns at the check above.
    FoodModelUtils::FlushWaitAnimModel(theme.id);

    co_await Seconds(RevealSeconds);
    // The bar belongs to the page in view, so it is left alone if the player has turned to another
    // theme.
    if (themes[index].id == theme.id)
        co_await schedull->UpdateProgressTo(FoodModelUtils::GetOwnedModelCount(theme.id),
                                            FoodModelUtils::ModelsOf(theme.id).size());
    if (IsWindowOpened()) TryShowThemeReward();
}

bool UIFoodModelController::TryShowThemeReward() {
    if (!completed) return false;
    // The exchange empties completed before the window opens, so the reward is shown once although
    // both RewardProgress and OnClose ask for it.
    ShowThemeReward(*std::exchange(completed, {}));
    return true;
}

void UIFoodModelController::ShowThemeReward(const TableTheme& theme) {
    // The callback holds its own copy of the theme and no reference to this window, which it
    // closes before the camera moves.
    CommonGetSpecialRewardController::Open(List<Ref<Sprite>>{FoodModelUtils::Picture(theme.collectRewardIcon)},
                                           RewardSource::UIFoodModelController, true, [theme] {
                                               UIManager::CloseWindow<UIAwardDetailsPopupController>();
                                               UIManager::CloseWindow<UIFoodModelController>();
                                               UIManager::CloseWindow<GachaponController>();
                                               FocusOnReward(theme);
                                           });
}

Task<> UIFoodModelController::FocusOnReward(TableTheme theme) {
    // The camera sets off first, and the items change only after a pause, so that the player sees
    // the change happen.
    DecoManager::Current()->CurrentWorld->FocusOnModelRewardItems(theme.collectReward, theme.cameraScale);
    // A town that is still being loaded would put its old looks back.
    while (LoadingTransitionController::IsOpen()) co_await NextFrame();
    co_await Milliseconds(LookAtThemeRewardMs);
    PlaceWhereBuilt(theme.collectReward);
    // Where nothing was placed he gets a longer look.
    co_await Milliseconds(2 * LookAtThemeRewardMs);
    // Ends the preview for every item found, including those that were not placed.
    for (int itemId : theme.collectReward)
        if (Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId)) item->Node->EndPreview();
}

// --- the preview -----------------------------------------------------------------------------------------------------

void RewardPreview::Open(const Data& data) {
    UIManager::OpenWindow<RewardPreview>(GlobalTemplatePath::UIFoodModelPreview, data);
}

void RewardPreview::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.back, [this] { OnBack(); });
    BindEvent(view.apply, [this] { PlaceWhereBuilt(data.ItemIdList); });
}

void RewardPreview::OnOpenWindow(const UIWindowData& given) {
    data = given.Get<Data>();
    // The button shows only if each item is known and owned and its place is built.
    // PlaceWhereBuilt checks the place but not the item's ownership, so that is settled here. An
    // empty list passes as well, and the button then places nothing.
    view.apply.node->SetActive(std::ranges::all_of(data.ItemIdList, [](int itemId) {
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
        return item && item->IsOwned() && item->Node->IsOwned();
    }));
}

// Done here and not in OnBack, so that the preview ends whichever way the window closes.
void RewardPreview::OnCloseWindow(bool) { EndPreviewOfItems(data.ItemIdList); }

bool RewardPreview::OnBack() {
    Disappear();
    // Opens the collection anew at the theme whose reward was being previewed, not at its first
    // page.
    UIFoodModelController::Open(data.themeId);
    return true;
}

}  // namespace avatar
