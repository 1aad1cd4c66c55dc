/*
 * Sets up the stops of the tour that show the mail windows, each with made-up content. Each goes
 * home first and then opens its window with data given here, without a request to the server from
 * this code.
 */
#include "game/ui/tour.h"

#include "game/services/mail/coupon_controller.h"
#include "game/services/mail/ui_mailbox_controller.h"
#include "game/services/mail/update_notice_controller.h"
#include "game/services/new_event_model.h"
#include "game/ui/ui_manager.h"

namespace services {

// Hands the mail straight to the window, since UIMailboxController::Open would show the first one
// in MailModel instead.
static void OpenMail(Tour& tour, const Text& title, const Text& message, List<UIItemData> rewards) {
    tour.Home();
    SystemMail mail{.Rewards = std::move(rewards)};
    // Make comes first, as the next line writes through the mailInfo it creates.
    mail.Mail.mailInfo.Make().title = title;
    mail.Mail.mailInfo->message = message;
    UIManager::OpenWindow<UIMailboxController>("Mail/UIMailbox", UIMailboxController::Data{mail});
    tour.leftBy = {"Root/CloseButton"};
}

// Three rewards are just enough for the scrolling shelf; two would take the plain group.
TOUR_STOP(Mail, UIMailboxController) {
    OpenMail(tour, "Welcome to town!",
             "Dear chef,\nthe whole street smells of your cooking already. Here is a little something for the first "
             "days. May your pans never stick!",
             {{ResourceId::Gem, 15}, {ResourceId::Coin, 300}, {ResourceId::Energy_Infinity, 1800}});
}

// Without rewards the window shows its signature and an OK button, and the message has a link for
// ShowWithLinks.
TOUR_STOP(MailWithoutRewards, UIMailboxController) {
    OpenMail(tour, "Kitchen news", "The harbour opens next week.\nRead more at https://saffron.example/news", {});
}

TOUR_STOP(Coupon, CouponController) {
    tour.Home();
    CouponController::Open()->SetData({{ResourceId::Gem, 25}, {ResourceId::Coin, 500}, {ResourceId::SupperCook, 2}}, {},
                                      "A Warm Welcome", "Thank you for cooking with us. These are on the house!");
}

TOUR_STOP(UpdateNotice, UpdateNoticeController) {
    tour.Home();
    NewEventModel::EventContent news{.eventType = NewEventType::Update};
    news.announcement.msgText = "A new restaurant by the harbour\nTwelve new levels\nFaster ovens, and fewer crumbs";
    // Replaces the whole list, and does so before the window opens, because the window looks its
    // text up there.
    NewEventModel::Instance().EventContentList = {news};
    UpdateNoticeController::Open();
}

}  // namespace services
