// The player's collection of food models, by theme. Asking for a record makes it.
#pragma once

#include "engine/draw/atlas.h"
#include "game/config/tables/collection_tables.h"
#include "game/save/meta/collection_records.h"

namespace avatar {

// A new model is owned, but the collection has yet to reveal it.
enum class ModelStatus { NeverOwned, New, Revealed };

class FoodModelUtils {
public:
    static StorageGachaTheme& GetThemeStorage(int themeId);
    static StorageModel& GetModelInfo(int themeId, int modelId);
    static void AddModel(int themeId, int modelId, int addCount);
    static int GetModelCount(int themeId, int modelId) { return GetModelInfo(themeId, modelId).Count; }

    static int GetOwnedModelCount(int themeId);
    static int GetWaitAnimModelCount(int themeId) { return CountOf(themeId, ModelStatus::New); }
    static int GetFinishAnimModelCount(int themeId) { return CountOf(themeId, ModelStatus::Revealed); }
    static void FlushWaitAnimModel(int themeId);
    // Older saves only counted. Their models are new.
    static void MergeModelInfoFromOldStorage();

    // Leaves one copy of each model, of all themes, and grants pieces for the others. Answers how many.
    static int ConvertSurplusToPieces();
    // Grants the decorations of a theme that is complete; true the one time that it does.
    static bool TryClaimReward(const TableTheme& theme);
    // False when the pieces don't suffice.
    static bool Exchange(const TableModel& model);

    // In the table's order.
    static List<TableModel> ModelsOf(int themeId);
    static Ref<Sprite> Picture(TextView name);

private:
    static int CountOf(int themeId, ModelStatus status);
};

}  // namespace avatar
