/*
 * Reads a subtitle file into timed blocks and plays them on two labels by the game's clock. The
 * parser goes through the whole file at once, expecting a number, then times, then words. The
 * routine asks it for the block of the moment and cross-fades when the block's number changes.
 * Blocks are dropped as time passes them, so a parser serves for one showing.
 */
#include "game/services/intro/cg_subtitles.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/motion/tween.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"

namespace services {

constexpr float SubtitleFadeSeconds = 0.3f;

// "00:01:02,500"
static std::optional<double> SubtitleSeconds(TextView text) {
    // "00:01:02,500" becomes the parts 00, 01 and 02.500, which make 0 + 60 + 2.5 = 62.5 seconds.
    List<Text> parts = Split(Replace(Trim(text), ",", "."), ":");
    if (parts.size() != 3) return std::nullopt;
    std::optional<int> hours = ParseInt(parts[0]), minutes = ParseInt(parts[1]);
    std::optional<float> seconds = ParseFloat(parts[2]);
    if (!hours || !minutes || !seconds) return std::nullopt;
    return *hours * 3600.0 + *minutes * 60.0 + *seconds;
}

static bool ReadSubtitleTimes(TextView line, SubtitleBlock& block) {
    List<Text> ends = Split(line, "-->", EmptyPieces::Drop);
    if (ends.size() != 2) return false;
    std::optional<double> from = SubtitleSeconds(ends[0]), to = SubtitleSeconds(ends[1]);
    if (!from || !to) return false;
    // Written only when both ends could be read, so a bad line leaves the block as it was.
    block.From = *from;
    block.To = *to;
    return true;
}

CGSubtitleParser::CGSubtitleParser(TextView file) {
    enum { Number, Times, Words } expected = Number;
    SubtitleBlock block;
    // The pair is replaced before the single "\r". The other way round each "\r\n" would become
    // two line ends, and the blank line between them would end a block early.
    for (const Text& line : Split(Replace(Replace(file, "\r\n", "\n"), "\r", "\n"), "\n")) {
        // A number is looked for only where one is due, so a subtitle that reads "42" remains
        // words.
        if (std::optional<int> index = expected == Number ? ParseInt(line) : std::nullopt) {
            block = {.Index = *index};
            expected = Times;
        } else if (expected == Times && ReadSubtitleTimes(line, block)) {
            expected = Words;
        } else if (expected == Words && line.IsEmpty()) {
            subtitles.push_back(block);
            expected = Number;
        } else if (expected == Words) {
            block.Key = block.Key.IsEmpty() ? line : block.Key + "\r\n" + line;
        }
    }
    // The last block may lack the blank line that closes the others.
    if (expected == Words && !block.Key.IsEmpty()) subtitles.push_back(block);
}

std::optional<SubtitleBlock> CGSubtitleParser::GetForTime(double time) {
    // The end is exclusive. With blocks at 2 to 4 and 5 to 7 seconds, time 3 gives the first, 4
    // gives the blank, 5 the second, and 7 nothing.
    if (!subtitles.empty() && subtitles.front().To <= time) subtitles.RemoveAt(0);
    if (subtitles.empty()) return std::nullopt;
    return time < subtitles.front().From ? SubtitleBlock() : subtitles.front();
}

static Tween FadeSubtitle(Ref<Label> label, bool isIn) {
    return FadeTo(label->node, isIn ? 1 : 0, SubtitleFadeSeconds).Ease(isIn ? Ease::SineIn : Ease::SineOut);
}

Routine ShowSubtitles(Ref<Label> current, Ref<Label> faded) {
    Ref<TextAsset> file = ResourcesManager::Instance().LoadResource<TextAsset>("CG/CGSubtitle");
    if (!file) co_return;
    CGSubtitleParser parser(file->content);
    double start = Engine::Current().clock.gameTime;
    // Equals the blank's number, so a pause before the first block starts no fade.
    int shownIndex = 0;
    while (std::optional<SubtitleBlock> block = parser.GetForTime(Engine::Current().clock.gameTime - start)) {
        if (std::exchange(shownIndex, block->Index) != block->Index) {
            // The labels change roles: the one on show becomes the one to fade out, and the other
            // is free for the new text.
            std::swap(current, faded);
            Text key = Trim(block->Key);
            current->text = key.IsEmpty() ? Text() : LocalizationManager::Instance().GetLocalizedString(key);
            FadeSubtitle(faded, false);
            // The old text gets a head start of 0.1 seconds. With the fade-in that follows, a
            // change takes about 0.4 seconds, during which the parser isn't asked.
            co_await Seconds(SubtitleFadeSeconds / 3);
            co_await FadeSubtitle(current, true);
        }
        co_await NextFrame();
    }
    FadeSubtitle(current, false);
}

}  // namespace services
