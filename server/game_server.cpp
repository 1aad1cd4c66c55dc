/*
 * Leads a request from its address to a handler and turns the outcome into a reply. Serve finds
 * the entry and draws a fault, Reply has Answer do the work and encodes the result, and Spoil then
 * damages it if the fault says so. A failure travels as a thrown Refusal until Reply writes its
 * number into a header. One lock covers the database and the replies held back; it is not held
 * while a reply is handed to its responder.
 */
#include "server/game_server.h"

#include <filesystem>

#include "engine/base/log.h"
#include "game/net/wire/bodies.h"
#include "server/players.h"

namespace server {

namespace {

Text HeaderOf(const HttpRequest& request, TextView name) { return HttpAnswer{.headers = request.headers}.Header(name); }

// Walks the linked list of endpoints. A null entry, as EntryFor gives for an unknown address,
// finds nothing and ends in the refusal that Answer throws.
const Endpoint* EndpointFor(const APIEntry* entry) {
    for (const Endpoint* endpoint = Endpoint::first; entry && endpoint; endpoint = endpoint->next)
        if (endpoint->request == entry->request) return endpoint;
    return nullptr;
}

Text ApiSecretIn(const DataFiles& content) {
    Text secret = Json::Parse(content.Read("Settings/ConfigurationController.json"))["API_Server_Secret_Beta"].AsText();
    if (secret.IsEmpty()) throw Error("The game's settings have no API secret for the server");
    return secret;
}

}  // namespace

const APIEntry* EntryFor(const HttpRequest& request) {
    TextView path = request.address;
    if (path.starts_with("http")) path.remove_prefix(std::min(path.find('/', path.find("//") + 2), path.size()));
    // The method that counts is the one in this header, not that of the HTTP request, which
    // Listener sets to POST throughout.
    Text method = HeaderOf(request, "x-method");
    for (const EndpointGroup& group : EndpointGroups())
        for (const APIEntry& entry : group.entries)
            if (entry.uri == path && method == entry.method) return &entry;
    return nullptr;
}

// Linux's link to the running executable, so the folder doesn't depend on the working directory.
Text ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path().string(); }

// Members are initialised in the order of the class, not of this list: content must be declared
// before apiSecret, and setup before db. The parameter has been moved from, so the rest reads
// setup.
GameServer::GameServer(ServerSetup given)
    : setup(std::move(given)),
      data(ProgramFolder() + "/server-data"),
      content(ProgramFolder() + "/written-content"),
      apiSecret(ApiSecretIn(content)),
      db(setup.folder.IsNone() ? Text() : setup.folder + "/server.db") {
    db.InTransaction([this] {
        for (const Tables* tables = Tables::first; tables; tables = tables->next) db.RunScript(tables->script);
    });
}

void GameServer::Serve(const HttpRequest& request, Respond respond) {
    const APIEntry* entry = EntryFor(request);
    // An unknown request draws no fault and so uses up none of a rule's times.
    Fault fault = entry ? faults.Draw(entry->request) : Fault();
    HttpReply reply = Reply(entry, request, fault);
    Spoil(reply, fault);

    if (fault.kind == FaultKind::Hold || fault.kind == FaultKind::Swap) {
        // The work is done and the reply finished by now; only its departure is put off.
        std::lock_guard hold(lock);
        (fault.kind == FaultKind::Hold ? held : swapped).push_back([respond, reply] { respond(reply); });
        return;
    }
    respond(std::move(reply));
    // After respond, so that a swapped reply leaves behind the one that overtakes it. Several
    // swapped in a row all wait for the next reply that isn't held back.
    Release(swapped);
}

HttpReply GameServer::Reply(const APIEntry* entry, const HttpRequest& request, Fault fault) {
    // Skips the handler altogether, and the reply carries neither x-errno nor a body.
    if (fault.kind == FaultKind::Status) return {.status = fault.value, .delay = 0};
    Refusal outcome{ErrorCode::Success, ""};
    try {
        outcome.answer = Answer(entry, request, fault);
    } catch (const Refusal& refusal) {
        outcome = refusal;
    } catch (...) {
        LogCaught("The server");
        // The client learns only this general text; the cause goes to the log.
        outcome = {ErrorCode::UnknownError, "the server has failed"};
    }

    bool mayPack = !HeaderOf(request, "x-accept-gzip").IsEmpty();
    WireBody body = ToWire(apiSecret, outcome.answer ? outcome.answer->Encode() : "", mayPack);
    // The time is read again here, so it may be later than the one the handler worked with.
    HttpReply reply{.headers = {{"x-errno", ToText(int(outcome.code))}, {"x-server-time", ToText(setup.now())}},
                    .body = std::move(body.bytes),
                    .delay = 0};
    if (outcome.code != ErrorCode::Success) reply.headers.push_back({"x-errmsg", outcome.text});
    if (body.isPacked) reply.headers.push_back({"x-gzip", "1"});
    return reply;
}

