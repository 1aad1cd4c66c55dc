// Opens one bundle of the download folder over some frames: first what it depends on, then itself when the resource
// loader gives it its turn. A missing file completes it without a bundle.
#pragma once

#include "engine/scene/routine.h"
#include "game/assets/legacy/on_memory_asset_bundle_manager.h"
#include "game/assets/legacy/version_info.h"

namespace assets {

enum class LoadState { State_None, State_Loading, State_Error, State_Complete };

class AssetBundleAsyncLoader : public std::enable_shared_from_this<AssetBundleAsyncLoader> {
public:
    using LoaderCompleteHandler = Function<void(AssetBundleAsyncLoader*)>;

    explicit AssetBundleAsyncLoader(AssetBundleInfo info) : assetBundleInfo(std::move(info)) {}

    List<LoaderCompleteHandler> onComplete;  // each is called once
    const AssetBundleInfo assetBundleInfo;
    LoadState state = LoadState::State_None;

    const std::shared_ptr<assets::AssetBundle>& AssetBundle() const { return bundle; }
    bool IsComplete() const { return state == LoadState::State_Error || state == LoadState::State_Complete; }

    // One that has ended reports that again.
    void Start();
    void LoadBundle();
    // The next start reads the file again.
    void OnBundleUnload() { state = LoadState::State_None; }

private:
    void LoadDepends();
    bool WaitsFor(const AssetBundleAsyncLoader& other) const;
    void OnDepComplete(const AssetBundleAsyncLoader* dependency);
    static Routine LoadFromCachedFile(std::shared_ptr<AssetBundleAsyncLoader> loader);
    void End(LoadState result);

    std::shared_ptr<assets::AssetBundle> bundle;
    std::vector<const AssetBundleAsyncLoader*> awaited;  // the resource loader keeps them
};

struct AssetBundleAsyncLoadProgress {
    float percent = 0;
    int total = 0, complete = 0;
    std::shared_ptr<AssetBundleAsyncLoader> loader;
};

}  // namespace assets
