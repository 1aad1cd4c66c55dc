// The first pack for money. Which one it is goes by the days since the player first came; once he has bought any, it
// is gone for good.
#pragma once

#include "game/core/singletons.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/ui_element.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

struct NewIceBreakModel {
    // Each stage lasts its days, and the row after the last stage stays.
    struct Stages {
        List<int> days, shopIds;
        bool IsValid() const { return !days.empty() && shopIds.size() == days.size() + 1; }
    };

    static const NewIceBreak* GetCurrentConfig() { return BrenvikEnv::GetNewIceBreakConfig(); }
    static int GetUnlockLevel() { return GetCurrentConfig() ? GetCurrentConfig()->UnlockLevel : 999999999; }
    // Of his test group.
    static Stages GetCurrentOfferLists(const NewIceBreak& row);
    // 0 and null, with an error in the log, when the table is broken.
    static int GetCurrentShopId();
    static const Brenvik::Shop* CurrentShop();
    // Of any group. Also true when there is no offer at all.
    static bool HasPurchased();

    static int TodayPopTimes() { return BrenvikEnv::Save().IceBreakTodayPopTimes; }
    static int64_t NextPopTime() { return BrenvikEnv::Save().IceBreakNextPopMs; }
};

class NewIceBreakSystem : public Singleton<NewIceBreakSystem> {
public:
    using Model = NewIceBreakModel;
    static constexpr TextView TitleTerm = "Brenvik_UI_special_boudle_01";

    void Initialize();
    void Release();

    static bool HasPurchased() { return Model::HasPurchased(); }
    static bool CanShowGate() { return CoreGameModel::IsAnyArriveLv(Model::GetUnlockLevel()) && !HasPurchased(); }
    static bool CanShowBanner() { return !HasPurchased(); }
    // Whether it may come by itself now; and that it does.
    static bool TryPopup();
    static void DoPopup();
    static void TryAddForShopConfig(List<Brenvik::Shop>& shops);

    // `row` is the pack that the player sees: a new day may have changed the current one. A success is told when the
    // rewards have landed.
    static void Pay(const Brenvik::Shop& row, Ref<UIElement> flyHost, Vec3 flyFrom, Function<void(bool)> onDone,
                    const Text& biScene = {});

private:
    void OnCrossDay() { BrenvikEnv::Save().IceBreakTodayPopTimes = 0; }
    void OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event);
    static void OnPurchase(const Brenvik::Shop& shop);
};

inline bool IsIceGift(const Brenvik::Shop* shop) { return shop && shop->GetShopType() == ShopTypeEnum::IceGift; }

}  // namespace second_game
