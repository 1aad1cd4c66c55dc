// The mystery gift: a reward, drawn by weight, that a video reveals. It is offered when the player comes home and has
// had no other popup, at most once in its row's interval.
#pragma once

#include "game/config/tables/ad_tables.h"
#include "game/config/user_group_manager.h"
#include "game/core/ui_item_data.h"

namespace ads {

class MysteriousGiftAdCModel : public Singleton<MysteriousGiftAdCModel>, public IUserGroup {
public:
    MysteriousGiftAdCModel();
    void OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text& config) override;

    // False also without a row whose rewards can be read.
    bool IsOpen() const;
    // Answering true starts the pause until the next offer.
    bool IsEnableDisplay();
    static void ResetMysterious();

    // Only while it is open.
    UIItemData GetRandomReward() const;
    // The bars are not told.
    static void AddReward(UIItemData item);
    // Logs what so many draws would bring.
    void GMGetReward(int count) const;

private:
    struct Candidate {
        ResourceId id;
        int least, most, weight;
    };

    void UpdateConfig();
    static List<Candidate> CandidatesOf(const TableConfigMysteriousGift& row);

    List<TableConfigMysteriousGift> rows;  // the first one counts
    List<Candidate> candidates;
    int64_t displayCdMs = 0;  // kept for the run
};

}  // namespace ads
