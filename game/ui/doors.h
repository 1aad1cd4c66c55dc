// What is opened from rooms below its own: `Doors::LevelWindow(mapId);`. Who stands above it calls it by its name.
#pragma once

#include "game/core/hook.h"

namespace net {
enum class MonetizationIAPEventPlacement;
}

namespace ui {

enum class OpenStoreSource {
    Lobby,
    Level,
    Upgrade,
    LackCrystal,
    ResBar,
    SpringShop,
    SummerShop,
    BattlePass,
    Halloween
};
// Which of the shop's cells light up.
enum class ItemEffectType { None, Diamond, RedDiamond, BattlePassEventCoin };

struct StoreVisit {
    MonetizationIAPEventPlacement placement{};
    Text data1;  // none: analytics are told nothing of the opening
    OpenStoreSource Source = OpenStoreSource::Lobby;
    ItemEffectType lit = ItemEffectType::None;
    Text purchaseData1{};  // what analytics are told with a purchase
};

enum class FriendsTab { Friend = 1, Gift };

namespace Doors {

// Grants and shows the present for a first binding, if one is still owed; true when it did.
inline Hook<bool(bool firstFacebook, bool firstApple)> FirstBindReward;

// Closes the notice that gems are lacking, if it is open.
inline Hook<void()> CloseLackOfGems;

inline Hook<void(int themeId)> FoodModels;

// `entrance` tells analytics where the player came from.
inline Hook<void(FriendsTab, TextView entrance)> Friends;

// Of that restaurant; of the newest for -1.
inline Hook<void(int mapId)> LevelWindow;

// At that item.
inline Hook<void(int itemId)> PremiumShop;

inline Hook<void()> Rating;

// `position` tells analytics where the player was asked.
inline Hook<void(TextView position)> SocialLogin;
// The window that asks for that login before friends and gifts; `entrance` is for analytics too.
inline Hook<void(TextView entrance)> SocialLoginFirst;

inline Hook<void(const StoreVisit&)> Store;

}  // namespace Doors

}  // namespace ui
