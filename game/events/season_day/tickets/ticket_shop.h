// Where tickets are had: free once a day, for videos, for gems and for money. And the bar that counts them.
#pragma once

#include "game/events/season_day/season_names.h"
#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::season_day {

// Of whichever of the two is open; on a <season_day.tickets>. A tap leads to its shop.
class TicketResBar : public ResBar {
    COMPONENT(TicketResBar)
public:
    void HideAdd() override;
    void Created() override;
    void Enabled() override;

private:
    struct BarView : View {
        VIEW(BarView, "season_day/tickets")
        Bound<Button> button{this, ""};
        Bound<Image> icon{this, "BgImage/__Image"};
        Bound<Label> count{this, "BgImage/__QuantityText"};
        Bound<Node> unlimited{this, "BgImage/__UnlimitedImage"};
        Bound<Node> add{this, "BgImage/AddImage"}, reminder{add, "__Reminder"};
    };

    bool TypeTest(ResourceId changed) const override;
    int CurrentCount() const override;
    void Refresh();
    void OnTicketClick();

    BarView view;
    bool leadsToShop = true;
};

class BaseTicketShopController : public EventWindow, public IResBarHost {
public:
    // That of the event that is open, or none.
    static Ref<BaseTicketShopController> Open();
    // Whether the player can pay for a level. If not, the shop opens.
    static bool CheckCanPlay();

    bool OnBack() override;

    ResHostUI HostKind() const override { return names.shopHost; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }
    void FlyFromBegin() override { canClicked = false; }
    void FlyToBegin() override { canClicked = false; }
    void OnNumberAnimationEnd() override { canClicked = true; }

protected:
    explicit BaseTicketShopController(const SeasonNames& names) : names(names) {}

private:
    struct CellView : View {
        VIEW(CellView, "season_day/offer")
        Bound<Node> icon{this, "ContentGroup/IconImage"}, rewards{this, "ContentGroup/Rewards"};
        Bound<Button> claim{this, "StateGroup/ClaimButton"};
        Bound<Label> claimText{claim, "Text"};
        Bound<Node> reminder{claim, "__Reminder"};
        Bound<Node> waiting{this, "StateGroup/CoolDownButton"};
        Bound<Label> waitingText{waiting, "TimerText"};
        Bound<Node> sale{this, "SaleGroup"}, tip{this, "TipGroup"};
        Bound<Label> saleText{sale, "NumberText"};
    };

    void PrivateAwake() override;
    void EverySecond() override { Refresh(); }
    void ShowOffer(const CellView& cell, const ActivityTicketConfig& offer);
    void Refresh();
    void OnClick(int index);
    void WatchVideo(int index);
    void BuyForGems(int index);
    // Counts the claim, and grants what it brings. False where it doesn't count.
    bool Claim(int index, const ItemChangeReasonArgs& reason);

    const SeasonNames& names;
    std::vector<std::unique_ptr<CellView>> cells;  // none unless there is one for each offer
    Ref<ResBar> tickets, gems;
    bool canClicked = true;  // not while a reward flies
};

class SpringDayShopController : public BaseTicketShopController {
    COMPONENT(SpringDayShopController)
public:
    SpringDayShopController() : BaseTicketShopController(OfSpring) {}
};

class SummerDayShopController : public BaseTicketShopController {
    COMPONENT(SummerDayShopController)
public:
    SummerDayShopController() : BaseTicketShopController(OfSummer) {}
};

}  // namespace events::season_day
