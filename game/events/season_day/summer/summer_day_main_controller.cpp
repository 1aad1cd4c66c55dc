/*
 * Runs the two pages of the summer day's window. PrivateAwake builds both once: an item for a
 * level with a place, a card for a building, a point for a box. Later calls repaint them from
 * SummerDay(), which holds the state. Opening shows the map first, as that stores the level in
 * play, and then turns to the shop if it was asked for. A tap on a level leads to its start
 * window, a tap on a building for sale leads to the town, and the shop is repainted when the
 * window shows again.
 */
#include "game/events/season_day/summer/summer_day_main_controller.h"

#include "engine/ui/pointer.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/events/season_day/level/start_windows.h"
#include "game/events/season_day/summer/summer_day_coins.h"
#include "game/events/season_day/summer/summer_day_notices.h"
#include "game/events/shared/event_button.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/ui/popup_manager.h"
#include "game/ui/scroll_utils.h"

namespace events::season_day {

constexpr int SummerArea = 102;

void SummerDayMainController::Open(bool isForce, PageType pageType) {
    if (isForce || SummerDay().IsActivityOpened())
        OfSummer.Open<SummerDayMainController>("Main", SummerDayMainData{pageType});
}

void SummerDayMainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.help, [this] { OfSummer.Open<SummerDayHelpController>("Help")->PushCacheUI(this); });
    BuildMap();
    BuildShop();
    // A change of page turns one toggle on and the other off; the sound goes with the one turned
    // on, so that it plays once.
    auto click = [](bool isOn) {
        if (isOn) AudioLogicManager::Instance().PlaySound("sfx_ui_common_clickbutton");
    };
    view.mapToggle->changed.Add(this, [this, click](bool isOn) {
        ShowMap(isOn);
        click(isOn);
    });
    view.shopToggle->changed.Add(this, [this, click](bool isOn) {
        ShowShop(isOn);
        GuideSubSystem::Instance().FinishCurrent(GuideTargetType::SummerDayShop);
        click(isOn);
    });
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::SummerDayShop, view.shopToggle.node);
    CountDown(SummerDay(), view.timer);
}

void SummerDayMainController::OnOpenWindow(const UIWindowData& data) {
    SummerDay().ReportOpened();
    // Also for the shop, whose locks go by the level that the map has shown.
    ShowMap(true);
    ShowShop(false);
    // Goes through the toggle and its listener, not straight to ShowShop, so that the tab and the
    // page agree.
    if (data.Get<SummerDayMainData>().page == PageType::Shop) view.shopToggle->SetOn(true);
}

void SummerDayMainController::ReShow() {
    EventWindow::ReShow();
    // Buildings may have been obtained while the window was away. A hidden shop can wait, since
    // ShowShop refreshes it when the player turns to it.
    if (view.shop->IsActive()) RefreshShop();
}

bool SummerDayMainController::OnBack() {
    if (TouchLock::IsHeld()) return true;  // a box's reward has yet to be seen
    PopupManager::Instance().FinishCurrentStage(false);
    Close();
    return true;
}

Ref<Node> SummerDayMainController::GetResTransform(ResourceId resourceId) {
    if (resourceId == ResourceId::SummerDayTicket) return tickets->Icon()->node;
    return resourceId == ResourceId::SummerDayCoin ? coins->Icon()->node : nullptr;
}

// --- the beach -------------------------------------------------------------------------------------------------------

// Levels for which it has no place are left out.
void SummerDayMainController::BuildMap() {
    tickets = view.tickets->Add<TicketResBar>();
    // With 12 places and 10 levels, the places 10 and 11 are hidden and get no item. So levelItems
    // is as long as the shorter of the two, and its index is also that of the level.
    int levels = SummerDay().GetAllSummerDayLevelModels().size();
    for (int index = 0; index < view.places->ChildCount(); ++index) {
        view.places->Child(index)->SetActive(index < levels);
        if (index >= levels) continue;
        LevelItemView& item = *levelItems.emplace_back(std::make_unique<LevelItemView>());
        item.Bind(view.places->Child(index));
        item.number->text = ToText(index + 1);
        BindEvent(item.button, [this, index] { OnLevelTapped(index); }, false);
    }
}

