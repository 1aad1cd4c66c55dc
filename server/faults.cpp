/*
 * Turns descriptions of mishaps into rules and picks the one that befalls a request. Add parses a
 * description and appends its rule; Draw walks the rules in the order they were added and uses up
 * one turn of the first that is due. An early rule for all requests therefore goes before a later
 * one for a single request. Add, Clear and Draw share the list and each hold its lock.
 */
#include "server/faults.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/net/wire/endpoints.h"

namespace server {

namespace {

struct FaultName {
    TextView name;
    FaultKind kind;
    bool takesNumber = false;
};
constexpr FaultName FaultNames[] = {
    {"error", FaultKind::Error, true}, {"status", FaultKind::Status, true},
    {"expired", FaultKind::Expired},   {"delay", FaultKind::Delay, true},
    {"hold", FaultKind::Hold},         {"swap", FaultKind::Swap},
    {"garbage", FaultKind::Garbage},   {"cut", FaultKind::Cut},
    {"noerrno", FaultKind::NoErrno},   {"drop", FaultKind::Drop},
};

// What stands before the sign, and what behind it.
std::pair<TextView, TextView> PartAt(TextView text, char sign) {
    // Without the sign, the whole text stands before it and the second part is empty: "error:18"
    // gives "error" and "18", "drop" gives "drop" and "".
    size_t place = text.find(sign);
    return {text.substr(0, place), place == TextView::npos ? "" : text.substr(place + 1)};
}

bool IsRequest(TextView name) {
    for (const EndpointGroup& group : EndpointGroups())
        if (std::ranges::count(group.entries, name, &APIEntry::request) > 0) return true;
    return false;
}

bool ReadFault(TextView text, Fault& fault) {
    auto [name, number] = PartAt(text, ':');
    const FaultName* known = std::ranges::find(FaultNames, name, &FaultName::name);
    if (known == std::end(FaultNames)) return false;
    fault = {known->kind, ParseInt(number).value_or(0)};
    // A text that is no number has become 0 by now, so "delay:soon" is refused like "delay:0", and
    // so is "drop:5".
    return known->takesNumber ? fault.value > 0 : number.empty();
}

}  // namespace

// May leave the rule half changed when it answers false; Add then throws the rule away.
bool Faults::ReadCondition(TextView condition, Rule& rule) {
    auto [name, value] = PartAt(condition, '=');
    if (name == "times") return (rule.times = ParseInt(value).value_or(0)) > 0;
    if (name == "chance") return (rule.chance = ParseFloat(value).value_or(0)) > 0;
    std::optional<uint64_t> seed = ParseULong(value);
    if (name != "seed" || !seed) return false;
    rule.random = Random(*seed);
    return true;
}

void Faults::Add(TextView description) {
    auto [request, rest] = PartAt(description, '=');
    List<Text> words = Split(rest, ",");
    std::lock_guard hold(lock);
    // "Login" becomes "CLogin", the name of the message, and "all" becomes none. The default seed
    // is the rule's place in the list, so the same list draws the same numbers in each run.
    Rule rule{.request = request == "all" ? Text() : Format("C{0}", request), .random = Random(rules.size())};

    bool isRight =
        (rule.request.IsNone() || IsRequest(rule.request)) && !words.empty() && ReadFault(words[0], rule.fault);
    for (int i = 1; i < words.size(); ++i) isRight = isRight && ReadCondition(words[i], rule);
    // Thrown before the rule is stored, so a wrong description leaves the list as it was.
    if (!isRight) throw Error(Format("\"{0}\" is no fault; write {1}", description, Usage));
    rules.push_back(rule);
}

void Faults::Clear() {
    std::lock_guard hold(lock);
    rules.clear();
}

Fault Faults::Draw(TextView request) {
    std::lock_guard hold(lock);
    for (Rule& rule : rules) {
        bool isMeant = rule.times != 0 && (rule.request.IsNone() || rule.request == request);
        // A rule draws a number only for requests it is meant for, so others don't use up its
        // random sequence. If it loses the draw, the next rule has its chance.
        if (!isMeant || rule.random.Unit() > rule.chance) continue;
        // With times=2 it goes 2, 1, 0, and a rule at 0 stays in the list but is passed over. The
        // default of -1 is never counted down.
        if (rule.times > 0) --rule.times;
        return rule.fault;
    }
    return {};
}

}  // namespace server
