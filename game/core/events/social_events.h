// Game events: mail, friends and their gifts, the player's looks.
#pragma once

#include "game/core/events/event_dispatcher.h"

namespace core {

using RefreshSystemMailEvent = NamedEvent<EventEnum::REFRESH_SYSTEM_MAIL>;
using RefreshMailboxVisible = NamedEvent<EventEnum::REFRESH_MAILBOX_VISIBLE>;
using RefreshFacebookFriendsEvent = NamedEvent<EventEnum::REFRESH_FACEBOOK_FRIENDS>;

// The count has no default, so the event can't be made without one. Explicit keeps a bare int from
// turning into an event unnoticed.
struct RefreshMailEvent : NamedEvent<EventEnum::RefreshMail> {
    explicit RefreshMailEvent(int mailCount) : MailCount(mailCount) {}
    int MailCount;
};

// The id is taken by value and moved into the field, so a caller that hands over a temporary pays
// for no copy.
struct PopAnnouncementEvent : NamedEvent<EventEnum::POP_ANNOUNCEMENT> {
    explicit PopAnnouncementEvent(Text mailId) : MailId(std::move(mailId)) {}
    Text MailId;
};

// Has the same field as PopAnnouncementEvent but another event name, which makes it a separate
// type.
struct ClaimedSystemMailRewardEvent : NamedEvent<EventEnum::CLAIMED_SYSTEM_MAIL_REWARD> {
    explicit ClaimedSystemMailRewardEvent(Text mailId) : MailId(std::move(mailId)) {}
    Text MailId;
};

// One event covers a whole list of friends. The list may be empty, as nothing here checks it.
struct AskedforFriendGiftEvent : NamedEvent<EventEnum::ASKEDFOR_FRIEND_GIFT> {
    explicit AskedforFriendGiftEvent(List<Text> facebookIds) : FacebookIds(std::move(facebookIds)) {}
    List<Text> FacebookIds;
};

struct SenttoFriendGiftEvent : NamedEvent<EventEnum::SENTTO_FRIEND_GIFT> {
    explicit SenttoFriendGiftEvent(List<Text> facebookIds) : FacebookIds(std::move(facebookIds)) {}
    List<Text> FacebookIds;
};

// Names the gift and not the friend, so a handler that needs the friend must find them through the
// gift.
struct ClaimedFriendGiftEvent : NamedEvent<EventEnum::CLAIMED_FRIEND_GIFT> {
    explicit ClaimedFriendGiftEvent(Text giftId) : GiftId(std::move(giftId)) {}
    Text GiftId;
};

struct RepliedFriendGiftEvent : NamedEvent<EventEnum::REPLIED_FRIEND_GIFT> {
    explicit RepliedFriendGiftEvent(Text giftId) : GiftId(std::move(giftId)) {}
    Text GiftId;
};

struct RoleHeadChangeEvent : NamedEvent<EventEnum::ROLE_HEAD_CHANGE> {
    // Inside the parentheses roleId is the parameter, which hides the field of the same name.
    explicit RoleHeadChangeEvent(Text roleId) : roleId(std::move(roleId)) {}
    Text roleId;
};

}  // namespace core
