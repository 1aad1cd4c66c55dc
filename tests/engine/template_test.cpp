/*
 * Builds node trees from XML templates and checks their places, field values, references and the
 * log. Shelf lists its fields by name so that attributes can set them, and Read wraps a snippet in
 * a template of its own. The fixture sends the log into a string, which stays empty when there was
 * nothing to complain about. Other templates come from a source in memory and are loaded by path
 * or used as elements.
 */
#include "engine/assets/template.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/scene/engine.h"

using namespace engine;

namespace {

class Shelf : public Component {
    COMPONENT(Shelf)
public:
    enum class Side { Left, Right };
    int price = 1;
    float weight = 0;
    bool open = false;
    Text title;
    Vec4 edges;
    Colour colour;
    Side side = Side::Left;
    Ref<Node> box;
    Ref<Shelf> neighbour;
    void Fields(FieldList& f) override {
        f("price", price);
        f("weight", weight);
        f("open", open);
        f("title", title);
        f("edges", edges);
        f("colour", colour);
        f("side", side, {"left", "right"});
        f("box", box);
        f("neighbour", neighbour);
    }
};

class TemplateTest : public testing::Test {
protected:
    void SetUp() override {
        previousLog = SetLogTarget(
            {[](void* log, LogLevel, TextView line) { static_cast<std::string*>(log)->append(line).append("\n"); },
             &log});
    }
    // The target points at this fixture's string, so it must be taken out before the string is
    // gone.
    void TearDown() override { SetLogTarget(previousLog); }
    Ref<Node> Read(const char* inner) {
        return ReadTemplate(Assets::Current(), Text("<template>\n") + inner + "</template>", "test.xml");
    }

    Engine game;
    std::string log;
    LogTarget previousLog;
};

}  // namespace

TEST_F(TemplateTest, SetsPlacesFieldsAndReferences) {
    Ref<Node> root = Read(R"(
        <node name="Shelf" size="400 300">
          <Shelf price="3" weight="0.5" open="true" title="Tea &amp; cake" edges="8" colour="#FF000080" side="right"
                 box="Box" neighbour="Box/Inner"/>
          <node name="Box" fill="10 20">
            <node name="Inner" anchor="top left" at="16 -16" size="50 40" active="false"><Shelf box="/"/></node>
          </node>
        </node>)");
    ASSERT_TRUE(root);
    EXPECT_EQ(log, "");
    Ref<Shelf> shelf = root->Get<Shelf>();
    EXPECT_EQ(shelf->price, 3);
    EXPECT_EQ(shelf->weight, 0.5f);
    EXPECT_TRUE(shelf->open);
    EXPECT_EQ(shelf->title, "Tea & cake");
    EXPECT_EQ(shelf->edges.w, 8);
    EXPECT_EQ(shelf->side, Shelf::Side::Right);
    // The Shelf element comes before the Box node in the XML, so a reference may point to a node
    // that is read later.
    EXPECT_EQ(shelf->box, root->Find("Box"));
    Ref<Node> inner = root->Find("Box/Inner");
    EXPECT_EQ(shelf->neighbour, inner->Get<Shelf>());
    EXPECT_EQ(inner->Get<Shelf>()->box, root);
    EXPECT_FALSE(inner->IsActive());
    // Fill leaves 10 at the left and right and 20 above and below: 400 - 20 by 300 - 40.
    EXPECT_EQ(root->Find("Box")->Size(), (Vec2{380, 260}));
    EXPECT_EQ(inner->Position(), Vec3(-190 + 16, 130 - 16, 0));
}

TEST_F(TemplateTest, KitPiecesTakeParametersAndContent) {
    // Text and price are parameters with defaults, and slot names the node that takes in child
    // nodes from outside. A Shelf given there goes on the piece's root instead.
    Assets::Current().AddSource(MemorySource({
        {"kit/button.xml", R"(<template text="OK" price="" slot="Face">
            <node name="Button" size="220 88">
              <node name="Face"><Shelf title="{text}!"/></node>
              <node name="Price" if="{price}"/>
            </node></template>)"},
        {"shop/Window.xml", R"(<template>
            <node name="Window">
              <button name="Buy" text="Buy" at="5 6"><Shelf price="7"/><node name="Icon"/></button>
              <button price="3"/>
            </node></template>)"},
    }));
    // The path differs from the source's in slash and letter case and is found all the same.
    Ref<Node> window = CreateFromTemplate("Shop\\window", nullptr);
    ASSERT_TRUE(window);
    Ref<Node> buy = window->Find("Buy");
    EXPECT_EQ(buy->Find("Face")->Get<Shelf>()->title, "Buy!");
    EXPECT_EQ(buy->Get<Shelf>()->price, 7);
    EXPECT_EQ(buy->AnchoredPosition(), (Vec2{5, 6}));
    EXPECT_TRUE(buy->Find("Face/Icon"));
    // Buy gave no price, and an empty condition leaves the node out.
    EXPECT_FALSE(buy->Find("Price"));
    EXPECT_TRUE(window->Find("Button/Price"));
    EXPECT_EQ(log, "");
}

