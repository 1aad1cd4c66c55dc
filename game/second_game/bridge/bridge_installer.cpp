/*
 * Fills the hooks through which the second game reaches the host: moving between levels and sides,
 * popups, guidance, the player's name and settings. Install runs its steps once, each guarded on
 * its own, and InstallDelivery has a flag of its own because the restaurants may need it first.
 * The hooks keep no state here: when called, they ask the singletons for the current level, lives
 * or name.
 */
#include "game/second_game/bridge/bridge_installer.h"

#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/framework/player_manager.h"
#include "game/second_game/bridge/brenvik_bi_mapper.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/bridge/home_tasks.h"
#include "game/second_game/guidance/brenvik_guide.h"
#include "game/second_game/level/play_one.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/offers/remove_ad_model.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/cross_days_system.h"
#include "game/second_game/views/entry_badge.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/views/notices.h"
#include "game/second_game/windows/delete_account.h"
#include "game/second_game/windows/energy_notice.h"
#include "game/second_game/windows/remove_ad_window.h"
#include "game/second_game/windows/settings.h"
#include "game/services/support/contact_us_controller.h"

namespace second_game {

// One that fails doesn't cost the others their turn.
static void RunSteps(std::initializer_list<void (*)()> steps) {
    for (auto step : steps) Guarded("[Brenvik] a step of the bridge's installation failed", step);
}

void BrenvikBridgeInstaller::Install() {
    // The flag is set before the steps run. One that fails is therefore not tried again by a later
    // Install.
    if (!std::exchange(Instance().installed, true)) {
        // Does nothing if the restaurants have already called it. It comes first, so the reporting
        // and currency hooks are in place before the other steps run.
        InstallDelivery();
        RunSteps({InstallFlow, InstallAds, InstallShopAndItems, InstallNotice, InstallFlyItem,
                  [] { PuzzleHooks::ChargeAbandonedLevelOnce(); }, InstallAvatar, InstallSettings,
                  BrenvikHomeTasks::RegisterUnlockCheckers, [] { CrossDaysSystem::Instance().StartUp(); }});
    }
    // Outside the flag, so each call comes here, the first one after the hooks above were set.
    RunSteps({BrenvikItem::GrantBeginRewardOnce});
}

void BrenvikBridgeInstaller::InstallDelivery() {
    if (std::exchange(Instance().delivers, true)) return;
    RunSteps({BrenvikBiMapper::Install, InstallCurrency, InstallIap, [] { SevenSignSystem::Instance().Initialize(); },
              [] { NewIceBreakSystem::Instance().Initialize(); }});
}

// --- the way ---------------------------------------------------------------------------------------------------------

static void EnterCurrentLevel() { BrenvikEntryModel::EnterLevel(BrenvikEnv::GetCurrentMainLevel()); }

// Unlimited lives pass before the count is looked at. With none left he gets the popup for lives
// and stays where he is.
static void TryEnterLevel() {
    if (BrenvikItem::IsLiveInfinite() || BrenvikItem::GetCurrentLive() > 0) return EnterCurrentLevel();
    DebugUtil::Log("[Brenvik] 体力不足，拉补体力弹窗");
    GamePlayBridge::Instance().PopupRecoverLive();
}

static void RestartGame() {
    constexpr int FailReason = 1;
    // A running level handles its own failure and restart. Without one, the current main level is
    // entered, and lives aren't checked here.
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    level ? level->FailThenRestart(FailReason) : EnterCurrentLevel();
}

static bool IsQv6EntryUnlocked() {
    // Only a player known to be new has to earn the button. An old one, or one without a kind,
    // sees it at once, and so does anyone who has already been in the restaurants.
    return UserKindMemory::Current() != UserKind::New || HomeKindMemory::HasVisited(HomeKind::Qv6) ||
           BrenvikEnv::IsPassedLevel(BrenvikBridgeInstaller::Qv6EntryLevel);
}

static void DecorateQv6Entry(Ref<Node> button) {
    if (Ref<Node> badge = button->Find("GameSwitchBadge"))
        GameSwitchBadge::Setup(badge, GameSwitchBadge::NameKeyQv6);
    else
        DebugUtil::LogError("[Brenvik] the lobby's button to the restaurants has no GameSwitchBadge");
}

static void ShowRemoveAdPopup() {
    // Without a row to sell there is nothing to show, so no window opens.
    if (const Brenvik::Shop* row = Brenvik::RemoveAdModel::GetShopConfig(true)) BrenvikRemoveAdController::Open(*row);
}

void BrenvikBridgeInstaller::InstallFlow() {
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    bridge.GetLevelDifficultMark = [](int level) { return PuzzleHooks::DifficultyMark(level); };
    // Wrapped because BackToBrenvikHome has a parameter with a default, and a function pointer
    // doesn't carry defaults.
    bridge.ExitGame = [] { BrenvikEntryModel::BackToBrenvikHome(); };
    bridge.ExitToQv6 = BrenvikEntryModel::ExitToQv6;
    bridge.IsQv6EntryUnlocked = IsQv6EntryUnlocked;
    bridge.DecorateQv6Entry = DecorateQv6Entry;
    // The way in that checks lives. RestartGame and NextLevelGame below don't use it.
    bridge.EnterLevel = TryEnterLevel;
    bridge.RestartGame = RestartGame;
    bridge.NextLevelGame = EnterCurrentLevel;
    bridge.RemoveAdPopup = ShowRemoveAdPopup;
    bridge.AttachGiftBanner = GiftBannerFactory::Attach;
    bridge.PopupRecoverLive = [] { BrenvikEnergyNoticeController::Open(); };
}

// --- notices and guidance --------------------------------------------------------------------------------------------

void BrenvikBridgeInstaller::InstallNotice() {
    using Action = GamePlayBridge::Action;
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    bridge.ShowFlyNoticePanel = UIBrenvikTips::Show;
    // An empty text counts as a popup already closed: onClosed runs at once, so whoever waits for
    // it goes on.
    bridge.ShowNoticePopupWithCallback = [](const Text& text, Action onClosed) {
        text.IsEmpty() ? onClosed() : BrenvikNoticePopup::ShowMessage(text, {}, {}, onClosed);
    };
    // Goes through the other hook at the time of the call, so replacing that one changes both.
    // Holding the bridge by reference works because it is the singleton, not a local object.
    bridge.ShowNoticePopup = [&bridge](const Text& text) { bridge.ShowNoticePopupWithCallback(text, {}); };
    bridge.ShowConfirmPopup = [](const Text& title, const Text& desc, const Text& confirm, const Text& cancel,
                                 Action onConfirm, Action onCancel, Action onClose) {
        BrenvikNoticePopup::Show({title, desc, confirm, cancel, true, true, onConfirm, onCancel, onClose});
    };
    bridge.HasGuide = [] { return BrenvikGuide::Instance().IsGuiding(); };
    bridge.ShouldHoldGuidance = BrenvikHomeTasks::IsBusy;
}

// --- name and settings -----------------------------------------------------------------------------------------------

void BrenvikBridgeInstaller::InstallAvatar() {
    // Asks for the name at each call, so a rename shows the next time it is read.
    BrenvikAvatar::Instance().GetPlayerNameHandler = [] { return PlayerManager::Instance().PlayerName(); };
    BrenvikAvatar::Instance().RenameHandler = [](TextView typed) {
        constexpr int LongestName = 16;
        // Trimmed before it is measured: blanks alone count as empty, and blanks around a name
        // don't use up its length. Lengths from 1 to 16 are accepted, and the trimmed form is what
        // gets stored. On BadLength the old name stays.
        Text name = Trim(typed);
        if (name.IsEmpty() || name.Length() > LongestName) return BrenvikAvatar::RenameResult::BadLength;
        PlayerManager::Instance().SetPlayerName(name);
        return BrenvikAvatar::RenameResult::Ok;
    };
}

void BrenvikBridgeInstaller::InstallSettings() {
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    bridge.OpenLanguageSetting = [] { BrenvikChooseLanguageController::Open(); };
    bridge.OpenSupport = [] { BrenvikQv6Layer::Open<ContactUsController>("ContactUs/ContactUs"); };
    bridge.OpenDeleteAccount = [] { UIBrenvikDeleteAccount::Open(); };
}

}  // namespace second_game
