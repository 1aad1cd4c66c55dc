/*
 * Converts between milliseconds since 1970, calendar parts and text. Dates go through std::chrono,
 * while times of day are plain divisions that round down, so that a moment before 1970 has
 * ordinary parts too. The four text functions walk their format with TakeRun: ToText and
 * DurationText write a part for each run, ParseDateTime and ParseDuration match each run against
 * the text. No time zone is applied.
 */
#include "engine/base/calendar.h"

#include <chrono>

#include "engine/base/numbers.h"

namespace engine {

namespace {

// Rounds down, also before 1970.
int64_t WholeUnits(int64_t ms, int64_t unit) { return ms / unit - (ms % unit < 0); }
// Takes the larger unit's whole count off first, which leaves a rest that isn't negative: for -1
// ms the day is -1, the rest is 86,399,999 ms, and the hour is 23.
int UnitWithin(int64_t ms, int64_t unit, int64_t whole) {
    return static_cast<int>((ms - WholeUnits(ms, whole) * whole) / unit);
}

std::chrono::sys_days DaysOf(DateTime time) {
    constexpr int64_t FarthestDay = 10'000'000;  // some 27,000 years; beyond, the calendar stands still
    // A chrono year ends at 32767; the limit lies near the year 29,349 and so stays inside.
    int64_t day = std::clamp(WholeUnits(time.ms, DayMs), -FarthestDay, FarthestDay);
    return std::chrono::sys_days(std::chrono::days(day));
}

std::chrono::year_month_day DateOf(DateTime time) { return DaysOf(time); }

// A format's next run of one letter, or a single other sign.
TextView TakeRun(TextView& format) {
    // Reads the first sign, so the format mustn't be empty. "yyyy--MM" comes out as "yyyy", "-",
    // "-", "MM".
    size_t length = 1;
    bool letter = std::isalpha(static_cast<unsigned char>(format[0]));
    while (letter && length < format.size() && format[length] == format[0]) ++length;
    TextView run = format.substr(0, length);
    format.remove_prefix(length);
    return run;
}

void AppendPadded(std::string& out, int64_t value, size_t digits) {
    std::string text = std::to_string(value);
    // The width is a minimum: 123 in two digits stays "123".
    if (text.size() < digits) out.append(digits - text.size(), '0');
    out += text;
}

// Reads as many digits as a run has letters. A single letter, or a run that may be longer, takes all digits there are.
std::optional<int64_t> TakeNumber(TextView& text, TextView run, bool mayBeLonger = false) {
    size_t there = std::min(text.find_first_not_of("0123456789"), text.size());
    // "dd" takes "12" of "123" and leaves the "3", while "d" takes all three.
    size_t length = run.size() == 1 || mayBeLonger ? there : run.size();
    // Refuses too few digits: "dd" doesn't match "5", and "d" doesn't match a text without a digit
    // in front.
    if (there < std::max(length, run.size())) return {};
    std::optional<int64_t> number = ParseLong(text.substr(0, length));
    text.remove_prefix(length);
    return number;
}

// 0 means that the letter is no unit; the duration functions then treat the run as literal text.
int64_t UnitOf(char letter) {
    switch (letter) {
        case 'd':
            return DayMs;
        case 'h':
            return HourMs;
        case 'm':
            return MinuteMs;
        case 's':
            return SecondMs;
        case 'f':
            return 1;
        default:
            return 0;
    }
}

}  // namespace

// The month must be 1 to 12, but day, hour, minute and second may run over.
DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
    using namespace std::chrono;
    // Days are added apart, so that the 31st of a shorter month goes on into the next one.
    sys_days first = std::chrono::year(year) / std::chrono::month(month) / 1;
    // 31 April is 1 April and 30 days, which is 1 May.
    int64_t days = first.time_since_epoch().count() + day - 1;
    return {days * DayMs + hour * HourMs + minute * MinuteMs + second * SecondMs};
}

