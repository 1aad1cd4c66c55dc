/*
 * Drives the friends window, gifts of lives, login prompts and sharing in a running game against a
 * server in the same process. WithFriends scripts the social network's answers, and the tests then
 * press buttons or call the models, let game time pass so that answers arrive, and check windows,
 * saved records and what was offered for sharing. Rewards are measured as differences from an
 * amount noted beforehand. Server faults are set just before the step that should meet them. The
 * last test needs no server and checks the blending of pixels by itself.
 */
#include <set>
#include "engine/draw/screen.h"
#include "engine/ui/drawing.h"
#include "game/account/account_manager.h"
#include "game/account/face_book_sub_system.h"
#include "game/account/facebook_pic_mgr.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/home/spare/spare_stages.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/services/friends/fb_model.h"
#include "game/services/friends/social_prompts.h"
#include "game/services/sharing/share_model.h"
#include "game/services/sharing/share_utils.h"
#include "game/services/sharing/ui_finished_room_save_share_controller.h"
#include "tests/services/online.h"
#include "tests/support/small_screen.h"

namespace services {

static const Text FriendsPath = Windows + "InviteBackground(Clone)/Store/Image/";
static const Text FriendRows = FriendsPath + "Scroll View/Viewport/Content";

// A game whose social account is ready to log in but not yet bound; a test binds it through the
// windows or with Bind. The token is signed by the server's own signer, which is why the server
// accepts it. One friend's name holds a tag, to show that names are displayed as plain text.
struct WithFriends : Online {
    explicit WithFriends(RealServer& server, int pastLevel = 0) : Online(server, pastLevel) {
        services.social.account.text = server.signer.SignInToken(SignInKind::Social, {"1001", "Mara", ""});
        services.social.account.userId = "1001";
        native.isPresent = false;
        services.social.graph["me/friends?fields=id,name,picture"] = {
            .outcome = SocialAnswer::Done,
            .body = R"({"data": [{"id": "2004", "name": "<b>Kofi"}, {"id": "2001", "name": "Odile"}]})"};
    }
    void OpenFriends() { Press(HomePath + "MainGroup/SocietyButton/ButtonBg"); }
    // Binds without any window. The second of game time lets the server's answer arrive, so the
    // account is bound when this returns.
    void Bind() {
        AccountManager::Instance().BindFacebook({});
        Run(1);
    }
};

TEST(Friends, ALoginBringsItsPresentAndThenLivesGoBothWays) {
    RealServer server;
    WithFriends game(server);
    int gems = Held(ResourceId::Gem);
    game.OpenFriends();
    game.Press(FriendsPath + "LayoutButton/LoginButton");
    EXPECT_EQ(Reported("BindFacebookPop"), Lines{"GameEvent GameEventBindFacebookPop is_auto=true data1=invite"});
    Text logIn = Windows + "FBLoginFirst(Clone)/FBLoginFirst/FirstButton";
    // The first try fails on purpose: after its notice is dismissed, the same button must still
    // work for a second try.
    game.services.social.outcome = SocialAnswer::Failed;
    game.Press(logIn);
    game.Run(1);
    game.Press(NoticeOk);
    game.services.social.outcome = SocialAnswer::Done;
    game.Press(logIn);
    game.Run(1);
    EXPECT_EQ(Held(ResourceId::Gem), gems + 20);
    // The present's window lies over the friends window and has to go before the rows can be
    // pressed.
    UIManager::CloseWindow<FacebookAndUserReturnRewardController>();
    game.Run(0.5f);

    EXPECT_EQ(game.TextOf(FriendRows + "/FriendCell(Clone)/Desc"), "<b>Kofi");
    // The fault strikes once, so the first press is refused and the second succeeds. A refused
    // gift must therefore leave the button usable. The social network is told last, and about
    // friend 2004.
    server.faults.Add("SendGifts=error:2,times=1");
    for (int attempt = 0; attempt < 2; ++attempt) game.Press(FriendRows + "/FriendCell(Clone)/Button");
    EXPECT_EQ(game.services.social.requests.back().path, "2004/apprequests");
    game.Press(FriendsPath + "ToggleGroup/GiftToogle");
    EXPECT_EQ(game.Find(FriendRows)->ChildCount(), 2);
    // A gift can come from someone whose name is not known; its row must still appear.
    EXPECT_TRUE(game.Says("No Name"));
    // Taking one gift removes its row alone; the button for all of them then empties the list.
    game.Press(FriendRows + "/GiftCell(Clone)/Button");
    EXPECT_EQ(game.Find(FriendRows)->ChildCount(), 1);
    game.Press(FriendsPath + "LayoutButton/ReceiveAllButton");
    game.Find(FriendsPath + "NoGiftContent");
    // Every line with "GameEventSocial" also contains "Social", so the subtraction leaves the
    // three reports of the other kind.
    EXPECT_EQ(Reported("Social").size() - Reported("GameEventSocial").size(), 3u);

    game.Restart();
    game.OpenFriends();
    game.Find(FriendsPath + "NoGiftContent");
    // Sent gifts and the count of accepted lives are read after the restart, so they must have
    // been saved and not just kept in memory.
    EXPECT_EQ(FBModel::Instance().FBFriendsSended(), (List<Text>{"2004", "2002"}));
    EXPECT_EQ(GetStorage<StorageCook>().LastAcceptEnergyCount, 3);
}

// Walks through four cases: each of the two buttons, first without and then with a bound account.
// Unbound, both lead to the login; bound, one leads to the friends and the other to the gifts.
TEST(Friends, AreAskedForLivesAndSentSomeFromTheLivesWindow) {
    RealServer server;
    WithFriends game(server);
    // The unbound round has to come first, since nothing here undoes a binding.
    for (bool isBound : {false, true}) {
        if (isBound) game.Bind();
        for (auto [button, row] : {std::pair{"Btn1Button", "/FriendCell(Clone)"}, {"Btn2Button", "/GiftCell(Clone)"}}) {
            UIManager::OPEN_WINDOW_WITH_PATH("UICommon/BuyEnergy");
            game.Run(0.5f);
            game.Press(Windows + "BuyEnergy(Clone)/BuyEnergy/UI/MidImage2/" + button);
            game.Run(0.5f);
            EXPECT_EQ(IsUp<FBLoginFirstController>(), !isBound) << button;
            if (isBound) game.Find(FriendRows + row);
            while (!game.TakesTaps()) game.Back();
        }
    }
}

TEST(Friends, ALoginThatIsAnsweredLateBringsItsPresentOnTheNextWayHome) {
    RealServer server;
    WithFriends game(server);
    int gems = Held(ResourceId::Gem);
    // The answer is held back beyond the moment when the player gives up waiting, and arrives
    // during the 8 seconds run below.
    server.faults.Add("BindFacebook=delay:5000,times=1");
    FBLoginFirstController::Open("lobby");
    game.Run(0.5f);
    game.Press(Windows + "FBLoginFirst(Clone)/FBLoginFirst/FirstButton");
    game.Back();  // from the waiting
    game.Back();
    // Another window is open when the answer comes, so the present must not burst in on it.
    game.Press(home::BarsPath + "PersonalGroup/PersonalBg");
    game.Run(8, 0.05f);
    // Binding and present are separate: the account is already bound here, while the gems wait
    // until the player is home and the popups are checked.
    ASSERT_TRUE(AccountManager::Instance().HasBindFacebook());
    EXPECT_FALSE(IsUp<FacebookAndUserReturnRewardController>());
    EXPECT_EQ(Held(ResourceId::Gem), gems);
    game.Back();
    game.Run(5, 0.05f);
    PopupManager::Instance().StartPopupChecking(false, false, false);  // as after a level
    game.Run(2, 0.05f);
    EXPECT_TRUE(IsUp<FacebookAndUserReturnRewardController>());
    EXPECT_EQ(Held(ResourceId::Gem), gems + 20);
}

TEST(Friends, TheDaysLimitRefusesAClaimAsAWholeAndEndsWithTheDay) {
    RealServer server;
    WithFriends game(server);
    game.Bind();
    FBModel& model = FBModel::Instance();
    // Two requests in a row must lead to a single question to the server.
    model.RequestFacebookFriendsList();
    model.RequestFacebookFriendsList();
    game.Run(0.5f);
    EXPECT_EQ(server.Count("CListGifts"), 1);
    GameConfigManager::Instance().GlobalConfig.FBFriendEnergyDailyClaimLimitation = 2;
    // Claims the first gifts of the list and returns how many are left afterwards. A result equal
    // to the earlier number means that nothing was taken.
    auto claim = [&](int gifts) {
        List<Text> ids = model.FBGifts().Keys();
        while (ids.size() > gifts) ids.RemoveAt(gifts);
        model.ClaimGifts(ids);
        game.Run(0.3f);
        return model.FBGifts().size();
    };
    StorageCook& record = GetStorage<StorageCook>();
    // The limit is used up, but on the day before, so it must not count against today.
    record.LastAcceptEnergyCount = 2;
    record.LastAcceptEnergyTime = -DayMs;  // the clock of tests begins at 0
    // Three gifts exceed the limit of 2, and none is taken, not even the two that would fit.
    EXPECT_EQ(claim(3), 3);
    EXPECT_TRUE(game.Says("up to 2 lives"));
    // Two fit and leave one. That one is then refused because the day's limit is reached, until
    // the time is set back again and a new day counts from zero.
    EXPECT_EQ(claim(2), 1);
    EXPECT_EQ(claim(1), 1);
    record.LastAcceptEnergyTime = -DayMs;
    EXPECT_EQ(claim(1), 0);

    model.AskGifts({"2001"});
    game.Run(0.3f);
    // The list is fetched anew after the question, so the server's answer must not make the game
    // forget whom it has asked.
    model.RequestGifts();
    game.Run(0.3f);
    EXPECT_FALSE(model.IsCanAskingFor("2001"));
    EXPECT_TRUE(model.IsCanAskingFor("2004"));
}

TEST(Friends, AnInvitationGoesToTheSheetAndIsExplainedOnceOnTheReturn) {
    RealServer server;
    WithFriends game(server);
    game.OpenFriends();
    game.Press(FriendsPath + "ToggleGroup/InviteToggle");
    game.Press(FriendsPath + "LayoutButton/InviteButton");
    // Shares directly through the model, so the sheet receives a second thing after the
    // invitation.
    ShareModel::Instance().ShareRestaurant(3);

    const List<ThingToShare>& offered = game.services.share.offered;
    ASSERT_EQ(offered.size(), 2);
    Text pages = "http://127.0.0.1:8470/landing_page/";
    // The invitation carries the player's own id as its code, and the other link names the map by
    // the number passed above, 3 becoming map3.
    EXPECT_EQ(offered[0].text,
              Format("{0}invite?locale=en&invite_code={1}", pages, uint64_t(GetStorage<StorageCommon>().PlayerId)));
    EXPECT_EQ(offered[0].subject, "Come and cook with me, and get 10 gems!");
    EXPECT_EQ(offered[1].text, "Come by for a bite!\r\n" + pages + "share?locale=en&map=map3");
    EXPECT_EQ(Texture::Decode(*game.files.Read(offered[1].file)).Width(), 1200);

    // The game is left and resumed twice; only the first return may explain the invitation.
    for (bool isExplained : {true, false}) {
        game.Leave();
        game.Return();
        game.Run(0.5f);
        EXPECT_EQ(game.Says("Your invitation counts"), isExplained);
        UIManager::CloseWindow<NoticeController>();
        game.Run(0.5f);
    }
}

TEST(SocialPrompts, ALikeIsRewardedOnceAndTheLoginIsAskedForOnceADayAfterAWin) {
    RealServer server;
    WithFriends game(server, 2061);
    FBModel& model = FBModel::Instance();
    game.clock.utcMs += DayMs;
    // After a lost level the login is not offered. After a win it is, and the second check on the
    // same day is refused.
    ClientMgr::Instance().IsLastLevelSuccess = false;
    EXPECT_FALSE(model.IsShouldPopFBLoginFirst());
    ClientMgr::Instance().IsLastLevelSuccess = true;
    EXPECT_EQ(home::HomeStages::CheckFBLogin(), PopResult::Window);
    EXPECT_EQ(home::HomeStages::CheckFBLogin(), PopResult::False);
    // Clears the login window away so that the next prompt can open.
    UIManager::CloseWindow<FBLoginFirstController>();

    int gems = Held(ResourceId::Gem);
    ASSERT_EQ(home::HomeStages::CheckAutoOpenFBLike(), PopResult::Window);
    game.Run(0.5f);
    game.Press(Windows + "FBLikeUs(Clone)/Root/ButtonGroup/LikeUsButton");
    game.Run(2);
    EXPECT_EQ(game.device.openedAddresses.size(), 1);
    // After the visit to the page neither the prompt nor its reward may open again, and the 10
    // gems have been given once.
    EXPECT_FALSE(model.TryAutoOpenFBLike());
    EXPECT_FALSE(model.TryAutoOpenFBLikeReward());
    EXPECT_EQ(Held(ResourceId::Gem), gems + 10);
}

TEST(SocialPrompts, AFailedBindingOffersAnotherTry) {
    RealServer server;
    WithFriends game(server);
    game.services.social.outcome = SocialAnswer::Failed;
    FaceBookSubSystem::Instance().Login(FaceBookSubSystem::PositionPopUp);
    game.Run(1);
    // Set before the press, because the press starts the second try at once.
    game.services.social.outcome = SocialAnswer::Done;
    game.Press(Windows + "UIMsgBox(Clone)/GeneralPopupContent/ButtonGroup/ButtonOK");
    game.Run(1);
    EXPECT_TRUE(AccountManager::Instance().HasBindFacebook());
    // The binding must be known to the account and also recorded in the save.
    EXPECT_TRUE(GetStorage<StorageGlobal>().CommonData.ConnectFacebook);
}

TEST(Friends, AServerThatIsOffIsToldOf) {
    RealServer server;
    WithFriends game(server);
    game.Bind();
    // Without a number of times the fault stays, so no later request can hide the trouble.
    server.faults.Add("ListGifts=status:503");
    game.OpenFriends();
    game.Run(1);
    EXPECT_TRUE(game.Says(LocalizationManager::Instance().GetLocalizedString("UI_server_trouble")));
}

TEST(Sharing, TheTownsPhotoAndThePostcardsAreDrawnAndReachTheSheet) {
    RealServer server;
    WithFriends game(server);
    std::unique_ptr<Screen> screen = ScreenOrSkip();
    if (!screen) return;
    using Photo = UIFinishedRoomSaveShareController;
    // Pictures can only be drawn while a screen is set. It is taken away for the frames in between
    // and set again for the click, which takes the photo. It must be unset at the end, because the
    // screen is destroyed before the game is.
    Drawing::Current().ShowOn(screen.get());
    UIManager::OpenWindow<Photo>(Photo::Path);
    game.Run(0.04f);
    ShareModel::Instance().SystemInvite();
    ShareModel::Instance().ShareRestaurant(2);
    Drawing::Current().ShowOn(nullptr);
    game.Run(0.5f);
    Drawing::Current().ShowOn(screen.get());
    // Calls the button's handler directly instead of tapping at its place.
    UIManager::GetOpenedWindow<Photo>()->node->Find("Root/ButtonGroup/ShareButtonGroup")->Get<Button>()->clicked();
    Drawing::Current().ShowOn(nullptr);

    ASSERT_EQ(game.services.share.offered.size(), 3);
    for (const ThingToShare& thing : game.services.share.offered) {
        Texture picture = Texture::Decode(*Engine::Current().files.Read(thing.file), 4096);
        std::vector<uint8_t> pixels = picture.Pixels();
        // A picture of a single colour has at most four different byte values, one for each
        // channel, so more than 100 show that something was drawn.
        EXPECT_GT(std::set(pixels.begin(), pixels.end()).size(), 100u) << thing.file.Chars() << " is blank";
    }
}

// The mark is wider than the picture: its first pixel falls off the left side, and the transparent
// second one leaves black as it was. The third has alpha 128, so 200 * 128 / 255 gives 100 and 100
// * 128 / 255 gives 50. Its alpha is blended the same way: 64 from the mark and 127 from the
// picture make 191. The result is the second pixel because rows are stored from the bottom up.
TEST(Sharing, AWatermarkIsBlendedIntoTheLowerRightCorner) {
    TestGame game;
    const uint8_t black[] = {0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255};
    const uint8_t mark[] = {9, 9, 9, 255, 200, 200, 200, 0, 200, 100, 0, 128};
    Texture picture(2, 2, black);
    ShareUtils::AddWatermark(picture, Texture(3, 1, mark), 0, 0);
    EXPECT_EQ(picture.Pixels(), (std::vector<uint8_t>{0, 0, 0, 255, 100, 50, 0, 191, 0, 0, 0, 255, 0, 0, 0, 255}));
}

}  // namespace services
