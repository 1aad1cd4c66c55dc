/*
 * Builds a text field from the kit's template, feeds it taps, typed text and keys, and checks what
 * it holds, shows and reports. Both callbacks write to the one string heard, so a test can compare
 * the order of changes and ends of editing.
 */
#include "engine/ui/input_field.h"

#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/ui/label.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

class InputFieldTest : public testing::Test {
protected:
    InputFieldTest() {
        field->changed.Add(field.Get(), [this](const Text& text) { heard += text.ToString() + " "; });
        field->editingEnded.Add(field.Get(), [this](const Text& text) { heard += "(" + text.ToString() + ") "; });
    }
    void Type(TextView text) {
        Input::Current().ReportTyped(text);
        game.Tick();
    }
    void Hit(TextView key) {
        Input::Current().ReportKey(key);
        game.Tick();
    }

    // Declared before game, so it outlives the field whose callbacks write to it; field in turn
    // needs game for its canvas.
    std::string heard;
    TestGame game;
    Ref<InputField> field = CreateFromTemplate("kit/input_field", game.AddCanvas())->Get<InputField>();
    const Vec2 onField{667, 375}, elsewhere{50, 50};
};

}  // namespace

TEST_F(InputFieldTest, TakesLettersFromATapUntilItIsLeft) {
    // Text typed before a tap, after Return or after a tap elsewhere leaves no trace, and hiding
    // the field once editing is over adds no further end.
    Type("x");
    game.Tap(onField);
    EXPECT_TRUE(field->placeholder->IsActive());
    Type("Zo");
    Type("ë🍔");
    Hit("Backspace");
    Hit("Return");
    Type("x");
    game.Tap(onField);
    game.Tap(elsewhere);
    Type("x");
    field->node->SetActive(false);
    EXPECT_EQ(heard, "Zo Zoë🍔 Zoë (Zoë) (Zoë) ");
    EXPECT_EQ(*field->label->text, "Zoë");
    EXPECT_FALSE(field->placeholder->IsActive());
    EXPECT_FALSE(Input::Current().typist);
    EXPECT_TRUE(game.log.empty());
}

TEST_F(InputFieldTest, TheLimitCountsUnitsAndNeverHalvesALetter) {
    // Units are neither bytes nor letters: кафе fits with its eight bytes, while each food sign
    // takes two of the four, so xyz🍔 would need five and loses the sign whole. A validator's 0
    // drops the letter.
    field->limit = 4;
    field->validate = [](char32_t letter) { return letter == ' ' ? 0 : letter == 'a' ? U'A' : letter; };
    std::pair<const char*, const char*> cases[] = {
        {"кафе!", "кафе"}, {"a b c", "Abc"}, {"🍔🍟🥤", "🍔🍟"}, {"xyz🍔", "xyz"}, {"", ""}};
    for (auto [wanted, taken] : cases) {
        field->SetValueQuietly(wanted);
        EXPECT_EQ(field->Value(), taken);
    }
    // Setting the same value again is not reported, nor is a letter past the limit.
    field->SetValue("pies");
    field->SetValue("pies");
    field->BeginEditing();
    Type("!");
    EXPECT_EQ(heard, "pies ");
}

TEST_F(InputFieldTest, TheEndOfALongTextStaysInSight) {
    game.Tap(onField);
    Type("The Golden Waffle House at the corner of Saffron Street ");
    float right = field->node->Position().x + field->node->Width() / 2;
    EXPECT_LT(field->caret->Position().x, right);
    EXPECT_GT(field->caret->Position().x, right - 60);
}
