/*
 * Keeps the lists of friends and gifts in step with the server and carries out sending, asking,
 * claiming and replying. A refresh runs in a chain: the friends list arrives, TakeFriends stores
 * it and requests the gifts, and Merge sorts those into the gifts that wait, the friends already
 * sent to and the friends who can still be asked. The actions change these lists only once the
 * server has answered, and then raise events from which the windows redraw.
 */
#include "game/services/friends/fb_model.h"

#include "engine/scene/engine.h"
#include "game/account/account_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/social_events.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/server_trouble.h"
#include "game/ui/common_windows.h"

namespace services {

// Serves both CSendGifts and CAskGifts, which have the same two fields. The gift info is created,
// but nothing in it is filled in here.
template <class Request>
static Request RequestToFriends(const List<Text>& facebookIds) {
    Request request;
    request.giftInfo.Make();
    request.targetFacebookIds = facebookIds;
    return request;
}

static void TellOfGiftLimit(int limit) {
    LocalizationManager& texts = LocalizationManager::Instance();
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = Format("{0} {1} {2}", texts.GetLocalizedString("&key.UI_gift_limit_tips_pre_text"), limit,
                              texts.GetLocalizedString("&key.UI_gift_limit_tips_after_text"))});
}

// Asking has a side effect: the event goes out on each call, whatever the answer. The methods
// below call it just for that after changing fbGifts. A listener of RefreshMailboxVisible that
// called it would raise the event again.
bool FBModel::CheckIsHaveFriendGifts() const {
    EventDispatcher::Instance().DispatchEvent(RefreshMailboxVisible());
    return !fbGifts.empty();
}

bool FBModel::ShouldShowFBBindingIcon() const { return !AccountManager::Instance().HasBindFacebook(); }

void FBModel::AddToSendedList(const Text& facebookId) {
    // Keeps the list free of repeats, as when two claimed gifts come from the same sender.
    if (!fbFriendSendedList.Contains(facebookId)) fbFriendSendedList.push_back(facebookId);
}

// --- refreshing ------------------------------------------------------------------------------------------------------

void FBModel::Frame() {
    // The tick may end a little below zero: 0.01 left and a frame of 0.03 give -0.02, and there it
    // stays. That is why readiness is tested with <= 0.
    if (CooldownTick > 0) CooldownTick -= Engine::Current().clock.frameTime;
}

void FBModel::RequestFacebookFriendsList() {
    if (!IsRequestCooldownGood()) return;
    // The wait starts with the request and not with its answer, so a second call made while the
    // first is still under way is turned away too.
    EnterCooldown();
    FacebookManager::Instance().GetFBFriendInGame([this](const auto& friends) { TakeFriends(friends); });
}

void FBModel::TakeFriends(const List<FacebookFriendInfoModel>& friends) {
    fbFriends.clear();
    for (int order = 0; order < friends.size(); ++order) fbFriends.Add(friends[order].Id, {friends[order], order});
    // The friends must be stored by now, because Merge starts its list of askable friends from
    // their keys.
    RequestGifts();
}

void FBModel::RequestGifts() {
    APIManager::Instance().Send<CListGifts, SListGifts>(
        {}, [this](const SListGifts& answer) { Merge(answer.gifts); }, LogAndTellOfFailure("RequestGifts error "));
}

// Rebuilds three lists from the server's gifts. Each friend begins as askable and is struck off if
// the player asked them today. A gift from someone else is kept only if it is addressed to the
// player and still waits. The player's own gifts of today that aren't asks put their receivers on
// the sent list, and his older ones have no effect.
void FBModel::Merge(const List<Gift>& gifts) {
    fbGifts.clear();
    fbFriendSendedList.clear();
    fbFriendsAskingFor = fbFriends.Keys();

    Text own = AccountManager::Instance().GetFacebookId();
    DebugUtil::Log("Gifts Count is : {0}", gifts.size());
    for (int order = 0; order < gifts.size(); ++order) {
        const Gift& gift = gifts[order];
        // An ask that was already helped still counts as an ask, so that friend can't be asked
        // again today.
        bool isAsk = gift.giftStatus == GiftStatus::Asked || gift.giftStatus == GiftStatus::Helped;
        bool waits = gift.giftStatus == GiftStatus::Sent || gift.giftStatus == GiftStatus::Asked;
        if (gift.senderFacebookId != own) {
            if (gift.receiverFacebookId == own && waits) fbGifts.Add(gift.giftId, {gift, order});
        } else if (gift.isToday && isAsk) {
            fbFriendsAskingFor.Remove(gift.receiverFacebookId);
        } else if (gift.isToday) {
            AddToSendedList(gift.receiverFacebookId);
        }
    }
    // Raised after all three lists are complete, since the friends' window rebuilds its rows from
    // them.
    EventDispatcher::Instance().DispatchEvent(RefreshFacebookFriendsEvent());
    CheckIsHaveFriendGifts();
}

// --- giving and asking -----------------------------------------------------------------------------------------------

