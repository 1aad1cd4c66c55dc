// Stands beside every label of the kit and fills it in the player's language. A template names a key with "@":
//
//     <button name="Ok" text="@UI_button_ok"/>
//     <label name="Price" text="450"/>                  no key: the text stays as it is
//
//     title->SetTerm("UI_map_name_1");                  a key
//     price->SetText(ToText(coins));                    a finished text
//
// A label with a key is filled from it once more in its first frame, and whenever it is shown again in another
// language. So give no key to a label that gets its text by SetText.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/component.h"
#include "game/rooms.h"

namespace engine {
class Label;
}

namespace config {

class AbstractLocalize : public Component {
public:
    // The key, with or without "&key.".
    const Text& GetTerm() const { return Term; }
    void SetTerm(const Text& term);
    // Fills it in the current language.
    virtual void Localize() = 0;
    bool NeedChangeLocalize() const;

    void Fields(FieldList& f) override;
    void Enabled() override;
    void FirstFrame() override { Localize(); }

protected:
    Text Term;
    Text CurrLocalize;  // the language that it was last filled in
};

class LocalizeTextMeshUi : public AbstractLocalize {
    COMPONENT(LocalizeTextMeshUi)
public:
    // Empty: the label keeps its font. "Material": it takes the language's. Any other: also that font's material of
    // this name.
    Text Matrial;

    // The label beside it.
    Ref<Label> GetTmpText();

    void Localize() override;
    // None changes nothing.
    void SetText(const Text& str);
    Text GetText();
    // For a text in another language than the current one.
    void SetFont(TextView language);

    void SetColor(Colour color);
    Colour GetColor();
    // Changes nothing: outline and shadow follow from the tone that the label stands on.
    void SetEffectColor(Colour) {}
    void HideAlpha() { SetAlpha(0); }
    void ShowAlpha() { SetAlpha(1); }
    // In thirty steps for each second, one a frame; it starts unseen, or fully seen if it is to end unseen.
    void DoFade(float endvalue, float duration, Function<void()> cb = {});

    void Fields(FieldList& f) override;

private:
    Ref<Label> LabelOrComplaint();
    void TakeLocaleFont();
    void SetAlpha(float alpha);
    Routine Fade(float endAlpha, int steps, Function<void()> done);

    Ref<Label> label;
};

}  // namespace config
