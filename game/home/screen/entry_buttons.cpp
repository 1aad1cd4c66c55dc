/*
 * Binds a fixed table of home screen buttons to their nodes and shows, locks, counts and opens
 * each by what HomeButtons says of its feature. Created fills parts from the table, and everything
 * after it looks buttons up there, so binding has to come first. Refresh() asks the features anew,
 * whereas announced buttons are switched by events or by Announce. A tap asks the feature once
 * more before it opens anything.
 */
#include "game/home/screen/entry_buttons.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/social_events.h"
#include "game/deco/deco_manager.h"
#include "game/framework/player_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/screen/level_number.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/common_windows.h"
#include "game/ui/home_screen.h"

namespace home {

// WhenEntered follows HomeButtons::IsEntered and WhileOpen follows CanOpen. OrLocked is visible
// like WhenEntered, but puts a lock in the button's place while the feature can't open.
// WhenAnnounced starts hidden and changes through Announce alone.
enum class ButtonShowing { Always, WhenEntered, WhileOpen, OrLocked, WhenAnnounced };

// Paths but the first begin at the group, which is what comes and goes.
struct EntryButtonPlace {
    HomeButton id;
    ButtonShowing showing;
    const char *group, *button;
    bool clicks = true;
    const char* badge = nullptr;  // with the count in its child "Text", if it has one
    const char* timeLeft = nullptr;
    const char* closedLog = nullptr;  // for a tap that finds the feature closed
};

namespace {

constexpr bool Clicks = true, Silent = false;

// Macros rather than constants, because the table joins them to the next literal at compile time;
// they are undefined right after it.
#define TOP_GROUP "UIWorldMainTopGroupStateMain/TopGroup/"
#define FUNCTION_GROUP "RightGroup/FunctionGroup/"
// clang-format off
constexpr EntryButtonPlace EntryButtonPlaces[] = {
    {HomeButton::Mail, ButtonShowing::WhenAnnounced, FUNCTION_GROUP "UIMaiboxButton", "", Silent},
    {HomeButton::DailyBonus, ButtonShowing::WhenAnnounced, FUNCTION_GROUP "UIDailyBounsButton", ""},
    {HomeButton::LikeUs, ButtonShowing::WhenAnnounced, FUNCTION_GROUP "UIFBLikeUsButton", ""},
    {HomeButton::UpdateNotice, ButtonShowing::WhenAnnounced, "MainGroup/UpdateNoticeButton", "Root/ButtonBg"},
    {HomeButton::Dress, ButtonShowing::Always, "UIWorldMainTopGroupStateMain/PersonalGroup", "PersonalBg"},
    {HomeButton::Menu, ButtonShowing::WhenEntered, "RightGroup/MenuButton", "ButtonBg", Silent},
    {HomeButton::DecoDirectory, ButtonShowing::WhenEntered, "MainGroup/DecorationButton", "ButtonBg"},
    {HomeButton::Social, ButtonShowing::WhenEntered, "MainGroup/SocietyButton", "ButtonBg"},
    {HomeButton::Stories, ButtonShowing::OrLocked, "MainGroup/StoryButton", "ButtonBg", Silent, "TaskFinishState"},
    {HomeButton::SpecialCustomers, ButtonShowing::WhenEntered, TOP_GROUP "SpecialCustomerRoot", "SpecialCustomerButton", Clicks,
     "SpecialCustomerButton/BtnImage/Reminder"},
    {HomeButton::RemoveAds, ButtonShowing::WhileOpen, FUNCTION_GROUP "UIRemoveAdsButton", ""},
    {HomeButton::StarterPack, ButtonShowing::WhileOpen, FUNCTION_GROUP "BeginnerBundleRoot", "BeginnerBundleButton"},
    {HomeButton::Welfare, ButtonShowing::WhileOpen, FUNCTION_GROUP "UIWelfareButton", ""},
    {HomeButton::BeginnerHelp, ButtonShowing::WhileOpen, TOP_GROUP "FundRoot", "FundButton", Clicks,
     "FundButton/BtnImage/Reminder", "FundButton/BtnImage/Time/TimeText"},
    {HomeButton::CookingFund, ButtonShowing::WhileOpen, TOP_GROUP "CookingFundRoot", "CookingFundButton", Clicks,
     "CookingFundButton/BtnImage/Reminder", "CookingFundButton/BtnImage/Time/TimeText"},
    {HomeButton::BackReward, ButtonShowing::WhileOpen, TOP_GROUP "ReturnRoot", "ReturnButton", Clicks,
     "ReturnButton/BtnImage/Reminder", "ReturnButton/BtnImage/Time/TimeText"},
    {HomeButton::Map, ButtonShowing::WhileOpen, "MainGroup/MapButton", "ButtonBg", Clicks, nullptr, nullptr, "按钮未开启"},
    {HomeButton::Gachapon, ButtonShowing::OrLocked, "MainGroup/GachaButton", "ButtonBg", Clicks,
     "TaskFinishState", nullptr, "扭蛋机未开启"},
    {HomeButton::Premium, ButtonShowing::OrLocked, "MainGroup/PremiumDecorationButton", "ButtonBg", Clicks,
     "TaskFinishState", nullptr, "按钮未开启"},
};
// clang-format on
#undef TOP_GROUP
#undef FUNCTION_GROUP

// The entry gives a level id, which LevelNumberText turns into the number the player knows before
// it goes into the notice.
void ShowLockedNotice(HomeButton button) {
    int levelId = HomeButtons::EntryOf(button).unlockLevel();
    HomeScreen::ShowFloatingNoticeAtScreenCenter(LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "UI_common_function_locked_tip", LevelNumberText(levelId)));
}

}  // namespace

