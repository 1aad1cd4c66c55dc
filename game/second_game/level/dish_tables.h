// The tables of a game of orders and ingredients, in "Config/Brenvik/PlayOne". The sorting puzzle has its own levels,
// so none of these files is shipped. A table is read when it is first asked for; one that is missing is empty.
#pragma once

#include "engine/base/json.h"
#include "engine/base/maths.h"
#include "game/second_game/config/config.h"
#include "game/second_game/services/ab_tests.h"

namespace second_game {

// With an error in the log, and no rows, for what can't be read.
void LogUnreadTable(TextView path, TextView error);
template <class Row>
List<Row> LoadRows(TextView path) {
    List<Row> rows;
    Text text = LoadConfigText(path), error;
    if (!text.IsEmpty() && !ReadJson(text, rows, {.anyCase = true}, &error)) LogUnreadTable(path, error);
    return rows;
}

namespace PlayOneTables {

// The rules for levels that are made by chance. A ratio is parts of "want,lowest,highest" with ";" between them: so
// many different orders of these difficulties. The first number of the range's same part is how many they are in all.
struct InfiniteLevels {
    int Id{}, LevelMin{}, LevelMax{};
    Text NormalOrderDifficultyRatio, HardOrderDifficultyRatio, ExtraHardOrderDifficultyRatio;
    Text NormalOrderCountRange, HardOrderCountRange, ExtraHardOrderCountRange;
    List<int> NormalRewardIds, HardRewardIds, ExtraHardRewardIds;
    List<int> NormalRewardCounts, HardRewardCounts, ExtraHardRewardCounts;
};

struct Order {
    int Id{};
    List<int> EnableInLoop;  // 1: while the theme restaurants are closed; 2: while they are open
    int DishDif{};
    List<int> IngredientIds, IngredientCnts;
};

struct Ingredient {
    int Id{};
    Text TemplateName;
    int ItemId{};
    List<float> Rotation, PositionOnList, Scale;

    // Its pose when it is picked up.
    Quat GetPickedRotation(const Quat& camera) const;
    Vec3 GetPickedPositionOffset() const;
    Vec3 GetScale(float factor) const;
};

struct Npc {
    int Id{};
    Text Name;
    Text SoundPath;  // several, with "," between them
};

struct VisibleRate {
    int ItemSize{};
    int Rate{};  // percent
};

// What one group of one test gets; each table fills its own columns.
struct AbRow {
    Text AbGroupId;
    bool Enabled{};
    bool HoverTransparentEnabled{}, HoverRotationEnabled{};
    int HoverTransparentDelay{};
    float HoverRotationSpeed{}, HoverScale{};
    int DdaGroup{};
};

}  // namespace PlayOneTables

class PlayOneConfigManager : public Singleton<PlayOneConfigManager> {
public:
    using AbRow = PlayOneTables::AbRow;
    struct FreeReviveState {
        bool Enabled = false, FreeButtonEnabled = false;
    };

    PlayOneConfigManager();

    const Config<PlayOneTables::InfiniteLevels>& InfiniteLevelsConfig() { return Loaded(rules, "infinitelevels"); }
    const Config<PlayOneTables::Order>& OrderConfig() { return Loaded(orders, "order"); }
    const Config<PlayOneTables::Ingredient>& IngredientConfig() { return Loaded(ingredients, "ingredient"); }
    // The first that stands for that item; may be null.
    const PlayOneTables::Ingredient* TryGetByGameItem(int gameItemId);
    // Empty for one who has none.
    Text RandomNpcSound(TextView npcName);
    float GetScreenRatio(int size);

    // --- by the player's groups; a row may be null ---
    const AbRow* GetAbHoverConfig() { return RowOf(hover); }
    const AbRow* GetAbVisibilityConfig() { return RowOf(visibility); }
    const AbRow* GetAbOrderCharacterConfig() { return RowOf(orderCharacter); }
    const AbRow* GetAbDdaConfig() { return RowOf(dda); }
    bool RecycleBinEnabled() const { return true; }
    bool HoverTransparentEnabled() { return Cell(hover, &AbRow::HoverTransparentEnabled, false); }
    int HoverTransparentDelay() { return Cell(hover, &AbRow::HoverTransparentDelay, 100); }
    bool HoverRotationEnabled() { return Cell(hover, &AbRow::HoverRotationEnabled, false); }
    float HoverRotationSpeed() { return Cell(hover, &AbRow::HoverRotationSpeed, 180.0f); }
    float HoverScale() { return Cell(hover, &AbRow::HoverScale, 1.2f); }
    bool NewOrderCharacterEnabled() { return Cell(orderCharacter, &AbRow::Enabled, false); }
    int DdaGroup() { return Cell(dda, &AbRow::DdaGroup, 0); }
    // Never: nothing can work visibility out. A group that asks for it gets one warning.
    bool VisibilityEnabled();
    static FreeReviveState IsFreeReviveEnabled();

private:
    struct Experiment {
        TextView table;
        AbContainer<Text> groups{};
        std::optional<Config<AbRow>> rows{};
    };

    template <class Row>
    static const Config<Row>& Loaded(std::optional<Config<Row>>& table, TextView name) {
        return table ? *table : table.emplace(LoadRows<Row>(Text("Config/Brenvik/PlayOne/") + name));
    }
    static const AbRow* RowOf(Experiment& test);
    template <class T>
    static T Cell(Experiment& test, T AbRow::* column, T otherwise) {
        const AbRow* row = RowOf(test);
        return row ? row->*column : otherwise;
    }

    std::optional<Config<PlayOneTables::InfiniteLevels>> rules;
    std::optional<Config<PlayOneTables::Order>> orders;
    std::optional<Config<PlayOneTables::Ingredient>> ingredients;
    std::optional<Config<PlayOneTables::Npc>> npcs;
    std::optional<Config<PlayOneTables::VisibleRate>> visibleRates;
    Experiment hover{"abhover"}, visibility{"abvisibility"}, orderCharacter{"abordercharacter"}, dda{"abdda"};
    bool visibilityWarned = false;
};

}  // namespace second_game
