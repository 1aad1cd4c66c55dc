/*
 * Carries HTTP requests with libcurl's multi interface on one background thread. Begin queues an
 * exchange under the lock and wakes that thread, which wraps it in a Transfer, drives it together
 * with the others and reports head, body and end to the exchange. The exchange steers in return:
 * one no longer wanted is broken off, and a full one is paused until there is room. While the
 * thread runs, only it touches the transfers and the curl handles, apart from the wakeup call,
 * which libcurl allows from other threads.
 */
#include <curl/curl.h>

#include <thread>

#include "engine/base/http_transport.h"

namespace engine {

namespace {

constexpr int PollMilliseconds = 1000;
// Nothing here wakes the carrier when a full exchange is emptied, so it has to look often.
constexpr int PollWhilePausedMilliseconds = 20;
// 262144 bytes, counted over the whole transfer, with interim answers and redirects included.
constexpr size_t MostHeaderBytes = 256 << 10;

// libcurl keeps plain pointers to this object and its error buffer, so it must not move while a
// request runs. That is why the list holds it by unique_ptr.
struct Transfer {
    std::shared_ptr<HttpExchange> exchange;
    CURL* easy = curl_easy_init();
    curl_slist* sentHeaders = nullptr;
    std::vector<HttpHeader> headers;
    size_t headerBytes = 0;
    char error[CURL_ERROR_SIZE] = "";
    bool hasAnswered = false, isPaused = false;

    ~Transfer() {
        // The handle goes first because it still refers to the header list.
        curl_easy_cleanup(easy);
        curl_slist_free_all(sentHeaders);
    }
    void TellHead() {
        // The headers are moved away below, so the head can be told only once.
        if (std::exchange(hasAnswered, true)) return;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        exchange->Answer(int(status), std::move(headers));
    }
};

// libcurl gives the byte count in the third argument, the second being 1. Returning any other
// number than that breaks off the transfer.
size_t TakeHeader(char* line, size_t, size_t size, void* owner) {
    auto& transfer = *static_cast<Transfer*>(owner);
    transfer.headerBytes += size;
    if (transfer.headerBytes > MostHeaderBytes) return 0;  // as if the connection were lost
    TextView text(line, size);
    while (!text.empty() && (text.back() == '\n' || text.back() == '\r' || text.back() == ' ')) text.remove_suffix(1);
    size_t colon = text.find(':');
    if (text.starts_with("HTTP/")) {
        transfer.headers.clear();  // what came before was an interim answer or led on to another address
    } else if (colon != TextView::npos) {
        TextView value = text.substr(colon + 1);
        // A value without a visible character makes the search return npos, which the minimum
        // turns into the whole length, leaving an empty value.
        value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
        transfer.headers.push_back({text.substr(0, colon), value});
    }
    return size;
}

size_t TakeBody(char* bytes, size_t, size_t size, void* owner) {
    auto& transfer = *static_cast<Transfer*>(owner);
    if (!transfer.exchange->IsWanted()) return 0;
    // Comes before the fullness check and the first bytes, so the exchange knows the status before
    // any body arrives.
    transfer.TellHead();
    if (transfer.exchange->IsFull()) {
        transfer.isPaused = true;
        // libcurl keeps these bytes and delivers them again after the pause, so they must not be
        // received here as well.
        return CURL_WRITEFUNC_PAUSE;
    }
    transfer.exchange->Receive({bytes, size});
    return size;
}

int AskWhetherWanted(void* owner, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    // Anything but 0 breaks off the transfer. libcurl also asks while no bytes flow, so an
    // unwanted request ends even during connecting.
    return !static_cast<Transfer*>(owner)->exchange->IsWanted();
}

void AddHeader(Transfer& transfer, const HttpHeader& header) {
    // A header without a value is written with a semicolon here.
    std::string line = header.name.ToString();
    // A bare "Name:" would tell libcurl to leave the header out, which is how Content-Type and
    // Expect are suppressed further down.
    line += header.value.IsEmpty() ? TextView(";") : TextView(": ");
    line += header.value;
    transfer.sentHeaders = curl_slist_append(transfer.sentHeaders, line.c_str());
}

void DescribeRequest(Transfer& transfer, CURLSH* cookies) {
    CURL* easy = transfer.easy;
    const HttpRequest& request = transfer.exchange->request;
    curl_easy_setopt(easy, CURLOPT_PRIVATE, &transfer);
    // Keeps libcurl from using signals for timeouts, which does not go together with several
    // threads.
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, transfer.error);
    curl_easy_setopt(easy, CURLOPT_URL, request.address.Chars());
    // An address that begins with https may not be redirected to plain http, while http may lead
    // to either.
    const char* schemes = curl_strnequal(request.address.Chars(), "https:", 6) ? "https" : "http,https";
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, schemes);
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, schemes);
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 8L);
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, long(request.connectTimeout));
    // Both limits are in seconds. For the whole transfer 0 means no limit; for connecting it means
    // libcurl's default.
    curl_easy_setopt(easy, CURLOPT_TIMEOUT, long(request.timeout));

    if (request.method == "HEAD") {
        curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
    } else if (request.method != "GET" || !request.body.empty()) {
        // libcurl does not copy the body. It stays valid because the transfer shares ownership of
        // the exchange that holds the request.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.data());
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        // The body options turn the request into a POST, so any other method, even a GET with a
        // body, needs its name put back.
        if (request.method != "POST") curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.Chars());
    }

    // Two that would be added unasked: one names a wrong type, the other waits a second for the server's leave.
    bool namesType = false;
    for (const HttpHeader& header : request.headers) {
        AddHeader(transfer, header);
        namesType = namesType || curl_strequal(header.name.Chars(), "Content-Type");
    }
    if (!namesType) transfer.sentHeaders = curl_slist_append(transfer.sentHeaders, "Content-Type:");
    transfer.sentHeaders = curl_slist_append(transfer.sentHeaders, "Expect:");
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer.sentHeaders);
    // These requests share one cookie store, so what one answer sets goes out with later requests.
    // The others take no part in it.
    if (request.useCookies) {
        curl_easy_setopt(easy, CURLOPT_SHARE, cookies);
        curl_easy_setopt(easy, CURLOPT_COOKIEFILE, "");
    }

    curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, TakeHeader);
    curl_easy_setopt(easy, CURLOPT_HEADERDATA, &transfer);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, AskWhetherWanted);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, &transfer);
    // Without this, libcurl never calls the progress function and AskWhetherWanted would have no
    // effect.
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
}

