/*
 * Plays through the dressing room and the making of a new figure as a player would, by pressing
 * buttons and then looking at the save, the gems and the marks on the cells. Trying on changes
 * only the doll in the window; buying, dyeing and choosing what is free or owned go into the saved
 * role. A test enters from the portrait at home, lands on the suits and goes home through a
 * curtain that needs time to run. The role exists only after the first visit, so it must not be
 * used before.
 */
#include "engine/assets/template.h"
#include "game/avatar/creation/create_role_ui_controller.h"
#include "game/avatar/creation/create_role_ui_model.h"
#include "game/avatar/dress/dress_ui_controller.h"
#include "game/avatar/role/role_manager.h"
#include "game/ui/quality_mgr.h"
#include "tests/home/at_home.h"
#include "tests/support/reports.h"

namespace avatar {
namespace {

using namespace home;

const Text Wardrobe = Windows + "DressUI(Clone)/Root/", Cupboard = Wardrobe + "MainUI/";
const Text Portrait = BarsPath + "PersonalGroup/PersonalBg";

struct Dressing : AtHome {
    static constexpr int TopType = 9, ChefsJacket = 10901, FreeBlouse = 10902, StripesFor20 = 10903,
                         JumperFor25 = 10904;
    static constexpr int BistroFor120 = 1002, Waistcoat = 10907;

    // A gender is saved beforehand, so that the portrait leads to the dressing room with a male
    // figure.
    explicit Dressing(TextView has = {}) : AtHome({.has = has}) { Saved().Gender = int(RoleManager::RoleGender::male); }
    // Fetched anew at each call, so that the values read after a restart are those that were
    // loaded.
    static StorageRole& Saved() { return GetStorage<StorageGlobal>().Role; }
    static Ref<Role> Me() { return RoleManager::Instance().GetMainRole(); }

