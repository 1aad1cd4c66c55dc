#include "engine/base/calendar.h"
#include "game/net/messages/coupon.h"
#include "game/net/messages/gift.h"
#include "game/net/messages/mail.h"
#include "game/net/messages/user_complain.h"
#include "tests/server/server_test.h"

namespace server {

struct TheServersPresents : ServerTest {
    TheServersPresents() {
        server.data.Put("demo_friends.json", "{}");
        for (auto [phone, id] : {std::pair(&ann, "1"), std::pair(&bob, "2")}) {
            phone->LogIn();
            CBindFacebook binding;
            binding.facebookToken = server.setup.signer.SignInToken(SignInKind::Social, {id, id, ""});
            EXPECT_EQ(phone->Ask<SBindFacebook>(binding).code, ErrorCode::Success);
        }
    }
    static ErrorCode Redeem(const Phone& phone, const Text& code) {
        CClaimCoupon request;
        request.couponId = code;
        return phone.Ask<SClaimCoupon>(request).code;
    }
};

TEST_F(TheServersPresents, AGiftGoesOnceADayAndOnlyItsReceiverTakesItOnce) {
    CSendGifts send;
    send.targetFacebookIds = {"2", "2", "1"};
    ann.Ask<SSendGifts>(send);
    ann.Ask<SSendGifts>(send);
    List<Gift> gifts = ann.Ask<SListGifts>(CListGifts())->gifts;
    ASSERT_EQ(gifts.size(), 1);

    CClaimGifts claim;
    claim.giftIds = {gifts[0].giftId, gifts[0].giftId, "x"};
    EXPECT_EQ(ann.Ask<SClaimGifts>(claim)->giftIds.size(), 0);
    EXPECT_EQ(bob.Ask<SClaimGifts>(claim)->giftIds.size(), 1);
    EXPECT_EQ(bob.Ask<SClaimGifts>(claim)->giftIds.size(), 0);

    now += DayMs - 1000;
    ann.Ask<SSendGifts>(send);
    gifts = bob.Ask<SListGifts>(CListGifts())->gifts;
    ASSERT_EQ(gifts.size(), 2);
    EXPECT_TRUE(!gifts[0].isToday && gifts[1].isToday);
}

TEST_F(TheServersPresents, ACouponIsRefusedForItsOwnReasonAndRepeatedToWhoHasIt) {
    server.data.Put("coupons.json", R"({"ONE": {"uses": 1}, "OLD": {"expires": 5}})");
    EXPECT_EQ(Redeem(ann, "../ONE"), ErrorCode::CouponNotExistsError);
    EXPECT_EQ(Redeem(ann, "OLD"), ErrorCode::CouponExpireError);
    EXPECT_EQ(Redeem(ann, "ONE"), ErrorCode::Success);
    EXPECT_EQ(Redeem(ann, "ONE"), ErrorCode::Success);
    EXPECT_EQ(Redeem(bob, "ONE"), ErrorCode::CouponNoMoreError);
}

TEST_F(TheServersPresents, WhoCameByAFriendsInvitationGetsTheGemsThatItPromised) {
    auto gemsOf = [](const Phone& phone) {
        const List<Mail> mails = phone.Ask<SListMail>(CListMail())->mails;
        for (const Mail& mail : mails)
            if (mail.mailId == "invited") return int(mail.rewards[0].rewardValue);
        return 0;
    };
    Text ownCode = ToText(uint64_t(bob.LogIn()->playerId));
    for (auto [phone, code] : {std::pair(&ann, Text("77")), {&bob, ""}, {&bob, ownCode}}) {
        EXPECT_EQ(gemsOf(*phone), 0);
        CInviteFinished report;
        report.inviteCode = code;
        EXPECT_EQ(phone->Ask<SInviteFinished>(report).code, ErrorCode::Success);
    }
    Json rules = Json::Parse(server.content.Read("Configs/Cooking/CommonConfig/game.json"))["global"][0];
    EXPECT_EQ(gemsOf(ann), rules["InviteRewardDiamond"].AsInt());
    EXPECT_EQ(gemsOf(bob), 0);
}

TEST_F(TheServersPresents, AChatIsItsPlayersOwnAndLimited) {
    CSendUserComplainMessage send;
    send.message.Make().message = std::string(2001, 'a');
    EXPECT_EQ(ann.Ask<SSendUserComplainMessage>(send).code, ErrorCode::ParameterError);
    send.message->message = "Give me gems";
    send.message->messageType = UserComplainMessage::MessageType::Reply;
    ann.Ask<SSendUserComplainMessage>(send);

    EXPECT_EQ(bob.Ask<SListUserComplainMessage>(CListUserComplainMessage())->messages.size(), 0);
    List<UserComplainMessage> chat = ann.Ask<SListUserComplainMessage>(CListUserComplainMessage())->messages;
    ASSERT_EQ(chat.size(), 2);
    EXPECT_EQ(chat[0].messageType, UserComplainMessage::MessageType::Complain);
}

}  // namespace server