HttpState StateAfter(CURL* easy, CURLcode result) {
    if (result == CURLE_OK) return HttpState::Finished;
    if (result != CURLE_OPERATION_TIMEDOUT) return HttpState::Error;
    curl_off_t connected = 0;  // when the connection stood
    // Stays 0 until connecting is over, the TLS handshake included, which tells the two kinds of
    // timeout apart. The handle must still be alive here.
    curl_easy_getinfo(easy, CURLINFO_PRETRANSFER_TIME_T, &connected);
    return connected > 0 ? HttpState::Timeout : HttpState::ConnectTimeout;
}

// One thread carries all requests.
class Network : public HttpTransport {
public:
    Network() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        cookies = curl_share_init();
        // No lock functions are set, since the carrier alone uses the store once it runs.
        curl_share_setopt(cookies, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
        // Started last, because it uses both handles at once.
        carrier = std::thread([this] { Carry(); });
    }
    ~Network() override {
        isEnding = true;
        // Cuts short a poll that could last another second. The handles may be freed only after
        // the join.
        curl_multi_wakeup(multi);
        carrier.join();
        curl_multi_cleanup(multi);
        curl_share_cleanup(cookies);
    }
    void Begin(std::shared_ptr<HttpExchange> exchange) override {
        {
            std::lock_guard guard(lock);
            fresh.push_back(std::move(exchange));
        }
        // A wakeup sent before the carrier polls is not lost: the next poll returns at once.
        curl_multi_wakeup(multi);
    }

private:
    void Carry() {
        while (!isEnding) {
            StartFresh();
            int running = 0;
            curl_multi_perform(multi, &running);
            EndFinished();
            // ResumePaused runs before the wait begins, and what it finds sets the length of the
            // wait.
            curl_multi_poll(multi, nullptr, 0, ResumePaused() ? PollWhilePausedMilliseconds : PollMilliseconds,
                            nullptr);
        }
        // Handles must leave the multi handle before the Transfer destructor cleans them up.
        for (auto& transfer : transfers) curl_multi_remove_handle(multi, transfer->easy);
        transfers.clear();
    }

    void StartFresh() {
        std::vector<std::shared_ptr<HttpExchange>> starting;
        {
            std::lock_guard guard(lock);
            // Taking the whole queue at once keeps the lock short, so Begin does not wait while
            // requests are set up.
            starting.swap(fresh);
        }
        for (auto& exchange : starting) {
            auto transfer = std::make_unique<Transfer>();
            transfer->exchange = std::move(exchange);
            DescribeRequest(*transfer, cookies);
            curl_multi_add_handle(multi, transfer->easy);
            transfers.push_back(std::move(transfer));
        }
    }

    void EndFinished() {
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            CURL* easy = message->easy_handle;
            // Copied now, because the message is no longer valid once its handle is removed.
            CURLcode result = message->data.result;
            auto ended =
                std::find_if(transfers.begin(), transfers.end(), [&](auto& each) { return each->easy == easy; });
            Transfer& transfer = **ended;
            // An answer without a body never reached TakeBody, so its head is told here.
            if (result == CURLE_OK) transfer.TellHead();
            const char* error = transfer.error[0] ? transfer.error : curl_easy_strerror(result);
            // Must come before the erase, since the error text may lie inside the transfer.
            transfer.exchange->End(StateAfter(easy, result), result == CURLE_OK ? "" : error);
            curl_multi_remove_handle(multi, easy);
            transfers.erase(ended);
        }
    }

    // True while some still wait for the game to take what has come.
    bool ResumePaused() {
        bool arePaused = false;
        for (auto& transfer : transfers) {
            if (!transfer->isPaused) continue;
            // One that is full but unwanted is resumed too, so that TakeBody can refuse the bytes
            // and end it.
            if (transfer->exchange->IsFull() && transfer->exchange->IsWanted()) {
                arePaused = true;
                continue;
            }
            // Cleared before the call, because TakeBody may run inside it and pause the transfer
            // again, which is read just after.
            transfer->isPaused = false;
            curl_easy_pause(transfer->easy, CURLPAUSE_CONT);  // hands over at once what it held back
            arePaused = arePaused || transfer->isPaused;
        }
        return arePaused;
    }

    CURLM* multi;
    CURLSH* cookies;
    std::atomic<bool> isEnding = false;
    std::mutex lock;
    std::vector<std::shared_ptr<HttpExchange>> fresh;
    std::vector<std::unique_ptr<Transfer>> transfers;  // the carrier's own
    std::thread carrier;
};

}  // namespace

std::unique_ptr<HttpTransport> NetworkTransport() { return std::make_unique<Network>(); }

}  // namespace engine
