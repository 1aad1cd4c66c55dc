#include "game/debug/console/debug_console.h"

#include <imgui.h>

#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/scene/engine.h"
#include "engine/ui/input.h"
#include "game/core/settings/configuration_controller.h"

namespace debug {

constexpr int KnocksThatOpen = 3;
constexpr double SecondsToKnock = 0.8;
constexpr float CornerOfScreen = 0.04f;  // of its height
constexpr float CategoriesWidth = 290;
constexpr int OptionLabelWidth = 440;

// Those of the labels, and of what the readings may say.
static Text LettersOfOptions() {
    Text letters =
        "区域待下个标签已就绪清单里没有载中资源版本点刷新状态存档未第关最高到达失败次解锁弹过天今领本无信息（）「」："
        "，";
    DebugOptions& options = DebugOptions::Instance();
    for (const Text& category : options.Categories()) {
        letters = letters + category;
        for (const DebugOption* option : options.OptionsOf(category)) letters = letters + option->displayName;
    }
    return letters;
}

void DebugConsole::Show() {
    if (IsShown()) return;
    if (!panel) {
        panel = ImmediateGui::Create(node, 1, LettersOfOptions());
        gui.labelWidth = OptionLabelWidth;
        panel->contents = [this] {
            DrawCategories();
            ImGui::SameLine();
            GUIScroll scroll(category.Chars());
            for (DebugOption* option : DebugOptions::Instance().OptionsOf(category)) DrawOption(*option);
        };
    }
    panel->node->SetActive(true);
    Input::Current().backTakers.Add(this, &DebugConsole::Hide);
}

void DebugConsole::Hide() {
    if (panel) panel->node->SetActive(false);
    Input::Current().backTakers.RemoveAll(this);
}

void DebugConsole::Frame() {
    if (!chosenAction.IsNone()) DebugOptions::Instance().Run(std::exchange(chosenAction, Text()));
    if (!Input::Current().WentDown("F1") && !IsKnockedOn()) return;
    if (ConfigurationController::Instance().IsDevelopment()) IsShown() ? Hide() : Show();
}

bool DebugConsole::IsKnockedOn() {
    const PrimaryPointer& finger = Input::Current().Pointer();
    if (!finger.wentDown) return false;
    float height = Display::Current().Size().y;
    if (std::max(finger.position.x, height - finger.position.y) > height * CornerOfScreen) {
        knocks = 0;
        return false;
    }
    double now = Engine::Current().wallClock.RealSeconds();
    if (knocks == 0 || now - firstKnock > SecondsToKnock) knocks = 0, firstKnock = now;
    knocks = (knocks + 1) % KnocksThatOpen;
    return knocks == 0;
}

void DebugConsole::DrawCategories() {
    GUIScroll scroll("Categories", CategoriesWidth);
    if (ImGui::Button("Close", {-1, 0})) Hide();
    ImmediateGui::Name("Close");
    for (const Text& name : DebugOptions::Instance().Categories()) {
        if (ImGui::Selectable(name.Chars(), name == category)) category = name;
        ImmediateGui::Name(name);
    }
}

void DebugConsole::DrawOption(DebugOption& option) {
    using enum DebugOption::Kind;
    const Text shown = option.Value();
    Text entered = shown;
    if (option.kind == Action) {
        if (ImGui::Button(Format("{0}##{1}", option.displayName, option.name).Chars(), {OptionLabelWidth + 252, 0}))
            chosenAction = option.name;
        ImmediateGui::Name(option.name);
        ImGui::SameLine();
    } else {
        gui.LabelField(option.displayName);
    }
    if (option.kind == Number || option.kind == Words) entered = GUITools::TextField(option.name, shown);
    if (option.kind == Switch) entered = ToText(int(GUITools::Toggle(option.name, option.Int())));
    if (option.kind == Choice && GUITools::Button(option.name, option.choices[option.Int()]))
        entered = ToText((option.Int() + 1) % option.choices.size());
    GUITools::Remark(option.kind == Reading ? shown : option.name);
    GUITools::EndRow();
    if (entered != shown) option.Write(entered);
}

}  // namespace debug
