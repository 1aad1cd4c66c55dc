// A store in which no money moves. It sells the rows of the shop at their prices in dollars, and signs its receipts for
// the local server. A purchase is on the disk before it is delivered, and comes at every start until it is confirmed.
#pragma once

#include "engine/outside/store.h"
#include "game/net/wire/signer.h"
#include "stand_ins/room.h"

namespace stand_ins {

class DemoStore : public PlatformStore {
public:
    static constexpr float LateSeconds = 20;  // after "Deliver later"

    explicit DemoStore(const Signer& signer) : signer(signer) {}

private:
    void Connect(const List<StoreProduct>& wanted) override;
    void BeginPurchase(const StoreProduct& product) override;
    void Settle(const StoreProduct& product) override;
    Task<> AskPlayer(StoreProduct product);
    void Deliver(const PaidProduct& paid);

    const Signer& signer;
};

}  // namespace stand_ins
