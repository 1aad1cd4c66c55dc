// The wheel of a buy-get-spin sale, and the window of its prize. The wheel only shows what has been drawn before.
#pragma once

#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/gem_sales/store_sale_views.h"
#include "game/ui/ui_window.h"

namespace store {

class StoreSaleBuyGetSpinSpinController : public UIWindow {
    COMPONENT(StoreSaleBuyGetSpinSpinController)
public:
    // `callback` grants the prize, when it is claimed.
    static void Open(const SpinTable& spinConfigDic, int rewardId, Function<void()> callback);

private:
    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    // With that row at the pointer, and those after it all round.
    void ResetRewardUI(int firstId);
    void OnClickSpinButton();
    void OnClickClaimButton();

    StoreSaleBuyGetSpinSpinView view;
    SpinTable SpinConfigDic;
    int RewardId = 0;
    int clatter = -1;  // the sound of its turning
    Function<void()> Callback;
};

class StoreSaleBuyGetSpinRewardController : public UIWindow {
    COMPONENT(StoreSaleBuyGetSpinRewardController)
public:
    static void Open(const StoreSaleBuyGetSpinSpinConfig& prize);

private:
    void PrivateAwake() override;

    StoreSaleBuyGetSpinRewardView view;
};

}  // namespace store
