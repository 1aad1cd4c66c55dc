/*
 * Finds tour stops by name and runs them, to leave the game at one, to time their openings or to
 * check them. OpenStop uses the caller's driver; the other visits each get a Driver of their own
 * that ends with the visit, so that no stop starts in the game of the one before. The Screen,
 * where there is one, is shared between them.
 */
#include "game/launch/tour/tour_commands.h"

#include <cstdio>

#include "engine/base/strings.h"
#include "game/launch/tour/tour_walk.h"

namespace launch {

namespace {

Text NamesOf(const List<TourStop>& stops) {
    Text names;
    for (const TourStop& stop : stops) names = names + " " + stop.name;
    return names;
}

List<TourStop> StopsContaining(TextView namePart) {
    if (TourStops().empty()) throw Error("A release has no tour");
    Text wanted = ToLower(namePart);
    List<TourStop> stops = TourStops();
    // Case doesn't matter, and an empty part matches every stop.
    stops.RemoveIf([&](const TourStop& stop) { return ToLower(stop.name).View().find(wanted) == TextView::npos; });
    if (stops.empty())
        throw Error(Format("No window is called \"{0}\". There are:{1}", namePart, NamesOf(TourStops())));
    return stops;
}

TourStop StopCalled(TextView name) {
    List<TourStop> stops = StopsContaining(name);
    // With the stops "Shop" and "ShopOffer", "shop" picks the first by its full name, while "sho"
    // fits both and throws.
    for (const TourStop& stop : stops)
        if (stops.size() == 1 || ToLower(stop.name) == ToLower(name)) return stop;
    throw Error(Format("Several windows are called so:{0}", NamesOf(stops)));
}

// Prints for each window how long the longest frame of its opening was.
void TimeTour(const DriverSetup& setup, const List<TourStop>& stops) {
    Screen screen = Screen::Picture(setup.width, setup.height);
    auto time = [&](const TourStop& stop) {
        Driver driver(setup);
        return TourWalk(driver, stop, &screen).TimeOpening();
    };
    time(StopCalled("Home"));  // what is opened first waits for nothing that a running game has long had
    for (const TourStop& stop : stops) {
        std::printf("%-40s %6.1f ms\n", stop.name, time(stop));
        std::fflush(stdout);
    }
}

}  // namespace

void OpenStop(Driver& driver, const Options& options) {
    TourStop stop = StopCalled(options.window);
    // The walk is a temporary: its destructor gives the log its former target back, while the
    // driver and its game go on.
    TourWalk(driver, stop).LeadThere();
}

bool WalkTour(const DriverSetup& setup, const Options& options) {
    List<TourStop> stops = StopsContaining(options.tour);
    if (options.costs) {
        TimeTour(setup, stops);
        return true;
    }
    std::optional<Screen> screen;
    if (!options.shots.IsNone()) screen.emplace(Screen::Picture(setup.width, setup.height));
    int faulty = 0;
    for (const TourStop& stop : stops) {
        Text picture = options.shots.IsNone() ? Text() : options.shots + "/" + stop.name + ".png";
        Driver driver(setup);
        // Visit turns an Error into a fault, so one stop that can't be reached doesn't end the
        // tour.
        List<Text> faults = TourWalk(driver, stop, screen ? &*screen : nullptr).Visit(picture);
        for (const Text& fault : faults) std::fprintf(stderr, "%s: %s\n", stop.name, fault.Chars());
        if (faults.empty()) std::puts(picture.IsNone() ? stop.name : picture.Chars());
        std::fflush(stdout);
        // Adds 1 for a window, however many faults it has.
        faulty += !faults.empty();
    }
    std::printf("%d windows, %d with faults\n", static_cast<int>(stops.size()), faulty);
    return faulty == 0;
}

}  // namespace launch
