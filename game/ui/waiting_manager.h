// Covers the screen while the game waits for the server or a download:
//
//     WaitingManager::Instance().Open(30);
//     Answer answer = co_await Ask(question);
//     WaitingManager::Instance().Close();
#pragma once

#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace ui {

class WaitingManager : public Singleton<WaitingManager> {
public:
    // After so many game seconds it calls back and closes itself. Another Open takes the place of this one.
    void Open(float timeOut, float delay = 0, Function<void()> onTimeout = {});
    // However often it was opened.
    void Close();
};

}  // namespace ui