TEST_F(TemplateTest, TheChildrenOfAPieceCanBeRenamedChangedAndDropped) {
    // The Shelf elements of the outer node describe one component, and those whose condition holds
    // add to it. With kind set to dear the second sets price 9 and the third is skipped.
    Assets::Current().AddSource(MemorySource({{"shop/row.xml", R"(<template kind="">
        <node size="400 100">
          <Shelf box="Box" neighbour="Box" title="{0} left"/>
          <Shelf price="9" if="{kind}=dear"/>
          <Shelf weight="2" unless="{kind}"/>
          <node name="Box" anchor="top" height="30" fillX="10 20"><Shelf/></node>
          <node name="Spare"><Shelf box="/"/></node>
        </node></template>)"}}));
    // The dot in the element's name stands for the folder. The in element changes a child that the
    // piece already has, and the piece's own reference to Box still finds it under its new name.
    Ref<Node> row = Read(R"(
        <shop.row kind="dear">
          <in path="Box" name="Crate"><Shelf price="4"/><node name="Lid"/></in>
          <drop path="Spare"/>
          <node name="Back" index="0"/>
          <Shelf box="Back"/>
        </shop.row>)");
    EXPECT_EQ(log, "");
    Ref<Shelf> shelf = row->Get<Shelf>();
    EXPECT_EQ(shelf->title, "{0} left");
    EXPECT_EQ(shelf->price, 9);
    EXPECT_EQ(shelf->weight, 0);
    EXPECT_EQ(shelf->neighbour->price, 4);
    EXPECT_EQ(shelf->box, row->Child(0));
    EXPECT_EQ(row->ChildCount(), 2);
    EXPECT_TRUE(row->Find("Crate/Lid"));
    EXPECT_EQ(row->Find("Crate")->Size(), (Vec2{370, 30}));
    // Box runs from 10 to 380 of 400, so its middle is 5 left of the centre. Its y is the top
    // edge, 100 / 2.
    EXPECT_EQ(row->Find("Crate")->LocalPosition(), Vec3(-5, 50, 0));
}

TEST_F(TemplateTest, FaultsAreNamedWithTheirLineAndTheRestIsBuilt) {
    struct {
        const char* xml;
        const char* message;
    } faults[] = {
        {"<node><Shlf/></node>", "test.xml:2: <Shlf>: no component is called that"},
        {"<node>\n<Shelf prize='3'/></node>", "test.xml:3: <Shelf>: there is no field \"prize\""},
        {"<node><Shelf price='cheap'/></node>", "price=\"cheap\" doesn't fit the field"},
        {"<node><Shelf box='Nowhere'/></node>", "nothing fit for \"box\" at \"Nowhere\""},
        {"<node size='big'/>", "size=\"big\" should be 1 to 2 numbers"},
        {"<node><in path='Lid'/></node>", "<in>: there is no child \"Lid\""},
        {"<node><sofa/></node>", "the kit has no such piece"},
    };
    for (const auto& fault : faults) {
        log.clear();
        // A fault costs the element or field it is in, not the tree.
        EXPECT_TRUE(Read(fault.xml)) << fault.xml;
        EXPECT_NE(log.find(fault.message), std::string::npos) << log;
    }
    log.clear();
    EXPECT_FALSE(Read("<node><node></node>"));
    EXPECT_NE(log.find("test.xml:2: "), std::string::npos) << log;
}

TEST_F(TemplateTest, MissingAssetsAreNoneWithOneLine) {
    // Three tries, but the missing asset is logged once.
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(Assets::Current().Load<Template>("no/such"));
    EXPECT_EQ(log, "missing: Template \"no/such\"\n");
}

TEST_F(TemplateTest, AnUnloadedAssetIsReadAgain) {
    Assets::Current().AddSource(MemorySource({{"a.xml", "<template><node name='A'/></template>"}}));
    Ref<Object> first = Assets::Current().Load<Template>("a");
    EXPECT_EQ(Ref<Object>(Assets::Current().Load<Template>("A")), first);
    Assets::Current().UnloadUnused();
    // A Ref doesn't keep an asset loaded; it reads as none once the asset is unloaded.
    EXPECT_FALSE(first);
    EXPECT_TRUE(Assets::Current().Load<Template>("a"));
}

TEST(Templates, AreRefusedWhenNestedTooDeeplyForTheStack) {
    Engine game;
    std::string xml = "<template>";
    // Recursion to this depth could overflow the stack, so the load has to give none instead.
    for (int i = 0; i < 20'000; ++i) xml += "<node>";
    for (int i = 0; i < 20'000; ++i) xml += "</node>";
    xml += "</template>";
    Assets::Current().AddSource(MemorySource({{"deep.xml", xml.c_str()}}));
    EXPECT_FALSE(Assets::Current().Load<Template>("deep"));
}