void EntryButtons::Created() {
    for (const EntryButtonPlace& place : EntryButtonPlaces) Bind(place);
    OnClick(node->Find("RightGroup/StoreButton")->Get<Button>(), this, &EntryButtons::OnStoreClicked, false);
    node->Find("RightGroup/MenuButton/ButtonBg/RedPoint")->SetActive(PlayerManager::Instance().IsHeadRedPontExist());
    // The guide points at the Map button, so this has to follow the loop that binds it. OnTap
    // finishes the same target.
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::ViewAllAreas, parts.at(HomeButton::Map).button);
    Listen();
}

// Parts keeps a pointer to its place, which is sound because the table is static and outlives each
// component. Optional paths that are null leave their nodes null, and Refresh tests for that.
void EntryButtons::Bind(const EntryButtonPlace& place) {
    Ref<Node> group = node->Find(place.group);
    Parts& bound = parts[place.id] = {&place, group, group->Find(place.button)};
    if (place.badge) bound.badge = group->Find(place.badge);
    if (Ref<Node> count = bound.badge ? bound.badge->Find("Text") : nullptr) bound.count = count->Get<Label>();
    if (place.timeLeft) bound.timeLeft = group->Find(place.timeLeft)->Get<Label>();
    // Refresh() passes these over, so without this they would show from the start, before anything
    // has been announced.
    if (place.showing == ButtonShowing::WhenAnnounced) group->SetActive(false);

    HomeButton id = place.id;
    OnClick(bound.button->Get<Button>(), this, [this, id] { OnTap(id); }, place.clicks);
    // Only the OrLocked groups are asked for a "LockState" child. For the others lock stays null,
    // which is how Refresh knows that there is nothing to swap.
    if (place.showing != ButtonShowing::OrLocked) return;
    bound.lock = group->Find("LockState");
    OnClick(bound.lock->Get<Button>(), this, [id] { ShowLockedNotice(id); });
}

void EntryButtons::Listen() {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, [this](const RefreshMailEvent& e) {
        // The count is written directly, since Mail's place has no badge path and Refresh() skips
        // announced buttons. Zero mails hide the button, and each mail event hides like-us too.
        parts.at(HomeButton::Mail).group->Find("BtnImage/Reminder/Text")->Get<Label>()->text = ToText(e.MailCount);
        Announce(HomeButton::Mail, e.MailCount > 0);
        Announce(HomeButton::LikeUs, false);
    });
    bus.AddEventListener(this,
                         [this](const ShowDailyBonusEvent& e) { Announce(HomeButton::DailyBonus, e.ShowDailyBonus); });
    bus.AddEventListener(EventEnum::ClickFBLikeUs, this, [this] { Announce(HomeButton::LikeUs, false); });
    bus.AddEventListener(EventEnum::SelectRestaurantStory, this, [this] { Refresh(parts.at(HomeButton::Stories)); });
    bus.AddEventListener(EventEnum::Role_Head_Icon_Redpoint, this, [this](const BaseEvent& e) {
        // An event without data leaves the red point as it was, because there is no value to read.
        if (!e.datas.empty()) parts.at(HomeButton::Menu).button->Find("RedPoint")->SetActive(e.Data<bool>());
    });
}

