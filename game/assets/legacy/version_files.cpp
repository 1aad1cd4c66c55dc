/*
 * Turns version files into VersionInfo records, whether their text comes from a packaged asset,
 * the download folder or the server. All three go through Parse, so unreadable text gives an empty
 * box from each. FetchRemote wraps the callback of the http request in a task and adds a line for
 * the log on failure.
 */
#include "game/assets/legacy/version_files.h"

#include "engine/assets/assets.h"
#include "engine/base/http.h"
#include "engine/base/json.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/version_manager.h"

namespace assets::VersionFiles {

constexpr int ConnectSeconds = 5, AnswerSeconds = 10;

static Boxed<VersionInfo> Parse(TextView text) {
    VersionInfo version;
    // The test for a brace turns away empty text, or a web page sent in place of the file, before
    // ReadJson is tried.
    if (!StartsWith(Trim(text), "{") || !ReadJson(text, version)) return {};
    return version;
}

Text PackagedText() {
    Ref<TextAsset> file = Assets::Current().Load<TextAsset>(PackagedPath);
    return file ? Text(file->content) : Text();
}

Boxed<VersionInfo> Packaged() { return Parse(PackagedText()); }

Boxed<VersionInfo> Local() {
    return Parse(Engine::Current().files.Read(FilePathTools::GetBundleLoadPath(LocalName)).value_or(""));
}

static Fetched ReadAnswer(TextView address, const HttpAnswer& answer) {
    if (answer.status == 0)
        return {.error = Format("Response null. Server unreachable? Try again later. {0}", address)};
    // A success whose body can't be parsed falls through to the error below, which may then show a
    // status of 200.
    if (answer.IsSuccess())
        if (Boxed<VersionInfo> version = Parse(answer.body)) return {std::move(version)};
    return {.error = Format("Unexpected response from server: {0}, StatusCode = {1}", address, answer.status)};
}

Task<Fetched> FetchRemote() {
    Text address = FilePathTools::AssetBundleDownloadPath() + "/" + VersionManager::RemoteVersionFileName();
    // Shared, because this function returns before the answer comes: the copy in the callback
    // keeps the source alive until then.
    auto fetched = std::make_shared<TaskSource<Fetched>>();
    Engine::Current().http.Send({.address = address, .connectTimeout = ConnectSeconds, .timeout = AnswerSeconds},
                                [=](const HttpAnswer& answer) { fetched->Finish(ReadAnswer(address, answer)); });
    return fetched->GetTask();
}

}  // namespace assets::VersionFiles
