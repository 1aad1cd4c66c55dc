// What the launch, the login and the handler of the services' events ask of features that stand above them. Each
// call stands at its place in game/launch/start; a feature enters its function here, or is called there by its name.
#pragma once

#include "engine/base/list.h"
#include "game/core/hook.h"
#include "game/framework/fsm_param_decoration.h"

namespace core {
struct DeepLinkEvent;
}

namespace framework::StartHooks {

// Among the launch's tables: the InitConfigs of FAQConfigManager, VideoRandomBuffConfigManager, DollConfigManager and
// SurnameConfigManager.
inline Hook<void()> InitFAQConfigs;
inline Hook<void()> InitVideoRandomBuffConfigs;
inline Hook<void()> InitDollConfigs;
inline Hook<void()> InitSurnameConfigs;

// IAPManager::Init, with product ids; and the id under which the store knows a product of the second game.
inline Hook<void(const List<Text>& consumable, const List<Text>& lasting, const List<Text>& subscriptions)> InitIAP;
inline Hook<Text(const Text& id, int kind)> ToStoreProductId;
// NewEventModel: asks for the announcements.
inline Hook<void()> GetUpdateInfo;
// AdLogicManager::Init, at the launch's end.
inline Hook<void()> InitAdLogic;

// After the login: CookingFundModel's, for a new player; the Init of LanguageModel and of HourlyBonusModel.
inline Hook<void()> MarkCFNewPlayer;
inline Hook<void()> InitLanguageModel;
// BrenvikEntryModel: chooses between the two games.
inline Hook<void(const FsmParamDecoration& loginParam, bool wasNewInstall)> LaunchRoute;

// FAQModel: answers IsDeletionConfirm and clears it. One who has deleted the account is not told of a second login.
inline Hook<bool()> TakeDeletionConfirm;
// SaleModel: the save has been replaced.
inline Hook<void()> ResetUserGroup;
// The CheckActivityResState of SaleModel, after downloads.
inline Hook<void()> CheckSaleResState;
// DeepLinkModel::OnWorking.
inline Hook<void(const DeepLinkEvent&)> OnDeepLink;

}  // namespace framework::StartHooks
