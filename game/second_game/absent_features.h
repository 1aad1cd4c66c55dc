// Features whose names the second game knows, and which it doesn't have. Each answers that it isn't there.
#pragma once

#include "engine/base/maths.h"
#include "game/second_game/config/game_rows.h"

namespace second_game::Brenvik::Stubs {

// Offers: none adds a row to the shop.
struct Inserter {
    static void TryAddForShopConfig(List<Shop>&) {}
    static bool IsEnabled() { return false; }
    static bool HasPurchased() { return false; }
    static bool CanBuy() { return false; }
    static bool CanShowGate() { return false; }
    static bool IsShopReview(int /*shopId*/) { return false; }
};
using WeekPackSystem = Inserter;
using PiggyBankSystem = Inserter;
using LimitPackSystem = Inserter;
using RfmSkillSystem = Inserter;
using ShopGiftReviewSystem = Inserter;
using MergeWeekPackArbiter = Inserter;

// Events: none is open, and none has anything left to give.
struct ClosedEvent {
    static bool IsOpen() { return false; }
    static bool IsActivityOpened() { return false; }
    static bool CanShow() { return false; }
    static bool IsJoined() { return false; }
    static bool IsRoundRunning() { return false; }
    static bool IsAllFinished() { return true; }
    static bool IsAllReward() { return true; }
    static bool CanGetMainLevelReward() { return false; }
    static ItemAmount GetLastPassMainLevelReward() { return {}; }
    static int DiceNum() { return 0; }
};
using HDSM1v1Model = ClosedEvent;
using MoleRacingModel = ClosedEvent;
using HDPiggyBankModel = ClosedEvent;
using HDPartnerModel = ClosedEvent;
using HDMergeModel = ClosedEvent;
using HDTigerGiftModel = ClosedEvent;
using HDMonopolyModel = ClosedEvent;

struct LiveBankModel {
    static List<int> GetLiveItems() { return {}; }
};

struct DifficultLevelGiftModel {
    static bool CanBuy() { return false; }
    static int64_t GetLeftTime() { return 0; }
    static int GetDefaultTargetCnt() { return 0; }
};

// Levels, ads and offers are the same for every player: what is handed in comes back as it was.
struct PersonalizationConfig {
    static bool InArm(int /*levelId*/) { return false; }
    static TextView Resolve() { return "off"; }
};

struct PlayOneDDAModel {
    static bool DdaEnabled() { return false; }
    static int GetLegacyGrade() { return 0; }
    static Text BuildTierTiming(const Text& timing, int /*tier*/, int /*variant*/) { return timing; }
};

struct InterventionApplicator {
    static int ApplyGradeModifier(int ddaGrade) { return ddaGrade; }
    static int ExtraReliefOrders() { return 0; }
    static bool TryPersonalizedOffer(TextView /*scene*/) { return false; }
};

}  // namespace second_game::Brenvik::Stubs
