/*
 * Builds the pages of an open shop. ChangeSubShop takes a page's table rows, drops those that
 * don't fit or aren't offered, sorts them, turns them into cells, and hands cells and colours to
 * the listeners of onPageChange. Cells are cached by id and reused when a page is built again,
 * while the list and its order are made anew each time. Ownership and marks are read from the role
 * and the doll, so RefreshMarks must run after either changes.
 */
#include "game/avatar/dress/dress_ui_context.h"

#include <algorithm>

#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "game/avatar/dress/dress_ui_doll.h"
#include "game/core/debug_util.h"

namespace avatar {

static bool IsSuitRow(const TableDressShopConfig& row) { return row.shopType == int(ShopType::Suit); }

template <class Cell>
static Ref<Cell> NewDressCell(TextView templatePath, int id, Ref<Node> parent) {
    Ref<Node> node = CreateFromTemplate(templatePath, parent);
    node->SetName(ToText(id));
    return node->Add<Cell>();
}

template <class Cells>
static Cells OneOfEachPage(const Map<SubShopType, Cells>& pages) {
    Cells picks;
    for (const auto& [page, cells] : pages)
        if (!cells.empty()) picks.push_back(cells[SharedRandom().IntBelow(0, cells.size())]);
    return picks;
}

// The doll is held by reference and must outlive the context. An empty filter is replaced by
// DefaultFilter, so BuildPage can call it without a test.
DressUIContext::DressUIContext(Ref<Role> role, const DressUIDoll& doll, Filter filter)
    : role(role), doll(doll), filter(filter ? filter : DefaultFilter), storeRoom(Node::Create("DressCells")) {
    storeRoom->SetActive(false);
}

DressUIContext::~DressUIContext() {
    // Cells may have been given other parents by now, so destroying the store room alone could
    // leave some behind.
    for (const auto& [id, item] : items)
        if (item) item->node->Destroy();
    for (const auto& [id, item] : colorItems)
        if (item) item->node->Destroy();
    if (storeRoom) storeRoom->Destroy();
}

bool DressUIContext::DefaultFilter(const TableDressShopConfig& row, ShopType shop) {
    return shop == ShopType::Suit || row.sell == 1;
}

SubShopType DressUIContext::GetFirstPageId(ShopType shop) {
    List<TableShopSetUpconfig> pages = DollConfigManager::Instance().GetSubShopConfigList(shop);
    return pages.empty() ? SubShopType::None : SubShopType(pages.front().id);
}

// --- pages -----------------------------------------------------------------------------------------------------------

void DressUIContext::ChangeSubShop(SubShopType page) {
    // A fresh context has None here, so asking it for None builds nothing and calls no listener.
    if (std::exchange(subShop, page) == page) return;
    Items cells = pageItems[page] = BuildPage(page);
    ColorItems colors = pageColorItems[page] = ColorsOf(cells);
    // Marks go on before the listeners get the cells, new ones included.
    RefreshMarks();
    onPageChange(page, cells, colors);
}

List<const TableDressShopConfig*> DressUIContext::RowsOf(SubShopType page) const {
    List<const TableDressShopConfig*> rows = DollConfigManager::Instance().GetSubShopConfigList(page);
    // Tested before the rows are narrowed below, so a page whose rows are all for another gender
    // stays unlogged.
    if (rows.empty()) DebugUtil::LogError("page dress null or less than 0");
    rows.RemoveIf([&](const TableDressShopConfig* row) {
        return row->gender != role->gender() || row->shopType < int(ShopType::Suit) ||
               row->shopType > int(ShopType::Body);
    });
    return rows;
}

bool DressUIContext::IsOwned(const TableDressShopConfig& row) const {
    if (!IsSuitRow(row)) return doll.OwnedParts({row.id});
    const TableSetConfig* suit = DollConfigManager::Instance().GetSuitConfig(role->gender(), row.id);
    return suit && doll.OwnedParts(suit->element);
}

DressUIContext::Items DressUIContext::BuildPage(SubShopType page) {
    List<const TableDressShopConfig*> rows = RowsOf(page);
    rows.RemoveIf([&](const TableDressShopConfig* row) {
        // Outside the shop of suits an owned item stays, whatever the filter says: with
        // DefaultFilter a row with sell 0 is dropped in the Dress shop until the role owns it.
        if (IsOwned(*row) && shopType != ShopType::Suit) return false;
        return !filter(*row, shopType) || (row->DressOfSet == 1 && row->diamond > 0 && !IsOwned(*row));
    });
    // Pairs compare ownership first: an owned item of weight 5 comes before an unowned one of
    // weight 90, and after an owned one of 20. Equal pairs keep the table's order.
    std::ranges::stable_sort(rows, std::greater(), [&](auto* row) { return std::pair(IsOwned(*row), row->weights); });
    Items cells;
    for (const TableDressShopConfig* row : rows)
        if (Ref<DressShopItem> cell = ItemOf(*row)) cells.push_back(cell);
    return cells;
}

Ref<DressShopItem> DressUIContext::ItemOf(const TableDressShopConfig& row) {
    if (items.contains(row.id)) return items.at(row.id);
    const DollConfigManager& tables = DollConfigManager::Instance();
    if (!IsSuitRow(row)) {
        const TableBodySlotConfig* part = tables.GetPartConfig(row.id);
        // Nothing is cached for a failure, so the row is tried and logged again at the next build
        // of its page.
        if (!part) {
            DebugUtil::LogError("DressPart part config null, item id:{0}", row.id);
            return nullptr;
        }
        auto cell = NewDressCell<DressNormalCell>(DressUINormalCellView::TemplatePath, row.id, storeRoom);
        cell->Init(row, *part);
        return items[row.id] = cell;
    }
    const TableSetConfig* suit = tables.GetSuitConfig(role->gender(), row.id);
    if (!suit) {
        DebugUtil::LogWarning("GenInPageItems set config null... gender:{0}, id:{1}", role->gender(), row.id);
        return nullptr;
    }
    auto cell = NewDressCell<DressSuitCell>(DressUISuitCellView::TemplatePath, row.id, storeRoom);
    cell->Init(row, *suit, *role);
    return items[row.id] = cell;
}

DressUIContext::ColorItems DressUIContext::ColorsOf(const Items& page) {
    const DollConfigManager& tables = DollConfigManager::Instance();
    // The first cell alone decides the colours for the whole page.
    const TableBodySlotConfig* part = page.empty() ? nullptr : tables.GetPartConfig(page.front()->itemId);
    ColorItems cells;
    if (!part || part->colour < 1) return cells;
    for (const TableColourConfig& row : tables.GetColorGroup(role->gender(), part->colour)) {
        Ref<PartColorItem>& cell = colorItems[row.id];
        if (!cell) {
            cell = NewDressCell<PartColorItem>(DressUIChangeColorCellView::TemplatePath, row.id, storeRoom);
            cell->Init(row);
        }
        cells.push_back(cell);
    }
    return cells;
}

void DressUIContext::RefreshMarks() {
    // Covers the cells of all pages made so far, not just the current one. Shown follows the doll
    // and kept follows the record: a part on trial is shown but not kept.
    for (const auto& [id, item] : items) {
        const TableDressShopConfig& row = *DollConfigManager::Instance().GetShopDress(id);
        bool isShown = IsSuitRow(row) ? doll.IsUseSuit(id) : doll.IsUsePart(id);
        bool isKept = IsSuitRow(row) ? doll.IsKeptSuit(id) : role->GetPartByType(item->itemType) == id;
        item->SetMarks(IsOwned(row), isShown, isKept);
    }
    for (const auto& [id, item] : colorItems) item->SetIsUse(role->GetColorIdByType(item->type) == id);
}

DressUIContext::Items DressUIContext::RandPreTypePart() const { return OneOfEachPage(pageItems); }
DressUIContext::ColorItems DressUIContext::RandPreTypeColor() const { return OneOfEachPage(pageColorItems); }

}  // namespace avatar
