// The mails that the server holds for the player and that he has not claimed. The server goes on listing a claimed one;
// the save knows better. Every change raises a RefreshMailEvent.
#pragma once

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"
#include "game/net/messages/mail.h"

namespace services {

struct SystemMail {
    net::Mail Mail;
    int Order = 0;  // in the server's answer
    List<UIItemData> Rewards;
};

class MailModel : public Manager<MailModel> {
    COMPONENT(MailModel)
public:
    static constexpr float RequestCooldown = 20;  // seconds

    float CooldownTick = 0;

    // A mail with a reward that this version doesn't know isn't among them: it waits for one that does.
    const List<SystemMail>& Mails() const { return mails; }
    // Both are null where there is none.
    const SystemMail* GetSystemMail(TextView mailId) const;
    const SystemMail* PopMail() const { return mails.empty() ? nullptr : &mails.front(); }

    bool IsRequestCooldownGood() const { return CooldownTick <= 0; }
    void EnterCooldown() { CooldownTick = RequestCooldown; }
    void RequestMailList();

    // Ends in "CloseMail", or in `failed`.
    void ClaimMail(const Text& mailId, Function<void()> failed = {});
    void RefreshMailState(const Text& mailId);
    void ResetMail();

    static Text GetSystemMailTitle(const SystemMail& mail);
    static Text GetSystemMailMessage(const SystemMail& mail);
    // By an item's name; None for an unknown one.
    static ResourceId ParseRewardId(TextView rewardType);

    void Frame() override;

private:
    void OnResponseMailList(const SListMail& answer);
    void OnClaimSystemMailResponse(const SClaimMail& answer);
    void Settle(const Text& mailId);
    void RaiseCount() const;

    List<SystemMail> mails;
};

}  // namespace services
