// An area is one quarter of a town, with its stages and its restaurants. It opens when the one before it is finished,
// and is dark until it has been unveiled. Three areas are different: passes dress them with themes.
#pragma once

#include "game/deco/deco_stage.h"
#include "game/deco/scene/deco_area_graphic.h"
#include "game/deco/town_ids.h"

namespace save {
struct StorageArea;
}

namespace deco {

class DecoNpc;

// An area's row and its saved record. Only this changes the record.
class DecoAreaData {
public:
    DecoAreaData(DecoArea& area, const TableAreas& config) : Config(config), area(area) {}

    const TableAreas Config;
    StorageArea& Storage() const;

    void checkDefaultOpen();
    void unlock(bool canUnlcokNewMap);
    // Unveils it, if it is unlocked.
    void RemoveMask();
    bool TryFinish();

    bool RewardTheme(int themeId, int stageId);
    void ChangeTheme(int themeId, int stageId);

private:
    void unlockFirstStage();
    void unlockNextArea();

    DecoArea& area;
};

class DecoArea : public DecoGraphicHost<DecoAreaGraphic> {
public:
    enum class Status { Lock, Unlock, MaskRemove, Complete };

    DecoArea(const TableAreas& config, DecoWorld& world);
    ~DecoArea() override;

    const int Id;
    const Ref<DecoWorld> World;
    DecoAreaData Data;
    const TableAreas& Config = Data.Config;
    const StorageArea& Storage() const { return Data.Storage(); }
    // In the order of its row.
    const Map<int, Ref<DecoStage>>& StageDict() const { return stageDict; }
    // Those of all its stages.
    const List<Ref<DecoNode>>& Nodes() const { return allNodes; }

    // --- Its status, which only rises (deco_area.cpp) ---

    Status AreaStatus() const;
    bool IsUnlock() const { return AreaStatus() != Status::Lock; }
    bool IsFinish() const { return AreaStatus() == Status::Complete; }
    // It has no restaurant.
    bool IsEmpty() const { return Config.mapIds.empty(); }

    // Opens its first stage, and if it may its first restaurant.
    void Unlock(bool canUnlcokNewMap);
    // Whether it is finished, now or since earlier. Finishing opens the next area.
    bool TryFinish() { return Data.TryFinish(); }
    void UpdateSuggestNode();
    // The keys that its nodes still cost.
    int GetUnlockedNodeKeysCount() const;

    // --- In the scene (deco_area.cpp) ---

    void LoadGraphic(Ref<Node> anchor) override;
    void Show(bool fromLogin) { Graphic.Show(fromLogin); }
    void RefreshMask() { Graphic.refreshMask(); }
    // Its download has ended.
    void SetResReady() { Graphic.SetResReady(); }
    bool TouchTest(Vec2 screenPos) const { return Graphic.touchTest(screenPos); }
    // The nearest node there, or none.
    Ref<DecoNode> NodeTouchTest(Vec2 screenPos) const;

    // --- Themes, which have stages of their own (deco_area_themes.cpp) ---

    bool IsThemeArea() const { return TownIds::IsThemeArea(Id); }
    bool ThemeStageOwned(int themeId, int stageId) const;
    // The row of what it shows: that of its default theme until it has another. Null outside of theme areas.
    const TableActivityAreaStage* ShownThemeStage() const;
    // Makes it the area's theme; false when that stage was owned already.
    bool RewardTheme(int themeId, int stageId) { return Data.RewardTheme(themeId, stageId); }
    // Grants the items of that stage and places them.
    void ChangeTheme(int themeId, int stageId);
    // Places those of the items that the player owns, where he owns their nodes (DecoManager::PlaceItems).
    Task<> ApplyItemList(const List<int>& itemIdList);
    void PreviewStage(int themeId, int stageId);
    void EndPreviewTheme();

    // --- Its people (deco_area_people.cpp) ---

    List<int> ValidNpcPointList;  // the path points that they may use

    void Update(float deltaTime);
    // As of the last update. Its people then rest, so that a frame costs the same however large the town is.
    bool IsFarOutOfSight() const { return isFarOutOfSight; }
    bool CanSpawnNpc() const;
    // False when nobody came.
    bool SpawnNpcAtPoint(int specifiedPointId) { return trySpawnNpc(1, false, specifiedPointId); }
    // It is taken out at the next update.
    void NpcLeave(Ref<DecoNpc> npc) { removeNpcList.push_back(npc); }
    // Unloads and forgets them all.
    void UnloadNpcs();

private:
    static constexpr int AnyPoint = -1;

    void AddStage(int stageId);
    List<int> CollectNpcPoints() const;
    void refreshNpcPointList();
    void caculateCurrentStage();
    int NpcCap() const;
    void initNpc();
    bool trySpawnNpc(int npcCount, bool fromInitAreaInit, int specifiedPointId);
    void removeNpc();

    std::vector<std::unique_ptr<DecoStage>> stages;
    Map<int, Ref<DecoStage>> stageDict;
    List<Ref<DecoNode>> allNodes;

    Ref<DecoStage> currentStage;                // whose numbers of people count
    Map<int, std::shared_ptr<DecoNpc>> npcDic;  // by their rows
    List<Ref<DecoNpc>> removeNpcList;
    float npcSpawnTime = 0;
    bool isFarOutOfSight = false;
};

}  // namespace deco
