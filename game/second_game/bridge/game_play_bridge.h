// All that the second game wants of its host. The host fills it when the player first comes to this side
// (bridge_installer.h). Until then each does nothing, and answers false or 0.
//
//     GamePlayBridge::Instance().PopupShop(price, "space_relive");
#pragma once

#include "engine/scene/callbacks.h"
#include "game/second_game/config/game_rows.h"
#include "game/second_game/framework/ui_element.h"
#include "game/second_game/offers/gift_banners.h"
#include "game/second_game/services/advertise_model.h"

namespace second_game {

class GamePlayBridge : public Singleton<GamePlayBridge> {
public:
    using Action = Function<void()>;
    using NodeGetter = Function<Ref<Node>()>;

    // --- the way ---
    Function<int(int level)> GetLevelDifficultMark;
    Action ExitGame;   // to the lobby
    Action ExitToQv6;  // to the restaurants
    Function<bool()> IsQv6EntryUnlocked;
    Function<void(Ref<Node> button)> DecorateQv6Entry;
    Action EnterLevel;  // the current one, if he has a life
    Action RestartGame, NextLevelGame;

    // --- windows ---
    Action RemoveAdPopup, PopupRecoverLive;
    Function<void(int needCoin, const Text& from)> PopupShop;
    Function<void(const Brenvik::Item*, Function<void(bool byAd)> onBought, bool showRv, eAdvertiseRe)> PopupBuyItem;
    // True when the item has had its effect, and is to be spent. This host has none to give.
    Function<bool(const Brenvik::Item*, bool isAd)> ApplyItemEffect;
    Function<decltype(GiftBannerFactory::Attach)> AttachGiftBanner;
    // Answers what to tell the player.
    Function<void(Function<void(const Text&)> onResult)> RestorePurchases;
    Action OpenLanguageSetting, OpenSupport, OpenDeleteAccount;

    // --- notices. An empty text shows nothing ---
    Function<void(const Text&)> ShowFlyNoticePanel, ShowNoticePopup;
    Function<void(const Text&, Action onClosed)> ShowNoticePopupWithCallback;
    Function<void(const Text& title, const Text& desc, const Text& confirm, const Text& cancel, Action onConfirm,
                  Action onCancel, Action onClose)>
        ShowConfirmPopup;

    // --- flights. They grant nothing; however one ends, the change is announced and `onFinish` runs once ---
    Function<void(FlyItemPosition, NodeGetter, Action onArrive)> AddFlyTarget;
    Function<void(FlyItemPosition)> RemoveFlyTarget;  // the newest, whoever has added it
    Function<void(Ref<UIElement> host, int itemId, int count, Vec3 from, Action onFinish)> FlyReward;
    Function<void(Ref<UIElement> host, int itemId, int count, Vec3 from, NodeGetter, Action onFinish)> FlyRewardTo;

    // --- ads ---
    Function<bool(eAdvertiseRe)> ShouldShowRv;
    // Answers exactly once, also when the video is refused, skipped or fails.
    Function<void(eAdvertiseRe, Function<void(bool watched, const Text& placement)>)> TryShowRv;
    Action TryShowInterstitial;
    Function<bool()> TryShowFailInterstitial;

    // --- guidance ---
    Function<bool()> HasGuide;
    Function<bool()> ShouldHoldGuidance;  // the lobby's popups go first
};

}  // namespace second_game
