/*
 * Turns callbacks into tasks: the callback keeps a copy of the source and finishes it, while the
 * caller waits on its task.
 */
#include "engine/scene/outside.h"

#include "engine/base/threads.h"

namespace engine {

Task<HttpAnswer> Fetch(Http& http, HttpRequest request) {
    TaskSource<HttpAnswer> source;
    http.Send(std::move(request), [source](const HttpAnswer& answer) { source.Finish(answer); });
    return source.GetTask();
}

Task<> Aside(Function<void()> work) {
    TaskSource<> source;
    WorkAside(std::move(work), [source] { source.Finish(); });
    return source.GetTask();
}

}  // namespace engine
