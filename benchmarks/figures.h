// Speed measured against something that sets the mark: a library's bare parse, a plain loop, the old way.
//
//     FIGURES(Records) {
//         Compare("read 150 records", 4.0, [&] { ReadAll(text); }, [&] { ParseOnly(text); });
//     }
//
// Each comparison prints one line: name, value, baseline, ratio. The program fails when a ratio is over its limit.
#pragma once

#include "engine/base/function.h"

namespace bench {

// Processor time of this thread since some moment: what else the machine does meanwhile isn't counted.
double Seconds();
double SecondsOf(const engine::Function<void()>& code);

// Time both sides in turns, several times, and keep the best of each.
void Compare(const char* name, double limit, engine::Function<void()> measured, engine::Function<void()> baseline);

// For what can't be called over and over, and is timed by its group. Both in seconds.
void Report(const char* name, double limit, double value, double mark);
// For a figure that is a number of things.
void ReportCount(const char* name, int count, int most);

// A baseline that takes just this long, for a figure that is a time.
engine::Function<void()> Microseconds(int count);

// Make the compiler compute a result that nobody looks at.
template <class T>
void Keep(const T& result) {
    asm volatile("" : : "g"(&result) : "memory");
}

struct Group {
    Group(const char* name, void (*run)());
};

}  // namespace bench

#define FIGURES(name)                                      \
    static void Figures##name();                           \
    static bench::Group group##name(#name, Figures##name); \
    static void Figures##name()
