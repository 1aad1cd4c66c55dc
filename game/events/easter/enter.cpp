// How the egg hunt is tied into the rooms below it.
#include "game/cooking/results/result_hooks.h"
#include "game/events/easter/easter_day_main_controller.h"
#include "game/events/easter/easter_notices.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::easter {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_EASTERDAY2022;
// The sales of this kind of product are handled by the functions entered for it in EnterFeature.
constexpr int EasterDayTicket = 21;

// Plays the button's animation after a won level and may then open the main window. A login, a
// lost level or a closed event passes the stage by at once.
static PopResult ShowWhatTheWinBrought(const HomeArrival& arrival) {
    if (arrival.FromLogin || !arrival.Success || !Easter().IsActivityOpened()) return PopResult::False;
    // The last level is shown too, once.
    if (Easter().IsUnlockedAllLevels() && !Easter().CheckIfCanAutoOpenMain()) return PopResult::False;
    // isWindow is settled here, when the stage is put together, while tryOpenMain runs later, when
    // the stage calls it. Both speak of the same window, so a change to one condition has to be
    // matched in the other.
    return PlayButtonStage({
        .kind = Kind,
        .playAnimation = [](Ref<Node> button,
                            Function<void()> ended) { button->Get<EventButton>()->PlayAnimation(ended); },
        .tryOpenMain = [] { return Easter().TryAutoOpenMain(); },
        .isManual = true,
        .isWindow = Easter().CheckIfCanAutoOpenMain(),
    });
}

// Entering is all that happens here. The functions handed over run later and ask Easter() afresh
// each time, so they follow whichever state the event has by then.
void EnterFeature() {
    ActivityModel::Enter<EasterDayModel>({Kind}, &EasterDayMainController::Open);
    EventButtons::Enter({.kinds = {Kind}, .create = EasterDayButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenEasterDayAnnouncement,
                        [](const HomeArrival&) { return PopResult::WindowIf(Easter().TryAutoOpenAnnouncement()); });
    PopupManager::Enter(PopupStage::CheckPlayEasterDayAnimation, ShowWhatTheWinBrought);
    FestivalSales::Enter(Kind, {.isOpen = [] { return Easter().IsActivityOpened(); }});
    // Each credited win is worth one step of progress, whatever level it was won in.
    WinEntries::Instance().Credits[WinCredit::EasterDay] = [](const LevelCollection&) { Easter().AddProgress(1); };
    WinEntries::Instance().Pendants[Kind] = EasterDayScheduleUIController::Create;
    // The storage key is written into the sale's note, and grant hands that note back to the
    // model. So the purchase names the record it was made for, rather than relying on the one in
    // use when it is granted.
    ProductKinds::Instance().Enter(EasterDayTicket,
                                   {.grant = [](const Sale& sale) { return Easter().PurchasedSuccessfully(sale.note); },
                                    .note = [](const TableShop&) { return Easter().StorageKey(); },
                                    .hasOwnDisplay = true,
                                    .granted =
                                        [](const Sale&, const RewardSet& late) {
                                            // Without this check a sale with nothing late to show
                                            // would open an empty reward window.
                                            if (!late.empty()) CommonGetRewardController::Open(late);
                                        },
                                    .isOfEvent = true});
}

}  // namespace events::easter
