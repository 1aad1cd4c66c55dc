/*
 * Puts the gift's button on the home screen and fills the window behind it. The window binds its
 * view and buttons once on waking, then takes prices, texts and buildings from the model on
 * opening. Both the shown price and the purchase ask the model for its current tier; after a sale
 * the model closes the window.
 */
#include "game/events/christmas/christmas_gift_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/christmas/christmas_notices.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/store/price_label.h"
#include "game/store/store_ui_model.h"
#include "game/ui/popup_manager.h"

namespace events::christmas {

constexpr int BuildingsThatNeedAShelf = 5;

Ref<Node> ChristmasGiftButtonController::Create(Ref<Node> parent, EActivityType) {
    // The caller gets null while the gift is closed and has to cope with having no button.
    if (!Gift().IsActivityOpened()) return nullptr;
    Ref button = CreateFrom<ChristmasGiftButtonController>(Gift().GetResFolder() + "/ChristmasCarnivalButton", parent);
    button->RefreshOn(EventEnum::Christmas2021_Refresh);
    return button->node;
}

void ChristmasGiftButtonController::OnTap() { ChristmasGiftController::Open(); }

void ChristmasGiftController::Open(bool isForce) {
    // Forcing skips the opening check but not the need for a config row, which the window reads
    // without a null check.
    if (isForce || Gift().IsActivityOpened())
        UIManager::OpenWindow<ChristmasGiftController>(Gift().GetUIPath() + "/UICarnival");
}

void ChristmasGiftController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.preview, [this] {
        // Shows the gift's whole list, whereas the window itself lists just the buildings still
        // lacking.
        ChristmasPreviewController::Open(Gift(), Gift().ChristmasGiftConfig()->RewardIdList())->PushCacheUI(this);
    });
    // The shop id is worked out at the tap, so it follows what is owned at that moment.
    BindEvent(view.buy, [] { StoreUIModel::Instance().Purchase(Gift().ShopId(), {}); });
    CountDown(Gift(), view.timer);
}

void ChristmasGiftController::OnOpenWindow(const UIWindowData&) {
    AudioLogicManager::Instance().PlaySound(BellSound);
    List<UIItemData> extras = ItemsOf(RewardSetOf(Gift().ChristmasGiftConfig()->RewardItem2));
    // The parent is switched, so that what surrounds the item goes with it when the row has no
    // extras. Of several, the first is shown.
    view.extra->Parent()->SetActive(!extras.empty());
    if (!extras.empty()) ShowReward(view.extra, extras.front());
    Text discount = Gift().DiscountDesc();
    view.flag->SetActive(!discount.IsEmpty());
    view.discount->text = discount;
    PriceLabel::Show(view.price, Gift().ShopId());
    int owned = Gift().BuildingOwnNumber();
    LocalizationManager& texts = LocalizationManager::Instance();
    // The first text takes the owned number and the discount; with none owned, another text
    // without numbers is used.
    view.description->text =
        owned > 0 ? texts.GetLocalizedStringWithFormats("&key.UI_chirstmas_bundle_desc", {ToText(owned), discount})
                  : texts.GetLocalizedString("&key.UI_chirstmas_bundle_desc1");
    ShowBuildings();
}

void ChristmasGiftController::ShowBuildings() {
    List<int> buildings = Gift().LockBuildingIdList();
    // Four buildings still go into the fixed row; from five on they go into the scrolling shelf.
    // The cells below must be put into whichever of the two was made visible.
    bool scrolls = buildings.size() >= BuildingsThatNeedAShelf;
    view.row->SetActive(!scrolls);
    view.shelf->SetActive(scrolls);
    for (int buildingId : buildings)
        CreateFrom(Gift().GetResFolder() + "/UICarnivalCell", scrolls ? view.onShelf : view.row)
            ->Find("Icon")
            ->Get<Image>()
            ->sprite = TownPrizes::BuildingIcon(buildingId);
}

// The close button calls this too, so that way out also finishes the popup manager's current
// stage.
bool ChristmasGiftController::OnBack() {
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

}  // namespace events::christmas
