// A kind of asset as a value, so that the loaders need be no templates, and the files that it is read from.
#pragma once

#include "engine/assets/assets.h"
#include "engine/base/list.h"
#include "game/rooms.h"

namespace assets {

using AssetCallback = Function<void(Ref<Asset>)>;

template <class T>
Ref<T> AssetAs(Ref<Asset> asset) {
    return static_cast<T*>(asset.Get());
}

struct AssetClass {
    const char* name;
    void (*loadAsync)(TextView path, AssetCallback onLoaded);  // by the engine

    template <class T>
    static AssetClass Of() {
        return {T::AssetType, [](TextView path, AssetCallback onLoaded) {
                    Assets::Current().Load<T>(path, [onLoaded](Ref<T> loaded) { onLoaded(loaded); });
                }};
    }
    // For a callback that is given assets of T's class only.
    template <class T>
    static AssetCallback Taking(Function<void(Ref<T>)> callback) {
        return [callback](Ref<Asset> asset) { callback(AssetAs<T>(asset)); };
    }

    // The extensions of its files, in the order in which they are tried.
    List<Text> Suffixes() const;
    // The files in which the asset of this path may lie, in lower case.
    List<Text> FilesOf(TextView path) const;
    // Whether one of them is at hand.
    bool IsAtHand(TextView path) const;
};

}  // namespace assets
