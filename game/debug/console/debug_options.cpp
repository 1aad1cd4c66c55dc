#include "game/debug/console/debug_options.h"

#include "engine/base/error.h"
#include "engine/base/numbers.h"
#include "game/debug/console/debug_console.h"

namespace debug {

void DebugOption::Write(const Text& entered) {
    if (kind == Kind::Number && !ParseInt(entered)) return;
    if (Text kept = accept ? accept(entered) : entered; !kept.IsNone()) value = kept;
}

DebugOption& DebugOption::Within(int least, int most) {
    return WrittenBy([least, most](const Text& entered) {
        std::optional<int> number = ParseInt(entered);
        return number && *number >= least && *number <= most ? entered : Text();
    });
}

DebugOption& OptionCategory::Add(DebugOption::Kind kind, const Text& name, const Text& displayName, const Text& value) {
    return options.emplace_back(
        DebugOption{.category = category, .name = name, .displayName = displayName, .kind = kind, .value = value});
}

DebugOption& OptionCategory::Action(const Text& name, const Text& displayName, Function<void()> action) {
    DebugOption& option = Add(DebugOption::Kind::Action, name, displayName, "");
    option.action = std::move(action);
    return option;
}

DebugOption& OptionCategory::Number(const Text& name, const Text& displayName, int value) {
    return Add(DebugOption::Kind::Number, name, displayName, ToText(value));
}

DebugOption& OptionCategory::Words(const Text& name, const Text& displayName, const Text& value) {
    return Add(DebugOption::Kind::Words, name, displayName, value);
}

DebugOption& OptionCategory::Switch(const Text& name, const Text& displayName) {
    return Add(DebugOption::Kind::Switch, name, displayName, "0");
}

DebugOption& OptionCategory::Choice(const Text& name, const Text& displayName, List<Text> choices) {
    DebugOption& option = Add(DebugOption::Kind::Choice, name, displayName, "0");
    option.choices = std::move(choices);
    return option;
}

DebugOption& OptionCategory::Reading(const Text& name, const Text& displayName, Function<Text()> read) {
    return Add(DebugOption::Kind::Reading, name, displayName, "").ReadBy(std::move(read));
}

DebugOptions::DebugOptions() {
    for (auto enter : {EnterCommonOptions, EnterEventOptions, EnterPlayerOptions, EnterProgressOptions,
                       EnterSideGameOptions, EnterDownloadOptions})
        enter(*this);
}

List<Text> DebugOptions::Categories() const {
    List<Text> categories;
    for (const DebugOption& option : options)
        if (!categories.Contains(option.category)) categories.push_back(option.category);
    return categories;
}

List<DebugOption*> DebugOptions::OptionsOf(const Text& category) {
    List<DebugOption*> found;
    for (DebugOption& option : options)
        if (option.category == category) found.push_back(&option);
    std::ranges::stable_sort(found, {}, &DebugOption::sort);
    return found;
}

DebugOption& DebugOptions::operator[](TextView name) {
    for (DebugOption& option : options)
        if (option.name == name) return option;
    throw Error(Format("There is no option \"{0}\"", name));
}

void DebugOptions::Run(TextView name) {
    DebugOption& option = (*this)[name];
    if (RunLogged(option.action) && option.closesPanel) DebugConsole::Instance().Hide();
}

}  // namespace debug
