/*
 * Reads files from a folder, with an overlay in memory that goes before the disk. Nothing read is
 * kept, so the next call sees an edit.
 */
#include "server/data_files.h"

#include <filesystem>
#include <fstream>

namespace server {

Text DataFiles::Read(TextView path) const {
    if (const Text* put = overlay.Find(path)) return *put;
    std::ifstream file(Format("{0}/{1}", folder, path).ToString(), std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

void DataFiles::Fill(TextView path, AnyValue value) const {
    Text text = Read(path), error;
    // A missing file leaves the value as ReadJson made it.
    if (!text.IsNone() && !engine::ReadJson(text, value, {}, &error))
        throw Error(Format("{0} is of no use: {1}", path, error));
}

List<Text> DataFiles::NamesIn(TextView path) const {
    List<Text> names;
    // With the slash, "mail" doesn't match "mailbox/a.json".
    Text start = Format("{0}/", path);
    for (const auto& [put, content] : overlay)
        if (put.View().starts_with(start)) names.push_back(put.View().substr(start.Bytes()));
    // Given an error code, a missing folder yields no entries instead of throwing, and names from
    // the overlay still come back.
    std::error_code isMissing;
    for (const auto& entry : std::filesystem::directory_iterator(Format("{0}/{1}", folder, path).View(), isMissing))
        names.push_back(entry.path().filename().string());
    return names;
}

}  // namespace server
