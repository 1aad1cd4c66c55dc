/*
 * Cuts a number of seconds into days, hours, minutes and seconds and writes them with localized
 * units. Each formatter builds a Span, or takes its total, and picks the parts to show. The start
 * of the server's day comes from the environment's clock.
 */
#include "game/second_game/framework/brenvik_time.h"

#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_text.h"

namespace second_game {

int64_t BrenvikTime::GetServerDayStartTimestamp(bool isToday) {
    return GetDayStartTimestamp(BrenvikEnv::GetCurrentTimestampMs(), isToday);
}

namespace Brenvik::Utils {

namespace {

struct Span {
    explicit Span(int64_t l) : total(std::max<int64_t>(l, 0)) {}
    // The total must stay declared first, as the others are computed from it in order: 93784 gives
    // 1, 2, 3 and 4.
    int64_t total, days = total / 86400, hours = total / 3600 % 24, minutes = total / 60 % 60, seconds = total % 60;

    Text Days() const { return ToText(days) + BrenvikText::TimeDay(); }
    Text Hours() const { return ToText(hours) + BrenvikText::TimeHour(); }
    Text Minutes() const { return ToText(minutes) + BrenvikText::TimeMinute(); }

    Text Short() const {
        // With no full hour the minutes are rounded: 1 day and 45 minutes reads "1d 1h", 1 day and
        // 10 minutes "1d".
        if (days > 0 && hours == 0) return minutes >= 30 ? Days() + " 1" + BrenvikText::TimeHour() : Days();
        if (days > 0) return Days() + " " + Hours();
        if (hours > 0) return Hours() + " " + Minutes();
        return Minutes() + " " + ToText(seconds) + BrenvikText::TimeSecond();
    }
};

}  // namespace

Text FormatTimeStampToStr(int64_t l, bool usingFullFormat) {
    Span span(l);
    if (!usingFullFormat) return span.Short();
    if (span.days > 0) return span.Days() + span.Hours() + span.Minutes();
    return Format("{0:D2}:{1:D2}:{2:D2}", span.hours, span.minutes, span.seconds);
}

Text FormatTimeStampMillisecondsToStr(int64_t l, bool usingFullFormat) {
    return FormatTimeStampToStr(l / SecondMs, usingFullFormat);
}

Text FormatItemTimeStamp(int64_t l) {
    Span span(l);
    // Leftover seconds are dropped here: 7230 reads "2h".
    if (span.days == 0 && span.hours > 0 && span.minutes == 0) return span.Hours();
    // 1800 reads "30m", but 90 reads "1m 30s".
    return span.total < 3600 && span.seconds == 0 ? span.Minutes() : span.Short();
}

Text FormatInfiniteItemTimeStamp(int64_t l) {
    // Seconds go before the test for whole hours, so 7230 still reads "2h"; below a minute it is
    // "0h".
    int64_t minutes = Span(l).total / 60;
    return minutes % 60 == 0 ? ToText(minutes / 60) + BrenvikText::TimeHour()
                             : ToText(minutes) + BrenvikText::TimeMinute();
}

Text FormatWeeklyTimeStamp(int64_t l) {
    Span span(l);
    return Format("{0:D2}:{1:D2}", span.total / 60, span.seconds);
}

}  // namespace Brenvik::Utils

}  // namespace second_game
