// What the windows around a level share. They are windows of the host, and reach the level only through PlayOne.
#pragma once

#include "game/second_game/level/play_one.h"
#include "game/second_game/views/host_canvas.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/ui_window.h"

namespace sorting_puzzle {

class TessartWindow : public UIWindow {
public:
    // Back from a video its answer may need a moment; but its buttons act again, whatever has become of that.
    void AppPaused(bool isPaused) override;
    bool OnBack() override {
        OnLeave();
        return true;
    }

protected:
    // What its close or continue button does, and the back key.
    virtual void OnLeave() = 0;
    // Closes it, and answers true, the first time: the first button that acts is the only one.
    bool Finish();
    // Whether its buttons act: not once it has finished, nor while its video runs.
    bool TakesOrders() const { return !isDone && !isAdBusy; }
    // If there is no video, it tells the player so.
    static bool HasVideo(eAdvertiseRe placement);
    static Text LevelTitle();

    bool isDone = false, isAdBusy = false;
};

}  // namespace sorting_puzzle
