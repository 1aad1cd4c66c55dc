// A text that the player types. A tap begins the editing; Return, or a touch elsewhere, ends it. Letters are added and
// taken away at the end, which is kept in sight. The kit's `input_field` is one.
#pragma once

#include "engine/base/function.h"
#include "engine/ui/pointer.h"

namespace engine {

class Label;

class InputField : public Component, public ClickHandler {
    COMPONENT(InputField)
public:
    Ref<Label> label;       // fills its parent, and is moved within it while the text is too long
    Ref<Node> placeholder;  // shown while there is no text
    Ref<Node> caret;        // a child of the label
    Ref<Node> editingMark;  // shown during the editing
    int limit = 0;          // in UTF-16 units; 0 is none
    bool interactable = true;
    // Asked for every letter that is typed or set: answers the one to take, or 0 for none.
    Function<char32_t(char32_t)> validate;

    Callbacks<const Text&> changed;  // only when the text changes
    Callbacks<const Text&> editingEnded;

    const Text& Value() const { return text; }
    // As far as the limit and the validation allow.
    void SetValue(TextView wanted);
    void SetValueQuietly(TextView wanted);

    bool IsEditing() const { return editing; }
    void BeginEditing();
    void EndEditing();

    void Fields(FieldList& f) override;
    void Created() override { Show(); }
    void Frame() override;
    void Disabled() override { EndEditing(); }
    void OnClick(const PointerEvent&) override { BeginEditing(); }

private:
    bool IsUsable() const;
    bool IsLeft() const;
    Text Extended(TextView start, TextView more) const;
    void Change(const Text& newText);
    void Show();
    void ShowCaret();

    Text text = "";
    bool editing = false;
    double blinkStart = 0;
};

}  // namespace engine
