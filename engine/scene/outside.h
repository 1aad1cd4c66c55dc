// What routines and tasks wait for beyond the scene:
//
//     HttpAnswer answer = co_await Fetch(http, {.address = picture});
//     co_await Aside([files, folder] { files->Delete(folder); });
#pragma once

#include "engine/base/http.h"
#include "engine/scene/task.h"

namespace engine {

Task<HttpAnswer> Fetch(Http& http, HttpRequest request);

// Work in another thread; done also when it failed, which is logged.
Task<> Aside(Function<void()> work);

}  // namespace engine
