// An example to copy: how a window enters the tour.
#include "game/ui/tour.h"

#include "engine/base/json.h"
#include "game/core/singletons.h"
#include "tests/examples/bakery_window.h"

namespace examples {

struct BakeryOnTour : core::Singleton<BakeryOnTour> {
    StorageBakery save = FromJson<StorageBakery>(R"({"stock":12,"coins":990})");
    Bakery bakery{FromJson<PastryRow>(R"({"price":30,"serveMs":500})"), save};
};

TOUR_STOP(Bakery, BakeryWindow) {
    tour.Home();
    BakeryWindow::Open(&BakeryOnTour::Instance().bakery);
    tour.Tap("Root/Sell");
}

}  // namespace examples
