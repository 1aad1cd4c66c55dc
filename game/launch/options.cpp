/*
 * Reads the command line into Options, or answers with a sentence that says what is wrong with it.
 * ReadOptions takes the words one by one: the few that depend on their place come first, then the
 * two tables of switches and of options with a value. Each reader stores what it read and answers
 * whether it accepts it. When all words are read, WhatClashes checks them together, and the code
 * that runs the game relies on those checks. ServerWords later passes the options that concern the
 * server on to its command line.
 */
#include "game/launch/options.h"

#include <algorithm>
#include <charconv>
#include <climits>

#include "engine/base/format.h"
#include "game/config/texts/localization_manager.h"

namespace launch {

using engine::Format;
using engine::Text;
using engine::TextView;

// Written by hand, apart from the tables below: a changed range or a new option has to be entered
// in both. The limits of --fps, for one, stand here and in OptionsWithValue.
const char* const Usage =
    "Usage: ./play [gallery [PAGE]] [options]\n"
    "       ./play stub PATH       print a bare template with the children that the views of this path bind\n"
    "    gallery        show the kit and its widgets in place of the game\n"
    "    PAGE           only the pages whose names contain this; with a folder in front, as in Prefabs/UI/Mail/,\n"
    "                   the templates there, also those that no window of the game shows\n"
    "    --level ID     start this level at once, as in 1011; your own save is left alone\n"
    "    --puzzle N     or this level of the sorting puzzle, from 1 on\n"
    "    --seed S       of that level's or campaign's draws: the same seed and the same taps give the same score\n"
    "    --upgrades N   of all dishes and cookers of --level: 0, 1 or 2\n"
    "    --robot        the robot plays that level or merge event to its end; a line of JSON tells how it went\n"
    "    --campaign N   with --robot: it plays N levels from a first start, and all between them; a line for each\n"
    "    --days N       with --robot: a campaign across N days, with 4 levels on each, or as --campaign says; it\n"
    "                   opens all that there is at home, buys, watches, builds and merges; a line for each day too\n"
    "    --thrifty      it buys nothing for money and watches no videos\n"
    "    --kills        the campaign's game dies at random frames, and no coin may be lost or doubled\n"
    "    --monkey       between the campaign's levels the screen is touched at random\n"
    "    --skill K      of the robot, from 0 (a tap a second) to 1 (five, as it is without this)\n"
    "    --window NAME  open this window as a player meets it, to look at and tap; your own save is left alone\n"
    "    --tour [NAME]  with --headless: check every window, or those whose names contain this, and name its faults\n"
    "    --language XX  the phone speaks de, en, es, fr, jp, kr, pt, ru, zh or zht; a save keeps its own language\n"
    "    --offline      play on a phone without a network, and start no server\n"
    "    --device NAME  play on another phone, with a save of its own, at the same server\n"
    "    --fault FAULT  let the server fail, as in UpdateProfile=drop or all=delay:800,chance=0.3; may be repeated\n"
    "    --link LINK    the game is started by a link, as in 'route=coupon&couponId=WELCOME'\n"
    "    --event KIND   only this live event runs, by its number, as in 31; your own save is left alone\n"
    "    --phase claim  that event has just ended\n"
    "    --day N        the server's clock, and so its calendar of events, is N days ahead\n"
    "    --log          show the whole log; else it is only in log.txt beside the save, but for warnings and errors\n"
    "    --headless     run without a window, as fast as it goes: one second, or 30 of a level, or --seconds\n"
    "    --fps N        frames to a second of the game without a window: 20 to 240, else 60 (in a campaign 30)\n"
    "    --size WxH     size of the picture in pixels, as in 1334x750\n"
    "    --seconds N    end after N seconds\n"
    "    --costs        print each second what the game takes: memory, time, what is drawn and sent; with --tour\n"
    "                   how long the longest frame is when each window opens\n"
    "    --shots DIR    write screenshots into a folder: one every 3 seconds; of the gallery one a page, of the tour\n"
    "                   one a window, of a campaign one a screen\n";

constexpr int LevelsADay = 4;

// The whole word must be the number: 12x stops before its end and is refused, as are an empty word
// and a number too large for its type. Both limits are allowed themselves. A NaN fails both
// comparisons and so is refused too.
static bool ReadNumber(TextView word, auto low, auto high, auto& value) {
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    return error == std::errc() && end == word.data() + word.size() && value >= low && value <= high;
}

template <auto Number, auto Low, auto High>
static bool ReadInto(TextView word, Options& options) {
    // `Number` points to an optional member of Options. It is filled before the word is read, so a
    // refused word leaves it set; that does no harm as long as the caller gives up on the first
    // refusal. With the limits as template arguments each instance is a plain function that fits
    // the table's `read`.
    return ReadNumber(word, Low, High, (options.*Number).emplace());
}

// A value that begins with two dashes is taken for the next option, so --window --robot is refused
// and doesn't look for a window named --robot. A single dash in front is allowed.
static bool IsWord(TextView value) { return !value.empty() && !value.starts_with("--"); }

template <Text Options::* Place>
static bool ReadWord(TextView value, Options& options) {
    options.*Place = value;
    return IsWord(value);
}

static bool ReadSize(TextView word, Options& options) {
    // 1334x750 is cut at index 4 into 1334 and 750. The cut is at the first x, so in 10x20x30 the
    // height would be 20x30, which ReadNumber refuses.
    size_t cross = word.find('x');
    return cross != TextView::npos && ReadNumber(word.substr(0, cross), 16, 8192, options.width) &&
           ReadNumber(word.substr(cross + 1), 16, 8192, options.height);
}

static bool ReadLanguage(TextView value, Options& options) {
    options.language = value;
    // The manager's own list decides, so a language added there needs no change here.
    return !config::LocalizationManager::DeviceLanguageOf(value).IsNone();
}

static bool ReadDevice(TextView value, Options& options) {
    options.device = value;
    // A slash, a dot or a space is refused, which keeps the name a single plain word. The letter
    // is unsigned because isalnum is undefined for negative values, which a plain char can hold.
    return IsWord(value) && std::ranges::all_of(value, [](unsigned char letter) {
               return std::isalnum(letter) || letter == '-' || letter == '_';
           });
}

static bool ReadFault(TextView value, Options& options) {
    // Added to the list, so each --fault counts; of other options given twice the last one wins.
    options.faults.push_back(value);
    return IsWord(value);
}

// The single = is meant: it stores whether the word was claim and answers the same, so any other
// word is refused.
static bool ReadPhase(TextView value, Options& options) { return options.isClaimPhase = value == "claim"; }

// An option without a value: finding its name sets the member to true, and no word turns it off
// again.
struct Switch {
    TextView name;
    bool Options::* isOn;
};

constexpr Switch Switches[] = {{"--headless", &Options::headless},
                               {"--robot", &Options::robot},
                               {"--thrifty", &Options::paysNothing},
                               {"--kills", &Options::kills},
                               {"--monkey", &Options::monkey},
                               {"--offline", &Options::offline},
                               {"--log", &Options::log},
                               {"--costs", &Options::costs},
                               {"--help", &Options::help},
                               {"-h", &Options::help}};

struct OptionWithValue {
    TextView name;
    bool (*read)(TextView value, Options& options);  // false for one that it doesn't take
    // Completes the sentence "<name> takes ...", so it begins in lower case and has no full stop.
    const char* takes;
};

// ReadOptions finds these by their exact name, so their order doesn't matter. The limits of a
// number must compare with its member's type, which is why --seed gives its zero as uint64_t.
constexpr OptionWithValue OptionsWithValue[] = {
    {"--size", ReadSize, "width and height in pixels (16 to 8192), as in --size 1334x750"},
    {"--seconds", ReadInto<&Options::seconds, 0.0f, 1e6f>, "a number, as in --seconds 2.5"},
    {"--level", ReadInto<&Options::level, 1, INT_MAX>, "the id of a level, as in --level 1011"},
    {"--puzzle", ReadInto<&Options::puzzle, 1, INT_MAX>, "the number of a level, as in --puzzle 18"},
    {"--campaign", ReadInto<&Options::campaign, 0, 100000>, "a number of levels, as in --campaign 20"},
    {"--days", ReadInto<&Options::days, 1, 1000>, "a number of days, as in --days 30"},
    {"--seed", ReadInto<&Options::seed, uint64_t(0), UINT64_MAX>, "a whole number, as in --seed 7"},
    {"--skill", ReadInto<&Options::skill, 0.0f, 1.0f>, "a number from 0 to 1, as in --skill 0.5"},
    {"--upgrades", ReadInto<&Options::upgrades, 0, 2>, "0, 1 or 2"},
    {"--fps", ReadInto<&Options::fps, 20, 240>, "a whole number from 20 to 240, as in --fps 30"},
    {"--event", ReadInto<&Options::event, 1, 999>, "the number of a kind of event, as in --event 31"},
    {"--phase", ReadPhase, "the word claim"},
    {"--day", ReadInto<&Options::day, 0, 9999>, "a number of days, as in --day 12"},
    {"--window", ReadWord<&Options::window>, "the name of a window, as in --window LevelPause"},
    {"--language", ReadLanguage, "the code of a language that the game speaks, as in --language jp"},
    {"--device", ReadDevice, "a name of letters and digits, as in --device tablet"},
    {"--fault", ReadFault, "a request and what befalls it, as in --fault Login=error:18"},
    {"--link", ReadWord<&Options::link>, "a link, as in --link 'route=coupon&couponId=WELCOME'"},
    {"--shots", ReadWord<&Options::shots>, "the folder to write to"},
};

engine::List<Text> Options::ServerWords() const {
    engine::List<Text> words;
    // Option and value become two separate words, which is how the server's command line is put
    // together; nothing needs quoting.
    auto add = [&](const Text& option, const Text& value) { words.push_back(option), words.push_back(value); };
    for (const Text& fault : faults) add("--fault", fault);
    // Tests whether a day was given and not whether it is above 0, so --day 0 is passed on too.
    if (day) add("--day", std::to_string(*day));
    if (event) add("--event", std::to_string(*event));
    if (isClaimPhase) add("--phase", "claim");
    return words;
}

// What is asked for together but can't be, or lacks what it goes with.
static Text WhatClashes(const Options& options) {
    if (options.paysNothing && !options.days) return "--thrifty goes with --days";
    // A puzzle takes no seed: --puzzle 18 --seed 7 is refused here.
    if (options.seed && !options.level && !options.campaign) return "--seed goes with --level or --campaign";
    // RunGame reads the level without a test when there are upgrades, and relies on this line.
    if (options.upgrades && !options.level) return "--upgrades goes with --level";
    if (options.robot && !options.level && !options.puzzle && !options.campaign && !options.event)
        return "--robot goes with --level, --puzzle, --campaign or --event";
    // Also meets --days 30 without --robot, since a campaign has been filled in for it by now.
    if (options.campaign && !options.robot) return "--campaign goes with --robot";
    if ((options.kills || options.monkey) && !options.campaign) return "--kills and --monkey go with --campaign";
    if (options.skill && !options.robot) return "--skill goes with --robot";
    // The puzzle's robot is started without a skill, so one given here would have no effect.
    if (options.puzzle && (options.skill || options.event)) return "--skill and --event don't go with --puzzle";
    if (!options.faults.empty() && !options.WantsServer()) return "--fault needs the server";
    if ((options.event || options.day) && !options.WantsServer()) return "--event and --day need the server";
    if (options.isClaimPhase && !options.event) return "--phase goes with --event";
    // Level and event would both want the one hook that LaunchPlan has for the login.
    if (options.event && (options.level || !options.window.IsNone()))
        return "Choose one of --event, --level and --window";
    if (options.fps && !options.headless) return "--fps goes with --headless";
    if (!options.tour.IsNone() && !options.headless) return "--tour goes with --headless; --window NAME shows one";
    // Each true counts as 1, so --level 1011 with --window LevelPause makes 2 and is refused.
    // --days counts through the campaign that it implies.
    if (options.gallery + options.level.has_value() + options.puzzle.has_value() + options.campaign.has_value() +
            !options.window.IsNone() + !options.tour.IsNone() >
        1)
        return "Choose one of gallery, --level, --puzzle, --campaign, --window and --tour";
    return {};
}

Text ReadOptions(const std::vector<TextView>& words, Options& options) {
    // Branches that take a value move `i` on themselves, so the loop never sees that value as a
    // word of its own.
    for (size_t i = 0; i < words.size(); ++i) {
        TextView word = words[i];
        if (i == 0 && word == "gallery") {
            options.gallery = true;
        } else if (i == 1 && options.gallery && !word.starts_with("-")) {
            options.page = word;
        } else if (i == 0 && word == "stub") {
            // stub stands alone with its path, so there must be exactly two words and no options.
            if (words.size() != 2) return "stub takes the path of a template, as in stub shop/shop_window";
            options.stub = words[++i];
        } else if (word == "--tour") {
            // Handled apart from the tables because its name may be left out: the next word is
            // taken only if no dash begins it, so in --tour --headless the switch is still read as
            // one.
            options.tour = i + 1 < words.size() && !words[i + 1].starts_with("-") ? words[++i] : "";
        } else if (auto* flag = std::ranges::find(Switches, word, &Switch::name); flag != std::end(Switches)) {
            options.*flag->isOn = true;
        } else if (auto* option = std::ranges::find(OptionsWithValue, word, &OptionWithValue::name);
                   option != std::end(OptionsWithValue)) {
            // At the end of the line the value is empty, which the readers refuse: a last --seed
            // gives "--seed takes a whole number, as in --seed 7".
            TextView value = i + 1 < words.size() ? words[++i] : TextView();
            if (!option->read(value, options)) return Format("{0} takes {1}", word, option->takes);
        } else if (word.starts_with("-")) {
            // Must come after both tables, as it catches whatever begins with a dash.
            return "There is no option " + Text(word);
        } else {
            return "\"" + Text(word) +
                   "\" says nothing here: gallery comes first, its page next, and options have dashes";
        }
    }
    // --days 30 alone means 4 levels on each day, while --days 30 --campaign 2 keeps the 2. It has
    // to come before the check, which would otherwise refuse --robot --days 30 for want of
    // something to play.
    if (options.days && !options.campaign) options.campaign = LevelsADay;
    return WhatClashes(options);
}

}  // namespace launch
