// The fixed buttons of the home screen. It has their places and looks; a feature brings what lies behind its button:
//
//     HomeButtons::Enter(HomeButton::Stories, {.open = UIStoryListController::Open, .canOpen = …, .count = …});
//
// A button that nobody has entered isn't shown. Those of live events stand in a column: home/screen/event_buttons.h.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace ui {

enum class HomeButton {
    // Shown as soon as they are entered; a tap does nothing unless they can open.
    Menu,              // the settings; its red point follows "Role_Head_Icon_Redpoint"
    Dress,             // the portrait, which stays without an entry: changes the state, and reports OpenDress
    DecoDirectory,     // the catalogue, at the selected area or else at 100
    Social,            // the friends' window, at its gifts, from the entrance "WorldMain"
    SpecialCustomers,  // counts all of them, until it has been tapped once
    FreeVideo,         // only opens: the button asks AdLogicManager itself

    // Shown while they can open.
    RemoveAds,
    StarterPack,
    BeginnerHelp,  // counts what can be claimed, and has a time left
    CookingFund,   // the same
    BackReward,    // the same; opens at the tab that its model forces
    Welfare,       // gives way to the mail
    Map,           // with the bar of the second world's keys

    // Locked, with a notice of their level, until they can open.
    Gachapon,  // counts the free draw
    Premium,   // counts what can be claimed
    Stories,   // counts unread ones, anew at "SelectRestaurantStory"

    // Shown by others.
    Mail,          // by a RefreshMailEvent; opens the next mail and asks the server for the list
    DailyBonus,    // by a ShowDailyBonusEvent
    UpdateNotice,  // by the popup stage CheckNewEvent
    LikeUs,        // by nobody; opens as asked for by the player
};

struct HomeEntry {
    Function<void()> open;
    Function<bool()> canOpen{};  // none: always
    Function<int()> count{};     // the badge shows while it is above 0
    Function<Text()> timeLeft{};
    Function<int()> unlockLevel{};
};

class HomeButtons : public Singleton<HomeButtons> {
public:
    static void Enter(HomeButton button, HomeEntry entry) { Instance().entries[button] = std::move(entry); }

    static bool IsEntered(HomeButton button) { return bool(EntryOf(button).open); }
    static bool CanOpen(HomeButton button) {
        HomeEntry entry = EntryOf(button);
        return entry.open && (!entry.canOpen || entry.canOpen());
    }
    // One that does nothing and counts nothing, where none was entered.
    static HomeEntry EntryOf(HomeButton button) { return Instance().entries.Get(button); }

private:
    engine::Map<HomeButton, HomeEntry> entries;
};

}  // namespace ui
