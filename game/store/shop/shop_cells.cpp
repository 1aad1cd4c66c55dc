/*
 * Fills the cells on the shop's shelves from rows of the shop table and passes a tap on a price
 * button on to the purchase. A cell's Created finds the nodes whose place differs between layouts.
 * The Init of StoreUIBaseItem then uses them for what the cells share, and the derived Init adds
 * amounts, titles and rewards, so Created has to run before Init. Cells hold pointers to their
 * rows, not copies, so the rows must outlive them.
 */
#include "game/store/shop/shop_cells.h"

#include "engine/assets/template.h"
#include "engine/outside/device.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/events/store_events.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"
#include "game/store/price_label.h"
#include "game/store/product_kinds.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/store_ui_model.h"
#include "game/store/store_utils.h"
#include "game/ui/clicks.h"
#include "game/ui/common_windows.h"
#include "game/ui/res_util.h"

namespace store {

constexpr const char* PriceButtonPath = "BgImage/PriceButtonGroup/PriceButton";

Ref<Node> CreateShopNode(TextView name, Ref<Node> parent) {
    return ResourcesManager::Instance().LoadResource<Template>(Text("Prefabs/UI/UIStore/") + name)->Create(parent);
}

// The row's first reward holds the bundle's id. The kind isn't checked here: a pack's first reward
// is a resource, whose number could match some bundle's id, so callers look at the kind first, as
// StoreUIBaseItem::Init does.
const TableBundle* BundleOf(const TableShop& row) {
    return FindRow(GameConfigManager::Instance().BundleConfigs, &TableBundle::id, FirstRewardId(row));
}

// Only the first reward counts: a pack that has gems in second place is not a gem pack.
bool IsGemPack(const TableShop& row) {
    return row.productType == ShopKind::Pack && FirstRewardId(row) == int(ResourceId::Gem);
}

// None is ruled out first, or a shop opened for nothing special would light the rows whose effect
// has the same number as None.
bool IsLit(const TableShop& row, ItemEffectType effect) {
    return effect != ItemEffectType::None && int(effect) == row.effect;
}

// The price is compared in hundredths, so a price of 5 counts as 500 against NoADSMoney. Once the
// player's no-ads state is set this is false for all rows.
bool EndsAds(const TableShop& row) {
    return row.noads && uint64_t(row.price * 100) >= StoreUIModel::NoADSMoney &&
           !StoreUIModel::Instance().GetNoADSState();
}

void ShowStoreSprite(Ref<Image> image, const Text& name) {
    // Many callers pass a name straight from a table, where it may be blank; that ends here,
    // before the atlas is asked.
    if (name.IsEmpty()) return;
    if (Ref<Sprite> sprite = ResourcesManager::Instance().GetSpriteVariant("UIStoreAtlas", name))
        image->sprite = sprite;
}

bool CanReachStore() {
    if (Outside<HostDevice>().Reach() != Reachability::None) return true;
    CommonUtils::TellThatStoreIsOffline();
    return false;
}

// A second call would register the click and the listener again, hence once per cell. The derived
// versions call this first, because it sets the BundleCfg that they read.
void StoreUIBaseItem::Init(const TableShop& shopCfg, ItemEffectType effectType) {
    ShopCfg = &shopCfg;
    // Stays null for other kinds, and also for a bundle's row whose id isn't found; the icon then
    // comes from the shop row itself.
    BundleCfg = shopCfg.productType == ShopKind::Bundle ? BundleOf(shopCfg) : nullptr;
    OnClick(node->Find(PriceButtonPath)->Get<Button>(), this, &StoreUIBaseItem::OnBuyClick);
    ShowStoreSprite(ItemIcon, BundleCfg ? BundleCfg->icon : shopCfg.icon);
    if (effectHighlightNode) effectHighlightNode->SetActive(IsLit(shopCfg, effectType));
    PriceLabel::Show(node->Find(PriceButtonPath)->Find("BtnImage/DiscountText")->Get<Label>(), shopCfg.id);
    // Called directly as well, since the listener added below only hears of later changes.
    OnRefreshShopUI();
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshShopUI, this, &StoreUIBaseItem::OnRefreshShopUI);
}

// The event whose coins they are may have ended since the shelf was filled.
static bool IsStillSold(const TableShop& row) {
    if (row.productType == ShopKind::PassCoins) return ShopHooks::Pass().isReallyOpen;
    return row.productType != ShopKind::HalloweenCoins || ShopHooks::IsHalloweenOpen();
}

void StoreUIBaseItem::OnBuyClick() {
    // Asked at the tap, not when the cell is filled, because a cell can stay on the shelf after
    // its event has closed.
    if (!IsStillSold(*ShopCfg)) return CommonUtils::ShowCommonTip("&key.UI_activity_ended_notice");
    StoreUIModel& hub = StoreUIModel::Instance();
    hub.Purchase(ShopCfg->id, hub.m_IAPBIPara);
}

