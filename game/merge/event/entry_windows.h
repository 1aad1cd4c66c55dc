// The ways into the merge game: its button at home, its help, and what shows in its place once all orders are served.
#pragma once

#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"

namespace merge {

class MergeButtonController : public events::EventButton {
    COMPONENT(MergeButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType kind);
    // What a tap on it does.
    static void Enter();

private:
    ActivityEntity& Event() const override;
    void OnTap() override { Enter(); }
    bool HasNews() const override;
};

// Two pages: the rules, and the chains of items. Closing it opens the board.
class MergeHelpController : public events::EventWindow {
    COMPONENT(MergeHelpController)
public:
    static void Open();

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Activities/Merge*/FoodDeliveryHelp")
        Bound<Button> done{this, "Root/BottomBtn"};
        Bound<Node> rules{this, "Root/MainGroup/Item1"};
        Bound<Node> chains{this, "Root/MainGroup/Item2"};
        Bound<Button> left{this, "Root/MainGroup/ArrowGroup/LeftArrow"};
        Bound<Button> right{this, "Root/MainGroup/ArrowGroup/RightArrow"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void FillChains();
    void ShowPage(bool isFirst);

    Parts view;
    bool hasShownChains = false;
};

class MergeCompleteTaskController : public events::EventWindow {
    COMPONENT(MergeCompleteTaskController)
public:
    static void Open();

private:
    void PrivateAwake() override;
};

}  // namespace merge
