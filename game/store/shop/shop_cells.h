// The cells on the shop's shelves: a pack of one resource, a bundle, a gift, and the one that leads to more. Those of
// gems and of boosts have files of their own.
#pragma once

#include "engine/assets/view.h"
#include "game/config/tables/store_tables.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/doors.h"

namespace store {

// From a template of Prefabs/UI/UIStore.
Ref<Node> CreateShopNode(TextView name, Ref<Node> parent);
template <class Cell>
Ref<Cell> CreateCell(TextView name, Ref<Node> parent) {
    return CreateShopNode(name, parent)->Add<Cell>();
}

// Null for a row that names none.
const TableBundle* BundleOf(const TableShop& row);
bool IsGemPack(const TableShop& row);
// The shop has been opened for what this row sells.
bool IsLit(const TableShop& row, ItemEffectType effect);
// Buying it would spare the player ads from then on. Ads go by a row's `noads`, not by what he has paid.
bool EndsAds(const TableShop& row);
// Of the store's atlas. A name that it lacks leaves the picture as it is.
void ShowStoreSprite(Ref<Image> image, const Text& name);
// False, and the player is told so, without a network.
bool CanReachStore();

class StoreUIBaseItem : public Component {
public:
    // Once.
    virtual void Init(const TableShop& shopCfg, ItemEffectType effectType);

protected:
    void OnBuyClick();
    void OnRefreshShopUI();

    const TableShop* ShopCfg = nullptr;
    const TableBundle* BundleCfg = nullptr;
    // A derived cell finds these when it is created.
    Ref<Image> ItemIcon;
    Ref<Node> removeAdNode, effectHighlightNode;
};

class StoreUIBaseCommodityCell : public StoreUIBaseItem {
    COMPONENT(StoreUIBaseCommodityCell)
public:
    void Init(const TableShop& shopCfg, ItemEffectType effectType) override;
    void Created() override;
};

// What bundles and gifts have in common.
class StoreUIRewardsGroup : public StoreUIBaseItem {
public:
    void Init(const TableShop& shopCfg, ItemEffectType effectType) override;
    void Created() override;

protected:
    List<Ref<Node>> RewardCells;
    bool hasBigIcons = false;
};

class StoreUIBundlesGroup : public StoreUIRewardsGroup {
    COMPONENT(StoreUIBundlesGroup)
public:
    void Created() override;
};

class StoreUIGiftGroup : public StoreUIRewardsGroup {
    COMPONENT(StoreUIGiftGroup)
public:
    void Created() override;
};

class StoreUIBaseCommodityAbbreviationCell : public Component {
    COMPONENT(StoreUIBaseCommodityAbbreviationCell)
public:
    void Created() override;
};

}  // namespace store
