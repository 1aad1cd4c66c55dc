// A payment from its preparation until the server has closed it. The store service keeps one for each product.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace store {

ENUM(PaymentStatus, PREPARED, BEFORE_VERIFIED, VERIFIED, VERIFYFAILED, FULFILLED)

struct UnfulfilledPayment {
    Text PaymentId = "";  // empty for what the platform has delivered without a preparation
    Text ProductId = "";
    Text TransactionId = "";
    PaymentStatus Status = PaymentStatus::PREPARED;
    Text Receipt = "";
    Text UserData = "";    // whatever the buyer needs to know what was sold
    bool pending = false;  // it was delivered while no purchase was running
    bool Granted = false;  // the save has the goods

    bool AwaitsVerification() const {
        return (Status == PaymentStatus::PREPARED || Status == PaymentStatus::BEFORE_VERIFIED) && !Receipt.IsEmpty();
    }
    // The player has paid, and has nothing for it yet.
    bool IsOwed() const { return AwaitsVerification() || (Status == PaymentStatus::VERIFIED && !Granted); }
    // Nothing is left but to tell the server and the platform.
    bool IsSettled() const { return Granted || Status == PaymentStatus::VERIFYFAILED; }
};

}  // namespace store
