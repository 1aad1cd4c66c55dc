/*
 * Keeps the analytics events that the game queues, still encoded, in one static list. Reading
 * decodes them afresh each time: first into records, then into lines of text that a test can
 * compare.
 */
#include "tests/support/reports.h"

#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "engine/messages/message_fields.h"
#include "engine/messages/message_json.h"
#include "game/analytics/bi_manager.h"
#include "game/net/messages/qv6_bi.h"

namespace analytics {

static List<BiEvent> keptReports;

void ForgetReports() { keptReports.clear(); }

void KeepReports() {
    EventQueued.Enter([](const BiEvent& event) { keptReports.push_back(event); });
}

// Calls itself for nested values, so that a list or an object of any depth becomes one line:
// ["NetworkError","no network"] turns into [NetworkError,no network].
static Text WithoutQuotes(const Json& value) {
    bool isObject = value.GetKind() == Json::Kind::Object;
    if (!isObject && value.GetKind() != Json::Kind::List)
        return value.GetKind() == Json::Kind::Text ? value.AsText() : value.ToText();
    List<Text> parts;
    for (const Json& part : value) parts.push_back((isObject ? part.Name() + ":" : "") + WithoutQuotes(part));
    return Format(isObject ? "{{{0}}}" : "[{0}]", Join(parts, ","));
}

static List<Text> WordsOf(const Message& record) {
    Json values = Json::Parse(FieldsAsJson(record));
    List<Text> words;
    for (const MessageField& field : MessageAccess::TypeOf(record).fields) {
        const Json& value = values[field.name];
        // A field that the JSON doesn't have leaves no word in the line.
        if (value.IsNone()) continue;
        words.push_back(field.enumeration ? value.AsText() : Format("{0}={1}", field.name, WithoutQuotes(value)));
    }
    return words;
}

List<Maybe<Message>> AllReportedRecords() {
    List<Maybe<Message>> records;
    for (const BiEvent& event : keptReports) {
        Maybe<Message> envelope = Decode(event.payloadType, event.payload);
        if (!envelope) continue;
        for (const MessageField& field : MessageAccess::TypeOf(*envelope).fields) {
            // The records lie in the envelope's one-of fields; its other fields are passed over
            // and give no line.
            const Message* record = field.shape == MessageField::OneOfSeveral ? MessageAt(field, *envelope) : nullptr;
            if (record) records.push_back(*record);
        }
    }
    return records;
}

Lines Reported(TextView about) {
    Lines lines;
    for (const Maybe<Message>& record : AllReportedRecords()) {
        List<Text> words = WordsOf(*record);
        words.insert(words.begin(), record->Name());
        // The text is sought in the whole line, name included, so "ItemChange Coin" matches across
        // the record's name and its first field.
        if (Text line = Join(words, " "); Contains(line, about)) lines.push_back(line.ToString());
    }
    return lines;
}

std::string ReportedPlayerState() {
    // Backwards, so the first match is the latest. With no reports i starts at -1 and the result
    // is empty.
    for (int i = keptReports.size() - 1; i >= 0; --i)
        if (keptReports[i].payloadType == "BiEventQV6")
            return Join(WordsOf(*Decode<BiEventQV6>(keptReports[i].payload)->common), " ").ToString();
    return "";
}

}  // namespace analytics
