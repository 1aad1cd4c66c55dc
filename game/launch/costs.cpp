/*
 * Runs the game and prints a line of figures for each second of it. Costs gathers them frame by
 * frame, from the thread's processor time and from the last drawn picture; RunAndPrintCosts starts
 * a fresh one each second and adds the memory of the process when it prints.
 */
#include "game/launch/costs.h"

#include <cstdio>
#include <ctime>
#include <fstream>
#include <string>

#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/scene/engine.h"
#include "engine/ui/drawing.h"

namespace launch {

double MillisecondsOfThread() {
    timespec now;
    // This clock stands still while the thread sleeps or waits, so a frame that waits for the
    // screen doesn't look long.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1000 + double(now.tv_nsec) * 1e-6;
}

namespace {

struct Costs {
    int pictures = 0, mostCalls = 0;
    double longestFrameMs = 0;  // of this thread, which also feeds the graphics card
    double bytes = 0, pixels = 0;

    // Answers whether the game goes on.
    bool AddFrame(Driver& driver) {
        int64_t before = Drawing::Current().PicturesDrawn();
        double start = MillisecondsOfThread();
        bool goesOn = driver.Run(0);
        longestFrameMs = std::max(longestFrameMs, MillisecondsOfThread() - start);
        // A frame may pass without a new picture. LastPicture is then still the old one and would
        // be counted twice, but the frame's time has been kept.
        if (!goesOn || Drawing::Current().PicturesDrawn() == before) return goesOn;
        const DrawnPicture& picture = Drawing::Current().LastPicture();
        ++pictures;
        mostCalls = std::max(mostCalls, picture.calls);
        bytes += double(picture.bytes);
        pixels += picture.pixels;
        return goesOn;
    }
};

// Without the code of a drawing program that stands in for a graphics card.
double MegabytesOfProcess() {
    std::ifstream parts("/proc/self/smaps");
    double kilobytes = 0, more = 0;
    bool counts = true;
    for (std::string line; std::getline(parts, line);) {
        // A part opens with a line like "7f00-7f80 r-xp 0 08:01 5 /usr/lib/x", where the dash
        // comes before the first colon. In "Rss: 12 kB" there is no dash, so counts stays as the
        // part's first line set it.
        if (std::sscanf(line.c_str(), "Rss: %lf", &more) == 1)
            kilobytes += counts ? more : 0;
        else if (line.find('-') < line.find(':'))  // the next part begins, with its file
            counts = line.find("libLLVM") == line.npos && line.find("/dri/") == line.npos;
    }
    return kilobytes / 1000;
}

}  // namespace

bool RunAndPrintCosts(Driver& driver, float seconds) {
    const WallClock& clock = Engine::Current().wallClock;
    for (double end = clock.RealSeconds() + seconds; clock.RealSeconds() < end;) {
        Costs costs;
        // A second that has begun is run to its end, so 2.5 seconds give three lines. If the game
        // ends within one, that line is not printed.
        for (double next = clock.RealSeconds() + 1; clock.RealSeconds() < next;)
            if (!costs.AddFrame(driver)) return false;
        Vec2 size = Display::Current().Size();
        // At least 1, so that a second without pictures gives averages of 0 and no division by
        // zero.
        double pictures = std::max(costs.pictures, 1);
        // Two pictures with 3,000,000 pixels together, on a screen of 1000 by 500, print 3.00 for
        // paintedPerShown.
        std::printf(R"({"megabytes":%.0f,"longestFrameMs":%.1f,"pictures":%d,"paintedPerShown":%.2f,)"
                    R"("kilobytesSent":%.1f,"drawCalls":%d})"
                    "\n",
                    MegabytesOfProcess(), costs.longestFrameMs, costs.pictures,
                    costs.pixels / pictures / (size.x * size.y), costs.bytes / pictures / 1000, costs.mostCalls);
        std::fflush(stdout);
    }
    return true;
}

}  // namespace launch