void SummerDayMainController::ShowMap(bool isShown) {
    using enum SummerDayLevelState;
    view.map->SetActive(isShown);
    if (!isShown) return;
    List<SummerDayLevelModel> levels = SummerDay().GetAllSummerDayLevelModels();
    // Asked for only when all levels are won, because NotFullStarLevelNumber sees just the levels
    // that have a grade. -1 stands for none.
    int toImprove = SummerDay().IsPassedAllLevels() ? SummerDay().NotFullStarLevelNumber() : -1;
    Ref<Node> middle;
    for (int index = 0; index < int(levelItems.size()); ++index) {
        const LevelItemView& item = *levelItems[index];
        SummerDayLevelState state = levels[index].State;
        // Locked and Ongoing are the states of a level without a grade; the others are the grades
        // themselves.
        bool isWon = state != Locked && state != Ongoing;
        item.locked->SetActive(state == Locked);
        item.ongoing->SetActive(state == Ongoing);
        item.won->SetActive(isWon);
        item.stars->SetActive(isWon);
        // The state's number is the index of the last star lit: a state of 1 lights the children 0
        // and 1, so two stars. For a level not yet won the whole row is hidden, whatever the loop
        // sets.
        for (int star = 0; star < item.stars->ChildCount(); ++star)
            item.stars->Child(star)->Find("Won")->SetActive(star <= int(state));
        // Stored counting from 1. Once all levels are won none is ongoing, and the stored level
        // stays as it was.
        if (state == Ongoing) SummerDay().SetCurrentMapLevel(index + 1);
        if (state == Ongoing || levels[index].LevelModel->FirstLevelId == toImprove) middle = item.Root();
    }
    // Centres the level in play, or else one that can still gain stars, or else the last. Without
    // items there is no last one to take, hence the check.
    if (!levelItems.empty())
        CommonUtils::HorizontallyAlign(view.beach, middle ? middle : levelItems.back()->Root(), 0.5f);
}

void SummerDayMainController::OnLevelTapped(int index) {
    // Read anew at the tap, not kept from when the map was drawn. The ongoing level and those won
    // with fewer stars can be played; the other two states end in a notice.
    SummerDayLevelModel level = SummerDay().GetAllSummerDayLevelModels()[index];
    if (level.State == SummerDayLevelState::Locked)
        return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_event_summer_level_lock", node);
    if (level.State == SummerDayLevelState::Star3)
        return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_event_summer_level_finish", node);
    SummerDayStartUIController::Open(level.LevelModel.Get());
}

// --- the shop --------------------------------------------------------------------------------------------------------

static RewardPoint::Box SummerBox(int id) {
    const SummerDayRewardConfig& row = SummerDayActivityModel::GetRewardConfig(id);
    List<UIItemData> items = SummerDayActivityModel::GetRewardItemList(id);
    // Has to come before the box is filled: it cuts the building off the end of items, so that the
    // building reaches the point by its id and not as one more item.
    int buildingId = SummerDayActivityModel::TakeBuildingOut(row, items);
    // CanClaimReward turns false once the box is claimed, so isClaimed and isReached are never
    // both true, and both are needed to tell a claimed box from one still out of reach.
    return {.needed = row.NeedProgress,
            .isClaimed = SummerDay().IsClaimedReward(id),
            .isReached = SummerDay().CanClaimReward(id),
            .closed = SummerDayActivityModel::BoxSprite(row, false),
            .open = SummerDayActivityModel::BoxSprite(row, true),
            .items = items,
            .buildingId = buildingId,
            .source = RewardSource::Other};
}

