#include <SDL.h>

#include <cstdio>

#include "game/launch/options.h"

namespace {

// Without a screen the library may still start, on a driver that draws nowhere.
bool HasScreen() {
    std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy" && driver != "evdev";
}

// An empty window until it is closed, or for the seconds asked for.
int ShowWindow(const launch::Options& options) {
    if (SDL_Init(SDL_INIT_VIDEO) != 0 || !HasScreen()) {
        std::fprintf(stderr, "There is no screen here. --headless runs without one.\n");
        SDL_Quit();
        return 1;
    }
    SDL_Window* window = SDL_CreateWindow("Saffron", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                          options.height, SDL_WINDOW_RESIZABLE);
    Uint64 end = options.seconds > 0 ? SDL_GetTicks64() + static_cast<Uint64>(options.seconds * 1000) : UINT64_MAX;
    bool open = window;
    while (open && SDL_GetTicks64() < end) {
        SDL_Event event;
        if (SDL_WaitEventTimeout(&event, 16)) open = event.type != SDL_QUIT;
    }
    if (!window) std::fprintf(stderr, "No window could be opened (%s).\n", SDL_GetError());
    SDL_DestroyWindow(window);
    SDL_Quit();
    return window ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    launch::Options options;
    engine::Text problem = launch::ReadOptions({argv + 1, argv + argc}, options);
    if (!problem.IsNone()) {
        std::fprintf(stderr, "%s.\n%s", problem.Chars(), launch::Usage);
        return 2;
    }
    if (options.help) {
        std::fputs(launch::Usage, stdout);
        return 0;
    }
    return options.headless ? 0 : ShowWindow(options);
}
