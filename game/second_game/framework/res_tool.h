// The one way by which the second game loads what it shows and plays. What is missing is none.
//
//     Ref<Template> lobby = ResTool::Load<Template>("Brenvik/UI/Main/UILobby");
#pragma once

#include "game/assets/resources_manager.h"

namespace second_game {

// The folders that are the second game's own.
struct BrenvikBundles {
    static constexpr TextView Roots[] = {"Brenvik", "Tessart", "Config/Brenvik", "Audio/Brenvik"};

    // What lies below a root, in any case; not the root itself.
    static bool Owns(TextView path);
    static void ReleaseUnder(TextView prefix);
};

class ResTool {
public:
    // The host's loader serves the package, and with it the folders of both games.
    template <class T>
    static Ref<T> Load(TextView resPath) {
        if (resPath.empty()) return nullptr;
        Text path = Normalize(resPath);
        return ResourcesManager::Instance().LoadResource<T>(std::is_same_v<T, AudioClip> ? AmongSounds(path) : path);
    }
    // Loads within the call. The callback comes either way; the answer tells whether it was found.
    template <class T>
    static bool PreloadAsync(TextView resPath, const Function<void()>& onLoaded = {}) {
        bool isFound = bool(Load<T>(resPath));
        onLoaded();
        return isFound;
    }
    static Ref<Sprite> GetSprite(TextView atlasName, TextView spriteName);

    static void UnloadBundle(TextView bundlePath);
    static void UnloadBundleByContent(TextView filePath) { UnloadBundle(filePath); }
    // With single "/", without the export folder and without an extension.
    static Text Normalize(TextView path);

private:
    // The sounds of both games are built into one folder.
    static Text AmongSounds(TextView path);
};

}  // namespace second_game
