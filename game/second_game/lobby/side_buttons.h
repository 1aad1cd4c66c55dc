// The two columns of buttons at the lobby's sides, and their order. A button is known by the name of its node.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"
#include "game/second_game/config/game_rows.h"
#include "game/second_game/framework/ui_element.h"

namespace engine {
class ScrollView;
}

namespace second_game {

// Follows the table "mainbuttoncontrol": first the buttons that have a row, by its Sort, then the others as they stand.
class MainButtonSorter : public Singleton<MainButtonSorter> {
public:
    using Buttons = List<Ref<Node>>;
    static constexpr TextView PlaceLeft = "left", PlaceRight = "right";

    // A button whose row names the other side moves there. The tail rules have the last word.
    static void Apply(Ref<Node> content, TextView place, Ref<Node> otherContent, void (*tailRules)(Buttons&));
    static Ref<Node> Find(const Buttons& buttons, TextView name);
    static void SetIndex(Buttons& buttons, Ref<Node> button, int index);
    static void ResetCache();

private:
    const Map<Text, MainButtonControl>& GetConfigMap();
    void MoveToOtherPlace(Ref<Node> content, TextView place, Ref<Node> otherContent);
    void SortInPlace(Ref<Node> content, void (*tailRules)(Buttons&));

    Map<Text, MainButtonControl> byName;  // none until it is read
    List<Text> warnedNames;
    Buttons ordered;
};

// Its arrows show when the buttons don't fit, and scroll to the ends.
class SideButtonsScrollView : public UIElement {
    COMPONENT(SideButtonsScrollView)
public:
    Ref<Node> Content() const;
    void BindSideOrderContext(TextView place, Ref<Node> otherContent);
    // Every frame.
    void Tick();
    static void ApplyDynamicRules(MainButtonSorter::Buttons& buttons);

private:
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnScrollValueChanged(Vec2 position);

    Ref<ScrollView> scrollRect;
    Ref<Button> topButton, bottomButton;
    std::optional<float> targetNormalizedPosition;
    Text place;
    Ref<Node> otherContent;
};

}  // namespace second_game
