// The cells of the wardrobe. A tap puts a part or a suit on: for good if the player owns it, else to try it. Its price
// buys it.
#pragma once

#include "game/avatar/dress/dress_views.h"
#include "game/avatar/role/role.h"

namespace avatar {

class DressShopItem : public Component {
public:
    int itemId = 0;
    int itemType = 0;  // of a part

    // What costs nothing counts as owned.
    bool owned() const { return isOwned; }
    // `isShown`: the doll has it on now. `isKept`: so has its record.
    void SetMarks(bool isOwnedByRole, bool isShown, bool isKept);
    virtual void PutOn() = 0;

protected:
    void Init(const TableDressShopConfig& row, DressItemView& boundView);
    virtual void OnPostBuy() = 0;

private:
    void OnItemClick();
    void OnBuy();
    void Buy();

    DressItemView* shared = nullptr;
    int diamond = 0;
    bool isOwned = false, inUse = false;
};

class DressNormalCell : public DressShopItem {
    COMPONENT(DressNormalCell)
public:
    void Init(const TableDressShopConfig& row, const TableBodySlotConfig& part);
    void PutOn() override;

private:
    void OnPostBuy() override;

    DressUINormalCellView view;
};

// Shows its suit on a small doll of its own, in the player's colours.
class DressSuitCell : public DressShopItem {
    COMPONENT(DressSuitCell)
public:
    void Init(const TableDressShopConfig& row, const TableSetConfig& suit, const Role& wearer);
    void PutOn() override;

private:
    void OnPostBuy() override;
    void CreatePreview(const Role& wearer);
    void OnRoleChangeColor(int type, int colourId);

    DressUISuitCellView view;
    PartsMap suitParts;  // all that is worn with it
    Ref<Role> model;     // ends with this cell's node
};

class PartColorItem : public Component {
    COMPONENT(PartColorItem)
public:
    int colourId = 0, type = 0;

    void Init(const TableColourConfig& row);
    bool isUse() const { return view.selectImage->IsActive(); }
    void SetIsUse(bool isChosen) { view.selectImage->SetActive(isChosen); }

private:
    void OnClick();

    DressUIChangeColorCellView view;
};

// A page's tab made from its row, for a shop whose tabs are not drawn in its template.
class PageUIItem : public Component {
    COMPONENT(PageUIItem)
public:
    void Init(ShopType shop, SubShopType page);
    Ref<Toggle> toggle() const { return view.self; }

private:
    DressUILevel2ToogleView view;
};

void PlayDressSound();

}  // namespace avatar
