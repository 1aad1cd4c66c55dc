/*
 * Fills the customer cards and turns taps on them into model calls and events. Init binds a card
 * and shows its customer; Refresh reads ownership anew from SpecialCustomerModel and can be
 * repeated at will. A tapped card does not light itself up: it sends its index over the event bus,
 * and the window answers by calling Highlight on its cards, so that one at a time is lit.
 */
#include "game/home/special_customers/customer_items.h"

#include "engine/assets/template.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/customers/skeleton_animation_controller.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/progress_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/special_customers/special_customer_controller.h"
#include "game/store/price_label.h"
#include "game/store/special_customer_model.h"
#include "game/store/store_utils.h"
#include "game/ui/home_screen.h"

namespace home {

static void TellOverCustomers(const Text& notice) {
    // The window's node is used without a check, so this may run only while
    // SpecialCustomerController is open.
    HomeScreen::ShowFloatingNoticeAtScreenCenter(notice, UIManager::GetOpenedWindow<SpecialCustomerController>()->node);
}

void ShowCustomerStanding(const NPCConfig& customer, Ref<Node> point) {
    point->DestroyChildren();
    Ref<Node> figure = CreateFromTemplate("Skeletons/Character/" + customer.Name, point);
    const ActionConfig* stand = AvatarConfig::GetAnimationConfig(customer.Name, "stand");
    // Without a "stand" entry the figure is still created, but no animation is started on it.
    if (stand) figure->Add<SkeletonAnimationController>()->Play(stand->Animation, true);
}

// Both titles are set at once because Highlight only swaps the two backgrounds and touches no
// text.
void CustomerCardView::Show(const NPCConfig& customer) {
    normalTitle->SetTerm(customer.Title);
    highlightedTitle->SetTerm(customer.Title);
    ShowCustomerStanding(customer, icon->Find("Point"));
}

void CustomerCardView::Highlight(bool isOn) {
    normal->SetActive(!isOn);
    highlighted->SetActive(isOn);
}

// -- In the store -----------------------------------------------------------------------------------------------------

void CustomerStoreItem::Init(std::optional<NPCConfig> config) {
    customer = config;
    view.Bind(node);
    OnClick(view.button, this, &CustomerStoreItem::OnSelectedBg);
    OnClick(view.gemButton, this, &CustomerStoreItem::OnDiamondClick);
    OnClick(view.buyButton, this, &CustomerStoreItem::OnBuyClick);
    if (customer) view.Show(*customer);
    view.comingSoon->SetActive(!customer);
    Highlight(false);
    Refresh();
}

void CustomerStoreItem::Refresh() {
    bool isOwned = customer && SpecialCustomerModel::Instance().IsOwned(customer->Name);
    // An owned customer and an empty card both count as FreeType, which shows neither button. A
    // customer of GemType shows the gem button with his price; once he is owned, the next Refresh
    // hides it and shows the owned mark.
    int soldAs = customer && !isOwned ? customer->Type : SpecialCustomerModel::FreeType;
    view.owned->SetActive(isOwned);
    view.gemButton.node->SetActive(soldAs == SpecialCustomerModel::GemType);
    view.buyButton.node->SetActive(soldAs == SpecialCustomerModel::StoreType);
    if (soldAs == SpecialCustomerModel::GemType) view.gems->SetText(Utils::FormatNumber(customer->Price));
    if (soldAs == SpecialCustomerModel::StoreType) PriceLabel::Show(view.price, customer->Price);
}

void CustomerStoreItem::OnSelectedBg() {
    // A card without a customer has no index to send, so it only shows the notice.
    if (!customer) return TellOverCustomers("UI_specialCustomer_locked_tip");
    int index = SpecialCustomerModel::Instance().GetCustomerStoreIndex(*customer);
    EventDispatcher::Instance().DispatchEvent(OnSelectedCustomerStoreBGEvent(index));
}

// The customer is read without a check: Refresh hides this button and the buy button on a card
// that has none.
void CustomerStoreItem::OnDiamondClick() {
    OnSelectedBg();
    // Tested before the question, so nobody is asked to confirm a price he cannot pay.
    if (!UserDataMoudule::CanAford(ResourceId::Gem, customer->Price))
        return TellOverCustomers("UI_specialCustomer_diamondshort_tip");
    LocalizationManager& texts = LocalizationManager::Instance();
    Text question = texts.GetLocalizedStringWithFormats(
        "UI_specialCustomer_invite_ask", {texts.GetLocalizedString(customer->Title), ToText(customer->Price)});
    // Takes a copy of the customer, so the answer does not depend on the card still being there.
    auto buy = [customer = *customer] { SpecialCustomerModel::Instance().Aford(customer); };
    CommonUtils::AskBeforeGemsGo(customer->Price, buy, question);
}

// Neither way of buying refreshes the card here; the window refreshes all its cards on the
// RefreshUI event.
void CustomerStoreItem::OnBuyClick() {
    SpecialCustomerModel::Instance().Purchase(*customer);
    OnSelectedBg();
}

// -- The player's own -------------------------------------------------------------------------------------------------

void MyCustomerItem::Init(const NPCConfig& config) {
    customer = config;
    view.Bind(node);
    OnClick(view.button, this, [this] {
        // The index is the place in the store and not among the owned, as the window keeps both
        // lists of cards in the same order.
        int index = SpecialCustomerModel::Instance().GetCustomerStoreIndex(customer);
        EventDispatcher::Instance().DispatchEvent(OnSelectedMyCustomerBGEvent(index));
    });
    OnClick(view.heartButton, this, &MyCustomerItem::OnSelectedCustomer);
    view.Show(customer);
    Highlight(false);
    Refresh();
}

void MyCustomerItem::Refresh() {
    // A card is made for each customer in advance and stays hidden until he is owned, so a
    // purchase needs a Refresh and no new card.
    node->SetActive(SpecialCustomerModel::Instance().IsOwned(customer.Name));
    view.heart->SetActive(SpecialCustomerModel::Instance().IsSelected(customer.Name));
}

void MyCustomerItem::OnSelectedCustomer() {
    SpecialCustomerModel& model = SpecialCustomerModel::Instance();
    model.IsSelected(customer.Name) ? model.Unselected(customer) : model.Selected(customer);
    // The heart is read back from the model instead of being set by the tap.
    Refresh();
}

}  // namespace home
