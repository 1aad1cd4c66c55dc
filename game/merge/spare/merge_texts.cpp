/*
 * Looks texts up in the shared language tables and builds strings to read from them: a numbered
 * slice of a table, or a text with its Chinese runs tagged.
 */
#include "game/merge/spare/merge_texts.h"

#include "game/config/texts/locale_config_manager.h"

namespace merge::KD4 {

bool LocaleConfigManager::TryGetLocalString(TextView key, TextView locale, Text& text) {
    config::LocaleConfigManager& tables = config::LocaleConfigManager::Instance();
    text = tables.GetLocalString(key, locale);
    return tables.HasText(key, locale);
}

Text LocaleConfigManager::AllConfigs(int index, int total) {
    const auto& table = config::LocaleConfigManager::Instance().GetCurrenLocalFileDic();
    total = std::max(total, 1);
    index = Clamp(index, 1, total);
    // With 10 texts and 3 slices the bounds are 0 to 3, 3 to 6 and 6 to 10; number starts at 1, so
    // the first slice begins with the first text.
    const int from = table.size() * (index - 1) / total, to = table.size() * index / total;
    std::string lines = "\n";
    int number = 0;
    for (const auto& [key, text] : table)
        if (++number >= from && number <= to) lines += Format("{0} = {1}\n", key, text).View();
    return Format("<start>{0}</end>", Text(lines));
}

Text LocaleConfigManager::match(TextView text) {
    constexpr TextView FirstSign = "\u4e00", LastSign = "\u9fa5";
    std::string marked;
    bool isInRun = false;
    // Goes one step past the end, where the empty sign closes a run that is still open.
    for (size_t at = 0; at <= text.size();) {
        TextView sign = text.substr(at, FirstSign.size());
        // UTF-8 bytes sort as their code points do, so comparing three bytes is enough.
        bool isChinese = sign >= FirstSign && sign <= LastSign;
        if (std::exchange(isInRun, isChinese) != isChinese) marked += isChinese ? "<color=green>" : "</color>";
        marked += isChinese ? sign : sign.substr(0, 1);
        at += isChinese ? sign.size() : 1;
    }
    return Text(marked);
}

}  // namespace merge::KD4
