// A present for each of seven days, over and over. The days follow the calendar from the one on which the window first
// came, so one that was missed stays missed. The first week has presents of its own.
#pragma once

#include "game/core/singletons.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

struct SevenSignModel {
    static constexpr int DaysOfWeek = 7;

    // He has reached the level of the table's row 1.
    static bool IsUnlocked();
    // When the window came by itself, for the first and for the last time; seconds.
    static int64_t UnlockPop() { return BrenvikEnv::Save().SevenSignUnlockPop; }
    static int64_t DayPop() { return BrenvikEnv::Save().SevenSignDayPop; }
    static void NotePopup();

    // Since the first day.
    static int64_t GetDays();
    static bool IsFirstWeek() { return GetDays() < DaysOfWeek; }
    static int GetCurrentDayIndex() { return int(GetDays() % DaysOfWeek); }
    static bool IsClaimed(int dayIndex) { return BrenvikEnv::Save().SevenSignClaimedDays.Contains(dayIndex); }
    static bool IsTodayClaimed() { return IsClaimed(GetCurrentDayIndex()); }
    static void SignSuccess() { BrenvikEnv::Save().MarkSevenSignClaimed(GetCurrentDayIndex()); }
    // Forgets the claims of an earlier week.
    static void TryRefreshStorages();

    // Of this week, by its place among that week's rows. Null, with an error in the log, when there is none.
    static const SevenSignBase* GetConfig(int dayIndex) { return GetConfig(dayIndex, IsFirstWeek()); }
    static const SevenSignBase* GetConfig(int dayIndex, bool ofFirstWeek);
    static List<ItemAmount> GetRewards(const SevenSignBase* row, int multiple);
    static List<ItemAmount> GetRewards(int dayIndex, int multiple) { return GetRewards(GetConfig(dayIndex), multiple); }
};

// Keeps the model in step with the calendar, and sells a day's present twice over.
class SevenSignSystem : public Singleton<SevenSignSystem> {
public:
    static constexpr TextView DoubleSignUserData = "seven_sign_double";

    void Initialize();
    void Release();

    // Today's present is granted and claimed with the payment, whenever that comes and whoever waits for it. On success
    // `onFinish` gets what it was, to show it; else nothing.
    void BuyDouble(const Brenvik::Shop& row, Function<void(bool success, const List<ItemAmount>& granted)> onFinish);

private:
    void OnCrossDay() { SevenSignModel::TryRefreshStorages(); }
    void OnPurchase(const GameEvent::OnPurchaseEvent& event) { GrantDouble(event.UserData); }
    void OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event);
    // False for a tag that is another offer's.
    bool GrantDouble(TextView tag);

    bool initialized = false;
    List<ItemAmount> lastGranted;
};

}  // namespace second_game
