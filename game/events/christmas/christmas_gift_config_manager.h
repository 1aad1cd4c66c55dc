// The config of the Christmas gift, an offer of decorations in tiers, by how many of them the player owns.
#pragma once

#include "game/core/singletons.h"

namespace events::christmas {

struct ChristmasGiftConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text OpenCount;
    Text RewardItem;
    Text RewardItem2;  // a reward text: what comes with the decorations
    Text OwnNumber;
    Text ShopId;
    Text DiscountDesc;

    // The columns as lists. A piece that should be a number and is none raises an error.
    List<int> OpenCountList() const;    // offered from owning the first number of decorations until owning the second
    List<int> RewardIdList() const;     // the decorations
    List<int> OwnerNumberList() const;  // by tier: the most that are owned
    List<int> ShopIdList() const;       // by tier
    List<Text> DiscountList() const;    // by tier
};

class ChristmasGiftConfigManager : public Singleton<ChristmasGiftConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // Into the gift's log.
    void Log(TextView message) const;
    // The first row, or null.
    const christmas::ChristmasGiftConfig* ChristmasGiftConfig() const;

private:
    List<christmas::ChristmasGiftConfig> gifts;
};

}  // namespace events::christmas
