// The welcome for players who have never paid: for a while, the first purchase of each listed pack gives more gems.
// The table's first row says for how long, and in which form.
#pragma once

#include "engine/scene/node.h"
#include "game/config/tables/offer_rows.h"
#include "game/core/singletons.h"

namespace store {

class StorePurchaseItemController;

class NewChefModel : public Singleton<NewChefModel> {
public:
    enum class UIType { Double, Random };

    // The first call starts the offer.
    bool CheckIfCanOpen();
    // It is over, or will never run.
    bool IsDead() const;
    UIType GetUIType() const;
    // Of that pack, or for 0 the first; null if there is none.
    static const NewChefConfig* GetConfig(int shopId);

    bool HasBonusFor(int shopId) {
        return shopId != 0 && GetConfig(shopId) && !GetBuyState(shopId) && CheckIfCanOpen();
    }
    // Whether the pack has had its bonus.
    bool GetBuyState(int shopId) const;
    void SetBuyState(int shopId);
    int GetRandomnGemNum(int shopId) const;

    // Its notice, once a day.
    bool TryOpenDialog();
    void TryAddRedPoint(Ref<Node> parent);
    void TryAddItemCellDisplay(StorePurchaseItemController& cell, int shopId);
    Text GetCurrentLastTimeString() const;
    void Debug_clear();

private:
    void UpdateRedPointData();
    Ref<Node> CreatePart(TextView part, Ref<Node> parent) const;
};

}  // namespace store
