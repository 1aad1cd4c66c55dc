/*
 * Loads the bot's questions and texts and looks them up by row id. InitConfigs reads the shipped
 * document first and asks the server only once that has loaded. The server's answer goes through
 * the same InitConfigForString, so it either replaces rows and texts together or leaves the
 * shipped ones in use. A question or an answer is then found in two steps: the row by its id, and
 * the text by the key that the row holds.
 */
#include "game/services/support/faq_config_manager.h"

#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/net/messages/others.h"
#include "game/services/server_texts.h"

namespace services {

void FAQConfigManager::InitConfigs() {
    Ref shipped =
        ResourcesManager::Instance().LoadResource<TextAsset>("Configs/Cooking/CommonConfig/faq", false, false);
    if (!shipped || !InitConfigForString(shipped->content)) return DebugUtil::LogError("Load contactus config error!");
    GetServerConfig();
}

void FAQConfigManager::GetServerConfig() {
    CGetConfig request;
    request.route = "config_faq";
    APIManager::Instance().Send<CGetConfig, SGetConfig>(request,
                                                        [this](const SGetConfig& answer) {
                                                            if (!answer.config || answer.config->json.IsEmpty())
                                                                return DebugUtil::Log("config_faq 服务器配置为空！");
                                                            if (!InitConfigForString(answer.config->json))
                                                                DebugUtil::Log("Load remote contactus config error!");
                                                        },
                                                        {});
}

bool FAQConfigManager::InitConfigForString(TextView json) {
    List<ContactUsFaqConfig> rows;
    Json document = Json::Parse(json);
    // Both lists must be there: rows without texts are refused as a whole.
    if (document["faq"].GetKind() != Json::Kind::List || document["i18n"].GetKind() != Json::Kind::List ||
        !ReadJson(json, rows, {.anyCase = true, .member = "faq"}))
        return false;

    decltype(faqDic) newRows;
    for (const ContactUsFaqConfig& row : rows)
        if (!newRows.Add(row.Id, row)) return false;

    decltype(i18nDic) newTexts;
    for (const Json& row : document["i18n"]) {
        Map<Text, Text> versions;
        // The members of a text row are its key and one text per language. Names are lowered, so
        // "EN" and "en" are the same language, and an empty text is left out, so that it counts as
        // missing.
        for (const Json& member : row)
            if (!member.AsText().IsEmpty()) versions[ToLower(member.Name())] = member.AsText();
        // A row without a key is filed under the empty one, so a second such row fails the whole
        // document.
        if (!newTexts.Add(versions.Get("key", ""), versions)) return false;
    }
    // Only now do the members change. Pointers that Find gave out before belong to the old rows
    // and must not be kept across this.
    faqDic = std::move(newRows);
    i18nDic = std::move(newTexts);
    return true;
}

Text FAQConfigManager::TextOfKey(const Text& key) const {
    const Map<Text, Text>* versions = i18nDic.Find(key);
    const Text* text = versions ? InPlayersLanguage(*versions) : nullptr;
    return text ? *text : "";
}

Text FAQConfigManager::GetQuestion(int id) const { return TextOfKey(faqDic.Get(id).Question); }

Text FAQConfigManager::GetAnswer(int id) const { return TextOfKey(faqDic.Get(id).Answer); }

// In the order of the row's own list. These are copies, so they outlast a later swap of the rows.
List<ContactUsFaqConfig> FAQConfigManager::GetQuestions(int id) const {
    List<ContactUsFaqConfig> questions;
    for (int offered : faqDic.Get(id).AndroidQuestionList)
        if (const ContactUsFaqConfig* row = Find(offered)) questions.push_back(*row);
    return questions;
}

}  // namespace services
