// Rows for an ImmediateGui, whose labels end in one column however deep they are indented. Each answers the value as it
// is after this frame's touches. `id` tells a widget from the others, and is its name for ImmediateGui::PlaceOf.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace debug {

class GUITools {
public:
    int labelWidth = 250, indentOffset = 15;

    // One level deeper, for as long as it lives.
    class GUIEditorIndent {
    public:
        explicit GUIEditorIndent(GUITools& tools) : tools(tools) { ++tools.indentLevel; }
        GUIEditorIndent(const GUIEditorIndent&) = delete;
        ~GUIEditorIndent() { --tools.indentLevel; }

    private:
        GUITools& tools;
    };
    GUIEditorIndent Indent() { return GUIEditorIndent(*this); }

    // The first two begin a row, and the others follow in it.
    void LabelField(const Text& label) const;
    bool Foldout(const Text& id, bool isOpen, const Text& label) const;

    static void Remark(const Text& text);
    static Text TextField(const Text& id, const Text& text);
    static bool Toggle(const Text& id, bool isOn);
    static bool Button(const Text& id, const Text& title);
    // Not before the typing is over, and only by a number.
    static int64_t LongField(const Text& id, int64_t number);
    static void EndRow();

private:
    void BeginLabel() const;
    void EndLabel() const;

    int indentLevel = 0;
};

// A scrolling part of the GUI, for as long as it lives. A width of 0 takes what is left.
class GUIScroll {
public:
    explicit GUIScroll(const char* id, float width = 0);
    GUIScroll(const GUIScroll&) = delete;
    ~GUIScroll();
};

}  // namespace debug
