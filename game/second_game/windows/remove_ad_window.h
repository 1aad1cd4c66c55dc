// Sells the removal of ads with its coins, on the host's television. A level stands still meanwhile.
#pragma once

#include "game/second_game/config/game_events.h"
#include "game/second_game/config/game_rows.h"
#include "game/second_game/level/play_one.h"
#include "game/store/personal_offers/remove_ad_controller.h"

namespace second_game {

class BrenvikRemoveAdController : public RemoveAdController {
    COMPONENT(BrenvikRemoveAdController)
public:
    // A row of the table itself, not a copy.
    static void Open(const Brenvik::Shop& shop);

private:
    struct BrenvikData {
        const Brenvik::Shop* Shop = nullptr;
    };
    struct OfferParts : View {
        VIEW(OfferParts, "Prefabs/UI/RemoveAds/UIRemoveAds")
        Bound<Node> plain{this, "Root/MainGroup/Item1"}, offer{this, "Root/MainGroup/Item2"};  // the left is unused
        Bound<Node> otherRewards{offer, "RewardGroup"}, flag{offer, "TagGroup"}, stage{offer, "ShawGroup"};
        Bound<Image> coinIcon{stage, "DiamondIcon"};
        Bound<Node> plus{stage, "AddImage"}, bonus{stage, "NumGroup"};
        Bound<Image> bonusIcon{bonus, "Icon"};
        Bound<Label> bonusText{bonus, "Text"}, price{offer, "PriceButton/Text"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void OnPurchase1Click() override {}
    void OnPurchase2Click() override;
    void ShowOtherRewards();
    void ShowPurchase();
    void OnAdsRemoved(const GameEvent::RemoveAdsSuccessEvent&) { Disappear(); }

    OfferParts parts;
    const Brenvik::Shop* shop = nullptr;
    Map<int, Ref<Node>> icons;  // by item
    Ref<PlayOne> pausedLevel;
    bool paying = false;
};

}  // namespace second_game