Maybe<Message> GameServer::Answer(const APIEntry* entry, const HttpRequest& request, Fault fault) {
    if (fault.kind == FaultKind::Error) throw Refusal{ErrorCode(fault.value), "a fault on order"};
    const Endpoint* endpoint = EndpointFor(entry);
    if (!endpoint) throw Refusal{ErrorCode::ApiNotExistsError, "no such request"};
    // The body is decoded before the lock is taken, so a large one doesn't keep other requests
    // waiting.
    Maybe<Message> message = ReadBody(*entry, request), answer;
    Text token = HeaderOf(request, "x-token");

    // Held until the handler is done: handlers run one at a time and need no locks of their own.
    std::lock_guard hold(lock);
    Call call{0, setup.now(), db, data, content, setup.folder, setup.signer, apiSecret};
    // Done first, so that the lookup below no longer finds the token and the usual refusal
    // follows.
    if (fault.kind == FaultKind::Expired) RevokeToken(call, token);
    db.InTransaction([&] {
        // 0 stands for nobody, since the ids that the database gives out start at 1. Handlers of
        // entries with ignoreAuth see that 0.
        if (!entry->ignoreAuth) call.player = PlayerOfToken(call, token).value_or(0);
        if (!entry->ignoreAuth && call.player == 0)
            throw Refusal{ErrorCode::TokenExpireError, "the token is not valid"};
        answer = endpoint->handle(call, *message);
    });
    return answer;
}

Maybe<Message> GameServer::ReadBody(const APIEntry& entry, const HttpRequest& request) const {
    // Listener stops reading one byte past the limit, and that byte is what makes this comparison
    // true.
    if (request.body.size() > LargestBody) throw Refusal{ErrorCode::ParameterError, "the body is too large"};
    std::optional<Bytes> bytes = FromWire(apiSecret, request.body, !HeaderOf(request, "x-gzip").IsEmpty(), LargestBody);
    Maybe<Message> message = bytes ? Decode(entry.request, *bytes) : nullptr;
    if (!message) throw Refusal{ErrorCode::ParameterError, "the body can't be read"};
    return message;
}

// -- Faults -----------------------------------------------------------------------------------------------------------

void GameServer::Spoil(HttpReply& reply, Fault fault) const {
    auto dropHeader = [&](TextView name) {
        std::erase_if(reply.headers, [&](const HttpHeader& header) { return header.name == name; });
    };
    switch (fault.kind) {
        case FaultKind::Delay:
            reply.delay = float(fault.value) / 1000;
            break;
        case FaultKind::Garbage:
            // The new body isn't packed, so the header would be wrong. The body still goes through
            // ToWire like a real one, and the mishap lies in the message inside.
            dropHeader("x-gzip");
            reply.body = ToWire(apiSecret, Bytes(64, '\xff'), false).bytes;
            break;
        case FaultKind::Cut:
            // A body of 101 bytes breaks off after 50. A negative value, by contrast, means that
            // the reply is sent whole.
            reply.breaksAfter = int(reply.body.size() / 2);
            break;
        case FaultKind::NoErrno:
            dropHeader("x-errno");
            break;
        case FaultKind::Drop:
            // The whole reply is replaced, headers included. Listener then sends a bare head and
            // closes before the first byte of the body.
            reply = {.delay = 0, .breaksAfter = 0};
            break;
        // The other kinds have had their effect in Reply or Answer, or have it in Serve.
        default:
            break;
    }
}

void GameServer::Release(List<Function<void()>>& replies) {
    List<Function<void()>> leaving;
    {
        std::lock_guard hold(lock);
        // The list is emptied under the lock but called outside it: a responder that led back into
        // the server would otherwise wait for a lock its own thread holds.
        leaving.swap(replies);
    }
    for (int i = leaving.size() - 1; i >= 0; --i) leaving[i]();
}

}  // namespace server
