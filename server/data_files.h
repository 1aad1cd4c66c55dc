// A folder of files that an operator edits while the server runs: each is read when it is needed. Paths come from the
// code and from such files, never from a request.
#pragma once

#include "engine/base/json.h"
#include "server/names.h"

namespace server {

class DataFiles {
public:
    explicit DataFiles(Text folder) : folder(std::move(folder)) {}

    // None if it is missing.
    Text Read(TextView path) const;
    // A missing file gives an empty value; a malformed one raises an Error that names it.
    template <class T>
    T ReadJson(TextView path) const {
        T value{};
        Fill(path, value);
        return value;
    }
    // The names of the files in a folder.
    List<Text> NamesIn(TextView path) const;

    // For tests: it reads so from now on, whatever the disk has.
    void Put(TextView path, Text content) { overlay[path] = std::move(content); }

private:
    void Fill(TextView path, AnyValue value) const;

    Text folder;
    Map<Text, Text> overlay;
};

}  // namespace server
