// Sells a pack of one booster, or whatever its caller describes, for coins or for a video. The level stands still
// meanwhile, and a pack for money is shown beside it.
//
//     BrenvikBuyPropNoticeController::Open({.Item = undo, .OnBought = use, .ShowRv = true, .AdType = PlayOneBuyProp});
#pragma once

#include "game/second_game/config/game_rows.h"
#include "game/second_game/level/play_one.h"
#include "game/store/buy_prop_notice_controller.h"

namespace second_game {

class BrenvikBuyPropNoticeController : public BuyPropNoticeController {
    COMPONENT(BrenvikBuyPropNoticeController)
public:
    // An offer that is no item: the caller hands it out, in OnBought. Its texts are finished ones.
    struct CustomGoods {
        Text Title{}, Desc{};
        Ref<Sprite> Icon{}, IconOverlay{};
        int Price = 0;
        Text CostReason{}, ShopFrom{};
        Function<bool()> CanBuy{};  // false closes the window
    };
    struct Arg {
        const Brenvik::Item* Item = nullptr;
        Function<void(bool byAd)> OnBought{};
        bool ShowRv = false;
        eAdvertiseRe AdType{};
        std::optional<CustomGoods> Custom{};  // without an item
    };

    static void Open(const Arg& arg);

private:
    struct SeasideParts : View {
        VIEW(SeasideParts, "Prefabs/UI/Tessart/BrenvikBuyPropNotice")
        Bound<Button> video{this, "notice/MiddleGroup/ButtonObject/RvButton"};
        Bound<LocalizeTextMeshUi> videoText{video, "Text"};
        Bound<Image> overlay{this, "notice/MiddleGroup/BuyPropMain/EnergyGroup/Prpo/Overlay"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void Close() override;
    void OnBuyWithDiamondButtonClick() override;

    void ShowItem(const Brenvik::Item& item);
    void ShowGoods(const CustomGoods& goods);
    // 0: not for coins.
    int Price() const;
    bool CloseIfGoodsAreGone();
    bool PayForItem();
    void OnVideoClick();
    void GiveLevelBack();

    SeasideParts parts;
    Arg arg;
    Ref<PlayOne> pausedLevel;
    bool busy = false;  // a video runs, or it has sold and is closing
    bool closing = false;
};

}  // namespace second_game
