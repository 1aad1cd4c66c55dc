// An item is one look of a node: a shop front, a fountain. The player owns some, and chooses which one stands there.
//
//     Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
//     item->Buy();
//     item->Node->ChangeItem(itemId);
#pragma once

#include "game/config/tables/deco_tables.h"
#include "game/deco/scene/deco_item_graphic.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace save {
struct StorageItem;
}

namespace deco {

class DecoNode;

// An item's row and its saved record. Only this changes the record.
class DecoItemData {
public:
    DecoItemData(DecoItem& item, const TableItem& config) : Config(config), item(item) {}

    const TableItem Config;
    const StorageItem& Storage() const { return Record(); }

    // Where it comes from: a price, a live event, the food models, the premium shop.
    bool IsNomalItem() const { return Config.source == 0; }
    bool IsFestivalItem() const { return Config.source == 1; }
    bool IsModelReward() const { return Config.source == 2; }
    bool IsCookingReward() const { return Config.source == 3; }
    // The event that grants it, or NONE.
    live::EActivityType GetActivityType() const;

    void buy();
    void Relock();

private:
    StorageItem& Record() const;
    DecoItem& item;
};

class DecoItem : public DecoGraphicHost<DecoItemGraphic> {
public:
    enum class Status { Lock, Unlock, Owned };

    DecoItem(const TableItem& config, DecoNode& node, bool isDefault);

    const int Id;
    const Ref<DecoNode> Node;
    const bool IsDefault;  // what stands there before anything is built
    DecoItemData Data;
    const TableItem& Config = Data.Config;
    const StorageItem& Storage() const { return Data.Storage(); }

    bool IsOwned() const;
    bool IsLocked() const;
    // Lent by a running event.
    bool IsFreeTrial() const;
    // May be bought though its event is over.
    bool IsAdvanceUnlock() const;

    // Pays nothing: the caller has paid, or grants it.
    void Buy();
    // For the developers' tools.
    void DEBUG_SET_LOCKED();

    // --- In the scene. All of it does nothing while the item is not loaded. ---

    void LoadGraphic(Ref<engine::Node> parentObj) override;
    void UnloadGraphic() override;
    Ref<engine::Node> TipTransform() const { return Graphic.TipTransform; }
    Ref<engine::Node> CameraTipTransform() const { return Graphic.CameraTipTransform; }

    void Show(bool fromLogin);
    void Hide() { Graphic.Hide(); }
    void MarkGray(bool gray) { Graphic.MarkGray(gray); }
    void RefreshSelectEffect(bool isShow) { Graphic.RefreshSelectEffect(isShow); }
    void ShowSelectStatus(bool isShow) { Graphic.ShowSelectStatus(isShow); }
    DecoItemTouchResult TouchTest(Vec2 screenPos) const { return Graphic.TouchTest(screenPos); }

    void PlayAnimation(TextView animationName) { Graphic.PlayAnimation(animationName); }
    void PlayTabAnimation() { Graphic.PlayTabAnimation(); }
    void PlayReveal(bool isFirst) { Graphic.PlayReveal(isFirst); }
    void PlayConfirmAnimation();
    void PlayRemoveAnimation(Function<void()> onAnimationFinish) { Graphic.PlayRemoveAnimation(onAnimationFinish); }
    // Only in the harbour; elsewhere it never calls back.
    void PlayArea109NodeAnimation(Function<void()> onAnimationFinish);
};

}  // namespace deco
