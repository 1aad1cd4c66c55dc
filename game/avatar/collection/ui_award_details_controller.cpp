/*
 * Fills the list of all prizes and the popup for a single model. The list is built once on
 * opening, from a lottery that is only read. The popup keeps its theme's models and an index into
 * them: Turn moves the index, Refresh redraws everything from it, and OnExchange buys the model it
 * points to. While pieces fly, isFlying blocks all three ways to act: turning, buying and closing.
 */
#include "game/avatar/collection/ui_award_details_controller.h"

#include "engine/assets/template.h"
#include "game/avatar/collection/food_model_utils.h"
#include "game/avatar/collection/gacha_lottery.h"
#include "game/avatar/collection/ui_food_model_controller.h"
#include "game/config/cooking/find_row.h"
#include "game/config/table_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace avatar {

using ModelPopup = UIAwardDetailsPopupController;

static void AddAward(TextView templatePath, Ref<Node> group, Ref<Sprite> picture) {
    CreateFromTemplate(templatePath, group)->Get<Image>()->sprite = picture;
}

void UIAwardDetailsController::Open() { UIManager::OpenWindow<UIAwardDetailsController>("UIFoodModel/UIAwardDetails"); }

void UIAwardDetailsController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &UIAwardDetailsController::Disappear);
}

void UIAwardDetailsController::OnOpenWindow(const UIWindowData&) {
    GachaLottery lottery;
    List<TableModel> models = TableManager::Instance().GetTable<TableModel>();
    // An id without a row in the model table is skipped, and a model named twice gets two tiles.
    // Quality 1 goes to the rare group, any other to the general one.
    for (int modelId : lottery.ListedModels())
        if (const TableModel* model = FindRow(models, &TableModel::id, modelId))
            AddAward("Prefabs/UI/UIFoodModel/AwardItem_FoodModel", model->modelQuality == 1 ? view.rare : view.general,
                     FoodModelUtils::Picture(model->modelIcon));
    for (ResourceId id : lottery.ListedResources())
        AddAward("Prefabs/UI/UIFoodModel/AwardItem_Boosts", view.boosts, ResUtil::GetIcon(id, ResourceIconType::Big));
}

// --- one model -------------------------------------------------------------------------------------------------------

void ModelPopup::Open(const Data& data) { UIManager::OpenWindow<ModelPopup>("UIFoodModel/UIAwardDetailsPopup", data); }

void ModelPopup::PrivateAwake() {
    view.Bind(node);
    view.pieces->Add<ModelPieceNum>();
    BindEvent(view.previous, [this] { Turn(-1); });
    BindEvent(view.next, [this] { Turn(1); });
    BindEvent(view.exchange, &ModelPopup::OnExchange);
    BindEvent(view.close, [this] {
        // The end of the flight closes the popup by itself.
        if (!isFlying) Disappear();
    });
}

void ModelPopup::OnOpenWindow(const UIWindowData& data) {
    // The index passed in counts places in this very list, which FillCells in the collection also
    // uses, so both must take it from ModelsOf.
    models = FoodModelUtils::ModelsOf(data.Get<Data>().themeId);
    index = data.Get<Data>().modelIndex;
    Refresh();
}

void ModelPopup::Refresh() {
    const TableModel& model = models[index];
    view.rareMark->SetActive(model.modelQuality == 1);
    view.title->SetTerm(model.name);
    view.details->SetTerm(model.desc);
    // Scrolls back to the start, or the next model's text would appear as far down as the last one
    // was left.
    view.scroll->content->SetAnchoredPosition({});

    // Leaves one of three states: an owned model shows neither button, a missing one that the
    // pieces cover shows exchange, and any other shows tooDear. With a cost of 50 and 30 pieces it
    // is tooDear, over the shadow picture.
    bool isOwned = FoodModelUtils::GetModelCount(model.themeId, model.id) > 0;
    bool canPay = UserDataMoudule::CanAford(ResourceId::ModelPiece, model.exchangeCost);
    view.icon->sprite = FoodModelUtils::Picture(isOwned ? model.modelIcon : model.shadowIcon);
    for (Bound<LocalizeTextMeshUi>& price : view.prices) price->SetText(ToText(model.exchangeCost));
    view.exchange.node->SetActive(!isOwned && canPay);
    view.tooDear->SetActive(!isOwned && !canPay);
}

void ModelPopup::Turn(int step) {
    if (isFlying) return;
    // Wraps round at both ends; adding the size keeps the sum from going negative. With 10 models,
    // a step back from 0 gives 9 % 10 = 9, and a step on from 9 gives 20 % 10 = 0.
    index = (index + step + models.size()) % models.size();
    Refresh();
}

void ModelPopup::OnExchange() {
    // The flag is tested first, so a second tap during the flight cannot pay again. When Exchange
    // refuses, nothing flies and the popup stays.
    if (isFlying || !FoodModelUtils::Exchange(models[index])) return;
    ResUtil::FlyResToTarget(HostKind(), ResourceId::ModelPiece, models[index].exchangeCost, view.flightsEnd, [] {
        UIManager::CloseWindow<ModelPopup>();
        // Looks the album up afresh, as it may not be open. Passing false leaves the grid where it
        // is and goes straight to revealing the new model.
        if (Ref album = UIManager::GetOpenedWindow<UIFoodModelController>()) album->Start(album->UpdateCells(false));
    });
}

}  // namespace avatar
