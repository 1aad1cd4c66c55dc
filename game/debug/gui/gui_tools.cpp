/*
 * Lays out rows of ImGui widgets: an indented label, padded to a common column, then widgets on
 * the same line until EndRow. A widget ends by noting its place under its id and by calling
 * SameLine. ImGui answers questions about the last item, so such calls must come before another
 * item is drawn.
 */
#include "game/debug/gui/gui_tools.h"

#include <imgui.h>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/debug/gui/immediate_gui.h"

namespace debug {

constexpr float GuiFieldWidth = 260;
constexpr size_t RoomToType = 256;

// ImGui does not show what follows ##, but still uses it to tell widgets apart.
static Text HiddenLabel(const Text& id) { return Text("##") + id; }

static void EndWidget(const Text& id) {
    ImmediateGui::Name(id);
    ImGui::SameLine();
}

void GUITools::BeginLabel() const {
    ImGui::SetCursorPosX(ImGui::GetCursorPosX() + indentLevel * indentOffset);
    ImGui::AlignTextToFramePadding();
}

// A label that is too long pushes its value along.
void GUITools::EndLabel() const {
    ImGui::SameLine();
    // With a labelWidth of 250, a cursor at 180 moves on to 250, and one at 300 stays.
    ImGui::SetCursorPosX(std::max<float>(ImGui::GetCursorPosX(), labelWidth));
}

void GUITools::LabelField(const Text& label) const {
    BeginLabel();
    ImGui::TextUnformatted(label.Chars());
    EndLabel();
}

bool GUITools::Foldout(const Text& id, bool isOpen, const Text& label) const {
    BeginLabel();
    ImGui::TextUnformatted(Format("{0} {1}", isOpen ? "-" : "+", label).Chars());
    ImmediateGui::Name(id);
    bool isPressed = ImGui::IsItemClicked();
    EndLabel();
    // A click flips the state: open and pressed gives closed, closed and pressed gives open.
    return isOpen != isPressed;
}

void GUITools::Remark(const Text& text) {
    // Passed through "%s", so that a percent sign in the text is printed as it is.
    ImGui::TextDisabled("%s", text.Chars());
    ImGui::SameLine();
}

Text GUITools::TextField(const Text& id, const Text& text) {
    std::string typed = text.ToString();
    // The added bytes are zeros; they leave room for 255 more bytes in this frame and the closing
    // zero.
    typed.resize(typed.size() + RoomToType);
    ImGui::SetNextItemWidth(GuiFieldWidth);
    bool isEdited =
        ImGui::InputText(HiddenLabel(id).Chars(), typed.data(), typed.size(), ImGuiInputTextFlags_AutoSelectAll);
    EndWidget(id);
    return isEdited ? Text(typed.c_str()) : text;
}

bool GUITools::Toggle(const Text& id, bool isOn) {
    ImGui::Checkbox(HiddenLabel(id).Chars(), &isOn);
    EndWidget(id);
    return isOn;
}

bool GUITools::Button(const Text& id, const Text& title) {
    bool isPressed = ImGui::Button((title + HiddenLabel(id)).Chars());
    EndWidget(id);
    return isPressed;
}

int64_t GUITools::LongField(const Text& id, int64_t number) {
    Text typed = TextField(id, ToText(number));
    // The last item is still the input field, as EndWidget draws none.
    return ImGui::IsItemDeactivatedAfterEdit() ? ParseLong(typed).value_or(number) : number;
}

// Ends the line that the last SameLine has kept open.
void GUITools::EndRow() { ImGui::NewLine(); }

GUIScroll::GUIScroll(const char* id, float width) {
    ImGui::BeginChild(id, {width, 0}, true, ImGuiWindowFlags_HorizontalScrollbar);
}

// ImGui wants EndChild for each BeginChild, whatever that returned.
GUIScroll::~GUIScroll() { ImGui::EndChild(); }

}  // namespace debug