int DateTime::Year() const { return static_cast<int>(DateOf(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DateOf(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DateOf(*this).day())); }
int DateTime::Hour() const { return UnitWithin(ms, HourMs, DayMs); }
int DateTime::Minute() const { return UnitWithin(ms, MinuteMs, HourMs); }
int DateTime::Second() const { return UnitWithin(ms, SecondMs, MinuteMs); }
int DateTime::Millisecond() const { return UnitWithin(ms, 1, SecondMs); }
// Counts from Sunday as 0.
int DateTime::DayOfWeek() const { return static_cast<int>(std::chrono::weekday(DaysOf(*this)).c_encoding()); }
int DateTime::DayOfYear() const { return static_cast<int>((ms - Of(Year(), 1, 1).ms) / DayMs) + 1; }
DateTime DateTime::Midnight() const { return {WholeUnits(ms, DayMs) * DayMs}; }

// None for anything that isn't a part of a time, which ToText then copies as it stands.
static std::optional<int64_t> PartOf(DateTime time, char letter) {
    switch (letter) {
        case 'y':
            return time.Year();
        case 'M':
            return time.Month();
        case 'd':
            return time.Day();
        case 'H':
            return time.Hour();
        case 'h':
            // Hours 0 and 12 both give 12, and 13 gives (13 + 11) % 12 + 1 = 1.
            return (time.Hour() + 11) % 12 + 1;
        case 'm':
            return time.Minute();
        case 's':
            return time.Second();
        case 'f':
            return time.Millisecond();
        default:
            return {};
    }
}

Text ToText(DateTime time, TextView format) {
    std::string out;
    while (!format.empty()) {
        TextView run = TakeRun(format);
        if (std::optional<int64_t> part = PartOf(time, run[0]))
            AppendPadded(out, *part, run.size());
        else
            out += run;
    }
    return out;
}

std::optional<DateTime> ParseDateTime(TextView text, TextView format) {
    // A part that the format doesn't name keeps its value here, so "HH:mm" gives a time on 1
    // January 1970.
    int64_t year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
    struct Part {
        char letter;
        int64_t low, high;
        int64_t* value;
    };
    // `H` and `h` share one variable. For `h`, 12 is stored as 0, and with no sign for the half of
    // the day the result lies before noon.
    const Part parts[] = {{'y', 1, 9999, &year}, {'M', 1, 12, &month},       {'d', 1, 31, &day},
                          {'H', 0, 23, &hour},   {'h', 1, 12, &hour},        {'m', 0, 59, &minute},
                          {'s', 0, 59, &second}, {'f', 0, 999, &millisecond}};
    while (!format.empty()) {
        TextView run = TakeRun(format);
        const Part* part = std::ranges::find(parts, run[0], &Part::letter);
        if (part == std::end(parts)) {
            if (!text.starts_with(run)) return {};
            text.remove_prefix(run.size());
            continue;
        }
        std::optional<int64_t> number = TakeNumber(text, run);
        if (!number || *number < part->low || *number > part->high) return {};
        *part->value = run[0] == 'h' ? *number % 12 : *number;
    }
    DateTime time = DateTime::Of(year, month, day, hour, minute, second) + millisecond;
    // 31 April passes the range of 1 to 31, but DateTime::Of carries it on to 1 May; the day no
    // longer matches, and the answer is none. Text left over after the format is refused too.
    if (!text.empty() || time.Day() != day) return {};
    return time;
}

Text DurationText(int64_t ms, TextView format) {
    std::string out = ms < 0 ? "-" : "";
    // Negated as unsigned, since the lowest int64_t has no positive counterpart.
    auto rest = ms < 0 ? 0 - static_cast<uint64_t>(ms) : static_cast<uint64_t>(ms);
    // Units stand in falling order, so each takes what the ones before it have left.
    while (!format.empty()) {
        TextView run = TakeRun(format);
        // The first unit isn't limited by a larger one: 3,725,000 ms as "mm:ss" is "62:05". What
        // is smaller than the last unit is dropped.
        if (uint64_t unit = UnitOf(run[0])) {
            AppendPadded(out, static_cast<int64_t>(rest / unit), run.size());
            rest %= unit;
        } else {
            out += run;
        }
    }
    return out;
}

std::optional<int64_t> ParseDuration(TextView text, TextView format) {
    bool negative = text.starts_with('-');
    if (negative) text.remove_prefix(1);
    // `larger` is the unit read before, and 0 until there is one.
    int64_t ms = 0, larger = 0;
    while (!format.empty()) {
        TextView run = TakeRun(format);
        int64_t unit = UnitOf(run[0]);
        if (!unit) {
            if (!text.starts_with(run)) return {};
            text.remove_prefix(run.size());
            continue;
        }
        // Only the first number may have more digits than its run, so "mm:ss" reads "125:30" but
        // not "5:030".
        std::optional<int64_t> number = TakeNumber(text, run, !larger);
        // A later number must stay below one of the unit before it: seconds after minutes below
        // 60, seconds straight after hours below 3600. Units in rising order make this 0, which
        // refuses every number. The first number is held to half the range, so that the sum can't
        // overflow.
        int64_t most = (larger ? larger : INT64_MAX / 2) / unit;
        if (!number || *number >= most) return {};
        ms += *number * unit;
        larger = unit;
    }
    if (!text.empty()) return {};
    return negative ? -ms : ms;
}

}  // namespace engine
