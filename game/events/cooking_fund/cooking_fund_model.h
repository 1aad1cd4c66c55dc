// The cooking fund: a track of rewards for each of the first restaurants, climbed with the wins there. Its golden row
// needs that restaurant's ticket. It is no event of the server's: it runs once for a player, by the device's clock,
// from the first time that it is asked. First wins score; then for a while there is only claiming.
#pragma once

#include "game/config/tables/cooking_fund_rows.h"
#include "game/core/singletons.h"
#include "game/store/product_kinds.h"

namespace events::cooking_fund {

struct FundProgress {
    int stageId = 0;  // the one that is filling; the last when all are reached
    Text text = "";   // "50/300"; empty when all are reached
    float ratio = 1;
};

class CookingFundModel : public Singleton<CookingFundModel> {
public:
    bool IsPopedClaimNotice = false;

    static const List<CFTabConfig>& Tabs();
    // Null for a restaurant without a fund.
    static const CFTabConfig* TabOf(int mapId);
    static int ScoreRatio();

    // --- Its time. The first two may start it. ---

    bool IsCanAddBaseScore();
    bool IsCanClaim();
    static bool HasStarted();
    // What is left of the period that it is in; the same with a word on that period.
    Text LeftTimeString();
    Text GetTotalLastTimeString();
    // Such a player needn't meet its conditions.
    static void MarkCFNewPlayer();

    // --- Score. A restaurant begins with what its stars are worth. ---

    void AddBasedScore(int mapId);
    static void AddPurchasedScore(int mapId, int score);
    // False, and nothing changes, with too few gems.
    static bool BuyScore(int mapId, const CFSaleScoreConfig& offer);
    static int GetScore(int mapId, bool needInit);
    static FundProgress GetCurrentStageConfig(int mapId);
    static void SetBasedScoreForDebug();

    // --- Rewards ---

    static bool IsTabUnlock(int mapId);
    static bool IsStageUnlock(int mapId, int stageId);
    static bool IsClaimed(int mapId, int stageId, bool isGold);
    static RewardSet RewardsOf(const CFStageRewardsConfig& stage, bool isGold);
    bool CanClaim(int mapId, int stageId, bool isGold);
    // Answers what it has granted: nothing, unless that can be claimed.
    RewardSet Claim(int mapId, const CFStageRewardsConfig& stage, bool isGold);
    int ClaimableCount(const CFTabConfig& tab);
    int ClaimableCount();
    bool IsTabRedPoint(const CFTabConfig& tab) { return ClaimableCount(tab) > 0; }
    void RefreshRedPoint();

    // --- The gold ticket ---

    static bool IsHaveTicket(int mapId);
    static void PurchaseTicket(const CFTabConfig& tab);
    // The tab whose ticket it was; null, and nothing changes, for another row of the shop.
    const CFTabConfig* BuyTicketSuccess(const TableShop& row);
    // For a ticket that comes when nothing can be claimed any more: all golden rewards that were reached, which count
    // as claimed now. The caller grants them.
    static RewardSet TakeReachedGold(int mapId);

private:
    static bool IsCFNewPlayer();
    static void InitBasedScore(int mapId);
    static bool IsWithin(int64_t seconds);
};

inline CookingFundModel& Fund() { return CookingFundModel::Instance(); }

}  // namespace events::cooking_fund
