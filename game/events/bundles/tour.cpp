/*
 * Sets up the bundle events in chosen states and brings their windows up for a tour. Most stops go
 * through MeetOffer, which lists the event and, if it is open, changes its saved state before home
 * is reached, where the window is to open by itself. The locked step's tip is reached by taps
 * instead.
 */
#include "game/ui/tour.h"

#include "game/events/bundles/magic_box/magical_sale_controller.h"
#include "game/events/bundles/special/special_bundle_controller.h"
#include "game/events/bundles/steps/continuous_box_ui_controller.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::bundles {

// Each of the three opens by itself on the first way home.
static void MeetOffer(Tour& tour, EActivityType kind, Function<void()> before = {}) {
    tour.Home({.pastLevel = PastAllEventConditions,
               .before =
                   [=] {
                       ListEvent(kind);
                       // The event must be listed before this question. For the special bundle the
                       // answer also matches the player to a group, and so provides the offer that
                       // OfferSpecialBundleBought reads.
                       if (ActivityModel::Instance().Kinds.at(kind).model().IsActivityOpened()) before();
                   },
               .meetsIt = true});
}

TOUR_STOP(OfferSpecialBundle, SpecialBundleController) {
    MeetOffer(tour, EActivityType::OPS_EVENT_TYPE_SPECIAL_BUNDLE_GACHA_COIN);
}

TOUR_STOP(OfferSpecialBundleBought, SpecialBundleController) {
    MeetOffer(tour, EActivityType::OPS_EVENT_TYPE_SPECIAL_BUNDLE_BOOST, [] {
        // The order names no items, since PurchasedSuccessfully looks only at the two ids.
        SpecialBundle().PurchasedSuccessfully(
            {SpecialBundle().ActivityId, SpecialBundle().GetActivedActivityConfig()->Id});
    });
}

TOUR_STOP(OfferSteps, ContinuousBoxUIController) {
    MeetOffer(tour, EActivityType::OPS_EVENT_TYPE_STEP_BUNDLE,
              [] { Steps().PurchasedSuccessfully({Steps().ActivityId, Steps().ActiveSteps()[0].Id}); });
    // The second step's unlocking starts 0.4 seconds after the window wakes and then runs its full
    // length.
    tour.settleSeconds = 2.5f;
}

TOUR_STOP(TipOfLockedStep, StepBundleTipBoxController) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_STEP_BUNDLE);
                   // Marks today's opening as used, so the window doesn't come up by itself and
                   // the button can be tapped.
                   Steps().GetStorageActivityData().AutoOpenDay = ActivityEntity::Today();
               }});
    tour.Tap("StepBundleButton(Clone)");
    // This button shows only on a paid step that isn't open yet.
    tour.Tap("BundleCell2/ButtonGroup/BuyLockButton");
}

TOUR_STOP(OfferMagicBox, MagicalSaleController) {
    MeetOffer(tour, EActivityType::OPS_EVENT_TYPE_UPGRADE_BUNDLE, [] { MagicBox().AddProgress(); });
    tour.settleSeconds = 2.5f;
}

TOUR_STOP(OfferMagicBoxFull, MagicalSaleController) {
    MeetOffer(tour, EActivityType::OPS_EVENT_TYPE_UPGRADE_BUNDLE, [] {
        for (int level = 0; level < 3; ++level) {
            MagicBox().CanUpgrade();
            // The need is read anew in each pass, after CanUpgrade. The last pass leaves the
            // progress full, with no CanUpgrade after it.
            MagicBox().GetStorageActivityData().Progress = MagicBox().GetCurrentUpgradeNeedProgress();
        }
    });
    tour.settleSeconds = 3.5f;
}

}  // namespace events::bundles
