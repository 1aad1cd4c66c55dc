// Analytics: every event becomes one line of JSON in events.jsonl, beside the database.
#include <filesystem>
#include <fstream>

#include "engine/messages/message_json.h"
#include "game/net/messages/bi.h"
#include "server/endpoint.h"

namespace server {

constexpr int LargestEventBatch = 128;
constexpr uintmax_t LargestEventsFile = 16 << 20;  // then it is kept once, as ".old"

// A store's receipt and a push token travel in events too.
static void BlankSecretsOf(BiEventCommon& event) {
    auto* purchase = event.payload.As<BiEventCommon::IapDetail>();
    if (purchase && purchase->iapStep == IapStep::Callback && !purchase->transactionId.IsEmpty()) purchase->data = {};
    auto* common = event.payload.As<BiEventCommon::CommonGameEvent>();
    if (common && common->commonGameEventType == CommonGameEventType::FirebaseIdUpdated) common->params = {};
}

// One that can't be read doesn't keep the others of its batch out.
static Text PayloadAsJson(const BiEvent& event) {
    bool isKnown = event.payloadType == "BiEventCommon" || event.payloadType == "BiEventQV6";
    Maybe<Message> payload = isKnown ? Decode(event.payloadType, event.payload) : nullptr;
    if (!payload) return "null";
    if (auto* common = payload->As<BiEventCommon>()) BlankSecretsOf(*common);
    return FieldsAsJson(*payload);
}

static void AppendToEvents(const Text& folder, TextView lines) {
    std::string path = (folder + "/events.jsonl").ToString();
    std::error_code missing;
    if (std::filesystem::file_size(path, missing) > LargestEventsFile && !missing)
        std::filesystem::rename(path, path + ".old");
    if (!(std::ofstream(path, std::ios::app) << lines << std::flush)) throw Error("events.jsonl can't be written");
}

ENDPOINT(SendEvents) {
    if (request.biEvents.size() > LargestEventBatch) throw Refusal{ErrorCode::ParameterError, "too many events"};
    std::string lines;
    for (const BiEvent& event : request.biEvents)
        lines += Format("{{\"received_at\":{0},\"type\":{1},\"event\":{2},\"header\":{3}}}\n", call.now,
                        ToJson(Text(event.payloadType.View())), PayloadAsJson(event),
                        event.common ? FieldsAsJson(*event.common) : "null")
                     .View();
    if (!call.folder.IsEmpty()) AppendToEvents(call.folder, lines);
    return {};
}

}  // namespace server
