// Game events: the home screen, and the town that the player decorates.
#pragma once

#include "engine/base/enum.h"
#include "game/core/events/event_dispatcher.h"

namespace core {

using HideNodeBuyEvent = NamedEvent<EventEnum::HIDE_NODE_BUY>;
using CandyTreeNoticeEvent = NamedEvent<EventEnum::UPDATE_CANDY_NOTICE>;
using UpdateBuildingTipTimeEvent = NamedEvent<EventEnum::UPDATE_BUILDING_TIP_TIME>;
using UpdateTopPlayerEvent = NamedEvent<EventEnum::UPDATE_TOP_PLAYER>;

ENUM(DecoUIStatus, Hide, Normal, Decoration, CurrencyFlyTo, CurrencyFlyFrom, Snap)

struct DecoUIEvent : NamedEvent<EventEnum::WORLD_MAINUI_SWITCH> {
    // With the status alone, fromLongPress is false.
    explicit DecoUIEvent(DecoUIStatus status, bool fromLongPress = false)
        : status(status), fromLongPress(fromLongPress) {}
    DecoUIStatus status;
    bool fromLongPress;
};

// One name serves both cases, so a listener has to read IsShow and not take the event's arrival as
// the order to show.
struct ShowMainMenuEvent : NamedEvent<EventEnum::SHOW_MAIN_MENU> {
    explicit ShowMainMenuEvent(bool isShow) : IsShow(isShow) {}
    bool IsShow;
};

struct ShowBubbleEvent : NamedEvent<EventEnum::SHOW_BUILD_BUBBLE> {
    explicit ShowBubbleEvent(bool isShow) : IsShow(isShow) {}
    bool IsShow;
};

struct SelectNodeEvent : NamedEvent<EventEnum::SELECT_NODE> {
    // SelectNodeEvent(true) leaves ItemId 0 and FromFirstBuy false. To set the last flag, give the
    // item as well, as in (true, 7, true): (true, true) also compiles, but makes ItemId 1.
    explicit SelectNodeEvent(bool focusOn, int itemId = 0, bool fromFirstBuy = false)
        : FocusOn(focusOn), ItemId(itemId), FromFirstBuy(fromFirstBuy) {}
    bool FocusOn;
    int ItemId;
    bool FromFirstBuy;
};

struct SelectItemEvent : NamedEvent<EventEnum::SELECT_ONE_ITEM> {
    // The node comes first, then the item: (3, 12) is item 12 with node 3. Both are ints, so the
    // compiler does not notice when they are swapped.
    SelectItemEvent(int nodeId, int itemId) : nodeId(nodeId), itemId(itemId) {}
    int nodeId;
    int itemId;
};

struct SelectThemeAreaEvent : NamedEvent<EventEnum::SELECT_THEME_AREA> {
    explicit SelectThemeAreaEvent(int areaId) : AreaId(areaId) {}
    int AreaId;
};

struct LongPressArrowEvent : NamedEvent<EventEnum::SHOW_OR_HIDE_LONG_PRESS_ARROW> {
    // A position has to be given even when `show` is false.
    LongPressArrowEvent(bool show, Vec2 pointPos) : m_Show(show), m_PointPos(pointPos) {}
    bool m_Show;
    Vec2 m_PointPos;
};

struct LackBuildingResourceEvent : NamedEvent<EventEnum::LACK_BUILDING_RESOURCES> {
    explicit LackBuildingResourceEvent(int buildingPointId) : m_BuildingPointId(buildingPointId) {}
    int m_BuildingPointId;
};

struct UnlockMapAreaEvent : NamedEvent<EventEnum::UNLOCK_MAPAREA> {
    explicit UnlockMapAreaEvent(int mapAreaId) : m_MapAreaId(mapAreaId) {}
    int m_MapAreaId;
};

struct MoveMapEvent : NamedEvent<EventEnum::MOVE_MAP> {
    MoveMapEvent(Vec2 targetPos, bool force) : TargetPos(targetPos), Force(force) {}
    Vec2 TargetPos;
    bool Force;
};

// Separate from MoveMapEvent in name and type, so whoever wants both kinds of move has to listen
// twice. This one has no Force.
struct MoveScaleMapEvent : NamedEvent<EventEnum::MOVE_SCALE_MAP> {
    explicit MoveScaleMapEvent(Vec2 targetPos) : TargetPos(targetPos) {}
    Vec2 TargetPos;
};

struct HomeExpChangeEvent : NamedEvent<EventEnum::HOME_EXP_CHANGED> {
    // Carries both levels, so a listener need not remember the old one: (120, 3, 5) spans two
    // levels and (120, 3, 3) none. The order of the two is not checked here.
    HomeExpChangeEvent(int exp, int levelFrom, int levelTo) : Exp(exp), LevelFrom(levelFrom), LevelTo(levelTo) {}
    int Exp;
    int LevelFrom;
    int LevelTo;
};

struct UpdateShieldEvent : NamedEvent<EventEnum::UPDATE_DEFENSE> {
    explicit UpdateShieldEvent(bool isAddShield, bool isOverflow = false)
        : m_IsAddShield(isAddShield), m_IsOverflow(isOverflow) {}
    bool m_IsAddShield;
    bool m_IsOverflow;
};

struct ShowDailyBonusEvent : NamedEvent<EventEnum::ShowDailyBonus> {
    explicit ShowDailyBonusEvent(bool showDailyBonus) : ShowDailyBonus(showDailyBonus) {}
    bool ShowDailyBonus;
};

struct ClaimDailyBonusEvent : NamedEvent<EventEnum::CLAIM_DAILY_BONUS> {
    explicit ClaimDailyBonusEvent(int day) : Day(day) {}
    int Day;
};

// Derives from BaseEvent directly, so the raiser chooses the name and several events can share
// these fields. Without a `Name` of its own it does not compile with the AddEventListener that
// takes only owner and code: give the name there, the same one that it is raised under.
struct DecorationBuildingPointEvent : BaseEvent {
    DecorationBuildingPointEvent(EventName type, int pointId, int buildingId)
        : BaseEvent(type), m_BuildingPointId(pointId), m_BuildingId(buildingId) {}
    int m_BuildingPointId;
    int m_BuildingId;
};

}  // namespace core
