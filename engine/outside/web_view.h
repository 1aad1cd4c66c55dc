// A web page that fills the screen: black, without zoom, deaf to the back key, free to play media by itself. There is
// one at a time. Absent, no page ever loads.
#pragma once

#include "engine/base/function.h"
#include "engine/base/text.h"
#include "engine/outside/service.h"

namespace engine {

// All are called in the main thread, and never inside a call on the view.
struct WebPageNews {
    Function<void()> loaded, failed;
    Function<void()> closed;  // by the system
    // `page` is the one that has sent it: a path as Files has them, or an address.
    Function<void(const Text& page, const Text& name)> message;
    // The page wants to go there; true lets it.
    Function<bool(const Text& address)> mayLoad;
};

class WebView : public OutsideService {
public:
    // In place of the page that is open, of which nothing more is heard. The path is one of Files.
    virtual void Open(const Text& /*path*/, const WebPageNews& news) { Post(news.failed); }
    virtual void Run(const Text& /*statement*/) {}
    virtual void Close() {}
};

}  // namespace engine