    void Enter() {
        // Set before the window opens, because on lower levels taps that follow each other too
        // quickly are ignored.
        QualityMgr::Instance().Level = QualityMgr::QualityLevel::High;
        Press(Portrait);
        Run(3, 0.05f);
    }
    void EnterClothes() {
        Enter();
        Press(Cupboard + "LeftToogleGroup/FittingToogle");
    }
    void GoHome() {
        Press(Wardrobe + "CloseButton");
        Run(5, 0.04f);
    }
    static Text Cell(int id) { return Cupboard + "NormalCellScrollView/Viewport/__ContentNormal/" + ToText(id); }
    static Text Suit(int id) { return Cupboard + "SuitCellScrollView/Viewport/__ContentSuit/" + ToText(id); }
    // The cell and the mark must both exist; a mark that is there but hidden gives false.
    bool Has(const Text& cell, TextView mark) { return Find(cell)->Find(mark)->IsActive(); }
};

TEST(Wardrobe, WhatIsBoughtOrDyedStaysAndWhatIsTriedOnDoesNot) {
    Dressing game("101,100");
    int gems = Held(ResourceId::Gem);
    EXPECT_FALSE(game.Me());
    game.EnterClothes();
    EXPECT_EQ(Reported("OpenDress").size(), 1);
    EXPECT_EQ(game.Saved().Parts.Get(game.TopType), game.ChefsJacket);

    game.Press(game.Cell(game.StripesFor20));
    // The selection moves to the part tried on, while the check stays on the part that is saved
    // until the other is bought.
    EXPECT_TRUE(game.Has(game.Cell(game.StripesFor20), "__SelectImage"));
    EXPECT_TRUE(game.Has(game.Cell(game.ChefsJacket), "__CheckImage"));
    game.Press(game.Cell(game.StripesFor20) + "/PurchaseButton");
    EXPECT_EQ(Held(ResourceId::Gem), gems) << "he is asked first";
    game.Press(YesPath);
    EXPECT_EQ(Held(ResourceId::Gem), gems - 20);
    EXPECT_TRUE(game.Has(game.Cell(game.StripesFor20), "__CheckImage"));
    EXPECT_FALSE(game.Has(game.Cell(game.StripesFor20), "PurchaseButton"));
    game.Press(Cupboard + "__BodyChangeColorGroup/ScrollView/Viewport/__ContentColor/504");
    // The size of the texture stands for the look here: it is taken with the bought and dyed top
    // on and compared after the jumper has come off again.
    int striped = game.Me()->mainTexture().Bytes();
    game.Press(game.Cell(game.JumperFor25));

    EXPECT_FALSE(StorageManager::Instance().SyncForceRemote);
    game.GoHome();
    EXPECT_TRUE(StorageManager::Instance().SyncForceRemote) << "the new look waits for a server, and for nothing else";
    EXPECT_TRUE(game.TakesTaps());
    // The report names the jumper, 10904, which he had on when he left, although it was not
    // bought.
    EXPECT_EQ(Reported("GameEventChangeDress"), Lines{"GameEvent GameEventChangeDress data1=[{key:9,value:10904}]"});
    EXPECT_EQ(game.Me()->mainTexture().Bytes(), striped);
    EXPECT_EQ(RoleManager::Instance().Backstage()->ChildCount(), 1) << "the suits' dolls are gone";

    // A crash gives the game no chance to save on its way out, so the purchase and the dye must
    // already have been written.
    game.files.CrashNow();
    game.Restart();
    EXPECT_EQ(game.Saved().Parts.Get(game.TopType), game.StripesFor20);
    EXPECT_FALSE(game.Saved().OwnedParts[game.TopType].Parts.Contains(game.JumperFor25));
    EXPECT_EQ(game.Saved().Colors.Get(5), 504);
    // Only the 20 for the stripes are gone, so the dye cost nothing.
    EXPECT_EQ(Held(ResourceId::Gem), gems - 20);
    Ref<Sprite> head = game.Find(Portrait + "/PersonMask/PersonalImage")->Get<Image>()->overrideSprite;
    EXPECT_TRUE(head && head == RoleManager::Instance().GetMainRoleIcon());
}

TEST(Wardrobe, TheFigureTakesTheCooksPlaceAsHostOnceThereIsOne) {
    Dressing game;
    // Builds a new host at each call, since the figure is put in when the RoleHost is added.
    // Without a main role the comparison stops before it would use one.
    auto isHost = [&] {
        Ref<Node> host = CreateFromTemplate("rewards/host", game.Find("Main/UI/Canvas/Root"));
        host->Add<RoleHost>();
        Ref<Figure> figure = host->GetBelow<Figure>();
        return game.Me() && figure && figure->Worn() == game.Me()->GetGraphic()->Worn();
    };
    EXPECT_FALSE(isHost());
    game.Enter();
    game.GoHome();
    EXPECT_TRUE(isHost());
}

TEST(Wardrobe, LeavingWithoutBuyingChangesNothing) {
    Dressing game;
    game.Enter();
    // Taken only after entering, since before that there is no role to copy.
    Text before = game.Me()->CloneRoleJsonData();
    int gems = Held(ResourceId::Gem);
    game.Press(game.Suit(game.BistroFor120));
    game.Press(Cupboard + "LeftToogleGroup/FittingToogle");
    game.Press(game.Cell(game.JumperFor25));
    game.PressBack();
    // The window stays until the curtain covers it, so the look must be restored in the time that
    // follows.
    EXPECT_TRUE(game.Find(game.Cell(game.JumperFor25))) << "the curtain has yet to fall";
    game.Run(5, 0.04f);
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_EQ(game.Me()->CloneRoleJsonData(), before);

    game.Enter();
    // The rest of the test means something only if he cannot afford the suit. Then the purchase
    // button must leave both the look and the gems as they were.
    ASSERT_LT(gems, 120);
    game.Press(game.Suit(game.BistroFor120) + "/PurchaseButton");
    EXPECT_EQ(game.Me()->CloneRoleJsonData(), before);
    EXPECT_EQ(Held(ResourceId::Gem), gems);
}

TEST(Wardrobe, ASuitBringsItsPartsWhichThenComeFirstOnTheirPages) {
    Dressing game("101,200");
    game.Enter();
    EXPECT_TRUE(game.Find(game.Suit(game.BistroFor120))->GetBelow<Figure>());
    game.Press(game.Suit(game.BistroFor120));
    game.Press(game.Suit(game.BistroFor120) + "/PurchaseButton");
    game.Press(YesPath);
    EXPECT_EQ(*game.Saved().UseShopSuit, game.BistroFor120);
    EXPECT_EQ(game.Saved().Parts.Get(game.TopType), game.Waistcoat);

    game.Press(Cupboard + "LeftToogleGroup/FittingToogle");
    // Places count from 0, so one other child stands before the waistcoat.
    EXPECT_EQ(game.Find(game.Cell(game.Waistcoat))->SiblingIndex(), 1);
    EXPECT_FALSE(game.Find(game.Cell(game.Waistcoat))->Parent()->Find("10911"))
        << "the sailor's comes only with his suit";

    // Lowered only now, because Enter sets the level to High. The second tap comes within the same
    // second and is dropped, so the blouse stays on.
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::Medium;
    game.Press(game.Cell(game.FreeBlouse));
    game.Press(game.Cell(game.ChefsJacket));
    EXPECT_EQ(game.Saved().Parts.Get(game.TopType), game.FreeBlouse) << "a weak device takes one tap a second";

    game.GoHome();
    game.Enter();
    // The blouse has taken the waistcoat's place, so the suit is marked as owned and no longer as
    // worn.
    EXPECT_TRUE(game.Has(game.Suit(game.BistroFor120), "__OwnedText")) << "without its waistcoat it isn't worn";
}

TEST(Wardrobe, ASuitLeavesItsWearersFaceAsItWas) {
    constexpr int NoseType = 6, OwnNose = 10604, HairType = 2, WaitersHair = 10211, ChefsSuit = 1001;
    Dressing game("101,200");
    game.Enter();
    for (Text path : {Cupboard + "LeftToogleGroup/FaceToogleLeft", Cupboard + "FaceToogleGroup/NoseToogle"})
        game.Press(path);
    game.Press(game.Cell(OwnNose));
    // Entering again leads back to the page with the suits.
    game.GoHome();
    game.Enter();
    game.Press(game.Suit(game.BistroFor120) + "/PurchaseButton");
    game.Press(YesPath);
    // The waiter's suit comes last, so the hair checked below is the one it brings: a suit changes
    // the hair but not the nose.
    for (int suit : {ChefsSuit, game.BistroFor120}) {
        game.Press(game.Suit(suit));
        EXPECT_EQ(*game.Saved().UseShopSuit, suit);
        EXPECT_EQ(game.Saved().Parts.Get(NoseType), OwnNose);
    }
    EXPECT_EQ(game.Saved().Parts.Get(HairType), WaitersHair);
}

TEST(RoleCreation, MakesTheChosenFigureOnceItHasAName) {
    Dressing game;
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::High;
    const Text window = Windows + "CreateRoleUI(Clone)/Root/", look = window + "__SelectAppearance/";
    const Text cells = look + "__MainUI/NormalCellScrollView/Viewport/__ContentNormal";
    bool isMade = false;
    CreateRoleUIModel::Instance().OpenWindow([&](bool made) { isMade = made; });
    game.Run(0.5f);
    using enum RoleManager::RoleGender;
    // The girl comes last and is still chosen when the random look is made below. Going back and
    // choosing the boy must then replace her.
    for (auto [toggle, gender] : {std::pair{"MaleToggle", male}, {"FemaleToggle", femal}}) {
        game.Press(window + "__SelectSex/SexToggleGroup/" + toggle);
        EXPECT_EQ(CreateRoleUIModel::Instance().selectGender, gender);
    }
    for (Text path :
         {window + "__SelectSex/NextButton", look + "__RightUI/RandomButton", look + "__RightUI/ReturnButton",
          window + "__SelectSex/SexToggleGroup/MaleToggle", window + "__SelectSex/NextButton",
          look + "__MainUI/FaceToogleGroup/BeardToogle", cells + "/10702"})
        game.Press(path);
    EXPECT_FALSE(game.Find(cells)->Find("10707")) << "it has a price";
    game.Press(look + "__RightUI/NextButton");

    Ref<InputField> input = game.Find(window + "__SelectName/InputField")->Get<InputField>();
    // The names have 0, 17 and 16 characters, and only the last is accepted. The check at the top
    // of each round shows that the name before it was refused.
    for (const char* name : {"", "Seventeen letters", "Sixteen letters!"}) {
        EXPECT_FALSE(isMade);
        input->editingEnded(name);
        game.Press(window + "__SelectName/FinishButton");
        game.Run(3);
    }
    EXPECT_TRUE(isMade && !IsUp<CreateRoleUIController>());
    // The figures used while choosing are gone, and only the finished role is left.
    EXPECT_EQ(RoleManager::Instance().Backstage()->ChildCount(), 1);
    game.Restart();
    EXPECT_EQ(*game.Saved().RoleName, "Sixteen letters!");
    EXPECT_EQ(game.Me()->gender(), 1);
    EXPECT_EQ(game.Me()->GetPartByType(7), 10702);
}

}  // namespace
}  // namespace avatar
