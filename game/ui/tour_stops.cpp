/*
 * Keeps the list of tour stops in order of name, filled by the static initializers that TOUR_STOP
 * makes.
 */
#include "game/ui/tour.h"

namespace ui {

// Filled before main, and never changed after.
static List<TourStop>& EnteredStops() {
    // Made on first use, so a stop can enter whichever file's statics are set up first.
    static List<TourStop> stops;
    return stops;
}

const List<TourStop>& TourStops() { return EnteredStops(); }

bool EnterTourStop(TourStop stop) {
    List<TourStop>& stops = EnteredStops();
    // Compared as TextView, since > on the bare pointers would compare addresses.
    auto isLater = [&](const TourStop& other) { return TextView(other.name) > TextView(stop.name); };
    // Goes in before the first later name: "Shop" lands between "Notice" and "TipBox".
    stops.insert(std::ranges::find_if(stops, isLater), stop);
    return true;
}

}  // namespace ui
