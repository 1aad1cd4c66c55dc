// The options of the debug console. A file of this folder enters those of some categories:
//
//     OptionCategory events = options.Category("活动");
//     DebugOption& progress = events.Number("RaceProgress", "指定进度").Sorted(100);
//     events.Action("SetRaceProgress", "设置进度", [&] { Race().SetProgress(progress.Int()); }).Sorted(101).Closing();
//
// A working value lasts for the run, and by itself changes nothing.
#pragma once

#include <deque>

#include "game/core/singletons.h"
#include "game/debug/debug_cfg.h"

namespace debug {

struct DebugOption {
    enum class Kind { Action, Number, Words, Switch, Choice, Reading };

    Text category, name, displayName;
    Kind kind = Kind::Action;
    int sort = 0;
    bool closesPanel = false;
    List<Text> choices{};

    Function<void()> action{};
    Text value = "";          // a switch is "0" or "1", a choice its number
    Function<Text()> read{};  // in place of the working value
    // Gets what was entered, and answers what to keep; none refuses it.
    Function<Text(const Text&)> accept{};

    Text Value() const { return read ? read() : value; }
    // An Error for a text that is no number.
    int Int() const { return WholeNumber(Value()); }
    // A number refuses what is none.
    void Write(const Text& entered);

    DebugOption& Sorted(int priority) { return sort = priority, *this; }
    DebugOption& Closing() { return closesPanel = true, *this; }
    DebugOption& Within(int least, int most);
    DebugOption& ReadBy(Function<Text()> code) { return read = std::move(code), *this; }
    DebugOption& WrittenBy(Function<Text(const Text&)> code) { return accept = std::move(code), *this; }
};

class OptionCategory {
public:
    OptionCategory(std::deque<DebugOption>& options, const Text& category) : options(options), category(category) {}

    DebugOption& Action(const Text& name, const Text& displayName, Function<void()> action);
    DebugOption& Number(const Text& name, const Text& displayName, int value = 0);
    DebugOption& Words(const Text& name, const Text& displayName, const Text& value = "0");
    DebugOption& Switch(const Text& name, const Text& displayName);
    DebugOption& Choice(const Text& name, const Text& displayName, List<Text> choices);
    DebugOption& Reading(const Text& name, const Text& displayName, Function<Text()> read);

private:
    DebugOption& Add(DebugOption::Kind kind, const Text& name, const Text& displayName, const Text& value);

    std::deque<DebugOption>& options;
    Text category;
};

class DebugOptions : public Singleton<DebugOptions> {
public:
    DebugOptions();

    OptionCategory Category(const Text& name) { return {options, name}; }
    List<Text> Categories() const;
    // By their priorities, and else as they were entered.
    List<DebugOption*> OptionsOf(const Text& category);
    // An Error for a name that none has.
    DebugOption& operator[](TextView name);

    // An action that stops with an Error is logged, and leaves the panel open.
    void Run(TextView name);

private:
    std::deque<DebugOption> options;
};

void EnterCommonOptions(DebugOptions& options);
void EnterEventOptions(DebugOptions& options);
void EnterPlayerOptions(DebugOptions& options);
void EnterProgressOptions(DebugOptions& options);
void EnterSideGameOptions(DebugOptions& options);
void EnterDownloadOptions(DebugOptions& options);

}  // namespace debug
