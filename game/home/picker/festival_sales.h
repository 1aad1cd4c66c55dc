// How a live event hands out its buildings while it runs. It enters that in its enter.cpp:
//
//     FestivalSales::Enter(EActivityType::OPS_EVENT_TYPE_SUMMER_DAY,
//                          {.isOpen = …, .offerOf = …, .coin = SummerDayCoin});
//
// An event that hasn't entered counts as closed: its buildings are sold only to those who have unlocked them in
// advance.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/core/hook.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"
#include "game/ui/bars/res_bar.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace home {

// One of three: a price, a window, or else a refusal.
struct FestivalOffer {
    std::optional<int> price{};  // in the event's coin
    Function<void()> onBought{};

    Function<void()> openWindow{};  // the window that has stepped aside for the picker is closed first

    Text refusal = "UI_event_spring_build_notowned";  // a line, or its key
};

struct FestivalSale {
    Function<bool()> isOpen;
    Function<FestivalOffer(int itemId)> offerOf{};  // none: all are refused
    ResourceId coin = ResourceId::None;
};

class FestivalSales : public Singleton<FestivalSales> {
public:
    static void Enter(EActivityType kind, FestivalSale sale) { Instance().sales[kind] = std::move(sale); }

    // Null while that event is closed.
    static const FestivalSale* OpenSale(EActivityType kind) {
        const FestivalSale* sale = Instance().sales.Find(kind);
        return sale && sale->isOpen() ? sale : nullptr;
    }
    static bool IsCoinOfOpenSale(ResourceId coin) {
        return std::ranges::any_of(Instance().sales,
                                   [&](auto& sale) { return sale.value.coin == coin && sale.value.isOpen(); });
    }

private:
    Map<EActivityType, FestivalSale> sales;
};

// The bar that the picker shows beside the summer day's buildings. Its plus leads to that event's offer.
inline Hook<Ref<ResBar>(Ref<Node> place)> AddSummerCoinBar;

}  // namespace home
