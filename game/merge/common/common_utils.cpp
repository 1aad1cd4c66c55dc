/*
 * Converts and writes times, draws weighted lots, parses rewards and fits nodes to the screen. The
 * merge clock is the local time less the local time at the epoch, and its conversions all go
 * through that one difference. Both lots share a search over running sums and differ in how they
 * draw the mark. The notch functions build on one inset measured in whole pixels, which is halved
 * in two different ways.
 */
#include "game/merge/common/common_utils.h"

#include <numeric>

#include "engine/assets/template.h"
#include "engine/base/numbers.h"
#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/motion/tween.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/live/activity_entity.h"
#include "game/merge/common/extend_methods.h"

namespace merge::KD4::CommonUtils {

constexpr int MinuteSeconds = 60, HourSeconds = 3600, DaySeconds = 86400;
constexpr float PadRatio = 0.62f, PadScale = 0.83f;
constexpr float NotchCanvasHeight = 1366, NotchMargin = 15, DpToAnInch = 160;

static const WallClock& Clock() { return Engine::Current().wallClock; }

// --- time ------------------------------------------------------------------------------------------------------------

int64_t GetTimeStamp() { return ConvertDateTimeToTimeStamp(Clock().Local()); }

// Adds to the local time at the epoch, so it uses the zone's offset of that time and not today's.
// ConvertDateTimeToTimeStamp subtracts the same value, which makes the two exact inverses; change
// them together.
DateTime ConvertFromUnixTimestamp(uint64_t timestamp) { return Clock().LocalAt(0) + int64_t(timestamp); }

int64_t ConvertDateTimeToTimeStamp(DateTime local) { return local - Clock().LocalAt(0); }

// Comparing midnights makes this a matter of the calendar day: 23:59 yesterday is not today,
// though it may be minutes ago.
bool IsSameDayWithToday(uint64_t milliseconds) {
    return Clock().LocalAt(milliseconds).Midnight() == Clock().Local().Midnight();
}

int64_t GetTimeStampSecond() { return Utils::TotalSeconds(); }

int64_t GetUTCTime() { return ConvertDateTimeToTimeStamp(Clock().Utc()); }

bool IsBeforeToday(int64_t timestamp) { return ConvertFromUnixTimestamp(timestamp) < Clock().Local().Midnight(); }

core::TimeUtils::TimeUnits UnitsInPlayersLanguage() {
    return {Localized("UI_common_time_d"), Localized("UI_common_time_h"), Localized("UI_common_time_m"),
            Localized("UI_common_time_s")};
}

// Below an hour it shows minutes and seconds, below a day hours as well. From a day on only days
// and hours remain: 90000 seconds make 25 hours, written "1d 01h", while 88200 make 24 hours and a
// half, written "1d".
Text DisplayTimeStr(int second) {
    int hours = second / HourSeconds, minutes = second % HourSeconds / MinuteSeconds, seconds = second % MinuteSeconds;
    if (hours == 0) return Format("{0:D2}:{1:D2}", minutes, seconds);
    if (second < DaySeconds) return Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds);
    core::TimeUtils::TimeUnits units = UnitsInPlayersLanguage();
    return Format(hours % 24 == 0 ? "{0}{1}" : "{0}{1} {2:D2}{3}", second / DaySeconds, units.day, hours % 24,
                  units.hour);
}

// A negative time counts as 0 and gives "00:00:00".
Text FormatLongToTimeStr(int64_t milliseconds, bool usingFullFormat) {
    int64_t all = std::max<int64_t>(milliseconds, 0) / SecondMs;
    int64_t days = all / DaySeconds, hours = all / HourSeconds % 24, minutes = all / MinuteSeconds % 60;
    if (days == 0) return Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, all % MinuteSeconds);
    if (usingFullFormat) return Format("{0}d {1:D2}:{2:D2}", days, hours, minutes);
    if (hours > 0) return Format("{0}d {1}h", days, hours);
    // With no full hour beyond the days, half an hour or more is rounded up: 1 day and 45 minutes
    // gives "1d 1h", 1 day and 20 minutes "1d". Once there is a full hour, the minutes are dropped
    // instead.
    return Format(minutes >= 30 ? "{0}d 1h" : "{0}d", days);
}

// The server's milliseconds are cut to whole seconds first. The end second itself already counts
// as over, so "00:00" is never shown.
Text CountDown(int64_t endSeconds, bool& isCountEnd, const Text& finishStr) {
    int remaining = int(endSeconds - int64_t(ActivityEntity::ServerTime() / SecondMs));
    isCountEnd = remaining <= 0;
    return isCountEnd ? finishStr : DisplayTimeStr(remaining);
}

// --- lots ------------------------------------------------------------------------------------------------------------

static int FirstThatReaches(const List<int>& weights, int mark) {
    // Finds the first index whose running sum reaches the mark. For the weights 2, 0, 3 the marks
    // 1 and 2 give index 0 and 3 to 5 give index 2. A weight of 0 adds nothing, so no mark from 1
    // up can stop there.
    for (int i = 0, sum = 0; i < weights.size(); ++i)
        if ((sum += weights[i]) >= mark) return i;
    return -1;
}

int RandomIndexByWeight(const List<int>& weights) {
    int total = std::accumulate(weights.begin(), weights.end(), 0);
    return total < 1 ? -1 : FirstThatReaches(weights, SharedRandom().IntUpTo(1, total));
}

int RandomIndexByProbability(const List<int>& weights) {
    int total = std::accumulate(weights.begin(), weights.end(), 0);
    int drawn = FirstThatReaches(weights, int(std::ceil(SharedRandom().Unit() * total)));
    if (drawn < 0) DebugUtil::LogError("RandomIndexByProbability--------Error--------");
    return drawn;
}

