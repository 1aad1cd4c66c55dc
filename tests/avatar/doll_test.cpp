/*
 * Checks how roles are dressed, packed into textures, shared and let go again. A role is made from
 * a JSON text; its parts are gathered into a skin with one texture, which the doll cache shares
 * between equal outfits and drops on an update once nobody uses it. The asynchronous calls go
 * through a queue that moves on only while the game runs. Most checks compare skins, textures or
 * part lists directly, and only the portrait test needs a screen.
 */
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/draw/screen.h"
#include "engine/ui/drawing.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/avatar/dress/dress_ui_doll.h"
#include "game/avatar/role/async_role.h"
#include "game/avatar/role/role_manager.h"
#include "game/ui/quality_mgr.h"
#include "tests/support/home_game.h"
#include "tests/support/small_screen.h"

namespace avatar {
namespace {

constexpr const char *Boy = R"({"gender": 1})", *Girl = R"({"gender": 2})";
// Types and the girl's parts, of the shipped tables.
constexpr int TopType = 9, BottomType = 10, GownType = 14;
constexpr int ChefsJacket = 20901, Jumper = 20904, DottedSkirt = 21002, Sundress = 21401;

RoleManager& Roles() { return RoleManager::Instance(); }

// The quality level belongs to a singleton and one test leaves it at Low, so each game sets it
// again. Errors from starting up are dropped, so that a test sees only its own.
struct DollGame : HomeGame {
    DollGame() {
        QualityMgr::Instance().Level = QualityMgr::QualityLevel::High;
        errors.clear();
    }
};

// The slots that show something, each with the size of that.
Map<int, float> LookOf(const Role& role) {
    // Only areas are kept, so two looks can be compared wherever their pictures lie in the packed
    // textures. Different pictures of equal area count as the same.
    Map<int, float> look;
    for (const Skeleton::Picture& picture : role.GetGraphic()->Worn()->pictures)
        if (!picture.region.IsNone()) look[picture.slot] = picture.region.pixels.width * picture.region.pixels.height;
    return look;
}

// Colours may be rounded on their way over a graphics card.
std::vector<uint8_t> OpacitiesOf(const TextureRegion& region) {
    std::vector<uint8_t> pixels = DollUtility::GenTextureFromRegion(region).Pixels(), opacities;
    // A pixel takes four bytes with opacity last, so this reads bytes 3, 7, 11 and so on.
    for (size_t i = 3; i < pixels.size(); i += 4) opacities.push_back(pixels[i]);
    return opacities;
}

Colour DyeOf(const Role& role, TextView slot) {
    for (const FigurePiece& piece : role.GetGraphic()->Pose())
        if (piece.picture->slot == (*role.GetGraphic()->skeleton)->SlotIndex(slot)) return piece.colour;
    // A slot that is not in the pose gives clear black.
    return {0, 0, 0, 0};
}

TEST(Doll, EveryPartFitsAndLeavesNothingOfTheOneBefore) {
    DollGame game;
    for (const char* json : {Boy, Girl}) {
        // The second role needs a name of its own, since it is to be dressed apart from the first
        // although both start from the same JSON.
        Ref<Role> role = Roles().CreateRole(json), fresh = Roles().CreateRole(json, nullptr, Text("fresh") + json);
        DressUIDoll doll(role);
        for (int page = int(SubShopType::HeadDeco); page <= int(SubShopType::Beard); ++page) {
            int choices = 0;
            for (auto* row : DollConfigManager::Instance().GetSubShopConfigList(SubShopType(page))) {
                if (row->gender != role->gender()) continue;
                int type = DollConfigManager::Instance().GetPartConfig(row->id)->type;
                // Choices 3, 6, 9 and so on pass true and the others false, so both ways of
                // putting on a part are mixed on each page.
                doll.UpdatePart(doll.SetUsePart(type, row->id, ++choices % 3 == 0));
                DollCache::Instance().OnUpdate();
            }
            // Makes sure that the loop above really tried something. Girls may have no beards; the
            // comparison with Boy is one of pointers, which works because the list holds that very
            // constant.
            if (SubShopType(page) != SubShopType::Beard || json == Boy) EXPECT_GE(choices, 5) << page;
            DollCache::Instance().ClearSpriteCache();
            // The fresh role gets the final parts in one go, while the other came to them step by
            // step. A picture left over from an earlier choice would show as a slot that only one
            // of them has.
            fresh->UpdateDoll(doll.Worn());
            EXPECT_EQ(LookOf(*role), LookOf(*fresh)) << page;
        }
    }
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST(Doll, IsPackedIntoOneTextureThatHoldsItsCellsPixels) {
    DollGame game;
    Ref<Role> role = Roles().CreateRole(Girl);
    const DollSkin& skin = *role->GetGraphic()->Worn();
    auto picture = [&](TextView slot) {
        return *DollUtility::GetAttachment(skin, (*role->GetGraphic()->skeleton)->SlotIndex(slot), "cell");
    };
    for (const Skeleton::Picture& any : skin.pictures)
        EXPECT_TRUE(any.region.IsNone() || any.region.texture == role->mainTexture());
    // The sprite as it was drawn lies in another texture. Packing must copy its opacities
    // unchanged and keep its margin, or the part would sit in the wrong place.
    const TextureRegion& drawn = DollConfigManager::Instance().GetSprite("top_chef_Top")->region;
    EXPECT_NE(drawn.texture, role->mainTexture());
    EXPECT_TRUE(OpacitiesOf(picture("Top").region) == OpacitiesOf(drawn));
    EXPECT_EQ(picture("Top").region.margin, drawn.margin);
    // Both arms point at the same spot of the packed texture, so one picture serves for the two.
    EXPECT_EQ(picture("ArmL").region.pixels.Centre(), picture("ArmR").region.pixels.Centre());
    // The dye is a colour on the piece that is drawn, so it is read from the pose and not from the
    // pixels.
    EXPECT_EQ(DyeOf(*role, "Head"), Role::GetColourById(2, 101));
    EXPECT_EQ(DyeOf(*role, "Top"), Colour());

    QualityMgr::Instance().Level = QualityMgr::QualityLevel::Low;
    Texture small = Roles().CreateRole(Boy)->mainTexture();
    EXPECT_LE(std::max(small.Width(), small.Height()), 512);
    EXPECT_EQ(small.Format(), TextureFormat::Half);
}

TEST(Doll, AnOutfitIsPackedOnceAndDroppedWhenNobodyWearsIt) {
    DollGame game;
    Ref<Role> one = Roles().CreateRole(Girl), twin = Roles().CreateRole(Girl, nullptr, "twin");
    EXPECT_EQ(one->mainTexture(), twin->mainTexture());
    // Changing the twin must give it another skin and leave the shared one alone, since the first
    // role still wears it.
    twin->SetPart(TopType, Jumper, true);
    EXPECT_NE(LookOf(*one), LookOf(*twin));
    EXPECT_FALSE(one->mainTexture().IsNone());

    // A weak pointer, so that the test itself does not keep the skin alive.
    std::weak_ptr<const DollSkin> skin = one->GetGraphic()->Worn();
    for (Ref<Role> role : {one, twin}) role->Destroy(false);
    // Made before the cache's next update, which is what drops unused skins. The new role
    // therefore finds the old skin still there and saves it from being dropped.
    Ref<Role> again = Roles().CreateRole(Girl);
    DollCache::Instance().OnUpdate();
    EXPECT_EQ(again->GetGraphic()->Worn(), skin.lock());
    again->Destroy(false);
    DollCache::Instance().OnUpdate();
    game.Tick();
    EXPECT_TRUE(skin.expired());
}

TEST(Doll, ADamagedTableFailsItsRoleButNotTheQueue) {
    DollGame game;
    game.assets.Put("configs/globalanddecoration/extensionconfig.json",
                    R"([{"id": 7, "gender": 1, "correspondId": 9999}, {"id": 8, "gender": 2, "correspondId": 1}])");
    // The tables are read at the start, so the damaged one takes effect only after a restart.
    game.Restart();
    List<Text> answers;
    auto ask = [&](const char* json, Text who) {
        Roles().CreateRoleAsync(json, [&, who](Ref<Role> role) { answers.push_back(who + (role ? "+" : "-")); });
    };
    // The task that throws stands first in the queue, so any answer to the later ones shows that
    // the queue survived it.
    AsyncRole::Instance().AddTask([] { throw Error("broken"); });
    ask(Boy, "boy"), ask(Girl, "a"), ask(Girl, "b"), ask(R"({"gender": 0})", "nobody");
    // A gender of 0 is refused at once, without waiting in the queue. The others are answered in
    // the order they were asked, the boy with null because of his row's correspondId 9999.
    EXPECT_EQ(answers, List<Text>{"nobody-"});
    game.Run(0.1f);
    EXPECT_EQ(answers, (List<Text>{"nobody-", "boy-", "a+", "b+"}));
    // Both girls were asked for with the same JSON and share one role, and the failed boy leaves
    // nothing behind.
    EXPECT_EQ(Roles().Backstage()->ChildCount(), 1);
}

TEST(Doll, ARoleLivesAsLongAsAnyNodeShowsItAndItsHeadBeyond) {
    DollGame game;
    Ref<Node> own = Roles().CreateTempRole(Girl), copy = Roles().CreateTempRole(Girl);
    Ref<Node> stage = Node::Create("Stage");
    for (Ref<Node> node : {own, copy}) node->SetParent(stage);
    EXPECT_EQ(copy->Get<Figure>()->Worn(), own->Get<Figure>()->Worn());
    own->DestroyNow();
    // When the first node goes, the role passes to the node that is left. It ends only with the
    // last one.
    EXPECT_EQ(Roles().FindRoleByJson(Girl)->gameObject(), copy);
    copy->DestroyNow();
    EXPECT_FALSE(Roles().FindRoleByJson(Girl));

    List<Ref<Sprite>> heads;
    for (int i = 0; i < 2; ++i) Roles().GetIconAsync(Girl, [&](Ref<Sprite> head) { heads.push_back(head); }, false);
    game.Run(0.1f);
    ASSERT_TRUE(Roles().FindIconByJson(Girl));
    // Both requests get the one stored sprite. The role that was needed to picture it is gone
    // again, while the head can still be found.
    EXPECT_EQ(heads, List<Ref<Sprite>>(2, Roles().FindIconByJson(Girl)));
    EXPECT_FALSE(Roles().FindRoleByJson(Girl));
}

TEST(Doll, AGownTakesThePlaceOfTopAndBottomOnTheDollAndInTheRecordApart) {
    DollGame game;
    Ref<Role> role = Roles().CreateRole(Girl);
    DressUIDoll doll(role);
    // Lists top, bottom and gown in this order, with 0 for none.
    auto clothes = [](const PartsMap& parts) {
        return List<int>{parts.Get(TopType), parts.Get(BottomType), parts.Get(GownType)};
    };
    EXPECT_EQ(clothes(role->GenSuitParts({{GownType, Sundress}})), (List<int>{0, 0, Sundress}));
    // Given both a gown and a top, the top wins, and the skirt she has on fills the place of the
    // bottom.
    EXPECT_EQ(clothes(role->GenSuitParts({{GownType, Sundress}, {TopType, Jumper}})),
              (List<int>{Jumper, DottedSkirt, 0}));

    doll.SetUsePart(GownType, Sundress, false);
    EXPECT_EQ(clothes(doll.Worn()), (List<int>{0, 0, Sundress}));
    EXPECT_EQ(clothes(role->GetPartsData()), (List<int>{ChefsJacket, DottedSkirt, 0}));
    // Only this call writes the gown into the role's record; trying it on changed the doll alone.
    // The jumper tried on next again leaves the record as it is.
    doll.SetOwnedPart(GownType, Sundress);
    doll.SetUsePart(TopType, Jumper, false);
    EXPECT_EQ(clothes(doll.Worn()), (List<int>{Jumper, DottedSkirt, 0}));
    EXPECT_EQ(clothes(role->GetPartsData()), (List<int>{0, 0, Sundress}));
}

TEST(Doll, AHeadIsPicturedInItsColoursOnAClearGround) {
    DollGame game;
    std::unique_ptr<Screen> screen = ScreenOrSkip();
    if (!screen) return;
    Drawing::Current().ShowOn(screen.get());
    Ref<Role> role = Roles().CreateRole(Girl);
    Texture fair = Roles().CreateIcon(role->roleId)->region.texture;
    role->SetColor(1, 105);
    Texture dark = Roles().CreateIcon(role->roleId)->region.texture;
    // The drawing holds a plain pointer to the screen, so it must let go before the screen is
    // destroyed at the end of the test.
    Drawing::Current().ShowOn(nullptr);
    // Row 104, column 128 of a picture 256 pixels wide, at four bytes a pixel: (26624 + 128) * 4 =
    // 107008, the red byte.
    constexpr int redBetweenHerEyes = (104 * 256 + 128) * 4;
    EXPECT_NEAR(fair.Pixels()[redBetweenHerEyes], 0xFF, 6);
    EXPECT_NEAR(dark.Pixels()[redBetweenHerEyes], 0x7C, 6);
    // Byte 3 is the opacity of the first corner pixel, which lies outside the head.
    EXPECT_EQ(dark.Pixels()[3], 0);
}

}  // namespace
}  // namespace avatar