void StoreUIBaseItem::OnRefreshShopUI() {
    // Goes by the saved RemoveAd flag, so the mark disappears at the next RefreshShopUI event
    // after that flag is set.
    if (removeAdNode) removeAdNode->SetActive(ShopCfg->noads && !GetStorage<StorageCurrency>().RemoveAd);
}

void StoreUIBaseCommodityCell::Created() {
    ItemIcon = node->Find("BgImage/CommodityImage")->Get<Image>();
    removeAdNode = node->Find("BgImage/RemoveAdsGroup");
    effectHighlightNode = node->Find("BgImage/BgHighLightImage");
}

void StoreUIBaseCommodityCell::Init(const TableShop& shopCfg, ItemEffectType effectType) {
    StoreUIBaseItem::Init(shopCfg, effectType);
    Ref<Node> quantity = node->Find("BgImage/QuantityGroup");
    // Icon and number both describe the first reward; further ones have no place in this cell.
    quantity->Find("IconImage")->Get<Image>()->sprite = ResUtil::GetIcon(ResourceId(FirstRewardId(shopCfg)));
    quantity->Find("QuantityText")->Get<LocalizeTextMeshUi>()->SetText(Utils::TimesText(FirstAmount(shopCfg)));
}

void StoreUIRewardsGroup::Created() {
    ItemIcon = node->Find("BgImage/ShowGroup/Image")->Get<Image>();
    removeAdNode = node->Find(PriceButtonPath)->Find("RemoveAdsGroup");
    effectHighlightNode = node->Find("BgImage/BgGroup/BgHighLightImage");
}

void StoreUIRewardsGroup::Init(const TableShop& shopCfg, ItemEffectType effectType) {
    StoreUIBaseItem::Init(shopCfg, effectType);
    node->Find("BgImage/TitleAndStateGroup/TitleGroup/TitleText")->Get<LocalizeTextMeshUi>()->SetTerm(shopCfg.name);
    // One number drives both flags: 1 shows "best", 2 shows "most", and another value hides both,
    // so they never appear together.
    node->Find("BgImage/StateFlagGroup/BestState")->SetActive(shopCfg.best_deal == 1);
    node->Find("BgImage/StateFlagGroup/MostState")->SetActive(shopCfg.best_deal == 2);

    List<UIItemData> rewards;
    // Without a bundle or a list the rewards stay empty, and the loop below then hides all the
    // cells.
    if (BundleCfg && !BundleCfg->bundleItemList.IsEmpty())
        rewards = StringUtils::StringToAwards(BundleCfg->bundleItemList);
    bool isBig = hasBigIcons || (BundleCfg && BundleCfg->type == 1);
    // The cells are fixed in the prefab, so their number limits what is shown. With 5 cells and 3
    // rewards, cells 0 to 2 are filled and 3 and 4 hidden; with 7 rewards the last two don't
    // appear.
    for (int i = 0; i < RewardCells.size(); ++i) {
        Ref<Node> cell = RewardCells[i];
        cell->SetActive(i < rewards.size());
        // Past the end there is no reward to read, so a hidden cell keeps its old text and
        // picture.
        if (i >= rewards.size()) continue;
        cell->Find("QuantityText")->Get<LocalizeTextMeshUi>()->SetText(StringUtils::TimesText(rewards[i]));
        cell->GetBelow<Image>()->sprite =
            ResUtil::GetIcon(rewards[i].id, isBig ? ResourceIconType::Big : ResourceIconType::Normal);
    }
}

void StoreUIBundlesGroup::Created() {
    // Finds the icon and marks first; this class only adds the cells. The first row goes in before
    // the second, which makes rewards fill the rows from the top.
    StoreUIRewardsGroup::Created();
    for (TextView row : {"CommodityFirstRowGroup", "CommoditySecondRowGroup"})
        for (Ref<Node> cell : node->Find(Text("BgImage/CommodityGroup/BgImage/") + row)->Children())
            RewardCells.push_back(cell);
}

void StoreUIGiftGroup::Created() {
    StoreUIRewardsGroup::Created();
    // Gifts get big icons whatever the bundle's type, while a bundles group leaves that to type 1.
    hasBigIcons = true;
    for (Ref<Node> cell : node->Find("BgImage/CommodityGroup/BgImage/RewardGroup")->Children())
        RewardCells.push_back(cell);
}

void StoreUIBaseCommodityAbbreviationCell::Created() {
    OnClick(
        node->Find("BgImage/OpenUpButton")->Get<Button>(), this,
        [] { EventDispatcher::Instance().DispatchEvent(ShowStoreMoreItemEvent()); }, false);
}

}  // namespace store
