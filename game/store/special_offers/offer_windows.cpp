/*
 * Shows special offers and the rewards of a purchase. Open picks the window by the end of its
 * path; the window's PrivateAwake hands its cells to InitView, and OnOpenWindow then fills them
 * from the sales and wires their buttons. Buy passes the sale to SaleModel, whose success event
 * closes the offer window, and SaleRewardController lists what was received. The position in the
 * list ties a cell to its sale, so cells and saleConfigs must keep the same order.
 */
#include "game/store/special_offers/offer_windows.h"

#include "engine/assets/template.h"
#include "game/analytics/bi_util.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/store/price_label.h"
#include "game/store/product_type.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/special_offers/sale_model.h"
#include "game/store/store_ui_model.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace store {

void ReportOffer(const Text& saleId, OpsEventAction action, const Text& productId) {
    BiUtil::SendOpsEvent(OpsEventType::Sale, action, saleId, "lobby", productId);
}

// The path is the server's, so it may name these two windows and no other.
void SaleSpecialOfferBaseController::Open(const Data& data) {
    // The list must hold at least one sale. The folder is cut off since OpenWindow takes paths
    // below it: Prefabs/UI/Activities/X/SpecialOffer1 becomes Activities/X/SpecialOffer1.
    TextView path = data.saleConfigs[0].look.ShowUI, folder = "Prefabs/UI/";
    if (path.starts_with(folder)) path.remove_prefix(folder.size());
    if (path.ends_with("SpecialOffer1")) {
        UIManager::OpenWindow<SpecialOffer1Controller>(path, data);
    } else if (path.ends_with("SpecialOffer2")) {
        UIManager::OpenWindow<SpecialOffer2Controller>(path, data);
    } else {
        DebugUtil::LogError("特卖礼包: {0} is no window of an offer", path);
    }
}

// Has to run before OnOpenWindow, which uses title and cells. The cells are pointers into the view
// of the derived window, so they last as long as that window.
void SaleSpecialOfferBaseController::InitView(SpecialOfferView& view,
                                              const List<const SaleSpecialOfferCell*>& itsCells) {
    view.Bind(node);
    BindEvent(view.close, &SaleSpecialOfferBaseController::Disappear);
    title = view.titleText;
    cells = itsCells;
}

void SaleSpecialOfferBaseController::OnOpenWindow(const UIWindowData& data) {
    saleConfigs = data.Get<Data>().saleConfigs;
    next = data.Get<Data>().next;
    title->SetTerm(saleConfigs[0].look.Name);
    for (int i = 0; i < std::min(cells.size(), saleConfigs.size()); ++i) {
        Refresh(*cells[i], saleConfigs[i]);
        BindEvent(cells[i]->BuyButton, [this, i] { Buy(i); });
    }
    EventDispatcher::Instance().AddEventListener(EventEnum::SALE_WINDOW_DESTROY, this, [this] { Disappear(); });
    ReportOffer(saleConfigs[0].ActivityBundleId, OpsEventAction::PopMain);
}

void SaleSpecialOfferBaseController::OnCloseWindow(bool) {
    if (next) Post(std::exchange(next, {}));
}

