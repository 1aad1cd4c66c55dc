/*
 * Sums up the item changes found in queued analytics events, and in Audit compares the sums with
 * the resources in the save. EndFrame keeps the sums of the last two frame ends, so that a change
 * which never reached the disk can be taken back.
 */
#include "game/launch/campaign/ledger.h"

#include "game/analytics/bi_manager.h"
#include "game/analytics/reported_items.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/qv6_bi.h"

namespace launch {

void Ledger::Listen() {
    EventQueued.Enter([this](const BiEvent& event) {
        Maybe<BiEventQV6> report = event.payloadType == "BiEventQV6" ? Decode<BiEventQV6>(event.payload) : nullptr;
        const auto* change = report ? report->payload.As<BiEventQV6::ItemChange>() : nullptr;
        for (size_t i = 0; change && i < sums.size(); ++i)
            if (change->item == ConvertResourceIdToBiItem(Currencies[i])) sums[i] += change->amount;
    });
}

bool Ledger::EndFrame() {
    // From a death until the audit the snapshots stay frozen, since the audit may have to go back
    // to them.
    if (mayLackTheLatest) return false;
    aFrameBefore = std::exchange(atFrameEnd, sums);
    return atFrameEnd != aFrameBefore;
}

void Ledger::AccountDeleted() {
    // With 500 in aFrameBefore and 520 now, 20 remain as the new player's start.
    for (size_t i = 0; i < sums.size(); ++i) sums[i] -= aFrameBefore[i];
    atFrameEnd = aFrameBefore = {};
}

// A change is on the disk at the end of the frame after its own, at the latest.
List<Text> Ledger::Audit() {
    Sums owned;
    for (size_t i = 0; i < owned.size(); ++i) owned[i] = UserDataMoudule::GetRes(Currencies[i]);
    // Only when all currencies match the older snapshot does it step back to it.
    if (std::exchange(mayLackTheLatest, false) && owned == aFrameBefore) sums = atFrameEnd = aFrameBefore;

    List<Text> faults;
    for (size_t i = 0; i < owned.size(); ++i)
        if (owned[i] != sums[i])
            faults.push_back(Format("Of {0} the player owns {1}, but the reported changes add up to {2}",
                                    NameOf(Currencies[i]), owned[i], sums[i]));
    return faults;
}

}  // namespace launch