// --- texts and the player --------------------------------------------------------------------------------------------

static int WholeNumberIn(const Text& field) {
    if (std::optional<int> number = ParseInt(Trim(field))) return *number;
    throw Error(Format("\"{0}\" is no whole number", field));
}

// "201,100;101,5,3" gives 100 for 201 and 3 for 101. With two fields the last is also the second,
// so the minimum changes nothing. An id that comes twice keeps its later amount.
Map<int, int> RewardStringToData(TextView rewardString, char splitChar1, char splitChar2) {
    Map<int, int> rewards;
    for (const Text& piece : Split(rewardString, {&splitChar1, 1})) {
        List<Text> fields = Split(piece, {&splitChar2, 1});
        int id = WholeNumberIn(fields.empty() ? Text("") : fields[0]);
        // The id is parsed before the fields are counted, so a bad id throws even in a piece that
        // would be left out. Amounts after -1 are never parsed.
        if (id == -1 || fields.size() < 2 || fields.size() > 3) continue;
        rewards[id] = std::min(WholeNumberIn(fields[1]), WholeNumberIn(fields.back()));
    }
    return rewards;
}

bool IsEmail(TextView email) {
    // Patterns run in linear time, however long the part before the "@" is.
    Pattern address(R"(^[0-9a-zA-Z]([-.\pL\pN_]*[0-9a-zA-Z])?@([0-9a-zA-Z][-\pL\pN_]*[0-9a-zA-Z]\.)+[a-zA-Z]{2,9}$)");
    return address.MatchesAll(Trim(email));
}

// --- the screen ------------------------------------------------------------------------------------------------------

static Vec2 ScreenPixels() { return Display::Current().Size(); }
static int TopInset() { return int(ScreenPixels().y - Display::Current().SafeArea().Top()); }

float GetScreenRatio() {
    Vec2 size = ScreenPixels();
    return std::max(size.x, size.y) / std::min(size.x, size.y);
}

// Meant for an upright screen: 1536 by 2048 gives 0.75 and is a pad, 1080 by 1920 gives 0.5625 and
// is not.
bool IsPad() { return ScreenPixels().x / ScreenPixels().y > PadRatio; }
// Rounds the half up: an inset of 45 gives 23, and even 1 gives 1, so IsNotch sees the smallest
// notch.
int SafeAreaOffset() { return TopInset() - TopInset() / 2; }

// Sets the upper right offset rather than adding to it, so repeated calls don't pile up. The right
// edge goes back to its anchor.
void NotchAdapte(Ref<Node> rect, float offsetSet) {
    if (rect) rect->SetOffsets(rect->OffsetMin(), {0, -offsetSet});
}

void NotchAdapte(Ref<Node> rect) {
    // Turns the smaller half of the inset into canvas units: 45 pixels on a screen 2732 high give
    // 22 * 0.5 = 11, and with the margin 26.
    float shift = std::trunc(NotchCanvasHeight / ScreenPixels().y * float(TopInset() / 2));
    if (TopInset() != 0) NotchAdapte(rect, NotchMargin + shift);
}

// At 320 dots per inch a dp is 2 pixels, so 100 pixels are 50 dp.
static float PixelsToADp() {
    float dotsPerInch = Outside<HostDevice>().Facts().dotsPerInch;
    return dotsPerInch > 0 ? dotsPerInch / DpToAnInch : 1;  // a screen may not tell
}
float Px2Dp(float px) { return px / PixelsToADp(); }
float Dp2Px(float dp) { return dp * PixelsToADp(); }

void TweenOpen(Ref<Node> node, bool adjustPad) {
    float resting = adjustPad && IsLE_16_10() ? PadScale : 1;
    // Set at once, so the node isn't seen at full size before the sequence starts.
    node->SetLocalScale(0);
    Sequence(node).Append(ScaleTo(node, 1.1f * resting, 0.15f)).Append(ScaleTo(node, resting, 0.1f));
}

// --- nodes -----------------------------------------------------------------------------------------------------------

Ref<Node> FindObject(Ref<Node> root, TextView name) {
    // A missing root or name gives none without a line in the log; only a failed search is
    // reported.
    if (!root || name.empty()) return nullptr;
    Ref<Node> child = root->Find(name);
    if (!child) DebugUtil::LogError("FindObject -> Not find '{0}' in {1}", name, root->Name());
    return child;
}

void PlayOneShotParticle(Ref<Node> parent, TextView path, float delayDestroy) {
    Ref<Template> pattern = ResourcesManager::Instance().LoadResource<Template>(path);
    if (!pattern) return;
    Ref<Node> effect = pattern->Create(parent);
    effect->SetActive(true);
    CallAfter(effect, delayDestroy, [effect] { effect->Destroy(); });
}

void SetCornerPosition(Ref<Node> rect, Vec2 corner, Vec2 point) {
    // Moves from the corner to the pivot, which is what a position refers to. For a centred pivot,
    // a size of 100 by 40 and the bottom left corner at (10, 20), the pivot goes to (60, 40).
    Vec2 pivot = point + (rect->Pivot() - corner) * rect->Size();
    rect->SetLocalPosition({pivot.x, pivot.y, rect->LocalPosition().z});
}

// `action` is taken by value because the routine outlives the call. With 0 frames or fewer it runs
// without waiting.
Routine DelayWorkFrame(int delayFrame, Function<void()> action) {
    for (; action && delayFrame > 0; --delayFrame) co_await EndOfFrame();
    action();
}

}  // namespace merge::KD4::CommonUtils