void SaleSpecialOfferBaseController::Refresh(const SaleSpecialOfferCell& cell, const SaleConfig& sale) {
    List<Ref<Node>> places;
    for (Ref<Node> group : cell.ExhibitionGroups->Children())
        for (Ref<Node> place : group->Children()) places.push_back(place);

    int gems = 0, used = 0;
    for (int i = 0; i < sale.row.RewardItemList.size(); ++i) {
        UIItemData reward{ResourceId(sale.row.RewardItemList[i]), sale.row.RewardItemCountList[i]};
        Ref<Sprite> picture = ResourcesManager::Instance().GetSpriteVariant(sale.look.Atlas, sale.RewardItemPic[i]);
        if (!picture) picture = ResUtil::GetIcon(reward.id);
        // Gems have a place of their own, and several entries add up: 100 and 50 show as 150 with
        // the picture of the second. Other rewards take the places in order, group after group.
        if (reward.id == ResourceId::Gem) {
            cell.GemImage->sprite = picture;
            gems += reward.count;
        } else if (used < places.size()) {
            places[used]->Get<Image>()->sprite = picture;
            places[used++]
                ->Find("ExhibitionNumberText")
                ->Get<LocalizeTextMeshUi>()
                ->SetText(StringUtils::AmountText(reward));
        }
    }
    for (int i = 0; i < places.size(); ++i) places[i]->SetActive(i < used);
    // Places fill from the front, so a group is empty when its first place is. With groups of
    // three and four rewards, place 3 opens the second group; with three rewards that group is
    // hidden. The line above must have run.
    for (Ref<Node> group : cell.ExhibitionGroups->Children()) group->SetActive(group->Child(0)->IsActive());
    cell.GemImage->node->SetActive(gems > 0);
    cell.GemNumber->node->Parent()->SetActive(gems > 0);
    cell.GemNumber->SetText(Utils::FormatNumber(gems));

    // The sale is captured by value because the label may ask for the price after this call has
    // returned, when the store has told its own.
    PriceLabel::Show(cell.BuyButtonPrice, [sale] { return SaleModel::GetCurrentPrice(sale); });
    cell.BuyButtonDiscount->SetText(Format("-{0}%", sale.row.Discount));
    cell.BuyButton->node->SetActive(SaleModel::IsSaleAvailable(sale));
    cell.BoughtButton->node->SetActive(!SaleModel::IsSaleAvailable(sale));
}

void SaleSpecialOfferBaseController::Buy(int index) {
    const SaleConfig& sale = saleConfigs[index];
    const TableShop* row = StoreUIModel::GetShopConfigById(sale.row.ShopItemId);
    // What any other kind of row grants is not what this window shows.
    if (!row || row->productType != ShopKind::SpecialOffer)
        return DebugUtil::LogError("特卖礼包: the shop has no offer {0}", sale.row.ShopItemId);
    // Reported before the store is tried, so a tap counts even when the store can't be reached.
    // The id is the first sale's for both cells; the product id tells them apart.
    ReportOffer(saleConfigs[0].ActivityBundleId, OpsEventAction::Purchase, row->product_id);
    if (CanReachStore()) SaleModel::Purchase(sale);
}

void SaleRewardController::Open(const RewardSet& rewards, RewardSource source) {
    Ref<SaleRewardController> window = UIManager::OpenWindow<SaleRewardController>("Common/SaleReward");
    window->source = source;
    Ref<Template> design =
        ResourcesManager::Instance().LoadResource<Template>("Prefabs/UI/Cooking/Common/SaleRewardItem");
    for (auto [id, count] : rewards) {
        Ref<Node> item = design->Create(window->FindObj("Content"));
        item->Find("Image")->Get<Image>()->sprite = ResUtil::GetIcon(id);
        item->Find("Text")->Get<LocalizeTextMeshUi>()->SetText(StringUtils::AmountText({id, count}));
        window->items.push_back({id, count, item->Find("Image")});
    }
    AudioLogicManager::Instance().PlaySound("sfx_purchase_success");
}

void SaleRewardController::PrivateAwake() { BindEvent("Button", &SaleRewardController::OnConfirm); }

void SaleRewardController::OnConfirm() {
    // Copied before Disappear, so that the flights don't depend on members of a closing window.
    List<Item> flying = items;
    ResHostUI host = HostOf(source);
    Disappear();
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    for (const Item& item : flying) ResUtil::FlyToResBar(host, item.id, item.count, item.icon);
    EventDispatcher::Instance().DispatchEvent(DiamondChangedEventd(UserDataMoudule::GetRes(ResourceId::Gem), 0));
}

}  // namespace store
