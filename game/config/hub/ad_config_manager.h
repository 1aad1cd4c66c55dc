// The hub's module for the merge game's ads and offers. The shipped document has the rows of all groups, a variant from
// the server (IsRemote) only those of the player's.
//
//     for (const Ad::RVAd& rule : AdConfigManager::Instance().GetConfig<Ad::RVAd>()) ...
#pragma once

#include <tuple>

#include "game/config/hub/ad_rows.h"
#include "game/config/hub/config_manager_base.h"
#include "game/core/singletons.h"

namespace config {

namespace Ad {
// Each stands in the document under its row's name in small letters.
using Tables =
    std::tuple<List<RVAd>, List<ConsumeExtend>, List<Bonus>, List<RVshopList>, List<RVshopResource>, List<DailyShop>,
               List<TablePack>, List<DailyTask>, List<TaskResource>, List<BlendResource>, List<Common>,
               List<Difficulty>, List<Production>, List<MysteryGift>, List<FlashSale>, List<FlashSaleBox>,
               List<BuyResource>, List<InterstitialAd>, List<Global>, List<GiftBagLinkList>, List<GiftBagLinkResource>,
               List<MasterCardList>, List<MasterCardResource>>;
}  // namespace Ad

class AdConfigManager : public Singleton<AdConfigManager>, public ConfigManagerBase {
public:
    AdConfigManager() : ConfigManagerBase("config_ad", 1, 1) {}

    // A copy, which a later variant leaves alone; none while nothing could be loaded.
    template <class Row>
    List<Row> GetConfig(CacheOperate cacheOp = CacheOperate::None, int64_t cacheDuration = -1) {
        BeforeReading(cacheOp, cacheDuration);
        return std::get<List<Row>>(tables);
    }

    void InitConfig(std::optional<config::MetaData> metaData, Text jsonData) override;
    bool HasGroup(int groupId) override;

private:
    void BeforeReading(CacheOperate cacheOp, int64_t cacheDuration);
    bool TryParseJsonData(const Text& configJson);

    Ad::Tables tables;
    List<Ad::Rules> rules;
};

}  // namespace config
