// The fund's window: a tab for each restaurant, with its score and its stages side by side.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/cooking_fund/cooking_fund_model.h"
#include "game/events/shared/event_window.h"
#include "game/ui/rewards/reward_card.h"

namespace events::cooking_fund {

// It ends in a slash because both users add a bare name: fund_side_windows.cpp makes
// "Cooking/CookingFund/FundHelp" of it, and enter.cpp sets "Prefabs/UI/" before it.
constexpr TextView FundWindows = "Cooking/CookingFund/";

// One stage, with its golden reward over its free one.
class CookingFundRewardCellController : public Component {
    COMPONENT(CookingFundRewardCellController)
public:
    void Init(int shownMapId, const CFStageRewardsConfig& shownStage);
    void Created() override;

private:
    // It has no prefab of its own. CellView nests it twice, so these paths start from GoldReward
    // or NormalReward, and a path changed here changes for both halves.
    struct PrizeView : View {
        Bound<Button> button{this, ""};
        Bound<RewardCard> card{this, ""};
        Bound<Image> icon{this, "Paper/Icon"};
        Bound<Label> amount{this, "Paper/AmountText"};
        Bound<Node> gift{this, "Paper/GiftReward"};
        Bound<Button> claim{this, "Paper/ClaimButton"};
    };
    struct CellView : View {
        VIEW(CellView, "Prefabs/UI/Cooking/CookingFund/CookingFundRewardCell")
        Nested<PrizeView> gold{this, "GoldReward"}, normal{this, "NormalReward"};
        // Nodes are looked up by these names, so the spelling has to stay that of the prefab.
        Bound<Node> reached{this, "LevelSign/UnlcokState"};
        // The second label starts from the node bound above it, which makes its full path
        // LevelSign/UnlcokState/Text. Members are built in the order of their declaration, so a
        // parent must stand before its children.
        Bound<Label> number{this, "LevelSign/Text"}, reachedNumber{reached, "Text"};
    };

    // The flag means the same as in the model's CanClaim and Claim: true for the golden half,
    // false for the free one.
    const PrizeView& ViewOf(bool isGold) const { return isGold ? *view.gold : *view.normal; }
    void ShowPrize(bool isGold);
    void OnClaim(bool isGold);
    void OnPrizeTapped(bool isGold);

    CellView view;
    int mapId = 0;
    // Held by value, so the cell doesn't depend on how long the row given to Init lives.
    CFStageRewardsConfig stage;
};

// The window holds no score, ticket or claim itself. Those are in the save behind the model, so
// whoever changes them writes there first and then calls RefreshOpened, as the grant of a ticket
// does.
class CookingFundMainUIController : public EventWindow {
    COMPONENT(CookingFundMainUIController)
public:
    static void Open();
    // If it is open.
    static void RefreshOpened();

    void RefreshByMapId(int mapId);
    void ReShow() override;
    void Enabled() override;

private:
    struct OfferView : View {
        VIEW(OfferView, "Prefabs/UI/Cooking/CookingFund/ExpPurchaseCell")
        Bound<LocalizeTextMeshUi> title{this, "TitleText"};
        Bound<Label> amount{this, "AmountText"};
        Bound<Image> icon{this, "Icon"};
        Bound<Button> buy{this, "BuyButton"};
        Bound<Label> price{buy, "Text"};
    };
    // Groups are bound first and their children through them: dish is found at
    // Root/InfoGroup/Scene/Dish. A group that moves in the prefab needs its path changed in one
    // place, but has to stay declared above its children.
    struct FundView : View {
        VIEW(FundView, "Prefabs/UI/Cooking/CookingFund/CookingFundMainUI")
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/InfoButton"};
        Bound<Label> time{this, "Root/Time/TimeText"};
        Bound<Node> tabs{this, "Root/TabGroup"};
        Bound<Node> info{this, "Root/InfoGroup"};
        Bound<Image> dish{info, "Scene/Dish"};
        Bound<Slider> score{info, "ExpSlider"};
        Bound<Label> scoreText{score, "ExpText"}, level{score, "LevelSign/Text"};
        Bound<Image> scoreIcon{score, "Icon"};
        Bound<Button> buyTicket{info, "BuyTicket"}, buyScore{info, "BuyExp"}, full{info, "BuyButtonDisable"};
        Bound<ScrollView> stages{this, "Root/RewardScrollView"};
        Bound<Node> content{stages, "Viewport/Content"};
        // It lies in the scrolled content beside the stages, not in the window's frame, so it
        // moves along with them.
        Bound<Slider> line{content, "UnlockSlider"};
        Bound<Button> goldTicket{this, "Root/Tickets/GoldTicket"};
        Bound<LocalizeTextMeshUi> goldName{goldTicket, "Text"}, normalName{this, "Root/Tickets/NormalTicket/Text"};
        Bound<Node> offers{this, "Root/ExpPurchaseContent"};
        Bound<Node> offerRow{offers, "Offers"};
        Bound<Button> closeOffers{offers, "CloseButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void AddTab(const CFTabConfig& tab);
    void OnTabChosen(int mapId);
    void ShowStages(const CFTabConfig& tab);
    void ScrollToWhatIsNext();
    void ShowOffers();
    void OnBuyScore(int offerIndex);
    // Asking for this text can start the fund, since it goes through IsCanAddBaseScore. Once both
    // periods are over, it turns into the word that the fund has ended.
    void ShowTime() { view.time->text = Fund().GetTotalLastTimeString(); }

    FundView view;
    int CurrentMapId = 0;
    Map<int, Ref<Toggle>> TogglesMap;
    List<Ref<CookingFundRewardCellController>> Cells;
};

// In the dialog that has only its OK.
void TellOfFund(TextView key, const Text& filledIn = "", Function<void()> then = {});
// Whether the fund has ended under its open windows: then the player is told so, and they close. Nothing that it sells
// would be of use any more.
bool TellIfFundIsOver();

}  // namespace events::cooking_fund
