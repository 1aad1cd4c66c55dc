// What the player owns inside the merge game, apart from his purse: diamonds, stars, experience, energy. Any number
// that is no ResourceType is an item of the board, and is given into the queue of rewards.
#pragma once

#include "engine/base/enum.h"
#include "game/core/sub_system.h"
#include "game/core/utils/utils.h"

namespace merge {

// So many of a resource or of an item.
struct ResData {
    int id = 0, count = 0;

    // From "102,50". What can't be read is logged, and is 0.
    static ResData Parse(const Text& text);
    // With ";" between them; none for an empty text.
    static List<ResData> ParseList(const Text& text);
    // With groups of thousands.
    static Text GetValueTextFormat(ResData amount) { return core::Utils::FormatNumber(amount.count); }

    bool operator==(const ResData&) const = default;
};

// Coins are not kept: they read 0. Infinity_Energy is given in seconds, and reads in milliseconds.
ENUM(ResourceType, None = -1, Buy5Card = 1, CancelOption, WildCard, FreeTicket, GoldenTicket, Coin, Star, Dollar,
     Add3Card, Diamond = 102, DecoCoin, Exp, Energy = 201, Infinity_Energy, NoAds = 301, Add2HandCard = 1007,
     Add5HandCard, PassCardRewardPro1, PassCardRewardPro2, PassCardRewardPro3, EnterPassDownExpend, AllNormalToGoldCard,
     ComboContinue)

enum class ResourceSubType { Small, Big, Reward };

class MergeUserData : public GlobalSystem<MergeUserData> {
public:
    static bool IsResource(int resourceId);
    // The cards, which can be read and spent but are never given.
    static bool IsJT7Resource(int resourceId);

    static int GetRes(ResourceType type);
    static int GetTotalDecoCoin();
    static bool CanAford(ResourceType type, int count) { return GetRes(type) >= count; }
    static bool CanAford(const List<ResData>& costList);
    // Never below 0. The two kinds of energy are added, not stored.
    static void SetRes(ResourceType type, int count);
    // With `isEvent` the main window hears of a new item.
    static void AddRes(ResData amount, bool isEvent = true);
    static void AddRes(const List<ResData>& amounts);
    // Ask CanAford first.
    static void CosumeRes(ResourceType type, int count);
    static void CosumeRes(const List<ResData>& costList);

    static Text GetCurrencyKey(ResourceType type) { return Format("currency_{0}", int(type)); }
    static Text GetResourceName(ResourceType type);
    static Text GetResourceDesc(ResourceType type);
    // None without a row in the merge game's table of resources.
    static Text GetResourceIconName(int resourceId, ResourceSubType subType);
    static Ref<Sprite> GetResourceIcon(int resourceId, ResourceSubType subType);
    static Ref<Sprite> GetResourceIcon(TextView fileName);
};

}  // namespace merge
