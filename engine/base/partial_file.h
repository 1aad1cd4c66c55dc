// A file that is downloaded piece by piece. What has arrived stays on the disk, and the next attempt asks for the rest:
//
//     PartialFile part(files, path + ".part");
//     request.SetRange(part.Size());
//     http.Send(request, [&](auto& end) { part.HearEnd(end); ... }, [&](auto& batch) { part.Append(batch); ... });
#pragma once

#include "engine/base/files.h"
#include "engine/base/http.h"

namespace engine {

// How a download ends its reason when there is no room for it.
inline constexpr TextView DiskIsFull = "the disk is full";

// One of these serves one attempt.
class PartialFile {
public:
    PartialFile(Files& files, Text path);

    int64_t Size() const { return size; }
    // A server that can't send the rest sends everything: then the file starts anew.
    FileResult Append(const HttpAnswer& batch);
    // A file that the server can't continue is thrown away.
    void HearEnd(const HttpAnswer& end);
    void Discard();

private:
    Files& files;
    Text path;
    int64_t size = 0;
    bool isFirstBatch = true;
};

}  // namespace engine
