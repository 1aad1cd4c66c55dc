// The host's window of lives, which here refills them for this game's coins and by its rules for videos.
#pragma once

#include "game/progress/energy_notice_controller.h"
#include "game/second_game/services/advertise_model.h"

namespace second_game {

class BrenvikEnergyNoticeController : public EnergyNoticeController {
    COMPONENT(BrenvikEnergyNoticeController)
public:
    static constexpr eAdvertiseRe AdType = eAdvertiseRe::BuyLive;

    static void Open();
    // Of all that are missing, however many. 0: they are not for sale.
    static int Price();

private:
    void PrivateAwake() override;
    Text EnergyPriceText() const override { return ToText(Price()); }
    bool CanShowVideo() const override;
    void BindRvMonitor(Ref<Node>) override {}
    void OnRVButtonClick() override;
    void OnBuyWithDiamondButtonClick() override;
    void TryPopPromotionOnClose() override {}

    bool busy = false;  // a video runs
};

}  // namespace second_game
