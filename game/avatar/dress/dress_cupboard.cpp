/*
 * Links the tabs to DressUIModel in both directions. A tab switched on runs ChangeShop, which sets
 * the shop and page in the model and then tells the listeners of shopChanged. ShowShopPage goes
 * the other way: it takes a page's cells and colours, sets the tabs to match and puts the cells
 * into their scroll view. It sets the tabs quietly, since otherwise they would call ChangeShop
 * again.
 */
#include "game/avatar/dress/dress_cupboard.h"

#include "game/avatar/dress/dress_ui_model.h"
#include "game/core/debug_util.h"

namespace avatar {

// The cells of other pages stay where they are, hidden.
template <class Cells>
static void ShowOnlyCells(Ref<Node> content, const Cells& cells) {
    // Hiding comes first, so that the cells of this page, shown below, are the only ones left
    // visible.
    for (Ref<Node> child : content->Children()) child->SetActive(false);
    for (const auto& cell : cells) {
        cell->node->SetParent(content, Keep::Nothing);
        // Moving each cell to the end in turn gives them the order of the list.
        cell->node->SetAsLastSibling();
        cell->node->SetActive(true);
    }
    content->SetAnchoredPosition({});
}

void DressCupboard::Created() {
    view.Bind(node);
    using Page = SubShopType;
    constexpr ShopType Dress = ShopType::Dress, Body = ShopType::Body;
    pageTabs = {{view.clothToogle, Dress, Page::Cloth},   {view.pantsToogle, Dress, Page::Pants},
                {view.shoesToogle, Dress, Page::Shoes},   {view.headDecoToogle, Dress, Page::HeadDeco},
                {view.apronToogle, Dress, Page::Apron},   {view.faceDecoToogle, Dress, Page::Deco},
                {view.faceToogle, Body, Page::Face},      {view.eyeToogle, Body, Page::Eye},
                {view.browToogle, Body, Page::Brow},      {view.mouseToogle, Body, Page::Mouse},
                {view.noseToogle, Body, Page::Nose},      {view.beardToogle, Body, Page::Beard},
                {view.hairStyleToogle, Body, Page::Hair}, {view.suitToogle, ShopType::Suit, Page::Suit}};
    List<Tab> all = pageTabs;
    // These two open the first page of a row. They stay out of `pageTabs`, where a page has just
    // one tab, the one that ShowTabsOf looks up.
    all.push_back({view.fittingToogle, Dress, Page::Cloth});
    all.push_back({view.faceToogleLeft, Body, Page::Face});
    for (const Tab& tab : all)
        tab.toggle->changed.Add(this, [this, shop = tab.shop, page = tab.page](bool isOn) {
            // A tab that goes off is ignored, so a switch of tabs changes the shop once.
            if (isOn) ChangeShop(shop, page);
        });
    // Hidden, yet still in `pageTabs`, so that ShowTabsOf can find the suit page.
    view.suitToogle.node->SetActive(false);
}

// The shop is set before its page, and shopChanged comes last, so that listeners find the model
// already turned. While the shop is closed nothing happens.
void DressCupboard::ChangeShop(ShopType shop, SubShopType page) {
    DressUIModel& model = DressUIModel::Instance();
    if (!model.IsShopOpen()) return;
    PlayDressSound();
    model.PlayIdle();
    model.SetShopType(shop);
    model.SetPage(page, shop);
    shopChanged(shop);
}

void DressCupboard::ShowTabsOf(SubShopType page) {
    auto tab = std::ranges::find(pageTabs, page, &Tab::page);
    if (tab == pageTabs.end()) return DebugUtil::LogError("page_id:{0}", NameOf(page));
    // The tab's parent tells which row to show. If it is neither of the two, both rows are hidden.
    Ref<Node> row = tab->toggle->node->Parent();
    view.fittingTabs->SetActive(row == view.fittingTabs);
    view.faceTabs->SetActive(row == view.faceTabs);
    view.suitHeading->SetActive(page == SubShopType::Suit);
    view.hairHeading->SetActive(page == SubShopType::Hair);
    if (row == view.fittingTabs) view.fittingToogle->SetOnQuietly(true);
    if (row == view.faceTabs) view.faceToogleLeft->SetOnQuietly(true);
    tab->toggle->SetOnQuietly(true);
}

void DressCupboard::ShowShopPage(SubShopType page, const DressUIContext::Items& cells,
                                 const DressUIContext::ColorItems& colors) {
    ShowTabsOf(page);
    // The first cell speaks for the whole page, so a page must not mix suits and parts. An empty
    // page uses the view for parts.
    bool areSuits = !cells.empty() && cells.front()->node->Get<DressSuitCell>();
    view.suitCellScrollView->SetActive(areSuits);
    view.normalCellScrollView->SetActive(!areSuits);
    ShowOnlyCells(areSuits ? view.contentSuit : view.contentNormal, cells);
    view.bodyChangeColorGroup->SetActive(!colors.empty());
    ShowOnlyCells(view.contentColor, colors);
}

}  // namespace avatar
