/*
 * Translates the label once on its first frame, then refits the font size on every fixed frame
 * until a timer clears needUpdate.
 */
#include "game/ui/spare/bm_font_scale.h"

#include "engine/base/strings.h"
#include "engine/ui/label.h"
#include "game/config/texts/localization_manager.h"

namespace ui {

constexpr float FontFittingSeconds = 3;

void BMFontScale::Fields(FieldList& f) {
    f("min_size", min_size);
    f("max_size", max_size);
}

void BMFontScale::FirstFrame() {
    if (Ref<Label> label = node->Get<Label>()) {
        // Kept before any fitting changes the size, as it is the upper limit later.
        fontOriginSize = int(*label->size);
        label->text = LocalizationManager::Instance().GetLocalizedString(Trim(*label->text));
    }
    Start(WaitToStopUpdate());
}

Routine BMFontScale::WaitToStopUpdate() {
    co_await Seconds(FontFittingSeconds);
    needUpdate = false;
}

void BMFontScale::FixedFrame() {
    if (needUpdate) ScaleBMFont();
}

void BMFontScale::ScaleBMFont() {
    Ref<Label> label = node->Get<Label>();
    if (!label) return;
    min_size = std::max(min_size, 0);
    // With limits of 10 and 40 and a template size of 24, the range is 10 to 24. If the template
    // size is below min_size, min_size wins.
    max_size = std::max(std::min(max_size, fontOriginSize), min_size);
    float room = node->Size().y;
    auto heightAt = [&](int size) {
        label->size = float(size);
        return label->PreferredHeight();
    };
    int size = Clamp(int(*label->size), min_size, max_size);
    while (size < max_size && heightAt(size) < room) ++size;
    while (size > min_size && heightAt(size) > room) --size;
    // Measuring changes the label, and the loops can end on a size that was not the last one
    // tried.
    label->size = float(size);
}

}  // namespace ui
