#include "game/launch/options.h"

#include <algorithm>
#include <charconv>
#include <climits>

#include "game/config/texts/localization_manager.h"

namespace launch {

using engine::Text;
using engine::TextView;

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
    "    --costs        print each second what the game takes in its window: memory, time, what is drawn and sent; "
    "with\n"
    "                   --tour how long the longest frame is when each window opens\n"
    "    --shots DIR    write screenshots into a folder: one every 3 seconds; of the gallery one a page, of the tour\n"
    "                   one a window, of a campaign one a screen\n";

constexpr int LevelsADay = 4;

static bool ReadNumber(TextView word, auto low, auto high, auto& value) {
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    return error == std::errc() && end == word.data() + word.size() && value >= low && value <= high;
}

static bool ReadSize(TextView word, int& width, int& height) {
    size_t cross = word.find('x');
    return cross != TextView::npos && ReadNumber(word.substr(0, cross), 16, 8192, width) &&
           ReadNumber(word.substr(cross + 1), 16, 8192, height);
}

static bool IsLetterOfName(unsigned char letter) { return std::isalnum(letter) || letter == '-' || letter == '_'; }

constexpr TextView OptionsWithValue[] = {"--size",     "--seconds",  "--shots",    "--level",  "--seed",
                                         "--skill",    "--upgrades", "--fps",      "--window", "--device",
                                         "--fault",    "--event",    "--link",     "--phase",  "--day",
                                         "--campaign", "--puzzle",   "--language", "--days"};

static Text ReadValue(TextView option, TextView value, Options& options) {
    if (option == "--size" && !ReadSize(value, options.width, options.height))
        return "--size takes width and height in pixels (16 to 8192), as in --size 1334x750";
    if (option == "--seconds" && !ReadNumber(value, 0.0f, 1e6f, options.seconds.emplace()))
        return "--seconds takes a number, as in --seconds 2.5";
    if (option == "--level" && !ReadNumber(value, 1, INT_MAX, options.level.emplace()))
        return "--level takes the id of a level, as in --level 1011";
    if (option == "--puzzle" && !ReadNumber(value, 1, INT_MAX, options.puzzle.emplace()))
        return "--puzzle takes the number of a level, as in --puzzle 18";
    if (option == "--campaign" && !ReadNumber(value, 0, 100000, options.campaign.emplace()))
        return "--campaign takes a number of levels, as in --campaign 20";
    if (option == "--days" && !ReadNumber(value, 1, 1000, options.days.emplace()))
        return "--days takes a number of days, as in --days 30";
    if (option == "--seed" && !ReadNumber(value, uint64_t(0), UINT64_MAX, options.seed.emplace()))
        return "--seed takes a whole number, as in --seed 7";
    if (option == "--skill" && !ReadNumber(value, 0.0f, 1.0f, options.skill.emplace()))
        return "--skill takes a number from 0 to 1, as in --skill 0.5";
    if (option == "--upgrades" && !ReadNumber(value, 0, 2, options.upgrades.emplace()))
        return "--upgrades takes 0, 1 or 2";
    if (option == "--fps" && !ReadNumber(value, 20, 240, options.fps.emplace()))
        return "--fps takes a whole number from 20 to 240, as in --fps 30";
    if (option == "--event" && !ReadNumber(value, 1, 999, options.event.emplace()))
        return "--event takes the number of a kind of event, as in --event 31";
    if (option == "--phase" && !(options.isClaimPhase = value == "claim")) return "--phase takes the word claim";
    if (option == "--day" && !ReadNumber(value, 0, 9999, options.day.emplace()))
        return "--day takes a number of days, as in --day 12";
    bool isWord = !value.empty() && !value.starts_with("--");
    if (option == "--window" && !isWord) return "--window takes the name of a window, as in --window Pause";
    if (option == "--window") options.window = value;
    if (option == "--language" && config::LocalizationManager::DeviceLanguageOf(value).IsNone())
        return "--language takes the code of a language that the game speaks, as in --language jp";
    if (option == "--language") options.language = value;
    if (option == "--device" && !(isWord && std::ranges::all_of(value, IsLetterOfName)))
        return "--device takes a name of letters and digits, as in --device tablet";
    if (option == "--device") options.device = value;
    if (option == "--fault" && !isWord)
        return "--fault takes a request and what befalls it, as in --fault Login=error:18";
    if (option == "--fault") options.faults.push_back(value);
    if (option == "--link" && !isWord) return "--link takes a link, as in --link 'route=coupon&couponId=WELCOME'";
    if (option == "--link") options.link = value;
    if (option == "--shots" && !isWord) return "--shots takes the folder to write to";
    if (option == "--shots") options.shots = value;
    return {};
}

engine::List<Text> Options::ServerWords() const {
    engine::List<Text> words;
    auto add = [&](const Text& option, const Text& value) { words.push_back(option), words.push_back(value); };
    for (const Text& fault : faults) add("--fault", fault);
    if (day) add("--day", std::to_string(*day));
    if (event) add("--event", std::to_string(*event));
    if (isClaimPhase) add("--phase", "claim");
    return words;
}

Text ReadOptions(const std::vector<TextView>& words, Options& options) {
    for (size_t i = 0; i < words.size(); ++i) {
        TextView word = words[i];
        if (i == 0 && word == "gallery") {
            options.gallery = true;
        } else if (i == 1 && options.gallery && !word.starts_with("-")) {
            options.page = word;
        } else if (i == 0 && word == "stub") {
            if (words.size() != 2) return "stub takes the path of a template, as in stub shop/shop_window";
            options.stub = words[++i];
        } else if (word == "--headless") {
            options.headless = true;
        } else if (word == "--robot") {
            options.robot = true;
        } else if (word == "--thrifty") {
            options.paysNothing = true;
        } else if (word == "--kills") {
            options.kills = true;
        } else if (word == "--monkey") {
            options.monkey = true;
        } else if (word == "--tour") {
            options.tour = i + 1 < words.size() && !words[i + 1].starts_with("-") ? words[++i] : "";
        } else if (word == "--offline") {
            options.offline = true;
        } else if (word == "--log") {
            options.log = true;
        } else if (word == "--costs") {
            options.costs = true;
        } else if (word == "--help" || word == "-h") {
            options.help = true;
        } else if (std::ranges::count(OptionsWithValue, word) > 0) {
            Text problem = ReadValue(word, i + 1 == words.size() ? TextView() : words[++i], options);
            if (!problem.IsNone()) return problem;
        } else if (word.starts_with("-")) {
            return "There is no option " + Text(word);
        } else {
            return "\"" + Text(word) +
                   "\" says nothing here: gallery comes first, its page next, and options have dashes";
        }
    }
    if (options.days && !options.campaign) options.campaign = LevelsADay;
    if (options.paysNothing && !options.days) return "--thrifty goes with --days";
    if (options.seed && !options.level && !options.campaign) return "--seed goes with --level or --campaign";
    if (options.upgrades && !options.level) return "--upgrades goes with --level";
    if (options.robot && !options.level && !options.puzzle && !options.campaign && !options.event)
        return "--robot goes with --level, --puzzle, --campaign or --event";
    if (options.campaign && !options.robot) return "--campaign goes with --robot";
    if ((options.kills || options.monkey) && !options.campaign) return "--kills and --monkey go with --campaign";
    if (options.skill && !options.robot) return "--skill goes with --robot";
    if (options.puzzle && (options.skill || options.event)) return "--skill and --event don't go with --puzzle";
    if (!options.faults.empty() && !options.WantsServer()) return "--fault needs the server";
    if ((options.event || options.day) && !options.WantsServer()) return "--event and --day need the server";
    if (options.isClaimPhase && !options.event) return "--phase goes with --event";
    if (options.event && (options.level || !options.window.IsNone()))
        return "Choose one of --event, --level and --window";
    if (options.fps && !options.headless) return "--fps goes with --headless";
    if (!options.tour.IsNone() && !options.headless) return "--tour goes with --headless; --window NAME shows one";
    if (options.gallery + options.level.has_value() + options.puzzle.has_value() + options.campaign.has_value() +
            !options.window.IsNone() + !options.tour.IsNone() >
        1)
        return "Choose one of gallery, --level, --puzzle, --campaign, --window and --tour";
    return {};
}

}  // namespace launch
