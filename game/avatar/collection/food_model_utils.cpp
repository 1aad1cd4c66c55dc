/*
 * Reads and changes the saved model records, which each theme keeps by model id with a count and a
 * status. The first copy makes a model New, and FlushWaitAnimModel later makes it Revealed.
 * Surplus copies turn into pieces, and pieces buy models through the same AddModel. As asking for
 * a record creates it, ownership shows in a Count above 0, not in the presence of an entry.
 */
#include "game/avatar/collection/food_model_utils.h"

#include <algorithm>

#include "game/assets/resources_manager.h"
#include "game/avatar/collection/collection_reports.h"
#include "game/config/table_manager.h"
#include "game/deco/deco_world.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace avatar {

StorageGachaTheme& FoodModelUtils::GetThemeStorage(int themeId) {
    return GetStorage<StorageGlobal>().Gacha.ThemeDic.GetOrAdd(themeId);
}

StorageModel& FoodModelUtils::GetModelInfo(int themeId, int modelId) {
    StorageModel& model = GetThemeStorage(themeId).ModelInfoDic.GetOrAdd(modelId);
    // A record made just now doesn't know its id yet.
    model.ModelId = modelId;
    return model;
}

void FoodModelUtils::AddModel(int themeId, int modelId, int addCount) {
    StorageModel& model = GetModelInfo(themeId, modelId);
    // Tested before the count rises, or the first copy couldn't be told from later ones. Further
    // copies leave the status alone, so a revealed model isn't revealed again.
    if (addCount > 0 && model.Count == 0) model.Status = int(ModelStatus::New);
    model.Count = model.Count + addCount;
}

int FoodModelUtils::GetOwnedModelCount(int themeId) {
    // Skips the records with no copies that mere asking has made.
    return std::ranges::count_if(GetThemeStorage(themeId).ModelInfoDic,
                                 [](const auto& entry) { return entry.value.Count > 0; });
}

int FoodModelUtils::CountOf(int themeId, ModelStatus status) {
    return std::ranges::count_if(GetThemeStorage(themeId).ModelInfoDic,
                                 [&](const auto& entry) { return entry.value.Status == int(status); });
}

void FoodModelUtils::FlushWaitAnimModel(int themeId) {
    for (auto& [modelId, model] : GetThemeStorage(themeId).ModelInfoDic)
        if (model.Status == int(ModelStatus::New)) model.Status = int(ModelStatus::Revealed);
}

void FoodModelUtils::MergeModelInfoFromOldStorage() {
    for (const TableTheme& theme : TableManager::Instance().GetTable<TableTheme>()) {
        SavedMap<int, int>& older = GetThemeStorage(theme.id).ModelDic;
        for (const auto& [modelId, count] : older) {
            StorageModel& model = GetModelInfo(theme.id, modelId);
            // The old count replaces the new one and isn't added to it.
            model.Count = count;
            if (count > 0) model.Status = int(ModelStatus::New);
        }
        // Emptying the old counts makes a repeated call harmless: it finds nothing left that could
        // overwrite newer counts or mark models New again.
        if (!older.empty()) older.Clear();
    }
}

// --- what models bring and cost --------------------------------------------------------------------------------------

int FoodModelUtils::ConvertSurplusToPieces() {
    int pieces = 0;
    for (const TableModel& row : TableManager::Instance().GetTable<TableModel>()) {
        // Find, unlike GetModelInfo, doesn't make a record for each model in the table.
        StorageModel* model = GetThemeStorage(row.themeId).ModelInfoDic.Find(row.id);
        if (!model || model->Count < 2) continue;
        // With 4 copies and a transformNum of 5, 3 copies go for 15 pieces and one stays.
        pieces += (model->Count - 1) * row.transformNum;
        model->Count = 1;
    }
    // One grant for the sum of all themes, and none when nothing was surplus.
    if (pieces > 0) UserDataMoudule::AddRes(ResourceId::ModelPiece, pieces, {ItemChangeReason::ModelConvert}, true);
    return pieces;
}

bool FoodModelUtils::TryClaimReward(const TableTheme& theme) {
    StorageGachaTheme& record = GetThemeStorage(theme.id);
    if (record.RewardClaimed || GetOwnedModelCount(theme.id) < ModelsOf(theme.id).size()) return false;
    for (int itemId : theme.collectReward) DecoWorld::ItemLib().at(itemId)->Buy();
    // This mark is what keeps a second call from granting the decorations again.
    record.RewardClaimed = true;
    ReportThemeCompleted(theme.collectReward);
    return true;
}

bool FoodModelUtils::Exchange(const TableModel& model) {
    if (!UserDataMoudule::CanAford(ResourceId::ModelPiece, model.exchangeCost)) return false;
    UserDataMoudule::CostRes(ResourceId::ModelPiece, model.exchangeCost, {ItemChangeReason::ExchangeModel}, true);
    // A model not owned before becomes New and waits to be revealed, just like a drawn one.
    AddModel(model.themeId, model.id, 1);
    ReportModelExchanged(model.id);
    return true;
}

List<TableModel> FoodModelUtils::ModelsOf(int themeId) {
    // A copy, so removing the other themes' rows leaves the shared table whole.
    List<TableModel> models = TableManager::Instance().GetTable<TableModel>();
    models.RemoveIf([&](const TableModel& model) { return model.themeId != themeId; });
    return models;
}

Ref<Sprite> FoodModelUtils::Picture(TextView name) {
    return ResourcesManager::Instance().GetSpriteVariant("ModelView", name);
}

}  // namespace avatar
