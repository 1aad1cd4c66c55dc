// The pages of an open shop. It makes the cells of a page when that is first shown, keeps them until the shop closes,
// and keeps their marks in line with the doll.
#pragma once

#include "game/avatar/dress/dress_cells.h"

namespace avatar {

class DressUIDoll;

class DressUIContext {
public:
    // Which items are offered; what the role owns is listed anyway, but in the shop of suits.
    using Filter = Function<bool(const TableDressShopConfig&, ShopType)>;
    using Items = List<Ref<DressShopItem>>;
    using ColorItems = List<Ref<PartColorItem>>;

    DressUIContext(Ref<Role> role, const DressUIDoll& doll, Filter filter);
    ~DressUIContext();
    static bool DefaultFilter(const TableDressShopConfig& row, ShopType shop);
    static SubShopType GetFirstPageId(ShopType shop);

    ShopType shopType = ShopType::None;
    // What is owned comes first; within that and the rest, the weightier.
    Callbacks<SubShopType, const Items&, const ColorItems&> onPageChange;

    // Nothing happens for the page that is shown.
    void ChangeSubShop(SubShopType page);
    void RefreshMarks();
    // One of each page that has been shown.
    Items RandPreTypePart() const;
    ColorItems RandPreTypeColor() const;

private:
    List<const TableDressShopConfig*> RowsOf(SubShopType page) const;
    bool IsOwned(const TableDressShopConfig& row) const;
    Items BuildPage(SubShopType page);
    Ref<DressShopItem> ItemOf(const TableDressShopConfig& row);
    ColorItems ColorsOf(const Items& page);

    Ref<Role> role;
    const DressUIDoll& doll;
    Filter filter;
    SubShopType subShop = SubShopType::None;

    Ref<Node> storeRoom;  // hidden; where cells begin
    Map<int, Ref<DressShopItem>> items;
    Map<int, Ref<PartColorItem>> colorItems;
    Map<SubShopType, Items> pageItems;
    Map<SubShopType, ColorItems> pageColorItems;
};

}  // namespace avatar
