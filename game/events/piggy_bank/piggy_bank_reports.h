// What analytics are told of both piggy banks.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/piggy_bank/piggy_bank_model.h"

namespace events::piggy_bank {

// The count is read as it stands, so the caller raises it first. The piggy is the one that the
// record names at that moment.
inline void ReportCount(PiggyBank& bank, CommonOpsEventAction action, int count) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::PiggyBank, action, bank.ActivityId,
                               {ToText(*bank.GetStorageActivityData().PiggyId), ToText(count)});
}
inline void ReportFull(PiggyBank& bank) {
    ReportCount(bank, CommonOpsEventAction::Finish, bank.GetStorageActivityData().FullCount);
}
// RereshPiggy calls this between raising RewardCount and the break, so the id is still that of the
// piggy being broken.
inline void ReportBroken(PiggyBank& bank) {
    ReportCount(bank, CommonOpsEventAction::Reward, bank.GetStorageActivityData().RewardCount);
}

// Tells how the window came to open, by the name of the source, and not which piggy it shows.
inline void ReportOpened(PiggyBank& bank, PiggyBankSource source) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::PiggyBank, CommonOpsEventAction::ShowEntry, bank.ActivityId,
                               {NameOf(source)});
}

// Sends the present piggy, or 0 where the config has none, with the number broken so far.
inline void ReportOfPiggy(PiggyBank& bank, OpsEventAction action) {
    const PiggyBankActivityConfig* piggy = bank.GetPiggyBankActivityConfig();
    BiUtil::SendOpsEvent(OpsEventType::PiggyBank, action, bank.ActivityId, ToText(piggy ? piggy->PiggyId : 0),
                         ToText(bank.GetPiggyBankLevelState()));
}
inline void ReportDrop(PiggyBank& bank) { ReportOfPiggy(bank, OpsEventAction::PopReward); }
// Sent for free and paid piggies alike, at the tap. It tells of the wish to break one, not of a
// break or a payment.
inline void ReportBreakTapped(PiggyBank& bank) { ReportOfPiggy(bank, OpsEventAction::ClaimReward); }
inline void ReportPlayTapped(PiggyBank& bank) { ReportOfPiggy(bank, OpsEventAction::Play); }

inline void ReportIconShown(PiggyBank& bank) {
    BiUtil::SendOpsEvent(OpsEventType::PiggyBank, OpsEventAction::ShowIcon, bank.ActivityId, "lobby");
}
inline void ReportHelpOpened(PiggyBank& bank) {
    BiUtil::SendOpsEvent(OpsEventType::PiggyBank, OpsEventAction::PopHelp, bank.ActivityId);
}

}  // namespace events::piggy_bank
