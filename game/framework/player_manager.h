// What others see of the player: the name, and a head out of the table "playerhead". Ask for it only once the save is
// read: its first use unlocks the heads that are free.
#pragma once

#include "game/config/tables/global_tables.h"
#include "game/core/singletons.h"

namespace engine {
class Sprite;
}
namespace save {
enum class HeadStatus;
}

namespace framework {

class PlayerManager : public Singleton<PlayerManager> {
public:
    using HeadStatus = save::HeadStatus;
    static constexpr const char* CellPath = "Prefabs/UI/UICommon/CommonProfileSetCell";

    PlayerManager();

    Text PlayerName() const;
    // Raises Role_Name_Update.
    void SetPlayerName(const Text& name);

    // In the table's order; whoever wants another sorts a copy.
    const List<TablePlayerHead>& PlayerHeadConfigList() const;
    // The table's first until one is chosen; an empty row if the table has none.
    TablePlayerHead CurrentHeadConfig() const;
    void SetCurrentHeadConfig(const TablePlayerHead& head);

    HeadStatus GetHeadStatus(int configId) const;
    void SetHeadStatus(int configId, HeadStatus headStatus);
    bool IsHeadUnlock(int configId) const;

    // None for an empty name, and for an id that the table lacks.
    Ref<Sprite> LoadHeadIcon(TextView name) const;
    Ref<Sprite> GetHeadIcon(int headId) const;

    // A red point marks a head as new. Setting one raises Role_Head_Icon_Redpoint with true.
    void UpdateHeadRedPoint(int configId, bool isShowRedpoint);
    // For every head that has a status; then raises Role_Head_Icon_Redpoint with false.
    void UpdateAllUnlockedRedpoint(bool isShowRedpoint);
    bool IsHeadRedPointExist(int configId) const;
    // Whether any head has one.
    bool IsHeadRedPontExist() const;

    void Log(TextView message) const;

private:
    void UnlockFreeHeads();
};

}  // namespace framework
