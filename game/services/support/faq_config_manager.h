// What the support window's bot knows: a tree of questions and answers, whose row 0 is the greeting. It is shipped, and
// replaced by the server's "config_faq" if there is one.
#pragma once

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/record.h"
#include "game/core/singletons.h"

namespace services {

struct ContactUsFaqConfig {
    int Id{};
    List<int> AndroidQuestionList;  // the rows that are offered under its answer
    Text Question, Answer;          // keys of the document's own texts
    int Successor{};                // whose answer follows once the server has heard of the pick; 0 is none
};
RECORD(ContactUsFaqConfig)

class FAQConfigManager : public Singleton<FAQConfigManager> {
public:
    void InitConfigs();
    // False, and nothing changes, for a document that can't be read or that repeats an id or a key.
    bool InitConfigForString(TextView json);

    // Null for an unknown id.
    const ContactUsFaqConfig* Find(int id) const { return faqDic.Find(id); }
    // In the player's language, else in English. Empty where the row or its text is missing.
    Text GetQuestion(int id) const;
    Text GetAnswer(int id) const;
    // Without those that have no row.
    List<ContactUsFaqConfig> GetQuestions(int id) const;

private:
    void GetServerConfig();
    Text TextOfKey(const Text& key) const;

    Map<int, ContactUsFaqConfig> faqDic;
    Map<Text, Map<Text, Text>> i18nDic;  // by key, then by language
};

}  // namespace services
