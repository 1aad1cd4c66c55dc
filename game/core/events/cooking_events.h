// Game events: what happens in a cooking level, and what it came to.
#pragma once

#include "game/core/events/event_dispatcher.h"

namespace cooking {
class Customer;
// A scoped enum has int beneath it unless told otherwise, so it is complete from here on and can
// be a field by value. A definition with another underlying type would not match.
enum class GameGuideEventTypeEnum;
}  // namespace cooking

namespace core {

// What the tutorial in a level waits for.
struct GuideGameEvent : NamedEvent<EventEnum::GUIDE_GAME_EVENT> {
    // Sets the type and ParamId; the other fields keep their defaults. Fill them in before the
    // dispatch, which moves the record into the queue, from where listeners get it const.
    explicit GuideGameEvent(cooking::GameGuideEventTypeEnum guideEventType, int paramId = 0)
        : GuideEventType(guideEventType), ParamId(paramId) {}
    cooking::GameGuideEventTypeEnum GuideEventType;
    int ParamId;
    int DropFoodId = 0, DropAreaId = 0;
    int BurnFoodId = 0, BurnAreaId = 0;
    Ref<cooking::Customer> LeaveCustomer;
    Function<void()> EndAction;
};

// Raise it as this record. Loose values under the same name, as in {5, true}, make a plain
// BaseEvent, and a listener that takes a LevelResultEvent then fails in As().
struct LevelResultEvent : NamedEvent<EventEnum::LEVEL_RESULT> {
    LevelResultEvent(int levelId, bool isSuccess) : LevelId(levelId), IsSuccess(isSuccess) {}
    int LevelId;
    bool IsSuccess;
};

struct PassCheckPointEvent : NamedEvent<EventEnum::PASS_CHECKPOINT> {
    explicit PassCheckPointEvent(int checkPointPassStar) : CheckPointPassStar(checkPointPassStar) {}
    int CheckPointPassStar;
};

struct AddComboCoinEvent : NamedEvent<EventEnum::ADD_COMBOCOIN> {
    AddComboCoinEvent(int coinValue, bool isSucessful) : CoinValue(coinValue), IsSucessful(isSucessful) {}
    int CoinValue;
    bool IsSucessful;
};

// Has the fields of AddComboCoinEvent but a name and a type of its own, so code that takes one
// cannot take the other.
struct AddTipCoinEvent : NamedEvent<EventEnum::ADD_TIPCOIN> {
    AddTipCoinEvent(int coinValue, bool isSucessful) : CoinValue(coinValue), IsSucessful(isSucessful) {}
    int CoinValue;
    bool IsSucessful;
};

struct ServeCustomerEvent : NamedEvent<EventEnum::SERVE_CUSTOMER> {
    ServeCustomerEvent(int customerCount, bool isSucessful) : CustomerCount(customerCount), IsSucessful(isSucessful) {}
    int CustomerCount;
    bool IsSucessful;
};

struct LikeReceivedEvent : NamedEvent<EventEnum::LIKE_RECEIVED> {
    LikeReceivedEvent(int likeCount, bool isSucessful) : LikeCount(likeCount), IsSucessful(isSucessful) {}
    int LikeCount;
    bool IsSucessful;
};

struct DishSentEvent : NamedEvent<EventEnum::DISH_SENT> {
    // A map given as a temporary or with std::move is moved along into the queued record, not
    // copied.
    DishSentEvent(Map<Text, int> foodCountMap, bool isSucessful)
        : FoodCountMap(std::move(foodCountMap)), IsSucessful(isSucessful) {}
    Map<Text, int> FoodCountMap;
    bool IsSucessful;
};

struct GetComboEvent : NamedEvent<EventEnum::GET_COMBO> {
    GetComboEvent(Map<int, int> comboCountMap, bool isSucessful)
        : ComboCountMap(std::move(comboCountMap)), IsSucessful(isSucessful) {}
    Map<int, int> ComboCountMap;
    bool IsSucessful;
};

struct GetStarPosEvent : NamedEvent<EventEnum::GET_STAR> {
    // The listener answers by calling this with a position. In a queued event that happens after
    // DispatchEvent has returned, so what the function captures must live until then.
    explicit GetStarPosEvent(Function<void(Vec3)> starPos) : starPos(std::move(starPos)) {}
    Function<void(Vec3)> starPos;
};

}  // namespace core
