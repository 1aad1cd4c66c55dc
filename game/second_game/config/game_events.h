// What the second game's models and screens tell each other over Brenvik::EventDispatcher (framework/event_bus.h).
#pragma once

#include "engine/scene/node.h"
#include "game/second_game/config/game_rows.h"
#include "game/second_game/framework/event_bus.h"

namespace second_game {

struct IdCount {
    int Uid = 0;
    int Id = 0, Count = 0;
};

namespace GameEvent {

// A head or a frame was chosen in that cell.
struct AvatarChangeEvent {
    int AvatarId = 0;
    Ref<Node> Trans{};
};
struct AvatarFrameChangeEvent {
    int FrameId = 0;
    Ref<Node> Trans{};
};
// The player has asked about one that is locked.
struct AvatarBubbleEvent {
    Text LocalizationStr{};
    Vec3 TargetPos{};
};
struct ModifyPlayerNameEvent {};

// A purchase was delivered: while its buyer waited, or later.
struct OnPurchaseEvent {
    Text ProductId{};
    bool IsSucceed = false;
    const Brenvik::Shop* Shop = nullptr;
    Text UserData{};  // the order's tag
};
struct OnUnfulfilledPaymentsEvent {
    Text ProductId{};
    const Brenvik::Shop* Shop = nullptr;
    Text UserData{};  // the order's tag
};
struct OnRefreshShopEvent {};
struct RemoveAdsSuccessEvent {};

struct SignRewardEvent {};
struct SignClaim {};

struct KnapsackChanged {
    int ItemID = 0, OldCount = 0, NewCount = 0;
};
struct PropUnlockedEvent {
    int ItemId = 0;
};
struct PropAdShowChanged {};

// Never raised: PlayOne keeps the last one.
struct PlayOneResult {
    int LevelID = 0;
    bool IsSuccess = false;
    List<IdCount> Rewards{};
    int FailReason = 0, Difficulty = 0;
    List<IdCount> UseItems{};
    uint64_t UsedTime = 0;
};

}  // namespace GameEvent

namespace GuidanceGameEvent {
struct OnGuidanceBegin {};
struct OnGuidanceStop {};
}  // namespace GuidanceGameEvent

}  // namespace second_game
