/*
 * Settles whether a request is answered by a file, by an answer kept on the disk, by an error or
 * by the transport, and carries the result to the listeners. Http::Send builds one HttpExchange in
 * all four cases, so they share one way back. Answer, Receive and End collect under the lock and
 * post a delivery; Deliver then takes out the whole fragments, calls the listeners without the
 * lock and closes the exchange after the end. The listeners and isOver belong to the main thread
 * and have no lock.
 */
#include "engine/base/http.h"

#include <curl/curl.h>

#include "engine/base/ciphers.h"
#include "engine/base/error.h"
#include "engine/base/files.h"
#include "engine/base/http_transport.h"
#include "engine/base/log.h"
#include "engine/base/threads.h"

namespace engine {

namespace {

constexpr size_t MostBytesWaiting = 4 << 20;
// Holds for any status outside 200 to 299, and before Answer has set one, in place of the
// request's mostBytes.
constexpr int64_t MostBytesOfARefusal = 1 << 20;

bool IsSameHeader(TextView a, TextView b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

bool IsThisMachine(TextView host) {
    bool isNumber = host.find_first_not_of("0123456789.") == TextView::npos;
    return host == "localhost" || host == "[::1]" || (isNumber && host.starts_with("127."));
}

// Why an address may not be asked; none when it may.
Text WhatIsWrong(const HttpRequest& request, bool isDevelopment) {
    std::unique_ptr<CURLU, void (*)(CURLU*)> address(curl_url(), curl_url_cleanup);
    auto part = [&](CURLUPart which) {
        char* found = nullptr;
        Text text = curl_url_get(address.get(), which, &found, 0) == CURLUE_OK ? Text(found) : Text();
        curl_free(found);
        return text;
    };
    if (curl_url_set(address.get(), CURLUPART_URL, request.address.Chars(), 0) != CURLUE_OK) return "malformed address";
    Text scheme = part(CURLUPART_SCHEME);
    bool isAllowed = scheme == "https" || (scheme == "http" && isDevelopment && IsThisMachine(part(CURLUPART_HOST)));
    if (!isAllowed) return "only https is allowed";
    for (const HttpHeader& header : request.headers) {
        // A line break would end the header early and start another one, and a colon would end the
        // name.
        if (header.name.IsEmpty() || header.name.View().find_first_of(":\r\n") != TextView::npos)
            return "malformed header";
        if (header.value.View().find_first_of("\r\n") != TextView::npos) return "malformed header";
    }
    return {};
}

// The path of a file's address; none for any other.
Text PathOfFileAddress(TextView address) {
    constexpr TextView fileScheme = "file://";
    if (address.starts_with(fileScheme))
        address.remove_prefix(fileScheme.size());
    else if (address.find("://") != TextView::npos)
        return {};
    if (address.starts_with('/')) address.remove_prefix(1);
    int size = 0;
    char* path = curl_easy_unescape(nullptr, address.data(), int(address.size()), &size);
    Text result = TextView(path, size_t(size));
    curl_free(path);
    return result;
}

constexpr const char* KeptAnswers = "temporary/http";

// Where the answer to this request is kept; none when it isn't.
Text PathOfKeptAnswer(const HttpRequest& request) {
    // A part must not be kept: the file is named after the address alone, so it would later pass
    // for the whole. HttpAnswer is borrowed for its search without regard to case.
    bool isWhole = HttpAnswer{.headers = request.headers}.Header("Range").IsNone();
    bool isKept = request.useCache && request.method == "GET" && isWhole;
    return isKept ? PathBelow(KeptAnswers, Hex(Md5(request.address))) : Text();
}

// Listeners that write down what they hear.
void KeepAnswer(Files& files, const Text& path, Http::Listener& done, Http::Listener& received) {
    auto body = std::make_shared<Bytes>();
    if (received) {
        received = [body, received](const HttpAnswer& batch) {
            body->append(batch.body);
            received(batch);
        };
    }
    done = [&files, path, body, done](const HttpAnswer& end) {
        // Streamed batches are in body already, and end.body is empty then; otherwise end.body is
        // everything. An answer that broke off arrives with status 0, see Deliver, so half a body
        // is never written.
        if (end.status == 200 && !files.Write(path, body->append(end.body)))
            LogWarning("An answer could not be kept on the disk");
        done(end);
    };
}

void AnswerWithFile(HttpExchange& exchange, Files& files, TextView path) {
    std::optional<Bytes> content = files.Read(path);
    exchange.Answer(content ? 200 : 404, {{"Content-Length", std::to_string(content ? content->size() : 0)}});
    if (content && exchange.request.method != "HEAD") exchange.Receive(*content);
    // Counts nothing if Receive has already ended the exchange because the file is larger than
    // mostBytes.
    exchange.End(HttpState::Finished);
}

}  // namespace

void HttpRequest::SetHeader(TextView name, TextView value) {
    for (HttpHeader& header : headers) {
        if (!IsSameHeader(header.name, name)) continue;
        header.value = value;
        return;
    }
    headers.push_back({name, value});
}

void HttpRequest::SetRange(int64_t first, int64_t last) {
    std::string range = "bytes=" + std::to_string(first) + "-";
    if (last >= 0) range += std::to_string(last);
    SetHeader("Range", range);
}

Text HttpAnswer::Header(TextView name) const {
    for (const HttpHeader& header : headers)
        if (IsSameHeader(header.name, name)) return header.value;
    return {};
}

void HttpCall::Abort() {
    if (exchange) exchange->Abort();
}

void HttpCall::Dispose() {
    if (exchange) exchange->Dispose();
}

Http::Http(HttpTransport& transport, Files& files, bool isDevelopment)
    : transport(transport), files(files), isDevelopment(isDevelopment) {}

HttpCall Http::Send(HttpRequest request, Listener done, Listener received) {
    bool namesAgent = std::any_of(request.headers.begin(), request.headers.end(),
                                  [](const HttpHeader& header) { return IsSameHeader(header.name, "User-Agent"); });
    if (!namesAgent && !userAgent.IsEmpty()) request.headers.push_back({"User-Agent", userAgent});

    // Each of these is looked for only if those before it are none: a file is not checked as an
    // address, and a refused address never reaches the cache.
    Text path = request.readsFiles ? PathOfFileAddress(request.address) : Text();
    Text wrong = path.IsNone() ? WhatIsWrong(request, isDevelopment) : Text();
    Text kept = path.IsNone() && wrong.IsNone() ? PathOfKeptAnswer(request) : Text();
    // A kept answer has only its body on the disk, so it comes back with status 200 and
    // Content-Length as its one header.
    if (files.Exists(kept))
        path = kept;
    else if (!kept.IsNone())
        KeepAnswer(files, kept, done, received);

    auto exchange = std::make_shared<HttpExchange>(std::move(request), std::move(done), std::move(received));
    if (!path.IsNone())
        AnswerWithFile(*exchange, files, path);
    else if (!wrong.IsNone())
        exchange->End(HttpState::Error, wrong);
    else
        transport.Begin(exchange);
    return HttpCall(exchange);
}

TextView Http::CacheFolder() { return KeptAnswers; }

void Http::TrimCache(int64_t nowUtcMs, int days, int64_t bytes) {
    std::vector<FileEntry> kept = files.List(KeptAnswers);
    std::sort(kept.begin(), kept.end(), [](const FileEntry& a, const FileEntry& b) { return a.changed > b.changed; });
    for (const FileEntry& answer : kept) {
        // Newest first, so the budget goes to the youngest: with 100 bytes and sizes of 60, 30 and
        // 20 it falls to 40, 10 and -10, and the third is deleted. Once below 0 it stays there, so
        // all older ones go too.
        bytes -= answer.size;
        bool isOld = nowUtcMs - answer.changed > days * int64_t(24 * 3600 * 1000);
        if (isOld || bytes < 0) files.Delete(answer.path);
    }
}

// 1 failure gives 1 second, 4 give 8, and 7 or more give 64; 0 counts as 1.
float SecondsBeforeRetry(int failures) { return float(1 << std::clamp(failures - 1, 0, 6)); }

// -- An exchange ------------------------------------------------------------------------------------------------------

HttpExchange::HttpExchange(HttpRequest request, Http::Listener done, Http::Listener received)
    : request(std::move(request)), isStreamed(received), done(std::move(done)), received(std::move(received)) {}

void HttpExchange::Answer(int status, std::vector<HttpHeader> headers) {
    std::lock_guard guard(lock);
    if (hasEnded) return;
    answer.status = status;
    answer.headers = std::move(headers);
}

void HttpExchange::Receive(BytesView bytes) {
    std::lock_guard guard(lock);
    if (hasEnded) return;
    bytesReceived += int64_t(bytes.size());
    if (bytesReceived > (answer.IsSuccess() ? request.mostBytes : MostBytesOfARefusal)) {
        isWanted = false;
        return EndHeld(HttpState::Error, "the answer has no end");
    }
    answer.body.append(bytes);
    bool isBatch = isStreamed && answer.IsSuccess() && answer.body.size() >= size_t(std::max(request.fragmentSize, 1));
    if (isBatch) PostDelivery();
}

void HttpExchange::End(HttpState state, TextView error) {
    std::lock_guard guard(lock);
    if (!hasEnded) EndHeld(state, error);
}

// With the lock held, as what follows.
void HttpExchange::EndHeld(HttpState state, TextView error) {
    hasEnded = true;
    ended.notify_all();
    answer.state = state;
    answer.error = error.empty() ? Text() : Text(error);
    if (state == HttpState::Finished && answer.status >= 400)
        answer.error = "HTTP status " + std::to_string(answer.status);
    if (state != HttpState::Finished && error.empty()) answer.error = "no answer";
    PostDelivery();
}

void HttpExchange::AwaitEnd(std::chrono::steady_clock::time_point latest) {
    std::unique_lock guard(lock);
    ended.wait_until(guard, latest, [this] { return hasEnded; });
}

bool HttpExchange::IsFull() const {
    std::lock_guard guard(lock);
    // One fragment is added because TakeBatch leaves an unfinished one lying: with fragments above
    // 4 MiB the transport would otherwise hold back for ever.
    return isStreamed && answer.IsSuccess() && answer.body.size() >= MostBytesWaiting + size_t(request.fragmentSize);
}

void HttpExchange::Abort() {
    if (isOver) return;
    isWanted = false;
    std::lock_guard guard(lock);
    hasEnded = true;
    ended.notify_all();
    // Unlike End, this also replaces an end that has come but was not delivered. With status 0
    // TakeBatch finds no batch, so what had arrived is dropped.
    answer = {.state = HttpState::Aborted, .error = "aborted"};
    PostDelivery();
}

void HttpExchange::Dispose() {
    isOver = true;
    isWanted = false;
    done = received = nullptr;
}

void HttpExchange::PostDelivery() {
    // Needs the lock. One delivery at most is waiting, and it takes all that has gathered by then;
    // its shared pointer keeps the exchange alive until it has run.
    if (std::exchange(isDeliveryPosted, true)) return;
    Post([self = shared_from_this()] { self->Deliver(); });
}

void HttpExchange::Deliver() {
    if (isOver) return;
    HttpAnswer batch;
    // The lock is free during the call, so the transport can go on reporting and the listener can
    // call Abort.
    if (TakeBatch(batch)) Guarded("receiving an answer", [&] { received(batch); });

    HttpAnswer end;
    {
        std::lock_guard guard(lock);
        // What came, or ended, while the batch was handed over waits for the delivery that it has posted.
        if (isOver || !hasEnded || isDeliveryPosted) return;
        end = std::move(answer);
    }
    // Status, headers and body fall away here, and KeepAnswer relies on that.
    if (end.state != HttpState::Finished) end = {.state = end.state, .error = end.error};
    isOver = true;
    received = nullptr;
    // done is emptied before the call, so a Dispose from inside the listener does not destroy the
    // function that is running.
    std::exchange(done, nullptr)(end);
}

// All whole fragments that have come, and at the end the rest.
bool HttpExchange::TakeBatch(HttpAnswer& batch) {
    std::lock_guard guard(lock);
    // Cleared under the same lock that guards the body: bytes that come later post a delivery of
    // their own.
    isDeliveryPosted = false;
    if (!isStreamed || !answer.IsSuccess()) return false;
    size_t size = answer.body.size();
    // With fragments of 4 and 10 bytes waiting, 8 go out and 2 stay; once the end has come, all 10
    // go.
    if (!hasEnded) size -= size % size_t(std::max(request.fragmentSize, 1));
    if (size == 0) return false;
    batch = {.status = answer.status, .headers = answer.headers, .body = answer.body.substr(0, size)};
    answer.body.erase(0, size);
    return true;
}

}  // namespace engine
