/*
 * Runs the shelf of premium sets and the preview window that takes its place. On opening, the shop
 * reads all sets, hands the table its callbacks, scrolls to the wanted set and reports the day's
 * first visit. The preview keeps a copy of one set; from there the player returns to the shop at
 * that set or places its items. However the preview is closed, OnCloseWindow ends the town's view
 * mode.
 */
#include "game/deco/premium/ui_premium_decoration_controller.h"

#include "engine/assets/template.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/premium/premium_reports.h"
#include "game/deco/premium/ui_premium_decoration_item.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/ui_manager.h"

namespace deco {

using PremiumShop = UIPremiumDecorationController;
using PremiumPreview = UIPremiumDecorationlPreviewBuildingController;

constexpr float PremiumShelfMargin = 60, PremiumSetGap = 30;
constexpr int PremiumSetsInSight = 3;

static void ReportFirstOpeningOfTheDay() {
    DateTime today = Engine::Current().wallClock.Local();
    // Packs year and day into one key: 1 March 2023 is day 60, giving 2023060. Three digits are
    // enough, as a year has at most 366 days.
    int day = today.Year() * 1000 + today.DayOfYear();
    SavedMap<int, bool>& reported = GetStorage<StorageGlobal>().PremiumItem.OpenDic;
    if (reported.Get(day)) return;
    ReportPremiumShopOpened();
    // Earlier days are dropped, so the saved map holds one entry at most after a report.
    reported.Clear();
    reported.Set(day, true);
}

int PremiumShop::UnlockLevel() {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::special_deco_unlock_level);
}

bool PremiumShop::IsOpen() { return CommonUtils::IsLevelBehind(UnlockLevel()); }

bool PremiumShop::HasItemPendingToClaim() {
    return std::ranges::any_of(UIPremiumSpecialItem::All(), &UIPremiumSpecialItem::IsClaimable);
}

void PremiumShop::Open(int itemID) {
    UIManager::OpenWindow<PremiumShop>("UIPremiumDecoration/UIPremiumDecoration", Data{itemID});
}

void PremiumShop::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &PremiumShop::Disappear);
    ResourcesManager& resources = ResourcesManager::Instance();
    cellTemplate = resources.LoadResource<Template>(UIPremiumDecorationItem::TemplatePath);
    comingsoonTemplate = resources.LoadResource<Template>(UIPremiumDecorationCSItem::TemplatePath);
}

void PremiumShop::OnOpenWindow(const UIWindowData& data) {
    // The table's callbacks read specialList, so it has to be filled before the first reload in
    // ShowFirst.
    specialList = UIPremiumSpecialItem::All();
    InitTableView();
    ShowFirst(data.Get<Data>().itemID);
    ReportFirstOpeningOfTheDay();
}

void PremiumShop::InitTableView() {
    tableView = view.shelf->GetOrAdd<TableView>();
    tableView->AppendWidthAdStart = PremiumShelfMargin;
    // One cell more than there are sets: with 4 sets, indices 0 to 3 are sets and 4 is the coming
    // soon card. With no sets that card stands alone at index 0.
    tableView->Init([this](auto&) { return specialList.size() + 1; },
                    [this](auto&, int index) {
                        // The gap is part of the cell's width, so a card 400 wide takes up 430.
                        return (IsComingSoon(index) ? comingsoonTemplate : cellTemplate)->root->Width() + PremiumSetGap;
                    },
                    [this](Internal_TableView& inner, int index) {
                        // A cell is created only when none can be reused. The names given by the
                        // last callback keep the two kinds apart, so a coming soon card is not
                        // handed out where a set's card is expected.
                        Ref<TableViewCell> cell = inner.DequeueReusabelCell(index);
                        return cell ? cell : NewCell(index);
                    },
                    [this](Ref<TableViewCell> cell, int index) {
                        if (!IsComingSoon(index)) cell->node->Get<UIPremiumDecorationItem>()->Init(specialList[index]);
                    },
                    [this](auto&, int index) { return Text(IsComingSoon(index) ? "ComingSoonCell" : "NormalCell"); });
}

Ref<TableViewCell> PremiumShop::NewCell(int index) const {
    if (IsComingSoon(index)) return comingsoonTemplate->Create(tableView->content())->Add<UIPremiumDecorationCSItem>();
    return cellTemplate->Create(tableView->content())->Add<UIPremiumDecorationItem>();
}

// With 0 it looks for the first claimable set, otherwise for a set with that id or containing that
// item.
void PremiumShop::ShowFirst(int itemID) {
    auto found = std::ranges::find_if(specialList, [itemID](const UIPremiumSpecialItem& set) {
        return itemID == 0 ? set.IsClaimable() : set.Id() == itemID || set.IsContainItem(itemID);
    });
    // When nothing matches, the first card is taken.
    int index = found == specialList.end() ? 0 : int(found - specialList.begin());
    // A claimable set is scrolled to from index 1 on, a requested one only from index 3, since the
    // first three are in sight anyway. So index 2 scrolls when itemID is 0, but not when that set
    // was asked for by id.
    if (index >= (itemID == 0 ? 1 : PremiumSetsInSight)) return tableView->ReloadData(TableReloadType::ScrollTo, index);
    tableView->ReloadData(itemID == 0 ? TableReloadType::Start : TableReloadType::Keep);
}

// --- the preview -----------------------------------------------------------------------------------------------------

void PremiumPreview::Open(const UIPremiumSpecialItem& item) {
    UIManager::OpenWindow<PremiumPreview>("UIPremiumDecoration/UIPremiumDecorationlPreviewBuilding", Data{item});
}

void PremiumPreview::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.back, &PremiumPreview::BackToShop);
    BindEvent(view.apply, &PremiumPreview::Apply);
}

void PremiumPreview::OnOpenWindow(const UIWindowData& data) {
    item = data.Get<Data>().item;
    view.apply.node->SetActive(item.IsOwned());
    view.title->SetText(item.HowToGet());
}

void PremiumPreview::OnCloseWindow(bool) {
    // The id list has to be the one the preview was begun with. If the first item is missing there
    // is no node to reach the world through, and nothing is ended.
    if (Ref<DecoItem> first = item.FirstDecoItem()) first->Node->World().ExistFestivalViewMode(item.ItemIdList());
}

bool PremiumPreview::OnBack() {
    // Going back leads to the shop, just as the back button does.
    BackToShop();
    return true;
}

void PremiumPreview::BackToShop() {
    Disappear();
    // Passing the set's id brings the shelf back to the set that was previewed.
    PremiumShop::Open(item.Id());
}

void PremiumPreview::Apply() {
    if (!item.IsOwned()) return;
    // The placing is started here and not awaited, so the window closes without waiting for it.
    DecoManager::Current()->PlaceItems(item.Items());
    Disappear();
}

}  // namespace deco
