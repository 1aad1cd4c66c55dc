/*
 * Drives scrolling views that reuse a few nodes for many entries, and some smaller widgets beside
 * them. The fixture builds nodes from inline templates under one canvas; a test then scrolls by
 * moving the content node, lets a frame pass, and checks which nodes exist, where they lie and
 * what they were filled with. Many expected numbers follow from item size, spacing and padding, so
 * changing a template means working them out again.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "game/ui/spare/bubble_label_info.h"
#include "game/ui/spare/loop_scroll_list.h"
#include "game/ui/spare/qv_slider.h"
#include "game/ui/spare/reuse_scroll_view.h"
#include "game/ui/spare/ui_list.h"
#include "game/ui/spare/ui_pageable.h"
#include "game/ui/spare/ui_render_visible.h"
#include "game/ui/spare/ui_reuseable.h"
#include "game/ui/spare/ui_toggle_button.h"
#include "game/ui/ui_root.h"
#include "tests/support/test_game.h"

namespace ui::recycling_lists_test {

using testing::ElementsAre;

struct Lists : testing::Test {
    TestGame game;
    Ref<Node> canvas = game.AddCanvas();
    // Make uses game and canvas, so both must be declared above this line. The item is inactive
    // because it serves as the pattern that lists copy.
    Ref<Node> node, content, item = Make("<node size='100' active='false'/>");

    // An error left in the game fails whichever test caused it, so a test that expects one has to
    // take it out before it ends.
    void TearDown() override { EXPECT_THAT(game.errors, testing::IsEmpty()); }

    Ref<Node> Make(TextView xml) {
        // The canvas gains a child with each call, which keeps the names apart: made0 for the
        // item, then made1, and so on.
        Text name = Format("made{0}", canvas->ChildCount());
        game.assets.Put(name + ".xml", Format("<template>{0}</template>", xml));
        return CreateFromTemplate(name, canvas);
    }
    void MakeView(TextView size, TextView beside, TextView inContent = "") {
        node =
            Make(Format("<node size='{0}'><ScrollView content='Content'/>{1}"
                        "<node name='Content' size='{0}' anchor='top left'>{2}</node></node>",
                        size, beside, inContent));
        content = node->Find("Content");
    }
    void ScrollDownTo(float distance) {
        // A positive y lifts the content, which shows what lies further down. The list reacts
        // during the tick.
        content->SetAnchoredPosition({0, distance});
        game.Tick();
    }
    // Lists may keep spare nodes switched off, so ChildCount alone would count too many.
    int ShownChildren() {
        return static_cast<int>(
            std::ranges::count_if(content->Children(), [](auto child) { return child->IsActive(); }));
    }
};

TEST_F(Lists, APageableViewTurnsOnALongDragAndTellsOnArrival) {
    MakeView("400 200", "<UIPageable/>");
    Ref<ScrollView> view = node->Get<ScrollView>();
    view->horizontal = true;
    content->SetWidth(2000);
    Ref<UIPageable> pageable = node->Get<UIPageable>();
    pageable->Init(view, 5, 1);
    game.Tick();
    std::vector<int> turns;
    pageable->DelegatePageChanged = [&](int page) { turns.push_back(page); };
    // Five pages of 400 make the content 2000 wide and leave 1600 to scroll, so a page is 0.25. A
    // drag of 0.05 (80 units) falls back to page 1, while 0.07 (112 units) goes on to page 2.
    for (auto [way, endsAt] : {std::pair{0.05f, 0.25f}, {0.07f, 0.5f}}) {
        view->OnBeginDrag({});
        view->SetPosition(Axis::Horizontal, 0.25f + way);
        view->OnEndDrag({});
        for (int frame = 0; frame < 4; ++frame) game.Tick();
        // Four frames in, the view is still under way and nothing has been told; the fifth brings
        // it to rest.
        EXPECT_TRUE(pageable->Moving() && turns.empty());
        game.Tick();
        EXPECT_NEAR(view->Position().x, endsAt, 1e-4);
    }
    // A page below the range is taken as page 0. The return to page 1 was no change, so just 2 and
    // 0 are reported.
    pageable->GotoPage(-3);
    game.Run(0.2f);
    EXPECT_THAT(turns, ElementsAre(2, 0));
}

TEST_F(Lists, AReuseViewMovesItsFewItemsAlong) {
    MakeView("400 400", "<ReuseScrollView content='Content'/>");
    item->Add<ReuseItemBase>();
    Ref<ReuseScrollView> list = node->Get<ReuseScrollView>();
    list->Setup(3, item);
    // Three lines of 68 make 204; the positions further down use the same step.
    EXPECT_EQ(content->Height(), 204);
    EXPECT_EQ(content->ChildCount(), 3);
    list->Setup(100, item);
    // Held on to so that the checks below prove this very node was moved and renamed, not replaced
    // by a new one.
    Ref<Node> first = content->Find("item_0");
    // One line has left the top, so its node becomes the eleventh entry, at -10 * 68 = -680.
    ScrollDownTo(68);
    EXPECT_EQ(first->Name(), "item_10");
    EXPECT_EQ(first->LocalPosition().y, -680);
    EXPECT_EQ(first->Get<ReuseItemBase>()->Index, 10);
    EXPECT_FALSE(list->FixFastReload(1));
    // The end of the list: 100 * 68 - 400 = 6400. The same ten nodes now carry entries 90 to 99.
    ScrollDownTo(6400);
    EXPECT_TRUE(content->Find("item_90") && content->Find("item_99"));
    EXPECT_EQ(content->ChildCount(), 10);
    list->Setup(4, item);
    EXPECT_EQ(ShownChildren(), 4);
}

TEST_F(Lists, ALoopListFillsOnlyTheLinesThatComeIn) {
    MakeView("400 500", "<LoopScrollList maxPerLine='3' horizontalAlign='middle' columuSpace='20' marginTop='30'/>");
    Ref<LoopScrollList> list = node->Get<LoopScrollList>();
    std::vector<int> filled;
    list->onItemRender = [&](int index, Ref<Node>) { filled.push_back(index); };
    list->SetItem(item);
    list->SetChildCount(100);
    game.Tick();
    EXPECT_EQ(content->ChildCount(), 18);
    // A hundred items at three per line need 34 lines: 30 + 34 * 100 = 3430.
    EXPECT_EQ(content->Height(), 3430);
    // Item 4 is in the second line and second column. A line is 3 * 100 + 2 * 20 = 340 wide, which
    // leaves 30 on either side, so x = 30 + 120 = 150 and y = -(30 + 100).
    EXPECT_EQ(content->Find("4")->AnchoredPosition(), (Vec2{150, -130}));
    filled.clear();
    ScrollDownTo(120);  // the first line's foot is still seen
    EXPECT_THAT(filled, ElementsAre());
    // The first two lines end at 130 and 230, so both are out of sight and their six nodes are
    // filled again as 18 to 23. The third ends at 330 and stays.
    ScrollDownTo(280);
    EXPECT_THAT(filled, ElementsAre(18, 19, 20, 21, 22, 23));
    list->BackBottom();
    EXPECT_TRUE(content->Find("99"));
    list->SetChildCount(5);
    EXPECT_EQ(ShownChildren(), 5);
    EXPECT_FALSE(list->VScrollingNeeded());
    list->SetMaxPerLine(0);
    EXPECT_EQ(list->MaxPerLine(), 3);
    // Zero per line is refused with one error. Taking it out here keeps TearDown from failing the
    // test.
    EXPECT_EQ(std::exchange(game.errors, {}).size(), 1u);
}

class NumberItem : public UIListItem<int> {
    void InitUI(UISceneObjectWrapper&) override {}
    void OnDispose() override {}
    // The name shows the bound number and the tag shows the selection, which lets ItemsOf read a
    // slot's state back from its node.
    void OnBindData(const int& number) override { go->SetName(ToText(number)); }
    void OnSelected(bool selected) override { GetSceneObject()->SetTag(selected ? "*" : ""); }
};

// Joins the filled slots in order, so "012*34" means that five slots hold items and the one
// showing 2 is selected.
Text ItemsOf(const UIListBase& list) {
    Text items;
    for (const auto& slot : list.Slots())
        if (slot->HasItem())
            items = items + slot->GetItem()->GetSceneObject()->Name() + slot->GetItem()->GetSceneObject()->Tag();
    return items;
}

TEST_F(Lists, OnlySlotsNearTheViewHoldItems) {
    MakeView("400 400", "",
             "<VerticalLayout spacing='10' paddingTop='20'/><ContentFit width='false'/><node name='Item' size='100'/>");
    UIList<int, NumberItem> list(node, "Content/Item", UIListLayout::Vertical);
    list.SetDatas({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 1});
    list.Select(2);
    list.Update();
    // Slot i starts at 20 + 110 * i. Slot 4 starts at 460, just below the 400 high view, and is
    // filled in advance; slot 5 at 570 is not.
    EXPECT_EQ(ItemsOf(list), "012*34");
    list.Select(7);
    ScrollDownTo(550);
    list.Update();
    EXPECT_EQ(ItemsOf(list), "234567*89");
    // Writing to the data does not show by itself; ApplyData binds it to the slots again.
    list.Data(3) = 0;
    list.ApplyData();
    EXPECT_EQ(ItemsOf(list), "204567*89");

    int selected = 0;
    EXPECT_TRUE(list.GetSelectedData(selected) && selected == 7);
    list.SetDatas({1, 2, 3});
    EXPECT_EQ(ShownChildren(), 3);
    // New data drops the selection, so the old index 7 cannot point past three entries.
    EXPECT_FALSE(list.GetSelectedData(selected));
    list.Dispose();
    // The copies are gone after a frame, which leaves a single child in the content.
    game.Tick();
    EXPECT_EQ(content->ChildCount(), 1);
}

TEST_F(Lists, AGridOfSlotsHasAsManyColumnsAsFit) {
    MakeView("500 400", "",
             "<GridLayout spacing='20' paddingLeft='10' paddingRight='10' paddingTop='10'/><node name='Item'/>");
    UIList<int, NumberItem> list(node, "Content/Item", UIListLayout::Grid);
    list.ScrollTo(9);
    // With cells of 100, four columns take 460 of the 480 between the paddings and a fifth would
    // not fit. Item 9 is then in the third row, at 10 + 2 * (100 + 20) = 250.
    EXPECT_EQ(content->AnchoredPosition().y, 250);
}

TEST_F(Lists, APlaceholderThatLeavesTheAreaHandsItsCellOn) {
    Ref<Node> first = Make("<node size='60'/>"), second = Make("<node size='80' at='0 -900'/>");
    // The second place starts at y = -900, outside the area, and so gets no cell until the two
    // swap positions.
    for (Ref<Node> place : {first, second}) place->Add<UIReuseable>()->Init(item, {0, 0, 1334, 750}, {});
    game.Run(0.2f);
    Ref<Node> cell = first->Child(0);
    EXPECT_FALSE(second->Child(0));
    first->SetAnchoredPosition({0, 900});
    second->SetAnchoredPosition({});
    game.Run(0.1f);
    EXPECT_EQ(cell->Parent(), second);
    // The cell takes the size of its new place, 80 where it had been 60.
    EXPECT_EQ(cell->Width(), 80);
}

TEST_F(Lists, WhatTheCameraDoesNotSeeIsHiddenUnlessForced) {
    Ref<Camera> camera = UIRoot::Instance().mUICamera;
    Ref<Node> thing = Node::Create("Thing"), look = Node::Create("RenderNode", thing);
    thing->Add<PolygonCollider>()->corners = {{-1, 0}, {1, 0}, {0, 1}};
    thing->Add<UIRenderVisible>();
    thing->SetPosition(camera->node->Position() + Vec3(0, 0, 20));
    game.Run(0.1f);
    EXPECT_TRUE(look->IsActive());
    thing->SetPosition(thing->Position() + Vec3(9000, 0, 0));
    game.Run(0.1f);
    EXPECT_FALSE(look->IsActive());
    thing->Get<UIRenderVisible>()->ForceActive();
    // Forcing lasts about five seconds: the node still shows after 4.9 and is hidden by 5.5.
    game.Run(4.9f, 0.1f);
    EXPECT_TRUE(look->IsActive());
    game.Run(0.6f, 0.1f);
    EXPECT_FALSE(look->IsActive());
}

TEST_F(Lists, ABubblesLabelLiesTowardsTheMiddle) {
    Ref<Node> area = Make("<node size='800 600'><node/></node>");
    for (auto [side, angle] :
         {std::pair{Vec2{-1, 1}, 36.87f}, {{1, 1}, 323.13f}, {{-1, -1}, 126.87f}, {{1, -1}, 306.87f}}) {
        area->Child(0)->SetAnchoredPosition(Vec2{370, 260} * side);
        BubbleLabelInfo info(area->Child(0), area);
        EXPECT_NEAR(info.Angle, angle, 0.01);
        // The label lies on the opposite side from the bubble's corner, 300 away by the 3-4-5
        // triangle of 180 and 240. The first angle is the arctangent of 180 / 240, which is 36.87
        // degrees.
        EXPECT_LT((info.LabelPos.XY() - Vec2{-180, -240} * side).Length(), 0.01);
    }
}

TEST_F(Lists, ASliderFillsToItsTargetAndCallsBackOnce) {
    Ref<Slider> bar = Make("<bar/>")->Get<Slider>();
    Ref<LocalizeTextMeshUi> label = Make("<label/>")->GetOrAdd<LocalizeTextMeshUi>();
    Ref<QVSlider> slider = canvas->Add<QVSlider>();
    slider->InitData(bar, label, false);
    int ends = 0;
    slider->SetSliderValue(7.8f, 10, 0.5f, [&] { ++ends; });
    game.Tick();
    // The value is cut to 7 before filling: a tenth of the way to 0.7 is 0.07, where 7.8 would
    // have given 0.078.
    EXPECT_FLOAT_EQ(bar->Value(), 0.07f);
    game.Run(1);
    EXPECT_EQ(label->GetText(), "7/10");
    EXPECT_EQ(ends, 1);
    slider->InitData(bar, label, true);
    // With no duration the callback and the label are due before the call returns, so no frame is
    // run here.
    slider->SetSliderValue(33.9f, 100, 0, [&] { ++ends; });
    EXPECT_EQ(label->GetText(), "33%");
    EXPECT_EQ(ends, 2);
}

TEST_F(Lists, AToggleButtonFlipsOnATapEvenWithoutOneOfItsLooks) {
    Ref<Node> sound = Make(
        "<node><button name='Flip'/><node name='Off'/><node name='Knob'/>"
        "<node name='Left' at='-30 0'/><node name='Right' at='30 0'/></node>");
    // The tap below finds the button by path, so the node needs a fixed name.
    sound->SetName("Sound");
    std::vector<bool> told;
    UIToggleButton toggle(sound,
                          {"Flip", "On", "Off", "Knob", [&](bool on) { told.push_back(on); }, false, "Left", "Right"});
    // Setting the state from code moves the knob but does not call back, as the single entry in
    // told shows later. The node "On" is absent from the template.
    toggle.Toggle(false);
    EXPECT_EQ(sound->Find("Knob")->LocalPosition().x, -30);
    game.Tap("Canvas/Sound/Flip");
    game.Run(0.3f);
    EXPECT_THAT(told, ElementsAre(true));
    EXPECT_EQ(sound->Find("Knob")->LocalPosition().x, 30);
    EXPECT_FALSE(sound->Find("Off")->IsActive());
}

}  // namespace ui::recycling_lists_test
