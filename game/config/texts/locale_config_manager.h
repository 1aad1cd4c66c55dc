// The tables of texts, behind LocalizationManager. A key is looked for in what live events brought, then in the
// language's main file, then in its small backup file, which is built in and serves before anything is downloaded.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace config {

// A line of a language's file.
struct LocaleItemConfig {
    Text Key;
    Text Value;
};

class LocaleConfigManager : public Singleton<LocaleConfigManager> {
public:
    using Table = Map<Text, Text>;

    // The backup files, once a run. The remote setting "locale_" + code may replace one.
    void LoadBakLocale();
    // From now on the main files count. Each is read when its language is first asked for, as few players see a second
    // one; a file that gave nothing is tried again after the next call.
    void InitConfigs();

    // The text of a key without "&key.", with each "%{Other}" in it replaced by the text of that key. A key without a
    // text stands for itself, and so does a reference that leads in a circle.
    Text GetLocalString(TextView key, TextView locale);
    bool HasText(TextView key, TextView locale) { return FindEntry(key, locale); }
    // The main table of the current language, filled up with what only its backup has.
    const Table& GetCurrenLocalFileDic();

private:
    // A key whose text is being put together, and the one that referred to it.
    struct Asked {
        TextView key;
        const Asked* by;
    };

    Table* MainTable(TextView locale);
    const Text* FindEntry(TextView key, TextView locale);
    Text Resolve(const Asked& asked, TextView locale);

    Map<Text, Table> localeConfigs;  // a table that is none has not been read yet
    Map<Text, Table> bakLocaleConfigs;
    bool loadedFromApp = false;
};

}  // namespace config
