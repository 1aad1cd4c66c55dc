/*
 * Gathers what is reported and turns it, in Step, into flags and calls to the components, in the
 * order in which it came. A focus, pause or quit that changes nothing is dropped.
 */
#include "engine/scene/application.h"

#include "engine/base/error.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace engine {

static Application* currentApplication = nullptr;

Application::Application() { currentApplication = this; }

Application::~Application() { currentApplication = nullptr; }

Application& Application::Current() {
    if (!currentApplication) throw Error("no engine is running");
    return *currentApplication;
}

void Application::Step() {
    Scene& scene = Scene::Current();
    std::vector<News> now;
    // Takes the list away first: a callback may report something itself, which then waits for the
    // next Step instead of changing the vector under the loop.
    now.swap(news);
    for (News what : now) {
        switch (what) {
            case News::Focus:
            case News::NoFocus:
                // Focus while focused compares true with true and is dropped; NoFocus compares
                // true with false, so the flag flips.
                if (focused == (what == News::Focus)) break;
                focused = !focused;
                scene.TellAll([](Component* component) { component->AppFocused(Current().focused); });
                break;
            case News::Pause:
            case News::Resume:
                if (paused == (what == News::Pause)) break;
                paused = !paused;
                scene.TellAll([](Component* component) { component->AppPaused(Current().paused); });
                // Comes after the calls, so that preferences set in AppPaused are written too.
                if (paused) Engine::Current().preferences.WriteNow();  // the system may end us without a word
                break;
            case News::LowMemory:
                scene.TellAll([](Component* component) { component->LowMemory(); });
                break;
            case News::Quit:
                if (quit) break;
                quit = true;
                scene.TellAll([](Component* component) { component->AppQuits(); });
                break;
        }
    }
}

}  // namespace engine
