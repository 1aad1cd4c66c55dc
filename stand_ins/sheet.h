// The one frame in which the desktop shows what a phone's system would: a sign-in, a purchase, an ad, a share. It lies
// above all windows, takes the back key, goes on while the game is paused, and says that it is a stand-in.
//
//     int choice = co_await Sheet::Open({.title = "Sign in", .icon = "icons/key", .choices = {"Mara"}})->Choice();
//     if (choice == Sheet::Left) ...
//
// Its texts are for developers, and in English.
#pragma once

#include "engine/assets/view.h"
#include "engine/base/list.h"
#include "engine/scene/task.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "stand_ins/room.h"

namespace stand_ins {

struct SheetContent {
    Text title;
    Text icon;  // a sprite's path
    Text text{};
    List<Text> choices{};  // a button each, which is named after it
    Text wayOut = "Cancel";
};

struct SheetView : View {
    VIEW(SheetView, "stand_ins/sheet")
    Bound<Image> icon{this, "Root/Icon"};
    Bound<Label> title{this, "Root/Title"};
    Bound<Label> text{this, "Root/Text"};
    Bound<Node> choices{this, "Root/Choices"};
};

class Sheet : public Component {
    COMPONENT_NAMED(Sheet, "StandInSheet")
public:
    static constexpr int Left = -1;  // by the way out

    // It is the node "StandIn" at the root of the scene.
    static Ref<Sheet> Open(const SheetContent& content);

    // The place of the button among the choices, once the sheet has closed.
    Task<int> Choice() const { return choice.GetTask(); }
    void SetText(const Text& text) { view.text->text = text; }
    // As if that button had been tapped.
    void Close(int chosen);

private:
    void AddButton(TextView design, const Text& text, int number);

    SheetView view;
    TaskSource<int> choice;
};

}  // namespace stand_ins
