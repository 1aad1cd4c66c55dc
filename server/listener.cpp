#include "server/listener.h"

#include <httplib.h>

#include <future>

namespace server {

namespace {

using namespace std::chrono_literals;

constexpr const char* ListenHost = "127.0.0.1";
constexpr const char* BodyType = "application/octet-stream";
constexpr size_t RequestsAConnection = 10'000;
constexpr auto HeldReplyPoll = 20ms;

// A pool would run dry: a connection keeps its thread while it stays open, and so does a reply that is held back.
class ThreadAConnection : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> serve) override {
        threads.remove_if(
            [](const std::future<void>& thread) { return thread.wait_for(0s) == std::future_status::ready; });
        threads.push_back(std::async(std::launch::async, std::move(serve)));
    }
    void shutdown() override { threads.clear(); }

private:
    std::list<std::future<void>> threads;
};

// Stops one byte past the limit, whatever length the request claims and however the transfer is encoded. Answers
// whether all of it was read.
bool ReadLimited(const httplib::ContentReader& read, Bytes& body) {
    return read([&](const char* bytes, size_t size) {
        body.append(bytes, std::min(size, LargestBody + 1 - body.size()));
        return body.size() <= LargestBody;
    });
}

void WriteReply(const HttpReply& reply, httplib::Response& response) {
    response.status = reply.status;
    for (const HttpHeader& header : reply.headers) response.set_header(header.name.ToString(), header.value.ToString());
    if (reply.breaksAfter < 0) return response.set_content(reply.body, BodyType);

    // A client whose kept connection closes before any answer would send its request again, so the head always leaves.
    auto breakOff = [start = reply.body.substr(0, size_t(reply.breaksAfter))](size_t, size_t, httplib::DataSink& sink) {
        sink.write(start.data(), start.size());
        return false;
    };
    response.set_content_provider(reply.body.size() + 1, BodyType, breakOff);
}

}  // namespace

static HttpReply PictureOf(const DataFiles& data, const Text& socialId) {
    for (const Text& name : data.NamesIn("pictures"))
        if (name == socialId + ".jpg") return {.status = 200, .body = data.Read("pictures/" + name).ToString()};
    return {.status = 404};
}

struct Listener::Sockets {
    void Serve(const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& read);
    HttpReply AwaitReply(const HttpRequest& request);

    GameServer& server;
    httplib::Server http;
    int port = 0;
    std::atomic<bool> isEnding = false;
    std::future<bool> accepting;
};

void Listener::Sockets::Serve(const httplib::Request& request, httplib::Response& response,
                              const httplib::ContentReader& read) {
    HttpRequest incoming{.method = "POST", .address = request.path};
    for (const auto& [name, value] : request.headers) incoming.headers.push_back({name, value});
    bool isWhole = !request.is_multipart_form_data() && ReadLimited(read, incoming.body);
    if (!isWhole) response.set_header("Connection", "close");
    // The beginning of a message may be a message too.
    if (!isWhole && incoming.body.size() <= LargestBody) return WriteReply({.status = 400}, response);

    HttpReply reply = AwaitReply(incoming);
    std::this_thread::sleep_for(std::chrono::duration<float>(reply.delay));
    WriteReply(reply, response);
}

HttpReply Listener::Sockets::AwaitReply(const HttpRequest& request) {
    auto promise = std::make_shared<std::promise<HttpReply>>();
    std::future<HttpReply> reply = promise->get_future();
    server.Serve(request, [promise](HttpReply given) { promise->set_value(std::move(given)); });
    while (reply.wait_for(HeldReplyPoll) != std::future_status::ready)
        if (isEnding) return {.status = 503, .delay = 0};
    return reply.get();
}

Listener::Listener(GameServer& server, int port, const Text& resources) : sockets(new Sockets{server}) {
    httplib::Server& http = sockets->http;
    socket_t listening = INVALID_SOCKET;
    http.new_task_queue = [] { return new ThreadAConnection; };
    http.set_tcp_nodelay(true).set_keep_alive_max_count(RequestsAConnection);
    http.set_socket_options([&listening](socket_t socket) {
        int yes = 1;
        setsockopt(listening = socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    http.Post(".*", [this](const httplib::Request& request, httplib::Response& response,
                           const httplib::ContentReader& read) { sockets->Serve(request, response, read); });
    http.Get(R"(/pictures/(\d+)/picture)", [&server](const httplib::Request& request, httplib::Response& response) {
        WriteReply(PictureOf(server.data, request.matches[1].str()), response);
    });
    if (!resources.IsEmpty()) http.set_mount_point("/resources/", resources.ToString());

    sockets->port = port == 0 ? http.bind_to_any_port(ListenHost) : http.bind_to_port(ListenHost, port) ? port : -1;
    if (sockets->port < 0) throw Error(Format("The server can't listen on port {0}", port));
    listen(listening, SOMAXCONN);  // the library lets only five connections wait, and the sixth tries again in a second
    sockets->accepting = std::async(std::launch::async, [&http] { return http.listen_after_bind(); });
}

Listener::~Listener() {
    sockets->isEnding = true;
    // A stop before the thread has begun to accept would go unheard.
    while (!sockets->http.is_running() && sockets->accepting.wait_for(1ms) != std::future_status::ready) {
    }
    sockets->http.stop();
    sockets->accepting.wait();
}

Text Listener::Address() const { return Format("http://{0}:{1}", ListenHost, sockets->port); }

}  // namespace server
