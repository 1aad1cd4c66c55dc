// When the player may be asked to like the game's page, to rate it, or to bind a social account. The rules are the
// table "global_popup"; what is due goes to UIPopupManager.
#pragma once

#include "engine/base/calendar.h"
#include "engine/base/list.h"
#include "game/core/sub_system.h"

namespace services {

class PopupSubSystem : public GlobalSystem<PopupSubSystem> {
public:
    enum class PopupType { LikeUs, RateUs, BindFacebook };
    enum class EventType { LevelFinished };
    enum class Frenquency { First, Daily };

    struct Condition {
        EventType type{};
        Frenquency frenquency{};
        int levelGap = 0;     // Daily: after every so many levels of a day
        int limitPerDay = 0;  // no rule heeds it
        int minLevel = 0;
    };
    struct PopupData {
        PopupType type{};
        List<Condition> conditions;
        int priority = 0;
    };

    // Adds the table's prompts to those that it has.
    void OnGameResReady();
    // Queues the prompts that are due after so many finished levels, in all and today.
    void OnWordLevelFinished(int levelCount, int todayLevelCount);
    // Whether its time has come and there is still something to ask for.
    bool CanPopUp(const PopupData& data) const;

    // By the local clock. A kind that the table lacks keeps its time.
    void SetNextPopupTime(PopupType pt, DateTime dateTime);
    void ClearPopupIntervalTime();

    // The player has done what it asks for.
    void Finished(PopupType pt);
    bool HasFinished(PopupType pt) const;

private:
    List<PopupData> popupCfgs;
};

}  // namespace services
