/*
 * Keeps the list of unclaimed mails and carries out claims. RequestMailList asks the server,
 * OnResponseMailList rebuilds the list from the answer and the states in the save, and ClaimMail
 * sends a claim whose answer grants the rewards. Either way of claiming ends in Settle, which
 * marks the mail in the save, takes it out of the list and then has its window closed. Pointers
 * from GetSystemMail and PopMail lead into the list, so they hold only until it changes.
 */
#include "game/services/mail/mail_model.h"

#include <climits>

#include "engine/scene/engine.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/social_events.h"
#include "game/deco/deco_hooks.h"
#include "game/framework/rewards.h"
#include "game/guide/guide_sub_system.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/server_texts.h"
#include "game/services/server_trouble.h"
#include "game/services/story_sub_system.h"

namespace services {

namespace {

constexpr int MailListed = 0, MailClaimed = 1;
// The test is a strict "greater than", so 1052 is the first level with announcements.
constexpr int LastLevelWithoutAnnouncements = 1051;

SavedMap<Text, int>& MailStates() { return GetStorage<StorageGlobal>().Mail.MailState; }

// A translation comes first, then the mail's own words; a mail with neither gets empty ones.
net::Mail::MailInfo WordsOf(const net::Mail& mail) {
    if (const auto* translated = InPlayersLanguage(mail.localeMailInfos)) return *translated;
    return mail.mailInfo ? *mail.mailInfo : net::Mail::MailInfo();
}

bool MayAnnounceMail() {
    return ClientMgr::Instance().MainMaxLevel() > LastLevelWithoutAnnouncements && !DecoHooks::IsWorldGuideRunning() &&
           !GuideSubSystem::Instance().IsShowingGuide() && !StorySubSystem::Instance().IsShowing();
}

}  // namespace

Text MailModel::GetSystemMailTitle(const SystemMail& mail) { return WordsOf(mail.Mail).title; }

Text MailModel::GetSystemMailMessage(const SystemMail& mail) { return WordsOf(mail.Mail).message; }

ResourceId MailModel::ParseRewardId(TextView rewardType) {
    const TableGlobalItem* item = GameConfigManager::Instance().GetResConfigByName(rewardType);
    return item ? ResourceId(item->id) : ResourceId::None;
}

const SystemMail* MailModel::GetSystemMail(TextView mailId) const {
    for (const SystemMail& mail : mails)
        if (mail.Mail.mailId == mailId) return &mail;
    return nullptr;
}

void MailModel::RaiseCount() const { EventDispatcher::Instance().DispatchEvent(RefreshMailEvent(mails.size())); }

// Forgets the claims too, so a claimed mail comes back if the server still lists it.
void MailModel::ResetMail() { MailStates().Clear(); }

// --- the list --------------------------------------------------------------------------------------------------------

void MailModel::Frame() {
    if (CooldownTick > 0) CooldownTick -= Engine::Current().clock.frameTime;
}

void MailModel::RequestMailList() {
    // During the cooldown nothing is sent, but listeners still get the present count.
    if (!IsRequestCooldownGood()) return RaiseCount();
    DebugUtil::Log("Start RequestMailList ");
    APIManager::Instance().Send<CListMail, SListMail>(
        {}, [this](const SListMail& answer) { OnResponseMailList(answer); }, LogFailure("OnRequestMailsError : "));
    // The wait starts with the sending, so a failed request has to sit out the 20 seconds as well.
    EnterCooldown();
}

void MailModel::OnResponseMailList(const SListMail& answer) {
    mails.clear();
    Text announced;
    for (int order = 0; order < answer.mails.size(); ++order) {
        const net::Mail& mail = answer.mails[order];
        if (MailStates().Get(mail.mailId) == MailClaimed) continue;
        // Comes before the rewards are read, so a mail held back for an unknown reward is also in
        // the save as listed.
        MailStates().Set(mail.mailId, MailListed);

        List<UIItemData> rewards;
        // The server's count is unsigned: 3000000000 is capped to 2147483647 instead of turning
        // negative.
        for (const auto& reward : mail.rewards)
            rewards.push_back({ParseRewardId(reward.rewardType), int(std::min<uint32_t>(reward.rewardValue, INT_MAX))});
        if (std::ranges::count(rewards, ResourceId::None, &UIItemData::id) > 0) continue;
        // The order counts skipped mails too: if the first of two is claimed, the second has Order
        // 1 but sits at index 0.
        mails.push_back({mail, order, rewards});
        // The last such mail wins, so one answer raises at most one announcement.
        if (mail.mailType == net::Mail::MailType::Announcement || mail.isPop) announced = mail.mailId;
    }
    DebugUtil::Log("OnResponseMailList success , mails count : {0}", answer.mails.size());
    if (!announced.IsNone() && MayAnnounceMail())
        EventDispatcher::Instance().DispatchEvent(PopAnnouncementEvent(announced));
    RaiseCount();
}

// --- claiming --------------------------------------------------------------------------------------------------------

void MailModel::ClaimMail(const Text& mailId, Function<void()> failed) {
    const SystemMail* mail = GetSystemMail(mailId);
    if (!mail) return;
    // With nothing to grant, the mail is settled here without asking the server.
    if (mail->Rewards.empty()) return Settle(mailId);

    CClaimMail request;
    request.mailId = mailId;
    APIManager::Instance().Send<CClaimMail, SClaimMail>(
        request, [this](const SClaimMail& answer) { OnClaimSystemMailResponse(answer); },
        [failed](ErrorCode code, const Text& text, const auto& answer) {
            LogAndTellOfFailure("OnClaimError : ")(code, text, answer);
            failed();
        });
}

// An answer for a mail that is no longer listed grants nothing, so a repeated answer doesn't pay
// twice.
void MailModel::OnClaimSystemMailResponse(const SClaimMail& answer) {
    const SystemMail* listed = GetSystemMail(answer.mailId);
    if (!listed) return;
    // A copy, since Settle removes the listed one and the rewards are needed afterwards.
    SystemMail mail = *listed;
    Settle(answer.mailId);
    if (mail.Rewards.empty()) return;

    EventDispatcher::Instance().DispatchEvent(FlyRewardsEvent(mail.Rewards));
    Text title = mail.Mail.mailInfo ? mail.Mail.mailInfo->title : Text();
    for (auto [id, count] : mail.Rewards) CommonUtils::AddReward(id, count, {ItemChangeReason::Mail, title}, false);
}

void MailModel::Settle(const Text& mailId) {
    // The mail leaves the list before CloseMail goes out, so whoever hears it finds the list up to
    // date.
    RefreshMailState(mailId);
    EventDispatcher::Instance().DispatchEvent(EventEnum::CloseMail);
}

void MailModel::RefreshMailState(const Text& mailId) {
    if (MailStates().contains(mailId)) MailStates().Set(mailId, MailClaimed);
    // The mails lie in a row, so the distance from the first one is the index.
    if (const SystemMail* mail = GetSystemMail(mailId)) mails.RemoveAt(int(mail - &mails.front()));
    RaiseCount();
}

}  // namespace services