void SummerDayMainController::BuildShop() {
    coins = view.coins->Add<SummerDayCoinNumber>();
    coins->Init(RewardSource::SummerDayMainController);
    BindEvent(view.preview, &SummerDayMainController::OnPreview, false);
    List<int> needs;
    for (const SummerDayRewardConfig& box : SummerDayConfigManager::Instance().RewardConfigs)
        needs.push_back(box.NeedProgress);
    // Gets the same maximum by which RefreshShop divides, so that the points and the filled part
    // of the line share one scale.
    points = PlaceRewardPoints(view.line, needs, SummerDayActivityModel::ShopMaxLevel());
    // Ids count from 1 in table order, so points[0] is box 1. The point is given functions, not
    // values, and can ask for the box's present state.
    for (int id = 1; id <= points.size(); ++id)
        points[id - 1]->Init([id] { return SummerBox(id); }, [id] { return SummerDay().ClaimReward(id); });

    shopRows = SummerDayConfigManager::Instance().ShopConfigs;
    for (int index = 0; index < shopRows.size(); ++index) {
        BuildingCardView& card = *cards.emplace_back(std::make_unique<BuildingCardView>());
        card.Bind(CreateFrom(SummerDay().GetResFolder() + "/SummerDayBuildingItem", view.cards));
        card.Root()->SetName(Format("Building{0}", index + 1));
        card.price->text = Utils::FormatNumber(shopRows[index].ClaimCost);
        card.condition->text = LocalizationManager::Instance().GetLocalizedStringWithFormat(
            OfSummer.levelTitle, shopRows[index].UnlockLevel);
        BindEvent(card.button, [this, index] { OnBuildingTapped(shopRows[index]); }, false);
        // The guide's key counts from 0 while the node's name counts from 1: Building1 has the key
        // 0.
        GuideSubSystem::Instance().RegisterTarget(GuideTargetType::SummerDayClaimReward, card.Root(), ToText(index));
    }
}

void SummerDayMainController::ShowShop(bool isShown) {
    view.shop->SetActive(isShown);
    if (!isShown) return;
    // Brings up the coin offer at most once, and only if coins can be bought; otherwise it does
    // nothing.
    SummerDay().TryFirstOpen();
    RefreshShop();
}

void SummerDayMainController::RefreshShop() {
    using enum BuildingCardView::State;
    int owned = SummerDayActivityModel::CurrentShopLevel();
    // With 3 buildings owned and a highest need of 8 the slider stands at 0.375. Without boxes the
    // highest need is 0, and max keeps it from being a divisor.
    view.slider->SetValue(float(owned) / std::max(SummerDayActivityModel::ShopMaxLevel(), 1));
    view.owned->text = Utils::FormatNumber(owned);
    for (Ref<RewardPoint> point : points) point->Refresh();
    for (int index = 0; index < shopRows.size(); ++index) {
        const SummerDayShopConfig& row = shopRows[index];
        bool isOwned = SummerDayActivityModel::IsShopBuildingExchanged(row.RewardItemId);
        // The lock is asked first, so it wins over ownership.
        cards[index]->Show(row.RewardItemId, !SummerDay().IsShopBuildingUnlock(row.UnlockLevel) ? Locked
                                             : isOwned                                          ? Owned
                                                                                                : ForSale);
    }
    // While a guide is showing, the shelf can't be scrolled sideways, so the card it points at
    // stays in place.
    view.shelf->horizontal = !GuideSubSystem::Instance().IsShowingGuide();
}

void SummerDayMainController::OnBuildingTapped(const SummerDayShopConfig& row) {
    if (!SummerDay().IsShopBuildingUnlock(row.UnlockLevel))
        return HomeScreen::ShowFloatingNoticeAtScreenCenter(
            LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_event_summer_deco_lock",
                                                                         row.UnlockLevel),
            node);
    if (!SummerDayActivityModel::IsShopBuildingExchanged(row.RewardItemId)) {
        if (Ref home = HomeScreen::Opened()) home->PushCacheUI(this);
        // Takes no coins by itself: it selects the building's place in the town. Until the
        // building is owned, another tap leads there again.
        SummerDayActivityModel::ExchangeShopBuilding(row.RewardItemId);
    }
    // Also reached for a building already owned, so that the guide's step can end there too; a
    // locked one has returned above and leaves the step open.
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::SummerDayClaimReward);
}

void SummerDayMainController::OnPreview() {
    Ref preview = OfSummer.Open<SummerDayPreviewController>("PreviewBuilding");
    // The list holds the buildings from the boxes as well as those of the shop.
    preview->ShowArea(SummerArea, SummerDayActivityModel::BuildingList());
    preview->PushCacheUI(this);
}

}  // namespace events::season_day