void FBModel::SendGifts(const List<Text>& targets, Function<void()> failed) {
    // Nothing is sent for an empty list, and neither the event nor the failed callback follows.
    if (targets.empty()) return;
    FacebookManager::Instance().SendRequest(targets);
    APIManager::Instance().Send<CSendGifts, SSendGifts>(
        RequestToFriends<CSendGifts>(targets),
        [this, targets](const SSendGifts&) {
            // The ids are captured by value because the answer can come after the caller's list is
            // gone, as with the local one in SendAllGifts. They are recorded before the event so
            // that listeners see the new state.
            for (const Text& id : targets) AddToSendedList(id);
            EventDispatcher::Instance().DispatchEvent(SenttoFriendGiftEvent(targets));
        },
        [failed](ErrorCode code, const Text& text, const auto& answer) {
            LogAndTellOfFailure("SendGifts error : ")(code, text, answer);
            failed();
        });
}

void FBModel::SendAllGifts() {
    List<Text> targets;
    for (const Text& id : fbFriends.Keys())
        if (!fbFriendSendedList.Contains(id)) targets.push_back(id);
    SendGifts(targets);
}

void FBModel::AskGifts(const List<Text>& targets) {
    if (targets.empty()) return;
    FacebookManager::Instance().SendRequest(targets);
    APIManager::Instance().Send<CAskGifts, SAskGifts>(
        RequestToFriends<CAskGifts>(targets),
        [this, targets](const SAskGifts&) {
            // From here IsCanAskingFor is false for these friends until a refresh rebuilds the
            // list.
            for (const Text& id : targets) fbFriendsAskingFor.Remove(id);
            EventDispatcher::Instance().DispatchEvent(AskedforFriendGiftEvent(targets));
        },
        LogAndTellOfFailure("AskGifts error : "));
}

// --- taking ----------------------------------------------------------------------------------------------------------

void FBModel::ClaimGifts(const List<Text>& giftIds) {
    if (giftIds.empty()) return;
    StorageCook& record = GetStorage<StorageCook>();
    // The saved count belongs to the day of the last claim, so it starts from zero when that
    // wasn't today. This has to come before the limit is checked.
    if (!CommonUtils::IsToday(record.LastAcceptEnergyTime)) record.LastAcceptEnergyCount = 0;
    int limit = GameConfigManager::Instance().GlobalConfig.FBFriendEnergyDailyClaimLimitation;
    // Reaching the limit is allowed, passing it isn't. With a limit of 20 and 18 claimed, two more
    // make 20 and go through, while three make 21 and none of them is requested.
    if (record.LastAcceptEnergyCount + giftIds.size() > limit) return TellOfGiftLimit(limit);

    CClaimGifts request;
    request.giftIds = giftIds;
    APIManager::Instance().Send<CClaimGifts, SClaimGifts>(
        request, [this](const SClaimGifts& answer) { OnClaimed(answer.giftIds); },
        LogAndTellOfFailure("ClaimGifts error : "));
}

// Works from the ids that the server confirms, which needn't be all that were requested. Each
// brings one energy.
void FBModel::OnClaimed(const List<Text>& giftIds) {
    DebugUtil::Log("ClaimGifts success !");
    for (const Text& id : giftIds) {
        DebugUtil::Log("claimed gift : {0}", id);
        EnergyModel::Instance().AddEnergy(1, {ItemChangeReason::Social});
        // The sender has to be looked up before the gift is erased. Being put on the sent list
        // means that this friend's row offers no send button when it is next built.
        if (const FacebookGift* gift = fbGifts.Find(id)) AddToSendedList(gift->Gift.senderFacebookId);
        fbGifts.erase(id);
        // The gift has already left fbGifts, so the window's panels, which refresh on this event,
        // count only what remains.
        EventDispatcher::Instance().DispatchEvent(ClaimedFriendGiftEvent(id));
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Energy, ResHostUI::MainUI));
        CheckIsHaveFriendGifts();
    }
    StorageCook& record = GetStorage<StorageCook>();
    // The count grows by the confirmed gifts only. The new time marks it as today's, so the next
    // ClaimGifts adds to it and doesn't reset it.
    record.LastAcceptEnergyCount = record.LastAcceptEnergyCount + giftIds.size();
    record.LastAcceptEnergyTime = CommonUtils::GetTimeStamp();
}

// Works like a claim without the energy or the daily limit: the gifts that the server confirms
// leave the list, and an event goes out for each.
void FBModel::ReplyGifts(const List<Text>& giftIds) {
    if (giftIds.empty()) return;
    CReplyGifts request;
    request.giftIds = giftIds;
    auto replied = [this](const SReplyGifts& answer) {
        DebugUtil::Log("ReplyGifts success !");
        for (const Text& id : answer.giftIds) {
            DebugUtil::Log("Replied gift : {0}", id);
            fbGifts.erase(id);
            EventDispatcher::Instance().DispatchEvent(RepliedFriendGiftEvent(id));
        }
        CheckIsHaveFriendGifts();
    };
    APIManager::Instance().Send<CReplyGifts, SReplyGifts>(request, replied, LogAndTellOfFailure("ReplyGifts error : "));
}

}  // namespace services
