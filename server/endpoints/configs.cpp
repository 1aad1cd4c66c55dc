// What an operator tells all games through the files of server/data/; its README describes them.
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/net/messages/abtest_api.h"
#include "game/net/messages/others.h"
#include "game/net/messages/remote_config.h"
#include "game/net/messages/ua_platform_api.h"
#include "server/endpoint.h"

namespace server {

// Answers from the operator's files and writes nothing. GetConfig passes a file on as it stands,
// GetSegmentationConfig picks entries by key and group and puts their documents together, and the
// others copy parsed entries into messages. Which segments exist comes from call.data, but their
// text comes from call.content, so an entry in segmentation.json must name files that the content
// has.
ENDPOINT(GetConfig) {
    SGetConfig answer;
    // The path is built from a listed name and not from the route, so a route can only choose
    // among the files of the folder. With no match, config stays unset.
    for (const Text& name : call.data.NamesIn("config"))
        if (name == request.route + ".json") answer.config.Make().json = call.data.Read("config/" + name);
    return answer;
}

// -- Configurations by group ------------------------------------------------------------------------------------------

struct Segment {
    uint32_t group{}, version{};
    Text document;      // a file of the game's content, sent as it is
    List<Text> tables;  // or several, sent as the members of one document
};
RECORD(Segment)

static Text ContentFile(Call& call, const Text& path) {
    Text text = call.content.Read(path + ".json");
    // One missing file fails the whole request, not just its segment.
    if (text.IsNone()) throw Error(Format("The game's content has no {0}", path));
    return text;
}

static Text DocumentOf(Call& call, const Segment& segment) {
    // A document wins over tables if an entry has both. With neither, the result is "{}".
    if (!segment.document.IsNone()) return ContentFile(call, segment.document);
    List<Text> members;
    for (const Text& path : segment.tables) {
        Json table = Json::Parse(ContentFile(call, path));
        // Some tables wrap their rows in a member "v". Then only the rows are sent, otherwise the
        // whole table.
        const Json& rows = table["v"].IsNone() ? table : table["v"];
        // The member is named by the last part of the path: "A/B/shop" becomes "shop". Two tables
        // of one segment must therefore differ in that part.
        members.push_back(Format("\"{0}\":{1}", Split(path, "/").back(), rows.ToText()));
    }
    return "{" + Join(members, ",") + "}";
}

ENDPOINT(GetSegmentationConfig) {
    SGetSegmentationConfig answer;
    for (const auto& [key, segment] : call.data.ReadJson<Map<Text, Segment>>("segmentation.json")) {
        // The default makes a missing group count as a match. For a segment of group 2, a request
        // that names the key with group 2 or with no group gets it, and one with group 1 doesn't.
        if (!request.configKey.Contains(key) || request.configGroupId.Get(key, segment.group) != segment.group)
            continue;
        answer.configData[key] = DocumentOf(call, segment);
        answer.groupIdData[key] = segment.group;
        answer.versionCode[key].androidVersion = answer.versionCode[key].iosVersion = segment.version;
    }
    return answer;
}

// -- Tests and notices ------------------------------------------------------------------------------------------------

struct RunningTest {
    Text group, payload;
};
RECORD(RunningTest)

ENDPOINT(GetABTestConfig) {
    SGetABTestConfig answer;
    for (const auto& [key, test] : call.data.ReadJson<Map<Text, RunningTest>>("ab_tests.json")) {
        answer.abtestConfig[key].group = test.group;
        answer.abtestConfig[key].payload = test.payload;
    }
    return answer;
}

struct UpdateNotice {
    Text id, condition, text;
    Map<Text, Text> texts;
};
RECORD(UpdateNotice)

ENDPOINT(ListAnnouncements) {
    SListAnnouncements answer;
    for (const UpdateNotice& notice : call.data.ReadJson<List<UpdateNotice>>("announcements.json")) {
        Announcement& announcement = answer.announcement.emplace_back();
        announcement.announcementId = notice.id;
        // The condition isn't evaluated here: each notice goes out, whoever asks.
        announcement.playerCondition = notice.condition;
        announcement.msgText = notice.text;
        announcement.localeMsgInfos = notice.texts;
    }
    return answer;
}

// We have no advertisements of our own.
ENDPOINT(GetAdvertisement) { return {}; }

}  // namespace server
