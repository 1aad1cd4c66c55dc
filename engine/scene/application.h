// The program among the others on the device: in front of them or behind. Components hear of it in AppFocused,
// AppPaused, LowMemory and AppQuits.
#pragma once

#include <vector>

#include "engine/scene/callbacks.h"

namespace engine {

class Application {
public:
    Application();
    ~Application();
    static Application& Current();

    bool HasFocus() const { return focused; }
    bool IsPaused() const { return paused; }  // in the background
    // Ends the program with the next frame, after telling everybody.
    void Quit() { Report(News::Quit); }
    bool HasQuit() const { return quit; }

    // Settings, which the driver follows from the next frame on.
    int targetFrameRate = 60;  // -1: as many as there can be
    bool verticalSync = true;
    bool screenNeverSleeps = false;
    bool runsInBackground = false;  // off: no frames while it is paused
    int qualityLevel = 0;           // the game's own choice; the engine draws all levels alike

    // What the device or a test reports; it is heard at the start of the next frame.
    void ReportFocus(bool on) { Report(on ? News::Focus : News::NoFocus); }
    void ReportPause(bool on) { Report(on ? News::Pause : News::Resume); }
    void ReportLowMemory() { Report(News::LowMemory); }
    bool HasNews() const { return !news.empty(); }

    void Step();  // called by the engine

private:
    enum class News { Focus, NoFocus, Pause, Resume, LowMemory, Quit };
    void Report(News what) { news.push_back(what); }
    std::vector<News> news;
    bool focused = true, paused = false, quit = false;
};

}  // namespace engine
