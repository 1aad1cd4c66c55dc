/*
 * Builds the window with its two tabs of cards and keeps cards, tabs and the large figure in
 * agreement. PrivateAwake binds the view and the listeners, creates the cards, and only then
 * refreshes and highlights, since both work on the finished lists. Card taps come back as events
 * with an index, which leads to a highlight, a stored selection and a preview. The selected
 * indices live in SpecialCustomerModel, so the tabs share them with whoever else reads the model.
 * The help and welcome windows below are opened separately.
 */
#include "game/home/special_customers/special_customer_controller.h"

#include "engine/assets/template.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/progress_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/store/special_customer_model.h"

namespace home {

void SpecialCustomerController::Open() {
    UIManager::OpenWindow<SpecialCustomerController>("UISpecialCustomer/UISpecialCustomer");
}

void SpecialCustomerController::PrivateAwake() {
    view.Bind(node);
    view.gems->Add<DiamondNum>();
    BindEvent(view.close, &SpecialCustomerController::Disappear);
    BindEvent(view.help, [] { SpecialCustomerHelpController::Open(); });
    view.storeTab->changed.Add(this, &SpecialCustomerController::OnTabChanged);
    view.myTab->changed.Add(this, &SpecialCustomerController::OnTabChanged);

    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::RefreshUI, this, &SpecialCustomerController::Refresh);
    bus.AddEventListener(this,
                         [this](const OnSelectedCustomerStoreBGEvent& chosen) { HighlightInStore(chosen.Index); });
    bus.AddEventListener(this, [this](const OnSelectedMyCustomerBGEvent& chosen) { HighlightOfMine(chosen.Index); });

    AddCards();
    Refresh();
    // The index is negative when nobody is owned, and the call then changes nothing. Both lists
    // get their highlight first; ShowTab comes last, so the preview ends on the tab that is on.
    // With a default of 2, the preview goes from 2 to 0, and back to 2 only if the player's own
    // tab is on.
    HighlightOfMine(SpecialCustomerModel::Instance().GetMyCustomerDefaultIndex());
    HighlightInStore(0);
    ShowTab();
}

// Each customer gets a card in both lists at the same position, so a single index serves
// customers, storeItems and myItems.
void SpecialCustomerController::AddCards() {
    auto addCard = [](TextView path, Ref<Node> page, const Text& name) {
        Ref<Node> card = CreateFromTemplate(path, page);
        card->SetName(name);
        return card;
    };
    customers = SpecialCustomerModel::SpecialCustomers();
    // The number goes up only in the second name, so a pair shares it: CustomerStoreItem1 goes
    // with MyCustomerItem1.
    for (int number = 1; const NPCConfig& customer : customers) {
        storeItems.push_back(
            addCard("special_customers/store_card", view.storeCards, Format("CustomerStoreItem{0}", number))
                ->Add<CustomerStoreItem>());
        storeItems.back()->Init(customer);
        myItems.push_back(addCard("special_customers/my_card", view.myCards, Format("MyCustomerItem{0}", number++))
                              ->Add<MyCustomerItem>());
        myItems.back()->Init(customer);
    }
    // This card is not kept in storeItems, so refreshes and highlights pass it by; Init gives it
    // its lasting look.
    addCard("special_customers/store_card", view.storeCards, "ComingSoonItem")->Add<CustomerStoreItem>()->Init({});
}

void SpecialCustomerController::Refresh() {
    for (Ref<CustomerStoreItem> item : storeItems) item->Refresh();
    for (Ref<MyCustomerItem> item : myItems) item->Refresh();
    view.nobodyOwned->SetActive(SpecialCustomerModel::Instance().GetMyCustomerDefaultIndex() < 0);
}

// The cards are read again, since ownership may have changed while the window was hidden.
void SpecialCustomerController::ReShow() {
    node->SetActive(true);
    Refresh();
}

void SpecialCustomerController::OnTabChanged(bool isOn) {
    // Both toggles report here. The one going off is ignored, so a switch of tabs makes one click
    // sound and shows the page once.
    if (!isOn) return;
    PlayClickSound();
    ShowTab();
}

void SpecialCustomerController::ShowTab() {
    const SpecialCustomerModel& model = SpecialCustomerModel::Instance();
    bool isStore = view.storeTab->IsOn();
    view.storePage->SetActive(isStore);
    view.myPage->SetActive(!isStore);
    // Returns to the card last highlighted on that tab, and the preview follows it.
    isStore ? HighlightInStore(model.SelectedCustomerStoreIndex) : HighlightOfMine(model.SelectedMyCustomerIndex);
}

void SpecialCustomerController::HighlightInStore(int index) {
    // This also protects the lookup in Preview: with five customers, 0 to 4 pass, and with none
    // nothing does.
    if (index < 0 || index >= customers.size()) return;
    SpecialCustomerModel::Instance().SelectedCustomerStoreIndex = index;
    for (int i = 0; i < storeItems.size(); ++i) storeItems[i]->Highlight(i == index);
    Preview(index);
}

void SpecialCustomerController::HighlightOfMine(int index) {
    if (index < 0 || index >= customers.size()) return;
    SpecialCustomerModel::Instance().SelectedMyCustomerIndex = index;
    for (int i = 0; i < myItems.size(); ++i) myItems[i]->Highlight(i == index);
    Preview(index);
}

void SpecialCustomerController::Preview(int index) {
    // The exchange stores the new index and yields the old one. Starting from -1, Preview(0)
    // builds the figure; a second Preview(0) gets 0 back and stops, so the figure is not rebuilt
    // and its animation does not start over.
    if (std::exchange(previewed, index) == index) return;
    ShowCustomerStanding(customers[index], view.preview);
    view.previewName->SetTerm(customers[index].Title);
}

// -- Help and welcome -------------------------------------------------------------------------------------------------

void SpecialCustomerHelpController::Open() {
    UIManager::OpenWindow<SpecialCustomerHelpController>("UISpecialCustomer/UISpecialCustomerHelp");
}

void SpecialCustomerHelpController::PrivateAwake() {
    BindEvent("Root/BottomBtn", &SpecialCustomerHelpController::Disappear);
    AudioLogicManager::Instance().PlaySound("sfx_ui_battlepass_help");
}

void SpecialCustomerRewardController::Open(const NPCConfig& config) {
    Ref window = UIManager::OpenWindow<SpecialCustomerRewardController>("UISpecialCustomer/UISpecialCustomerReward");
    // Relies on PrivateAwake having bound the view by the time OpenWindow returns.
    ShowCustomerStanding(config, window->view.point);
    window->view.name->SetTerm(config.Title);
}

void SpecialCustomerRewardController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.ok, &SpecialCustomerRewardController::Disappear);
}

}  // namespace home
