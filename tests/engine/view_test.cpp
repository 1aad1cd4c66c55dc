#include "engine/assets/view.h"

#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "tests/support/test_game.h"

namespace engine::view_test {

using testing::ElementsAre;
using testing::IsEmpty;

struct JarView : View {
    Bound<Image> lid{this, "Lid"};
};

struct PantryView : View {
    const char* Name() const override { return "PantryView"; }
    Bound<Button> self{this, ""};
    Bound<Node> shelf{this, "Wall/Shelf"};
    Bound<Button, Image> door{shelf, "Door "};
    Nested<JarView> jam{shelf, "Jam"};
    Nested<JarView> honey{shelf, "Honey"};
};

class ViewTest : public testing::Test {
protected:
    static Text Pantry(const char* onShelf) {
        return Format(R"(<template><node name="Pantry"><Button/>
                             <node name="Wall"><node name="Shelf">{0}</node></node></node></template>)",
                      onShelf);
    }
    static Ref<Node> Read(const Text& xml) { return ReadTemplate(Assets::Current(), xml, "pantry"); }
    static std::vector<Text> PantryProblems() {
        std::vector<Text> problems = CheckViews();
        std::erase_if(problems, [](const Text& line) { return !line.View().starts_with("PantryView"); });
        return problems;
    }

    static constexpr const char* Jars = R"(<node name="Jam"><node name="Lid"><Image/></node></node>
                                           <node name="Honey"><node name="Lid"><Image/></node></node>)";
    const Text whole = Pantry((Text(Jars) + R"(<node name="Door "><Button/></node>)").Chars());
    TestGame game;
    PantryView view;
};

TEST_F(ViewTest, FindsChildrenFromEarlierOnesAndBindsNestedViews) {
    for (Ref<Node> pantry : {Read(whole), Read(whole)}) {
        EXPECT_TRUE(view.Bind(pantry));
        EXPECT_EQ(view.self->node, pantry.Get());
        EXPECT_EQ(view.door.node, pantry->Find("Wall/Shelf/Door "));
        EXPECT_EQ(view.jam->Root(), pantry->Find("Wall/Shelf/Jam"));
        EXPECT_EQ(view.honey->lid.node, pantry->Find("Wall/Shelf/Honey/Lid"));
    }
    EXPECT_THAT(game.log, IsEmpty());
}

TEST_F(ViewTest, AFurtherComponentMayBeMissing) {
    EXPECT_TRUE(view.Bind(Read(whole)));
    EXPECT_FALSE(view.door.Its<Image>());
    Ref<Image> image = view.door.node->Add<Image>();
    EXPECT_EQ(view.door.Its<Image>(), image);
}

TEST_F(ViewTest, NamesWhatIsMissingByItsWholePathAndGoesOn) {
    view.Bind(Read(whole));
    EXPECT_FALSE(view.Bind(Read(Pantry(R"(<node name="Door"><Button/></node>
                                          <node name="Honey"><node name="Lid"/></node>)"))));
    EXPECT_THAT(game.log, ElementsAre("PantryView: no Button at \"Wall/Shelf/Door \"",
                                      "PantryView: no node at \"Wall/Shelf/Jam\"",
                                      "PantryView: no Image at \"Wall/Shelf/Jam/Lid\"",
                                      "PantryView: no Image at \"Wall/Shelf/Honey/Lid\""));
    EXPECT_FALSE(view.door);
    EXPECT_FALSE(view.jam->lid);
    EXPECT_TRUE(view.honey->lid.node);
}

TEST_F(ViewTest, TheCheckReadsEveryTemplateThatFits) {
    ViewKind kind("House*/Pantry", &MakeView<PantryView>);
    game.assets.Put("house1/pantry_door.xml", whole);
    EXPECT_THAT(PantryProblems(), ElementsAre("PantryView: there is no template \"House*/Pantry\""));
    game.assets.Put("house1/pantry.xml", whole);
    game.assets.Put("house2/pantry.xml", Pantry(Jars));
    EXPECT_THAT(PantryProblems(), ElementsAre("PantryView: no Button at \"Wall/Shelf/Door \" in \"house2/pantry\""));
}

TEST_F(ViewTest, AStubHasAllThatItsViewsBind) {
    ViewKind kind("house*/pantry", &MakeView<PantryView>);
    EXPECT_TRUE(StubTemplate("house1/nothing").IsNone());
    Ref<Node> stub = Read(StubTemplate("House1/Pantry"));
    EXPECT_TRUE(view.Bind(stub));
    EXPECT_TRUE(view.door.Its<Image>());
    EXPECT_EQ(stub->ChildCount(), 1);
}

}  // namespace engine::view_test