// --- what is shown ---------------------------------------------------------------------------------------------------

void EntryButtons::Announce(HomeButton button, bool isShown) {
    parts.at(button).group->SetActive(isShown);
    // Welfare gives way to Mail, so each change of Mail must decide Welfare anew; otherwise both
    // could show, or neither.
    if (button == HomeButton::Mail) Refresh(parts.at(HomeButton::Welfare));
}

void EntryButtons::HideAnnounced() {
    // Going through Announce, rather than hiding the groups directly, lets Welfare come back when
    // Mail goes.
    for (HomeButton button : {HomeButton::Mail, HomeButton::LikeUs, HomeButton::DailyBonus}) Announce(button, false);
}

void EntryButtons::Refresh() {
    for (const auto& [id, shown] : parts)
        if (shown.place->showing != ButtonShowing::WhenAnnounced) Refresh(shown);
}

// Visibility comes first: a hidden group returns early, and its lock, badge and time keep their
// old state until it is shown again.
void EntryButtons::Refresh(const Parts& shown) {
    bool canOpen = HomeButtons::CanOpen(shown.place->id);
    shown.group->SetActive(IsShown(shown, canOpen));
    if (!shown.group->IsActive()) return;
    if (shown.lock) {
        // Lock and button are exact opposites, so one of the two can always be tapped: the lock
        // explains, the button opens.
        shown.lock->SetActive(!canOpen);
        shown.button->SetActive(canOpen);
    }
    HomeEntry entry = HomeButtons::EntryOf(shown.place->id);
    // A locked feature counts as 0 without being asked, which hides its badge. If it can open and
    // its count is 3, the badge shows with "3".
    int count = shown.lock && !canOpen ? 0 : entry.count();
    if (shown.badge) shown.badge->SetActive(count > 0);
    if (shown.count) shown.count->text = ToText(count);
    if (shown.timeLeft) shown.timeLeft->text = entry.timeLeft();
}

bool EntryButtons::IsShown(const Parts& shown, bool canOpen) const {
    const EntryButtonPlace& place = *shown.place;
    // This stands before the general rules, so that Welfare stays hidden beside a visible Mail
    // even while it can open. It reads the live state of Mail's group, hence Announce sets that
    // group before it refreshes Welfare.
    if (place.id == HomeButton::Welfare && parts.at(HomeButton::Mail).group->IsActive()) return false;
    if (place.showing == ButtonShowing::WhileOpen) return canOpen;
    // OrLocked ends here together with WhenEntered and ignores canOpen: the group must stay
    // visible for its lock to be seen.
    return place.showing == ButtonShowing::Always || HomeButtons::IsEntered(place.id);
}

// --- taps ------------------------------------------------------------------------------------------------------------

void EntryButtons::OnTap(HomeButton button) {
    if (!HomeScreen::IsCanCliciked()) return;
    // Asked again at the tap, since the feature may have closed after the last Refresh, for
    // instance when its time ran out. Without a closedLog the tap is dropped silently.
    if (!HomeButtons::CanOpen(button)) {
        if (const char* line = parts.at(button).place->closedLog) DebugUtil::LogError("{0}", line);
        return;
    }
    HomeButtons::EntryOf(button).open();
    // Opening can change what the badge counts, so it is brought up to date at once instead of at
    // the next Refresh().
    if (button == HomeButton::SpecialCustomers) Refresh(parts.at(button));
    if (button == HomeButton::Map) GuideSubSystem::Instance().FinishCurrent(GuideTargetType::ViewAllAreas);
}

void EntryButtons::OnStoreClicked() {
    if (!HomeScreen::IsCanCliciked()) return;
    int nodeId = GameConfigManager::Instance().GlobalConfig.ShopUnlockCondition;
    auto condition = DecoManager::Current()->FindNode(nodeId);
    // An id for which no node is found doesn't bar the store. The locked notice appears only for a
    // node that exists and whose DirtyTest is false.
    if (!condition || condition->DirtyTest())
        return StoreUIController::Open({MonetizationIAPEventPlacement::PlacementLobbyShop},
                                       {{.data1 = "hub", .Source = OpenStoreSource::Lobby}});
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_store_lock"),
         .HasCloseButton = false});
}

}  // namespace home
