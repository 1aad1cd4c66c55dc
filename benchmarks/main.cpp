/*
 * Runs groups of speed figures, prints a line for each figure and turns the result into an exit
 * code. Groups enter themselves in a list while static objects are built, so main finds them there
 * and runs all, or those named as arguments. A group either hands two pieces of code to Compare,
 * which times them and passes the result to Report, or calls Report and ReportCount with figures
 * of its own. Both add to one count of figures over their limit, and main returns 1 if it isn't 0.
 */
#include <cstdio>
#include <ctime>

#include "benchmarks/figures.h"
#include "engine/base/log.h"

namespace bench {

namespace {

constexpr int Rounds = 15;
constexpr double ShortestRound = 0.005;  // seconds: shorter ones say more about the clock than about the code

struct Entry {
    const char* name;
    void (*run)();
};

// The list is a static inside a function because groups in other files may register before this
// file's own statics are built: the first call makes it.
std::vector<Entry>& Entries() {
    static std::vector<Entry> entries;
    return entries;
}

int overLimit = 0;

double SecondsFor(const engine::Function<void()>& code, int calls) {
    double start = Seconds();
    for (int i = 0; i < calls; ++i) code();
    return Seconds() - start;
}

// Doubles the calls until a round is long enough: code of 1 us stops at 8192 calls, since 4096
// take only 4.1 ms. The bound of 1 << 30 ends the search for code that takes next to nothing, and
// keeps the int from overflowing.
int CallsPerRound(const engine::Function<void()>& code) {
    int calls = 1;
    while (calls < 1 << 30 && SecondsFor(code, calls) < ShortestRound) calls *= 2;
    return calls;
}

std::string Readable(double seconds) {
    const char* unit = seconds < 1e-6 ? "ns" : seconds < 1e-3 ? "us" : seconds < 1 ? "ms" : "s";
    double scale = seconds < 1e-6 ? 1e9 : seconds < 1e-3 ? 1e6 : seconds < 1 ? 1e3 : 1;
    char text[32];
    std::snprintf(text, sizeof text, "%.2f %s", seconds * scale, unit);
    return text;
}

}  // namespace

Group::Group(const char* name, void (*run)()) { Entries().push_back({name, run}); }

double Seconds() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

double SecondsOf(const engine::Function<void()>& code) { return SecondsFor(code, 1); }

engine::Function<void()> Microseconds(int count) {
    return [count] {
        // Spins rather than sleeps: Seconds counts processor time, which stands still while a
        // thread sleeps.
        double end = Seconds() + count * 1e-6;
        while (Seconds() < end) continue;
    };
}

void Compare(const char* name, double limit, engine::Function<void()> measured, engine::Function<void()> baseline) {
    int measuredCalls = CallsPerRound(measured), baselineCalls = CallsPerRound(baseline);
    double value = 1e9, mark = 1e9;
    for (int round = 0; round < Rounds; ++round) {
        // Divided by each side's own number of calls, since a quick side is called more often in a
        // round than a slow one.
        value = std::min(value, SecondsFor(measured, measuredCalls) / measuredCalls);
        mark = std::min(mark, SecondsFor(baseline, baselineCalls) / baselineCalls);
    }
    Report(name, limit, value, mark);
}

void Report(const char* name, double limit, double value, double mark) {
    double ratio = value == mark ? 1 : value / mark;  // both may be 0
    bool over = ratio > limit;
    overLimit += over;
    std::printf("%-44s %12s %12s %8.2f%s\n", name, Readable(value).c_str(), Readable(mark).c_str(), ratio,
                over ? "  over its limit" : "");
    if (over) std::printf("%-44s the limit is %.2f\n", "", limit);
    std::fflush(stdout);
}

void ReportCount(const char* name, int count, int most) {
    // Judged by the whole numbers and not by the ratio, so a limit of 0 works: a count of 1 is
    // over it.
    overLimit += count > most;
    std::printf("%-44s %12d %12d %8.2f%s\n", name, count, most, double(count) / most,
                count > most ? "  over its limit" : "");
    std::fflush(stdout);
}

}  // namespace bench

// figures [GROUP...]: all groups, or those named.
int main(int argc, char** argv) {
    engine::SetLogTarget({});
    std::printf("%-44s %12s %12s %8s\n", "figure", "value", "baseline", "ratio");
    for (const bench::Entry& entry : bench::Entries()) {
        bool wanted = argc == 1;
        for (int i = 1; i < argc; ++i) wanted |= std::string_view(entry.name) == argv[i];
        if (wanted) entry.run();
    }
    return bench::overLimit ? 1 : 0;
}
