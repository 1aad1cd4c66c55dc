// A game on the older road of resources, with a content server that has bundles and lists them in its version file.
#pragma once

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/version_manager.h"
#include "tests/support/saved_game.h"

namespace assets {

// Fill packaged first, then call Ship or LoadVersions. Publish may come later too, as the server's
// list is written out anew for each request.
struct LegacyGame : SavedGame {
    static constexpr const char* ServerRoot = "http://127.0.0.1:8470/resources/android";

    // The list that ships with the game; remote is the newer one the server hands out.
    VersionInfo packaged{.Version = "v1", .UniqueID = "first", .EngineVersion = "1.0.0"};
    VersionInfo remote{.Version = "v2"};

    LegacyGame() {
        VersionManager::SetZupMode(false);
        // The answer holds a pointer to this game, so the game must stay where it was made.
        server.Answer("/Version.1.txt",
                      [this](const HttpRequest&) { return HttpReply{.body = ToJson(remote).ToString()}; });
    }

    // The digests are those of the content given here, which need not be what is served or placed;
    // tests use this to list a wrong digest.
    static AssetBundleInfo Entry(const Text& name, BytesView content) {
        return {.AssetBundleName = name, .HashString = Hex(Sha1(content)), .Md5 = Hex(Md5(content))};
    }
    // Before the version manager's first use.
    void Ship() { assets.Put("versionfile/Version.txt", ToJson(packaged)); }
    // On the server, and in its version file.
    void Publish(const Text& group, const Text& name, Bytes content) {
        remote.ResGroups[group].Refresh(name, Entry(name, content));
        // The v2 in the path is the version of remote; change both together. The answer keeps its
        // own copy of the content.
        server.Answer("/v2/" + name,
                      [content](const HttpRequest& request) { return HttpReply::File(request, content); });
    }
    void LoadVersions() {
        Ship();
        VersionManager::Instance().LoadVersionFile({});
        // The version file arrives only while time passes.
        Run(0.5f);
    }

    void PlaceDownloaded(TextView name, BytesView content) {
        files.Place(FilePathTools::GetBundleLoadPath(name), content);
    }
    std::optional<Bytes> Downloaded(TextView name) { return files.Read(FilePathTools::GetBundleLoadPath(name)); }
    int RequestsFor(TextView addressEnd, TextView method = "GET") const {
        // Compares the end of the address, so "one.ab" also counts maps/one.ab. HEAD requests are
        // left out unless asked for.
        return int(std::count_if(server.requests.begin(), server.requests.end(), [&](const HttpRequest& request) {
            return request.method == method && EndsWith(request.address, addressEnd);
        }));
    }
};

}  // namespace assets
