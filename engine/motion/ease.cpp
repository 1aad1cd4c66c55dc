/*
 * Turns a share of the time into a share of the way. Only the In side of a family has a formula;
 * Out is that formula run backwards and turned over, and InOut joins a half of both. Families and
 * sides are found by division and remainder, so the order of Ease must match the lists here.
 */
#include "engine/motion/ease.h"

#include <numbers>

#include "engine/base/numbers.h"

namespace engine {

namespace {

// An Ease is a family and a side of it, in these orders.
enum class EaseFamily { Sine, Quad, Cubic, Quart, Expo, Back, Elastic };
enum class EaseSide { In, Out, InOut };
constexpr TextView EaseFamilyNames[] = {"sine", "quad", "cubic", "quart", "expo", "back", "elastic"};
constexpr TextView EaseSideNames[] = {"-in", "-out", "-in-out"};
constexpr int EaseSides = 3;

constexpr float ElasticPeriod = 0.3f;

float EaseIn(EaseFamily family, float t, float strength) {
    constexpr float HalfTurn = std::numbers::pi_v<float>;
    switch (family) {
        case EaseFamily::Sine:
            return 1 - std::cos(t * HalfTurn / 2);
        case EaseFamily::Quad:
            return t * t;
        case EaseFamily::Cubic:
            return t * t * t;
        case EaseFamily::Quart:
            return t * t * t * t;
        case EaseFamily::Expo:
            // At t 0 this is 2 to the power of -10, about 0.001, so the exact 0 at the start has
            // to come from Easing::At.
            return std::exp2(10 * (t - 1));
        case EaseFamily::Back:
            // Below 0 at first: with the usual strength, t 0.5 gives about -0.088.
            return t * t * ((strength + 1) * t - strength);
        case EaseFamily::Elastic:
            return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * HalfTurn / ElasticPeriod);
    }
    return t;
}

std::optional<Ease> EaseNamed(TextView name) {
    if (name == "linear") return Ease::Linear;
    if (name == "jump") return Ease::Jump;
    for (int ease = 0; ease < static_cast<int>(Ease::Linear); ++ease) {
        TextView family = EaseFamilyNames[ease / EaseSides];
        // All that follows the family is compared, so "-in" doesn't catch "sine-in-out".
        if (name.starts_with(family) && name.substr(family.size()) == EaseSideNames[ease % EaseSides])
            return static_cast<Ease>(ease);
    }
    return std::nullopt;
}

}  // namespace

float Easing::At(float time) const {
    if (time >= 1) return 1;
    if (time <= 0 || ease == Ease::Jump) return 0;
    if (ease == Ease::Linear) return time;

    auto family = static_cast<EaseFamily>(static_cast<int>(ease) / EaseSides);
    auto side = static_cast<EaseSide>(static_cast<int>(ease) % EaseSides);
    if (side == EaseSide::In) return EaseIn(family, time, strength);
    if (side == EaseSide::Out) return 1 - EaseIn(family, 1 - time, strength);
    // For QuadInOut, 0.25 gives 0.5 squared and halved, 0.125, and 0.75 gives 1 less the same,
    // 0.875.
    return time < 0.5f ? EaseIn(family, 2 * time, strength) / 2 : 1 - EaseIn(family, 2 - 2 * time, strength) / 2;
}

std::optional<Easing> ParseEasing(TextView text) {
    size_t blank = text.find(' ');
    std::optional<Ease> ease = EaseNamed(text.substr(0, blank));
    // A strength is accepted after any ease, though only Back uses it; one that can't be read
    // makes the whole text fail.
    std::optional<float> strength = blank == TextView::npos ? UsualBackStrength : ParseFloat(text.substr(blank + 1));
    if (!ease || !strength) return std::nullopt;
    return Easing{*ease, *strength};
}

}  // namespace engine
