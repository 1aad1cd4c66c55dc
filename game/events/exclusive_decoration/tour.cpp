/*
 * Brings the game to the gallery in several states, and to the preview opened from it, as stops of
 * a tour. Except for the veiled gallery, the stops go through OpenGallery, which writes the
 * event's record before home is shown and then taps the event's button.
 */
#include "game/ui/tour.h"

#include "game/deco/deco_item.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"
#include "game/events/exclusive_decoration/exclusive_windows.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::exclusive_decoration {

constexpr int FlowerStall = 1010043, PostOffice = 1010053;

static void ListIt() { ListEvent(EActivityType::OPS_EVENT_TYPE_EXCLUSIVE_DECORATION, HourMs, 2 * DayMs); }

// At the third step; the first has brought a building, the second red gems.
static void OpenGallery(Tour& tour, TaskState state) {
    // The event is listed first, because the record and the config read after it belong to that
    // event.
    tour.Home({.pastLevel = PastAllEventConditions, .before = [state] {
                   ListIt();
                   StorageCookExclusiveDecorationActivity& record = Exclusive().GetStorageActivityData();
                   // Steps 0 and 1 become Claimed and step 2 takes the given state. Step 1 has
                   // building 0, so it alone loads a resource icon.
                   for (int step = 0; step < 3; ++step) {
                       TaskData& task = *record.TaskStatusDict.Find(step);
                       task.TaskId = Exclusive().ActivityConfig()->TaskDict().Get(step).front();
                       task.State = int(step < 2 ? TaskState::Claimed : state);
                       task.BuildingId = List<int>{FlowerStall, 0, PostOffice}[step];
                       task.LoadResIcon = task.BuildingId == 0;
                       task.ResCount = 15;
                       task.TaskProgress = 2;
                   }
                   // Counted from zero like the steps, so 2 is the third.
                   record.Level = 2;
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("ExclusiveDressUpButton(Clone)");
    tour.leftBy = {"ExclusiveDressUp(Clone)/Root/CloseButton"};
}

TOUR_STOP(Gallery, ExclusiveDressUpController) { OpenGallery(tour, TaskState::Counting); }

TOUR_STOP(GalleryTaskDone, ExclusiveDressUpController) { OpenGallery(tour, TaskState::Done); }

TOUR_STOP(GalleryVeiled, ExclusiveDressUpController) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = ListIt, .meetsIt = true});
    tour.leftBy = {"MainGroup/Item1", "ExclusiveDressUp(Clone)/Root/CloseButton"};
}

TOUR_STOP(GalleryPreview, ExclusiveDecorationPreviewController) {
    OpenGallery(tour, TaskState::Counting);
    // Bought before the tap, as the third frame's prize is this building.
    DecoWorld::ItemLib().Get(PostOffice)->Node->Buy();
    tour.Tap("Item3/Prize/SearchButton");
    // Drops the gallery's close button that OpenGallery has set, since this stop ends in the
    // preview.
    tour.leftBy = {};
}

}  // namespace events::exclusive_decoration
