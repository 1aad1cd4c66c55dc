// A web view in the hands of a test, which plays its page: Outside<FakeWebView>().
#pragma once

#include "engine/base/list.h"
#include "engine/outside/web_view.h"

namespace engine {

class FakeWebView : public WebView {
public:
    Text page;  // none while it is closed
    WebPageNews news;
    List<Text> statements;

    void Send(const Text& message) { news.message(Text(page), message); }

    void Open(const Text& path, const WebPageNews& given) override { page = path, news = given; }
    void Run(const Text& statement) override { statements.push_back(statement); }
    void Close() override { page = {}; }
    void EngineEnded() override { page = {}, news = {}; }
};

}  // namespace engine
