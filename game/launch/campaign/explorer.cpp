#include "game/launch/campaign/explorer.h"

#include "game/launch/tour/tour_sight.h"
#include "game/ui/home_screen.h"

namespace launch {

constexpr int MostTapsInAWindow = 8;  // a day; at home it is all buttons
constexpr float ChanceToPayOrWatch = 0.4f;

// One cell of a list is as good as the next.
static Text KindOf(const Node& button) {
    std::string path = button.Path().ToString();
    std::erase_if(path, [](char letter) { return letter >= '0' && letter <= '9'; });
    return path;
}

static bool OnlyCloses(const Node& button) { return RankAsWayOut(button) == 0; }

bool Explorer::TapSomething(Ref<Node> screen) {
    Text name = screen ? screen->Name() : Text("");
    Map<Text, bool>& tapped = today[name];
    bool isHome = HomeScreen::Opened() && screen == HomeScreen::Opened()->node;
    if (!isHome && tapped.size() >= MostTapsInAWindow) return false;

    List<Ref<Node>> buttons = ControlsInReach();
    buttons.RemoveIf([&](Ref<Node> button) {
        return (screen && !button->IsBelow(screen.Get())) || OnlyCloses(*button) || tapped.contains(KindOf(*button));
    });
    if (buttons.empty()) return false;
    std::swap(buttons[0], buttons[random.IntBelow(0, buttons.size())]);
    Ref<Node> button = std::ranges::min(buttons, {}, [this](Ref<Node> each) { return taps.Get(KindOf(*each)); });
    ++taps[KindOf(*button)];
    tapped[KindOf(*button)] = true;
    return hand.Tap(button);
}

bool Explorer::Answer(const Node& sheet) {
    if (std::exchange(answered, &sheet) != &sheet) saysYes = !paysNothing && random.Unit() < ChanceToPayOrWatch;
    std::vector<Ref<Node>> choices = sheet.Find("Root/Choices")->Children();
    // The first one is the way out. A video has no other, and closes by itself.
    if (!saysYes) return !choices.empty() && hand.Tap(choices.front());
    if (choices.size() > 1) hand.Tap(choices[random.IntBelow(1, int(choices.size()))]);
    return true;
}

}  // namespace launch
