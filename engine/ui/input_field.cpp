/*
 * Lets one field at a time take what is typed, by way of the typist in Input. BeginEditing claims
 * that place, Frame reads the keys while editing lasts, and EndEditing gives it back. Text that is
 * typed or set goes through Extended, which applies validation and limit. Show brings placeholder,
 * mark, label and caret in line with the state and has to follow each change of it.
 */
#include "engine/ui/input_field.h"

#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/group.h"
#include "engine/ui/input.h"
#include "engine/ui/label.h"
#include "engine/ui/screen_points.h"

namespace engine {

constexpr double CaretBlinkSeconds = 0.53;

void InputField::Fields(FieldList& f) {
    f("text", text);
    f("label", label);
    f("placeholder", placeholder);
    f("caret", caret);
    f("editingMark", editingMark);
    f("limit", limit);
    f("interactable", interactable);
}

// --- the text --------------------------------------------------------------------------------------------------------

Text InputField::Extended(TextView start, TextView more) const {
    std::u32string letters = ToLetters(start);
    int length = Utf16Length(start);
    for (char32_t letter : ToLetters(more)) {
        if (validate) letter = validate(letter);
        if (letter == 0) continue;
        // Letters beyond 0xFFFF take two UTF-16 units: with a limit of 5 and a length of 4, an
        // emoji would make 6 and is left out.
        length += letter > 0xFFFF ? 2 : 1;
        // Stops rather than skips, so no later, shorter letter slips in behind one that didn't
        // fit.
        if (limit > 0 && length > limit) break;
        letters += letter;
    }
    return FromLetters(letters);
}

void InputField::SetValue(TextView wanted) { Change(Extended("", wanted)); }

void InputField::SetValueQuietly(TextView wanted) {
    text = Extended("", wanted);
    Show();
}

void InputField::Change(const Text& newText) {
    if (newText == text) return;
    text = newText;
    Show();
    // Called last, when the text and its picture are up to date, so a listener can read the field
    // or set it again.
    changed(newText);
}

// --- editing ---------------------------------------------------------------------------------------------------------

bool InputField::IsUsable() const { return IsLive() && interactable && IsInteractable(*node); }

void InputField::BeginEditing() {
    if (editing || !IsUsable()) return;
    editing = true;
    Input::Current().typist = this;
    Show();
}

void InputField::EndEditing() {
    // The flag falls first, so a listener that ends the editing again, or disables the field,
    // doesn't cause a second editingEnded.
    if (!std::exchange(editing, false)) return;
    // Another field may have become the typist by now; its claim must stay.
    if (Input::Current().typist.Get() == this) Input::Current().typist = nullptr;
    Show();
    editingEnded(Text(text));
}

bool InputField::IsLeft() const {
    const Input& input = Input::Current();
    // Editing also ends when another typist has taken over or the field or a group above it was
    // switched off.
    if (input.typist.Get() != this || !IsUsable()) return true;
    if (input.WentDown("Return") || input.WentDown("Keypad Enter")) return true;
    return input.Pointer().wentDown && !IsInRectangle(input.Pointer().position, *node, CameraOf(*node));
}

void InputField::Frame() {
    if (!editing) return;
    const Input& input = Input::Current();
    if (input.typist.Get() == this) {
        if (input.WentDown("Backspace")) Change(Cut(text, 0, std::max(text.Length() - 1, 0)));
        if (!input.Typed().IsEmpty()) Change(Extended(text, input.Typed()));
    }
    // Checked after the typing, so letters that arrive in the same frame as Return still count.
    if (IsLeft()) EndEditing();
    ShowCaret();
}

// --- what is seen ----------------------------------------------------------------------------------------------------

void InputField::Show() {
    if (placeholder) placeholder->SetActive(text.IsEmpty());
    if (editingMark) editingMark->SetActive(editing);
    // Starts the blinking anew, so the caret is visible right after each change.
    blinkStart = Engine::Current().clock.unscaledTime;
    ShowCaret();
    if (!label) return;
    label->text = text;
    // Needs the new text in the label, since the end is measured from its layout.
    Vec2 end = label->TextEnd();
    if (caret) caret->SetLocalPosition(end);
    Rect room = label->node->LocalRect();
    float spare = label->size / 2;
    // Shifts only as far as the end sticks out, with half a letter size to spare: with the right
    // edge at 200, the end at 230 and size 40, it is 200 - 230 - 20 = -50. Text that wraps moves
    // up instead.
    Vec2 shift{label->wraps ? 0 : std::min(room.Right() - end.x - spare, 0.0f), std::max(room.y - end.y + spare, 0.0f)};
    label->node->SetAnchoredPosition(editing ? shift : Vec2());
}

void InputField::ShowCaret() {
    double blinks = (Engine::Current().clock.unscaledTime - blinkStart) / CaretBlinkSeconds;
    // Even counts show the caret: 1.2 seconds after the start 1.2 / 0.53 is 2.26, cut to 2, so it
    // is seen.
    if (caret) caret->SetActive(editing && static_cast<int64_t>(blinks) % 2 == 0);
}

}  // namespace engine
