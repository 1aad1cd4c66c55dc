/*
 * Numbers the days by the phone's clock and remembers for each window type and town place the day
 * on which it was first noticed. Look closes a day by printing its line once the clock has passed
 * midnight, while EndFrame goes on noticing new things in between. Report prints the line of the
 * day still running, then sums up the whole stretch.
 */
#include "game/launch/campaign/month.h"

#include "engine/base/json.h"
#include "engine/scene/scene.h"
#include "game/deco/deco_world.h"
#include "game/launch/tour/tour_sight.h"
#include "game/progress/client_mgr.h"
#include "game/ui/tour.h"

namespace launch {

constexpr int ShortestRestHours = 6, LongestRestHours = 16;
constexpr float ChanceToStayOpen = 0.3f;
constexpr float ChanceOfHolidays = 0.03f;  // who comes back from them is welcomed
constexpr int HolidayDays = 4;
constexpr double SecondsToWakeUp = 5, SecondsBetweenGlances = 0.5;

struct MonthDay {
    int day{};
    Text date;
    List<int> built;    // places of the town
    List<Text> opened;  // windows of the tour that were never met before
    List<Text> popups;  // the longest row of them on a way home
};
RECORD(MonthDay)

Month::Month(RobotPhone& phone, RobotHand& hand, Random& random, int days)
    : explorer(hand, random), phone(phone), random(random), days(days), firstMidnight(phone.Now().Midnight().ms) {}

void Month::EndFrame() {
    // The glance walks the whole scene, so it is limited to one in half a second of play.
    if (phone.SecondsPlayed() - lastGlance < SecondsBetweenGlances) return;
    lastGlance = phone.SecondsPlayed();
    LookForNewWindows();
}

void Month::Look() {
    // Counts from 1: 30 hours after the first midnight, 30 / 24 gives 1, so it is day 2.
    int day = int((phone.Now().ms - firstMidnight) / DayMs) + 1;
    if (day == today) return;
    // Must come before today moves on, because the line picks its entries by that number.
    TellOfToday();
    today = day;
    explorer.BeginDay();
}

void Month::LookForNewWindows() {
    Scene::Current().VisitAll([this](Component* component) {
        if (!met.contains(&component->Type()) && IsUp(component)) met[&component->Type()] = today;
    });
    for (const auto& [id, site] : DecoWorld::NodeLib())
        if (site->IsFinish() && !site->Config.defaultOwned && !built.contains(id)) built[id] = today;
}

void Month::TellOfToday() {
    DateTime date{firstMidnight + (today - 1) * DayMs};
    MonthDay line{.day = today, .date = ToText(date, "yyyy-MM-dd"), .popups = homecomings.LongestRow()};
    for (const auto& [id, day] : built)
        if (day == today) line.built.push_back(id);
    // Several stops may share a window, hence the check for a name that is already in the line.
    for (const TourStop& stop : TourStops())
        if (met.Get(stop.window) == today && !line.opened.Contains(stop.window->name))
            line.opened.emplace_back(stop.window->name);
    print(ToJson(line));
}

bool Month::RestUntilNextVisit() {
    int64_t left = firstMidnight + days * DayMs - phone.Now().ms;
    int64_t rest = random.IntUpTo(ShortestRestHours, LongestRestHours) * HourMs, holidays = HolidayDays * DayMs;
    // Holidays are added only if they end before the last day does: with 100 hours left, a rest of
    // 10 stays 10, as 10 + 96 would be too long.
    if (random.Unit() < ChanceOfHolidays && rest + holidays < left) rest += holidays;
    if (rest >= left) return false;
    lastRest = phone.SecondsPlayed();
    phone.PutAway(double(rest) / SecondMs, random.Unit() < ChanceToStayOpen);
    return true;
}

// lastRest starts at 0, so the first five seconds of play count as waking up too.
bool Month::HasJustRested() const { return phone.SecondsPlayed() - lastRest < SecondsToWakeUp; }

MonthReport Month::Report() {
    TellOfToday();
    MonthReport report{.days = today, .mostPopupsInARow = homecomings.MostInARow()};
    // Rounds to two decimals: 7 popups in 3 homecomings make 2.33. Without a homecoming it divides
    // by 1.
    report.popupsInARow = std::round(100.0f * homecomings.Popups() / std::max(homecomings.Count(), 1)) / 100;
    for (const LevelModel* level : ClientMgr::Instance().WorldModel()->MainLevels)
        report.levelsLeft += level->LevelState < LevelState::Star3;
    for (const auto& [id, site] : DecoWorld::NodeLib())
        if (!site->IsFinish() && !site->Config.defaultOwned) report.unbuilt.push_back(id);
    for (const TourStop& stop : TourStops())
        if (!met.contains(stop.window) && !report.neverMet.Contains(stop.window->name))
            report.neverMet.emplace_back(stop.window->name);
    return report;
}

}  // namespace launch
