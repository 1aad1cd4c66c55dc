/*
 * Turns the JSON of a server bundle into the list of sales this player is offered. The player's
 * spending group names a first link, SaleChain follows the links from it, and each usable row
 * becomes a SaleConfig with dates, look and a picture for each reward. Without a group or a chain,
 * the whole table is offered in its own order. The caller still has to give the sales their ids.
 */
#include "game/store/special_offers/sale_config_manager.h"

#include "engine/base/json.h"
#include "engine/base/record.h"
#include "game/config/cooking/find_row.h"
#include "game/config/replace_local_config_manager.h"
#include "game/config/spending_groups.h"
#include "game/core/debug_util.h"
#include "game/core/resource_id.h"
#include "game/net/messages/bundle_activity.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace store {

// A link of a chain: so many of its sales may be bought before the next one comes.
struct SingleSaleListConfig {
    int Id{}, MaxBuyCount{}, NextSaleId{};
    int SaleConfigId{};
};

struct DoubleSaleListConfig {
    int Id{}, MaxBuyCount{}, NextSaleId{};
    List<int> SaleConfigId;
};

// A spending group.
struct SaleUserGroupConfig {
    int Id{};
    Text PaymentAmountMin, PaymentAmountMax, LastPaymentTimeMin, LastPaymentTimeMax, AvgPaymentMin, AvgPaymentMax;
    // The first link to follow; which of the two is used depends on the window holding one sale or
    // two.
    int SingleSaleListId{}, DoubleSaleListId{};
};

struct SaleTables {
    List<ServerSaleConfig> config;
    List<SingleSaleListConfig> singlesalelist;
    List<DoubleSaleListConfig> doublesalelist;
    List<SaleUserGroupConfig> usergroup;
};

struct SaleDocument {
    List<AddedI18nConfig> i18n;
    SaleTables config;
    ServerSaleUIConfig uiconfig;
};

RECORD(ServerSaleConfig)
RECORD(ServerSaleItemPicConfig)
RECORD(ServerSaleUIConfig)
RECORD(SingleSaleListConfig)
RECORD(DoubleSaleListConfig)
RECORD(SaleUserGroupConfig)
RECORD(SaleTables)
RECORD(SaleDocument)

Text SaleI18nConfig::GetI18nString(TextView language) const {
    for (auto [code, text] : {std::pair("cn", &Cn), {"en", &En}, {"de", &De}, {"fr", &Fr}, {"kr", &Kr}, {"jp", &Jp}})
        if (language == code) return *text;
    return "";
}

static const SaleUserGroupConfig* GetUserGroupConfig(const List<SaleUserGroupConfig>& groups, const Text& bundleId) {
    if (groups.empty()) return nullptr;
    SavedMap<Text, int>& chosen = GetStorage<StorageGlobal>().SaleDataGroupUser;
    // A kept choice stands while its group is still in the table, even if the player's payments
    // have moved on. If the group is gone, a new one is matched and saved over it.
    if (chosen.contains(bundleId))
        if (const auto* kept = FindRow(groups, &SaleUserGroupConfig::Id, chosen.Get(bundleId))) return kept;
    const SaleUserGroupConfig* group = MatchSpendingGroup(groups);
    chosen.Set(bundleId, group->Id);
    return group;
}

// It ends at a link that is missing, or that has been met before. A row that several links name is offered for each, and
// always has the cap of the last.
template <class Link>
static List<ServerSaleConfig> SaleChain(const List<Link>& links, int firstId, const List<ServerSaleConfig>& rows) {
    List<ServerSaleConfig> chain;
    List<int> met;
    for (const Link* link = FindRow(links, &Link::Id, firstId); link && !met.Contains(link->Id);
         link = FindRow(links, &Link::Id, link->NextSaleId)) {
        met.push_back(link->Id);
        // The braces make a list of one from a single link's id and copy a double link's list, so
        // one body serves both kinds.
        for (int id : List<int>{link->SaleConfigId}) {
            if (const ServerSaleConfig* row = FindRow(rows, &ServerSaleConfig::Id, id)) chain.push_back(*row);
            // Caps are written on the copies in chain, leaving the table as read. If link 1 sells
            // row 10 with cap 1 and link 2 sells it again with cap 3, both entries end with 3.
            for (ServerSaleConfig& sale : chain)
                if (sale.Id == id) sale.MaxBuyCount = link->MaxBuyCount;
        }
    }
    return chain;
}

// Of several pictures of gems, the last.
static Text PictureOfReward(const List<ServerSaleItemPicConfig>& icons, int itemId) {
    const ServerSaleItemPicConfig* found = nullptr;
    // For anything but gems the first match is kept. Without a match the first icon stands in, and
    // the text is empty if there are no icons at all.
    for (const ServerSaleItemPicConfig& icon : icons)
        if (icon.ItemId == itemId && (!found || itemId == int(ResourceId::Gem))) found = &icon;
    if (!found) DebugUtil::LogError("特卖礼包: no RewardItemPic: {0}", itemId);
    return found ? found->RewardItemPic : icons.empty() ? Text() : icons[0].RewardItemPic;
}

List<SaleConfig> SaleConfigManager::InitServerConfigs(const BundleResActivity& ba) {
    SaleDocument read;
    Json members = Json::Parse(ba.config);
    if (members["config"].IsNone() || members["uiconfig"].IsNone() || !ReadJson(ba.config, read, {.anyCase = true})) {
        DebugUtil::LogError("特卖礼包 配置错误 error! {0}", ba.bundleId);
        return {};
    }
    // Added before the sales are handed out, because a window looks up its title, look.Name, as a
    // term.
    ReplaceLocalConfigManager::Instance().AddedI18nConfigs(read.i18n);

    const SaleTables& tables = read.config;
    List<ServerSaleConfig> chain;
    if (const SaleUserGroupConfig* group = GetUserGroupConfig(tables.usergroup, ba.bundleId))
        chain = read.uiconfig.ItemCount == 2 ? SaleChain(tables.doublesalelist, group->DoubleSaleListId, tables.config)
                                             : SaleChain(tables.singlesalelist, group->SingleSaleListId, tables.config);

    List<SaleConfig> sales;
    for (const ServerSaleConfig& row : chain.empty() ? tables.config : chain) {
        // The window and the granting of a purchase read a count by the position of its reward, so
        // the two lists must be equally long.
        if (row.RewardItemList.size() != row.RewardItemCountList.size()) {
            DebugUtil::LogError("特卖礼包 配置错误 error! {0}: row {1} has no count for each reward", ba.bundleId,
                                row.Id);
            continue;
        }
        sales.push_back({ba.bundleId, {}, ba.startTime, ba.endTime, ba.manualEnd, row, read.uiconfig});
        for (int itemId : row.RewardItemList)
            sales.back().RewardItemPic.push_back(PictureOfReward(read.uiconfig.Icons, itemId));
    }
    return sales;
}

}  // namespace store
