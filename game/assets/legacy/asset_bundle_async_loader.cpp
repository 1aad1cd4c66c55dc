#include "game/assets/legacy/asset_bundle_async_loader.h"

#include "game/assets/resources_manager.h"

namespace assets {

void AssetBundleAsyncLoader::Start() {
    if (IsComplete()) return End(state);
    if (state == LoadState::State_Loading) return;
    state = LoadState::State_Loading;
    LoadDepends();
}

void AssetBundleAsyncLoader::LoadDepends() {
    ResourcesManager& resources = ResourcesManager::Instance();
    for (const Text& name : assetBundleInfo.DependenciesBundleNames) {
        if (resources.AssetBundleCache.GetAssetBundle(name)) continue;
        std::shared_ptr<AssetBundleAsyncLoader> dependency = resources.CreateLoader(name);
        // Bundles that need each other would wait for ever.
        if (!dependency || dependency->IsComplete() || dependency->WaitsFor(*this) || WaitsFor(*dependency)) continue;
        awaited.push_back(dependency.get());
        dependency->onComplete.push_back([self = shared_from_this()](auto* done) { self->OnDepComplete(done); });
        dependency->Start();
    }
    if (awaited.empty()) resources.Enqueue(shared_from_this());
}

bool AssetBundleAsyncLoader::WaitsFor(const AssetBundleAsyncLoader& other) const {
    return this == &other || std::ranges::any_of(awaited, [&](auto* next) { return next->WaitsFor(other); });
}

void AssetBundleAsyncLoader::OnDepComplete(const AssetBundleAsyncLoader* dependency) {
    std::erase(awaited, dependency);
    if (awaited.empty()) ResourcesManager::Instance().Enqueue(shared_from_this());
}

void AssetBundleAsyncLoader::LoadBundle() {
    ResourcesManager::Instance().Start(LoadFromCachedFile(shared_from_this()));
}

Routine AssetBundleAsyncLoader::LoadFromCachedFile(std::shared_ptr<AssetBundleAsyncLoader> loader) {
    Text name = loader->assetBundleInfo.AssetBundleName;
    LoadState result = LoadState::State_Complete;
    std::shared_ptr<assets::AssetBundle> read;
    try {
        read = co_await assets::AssetBundle::OpenAside(name);
    } catch (const Error&) {
        LogCaught("a bundle can't be read");
        result = LoadState::State_Error;
    }
    auto openedMeanwhile = ResourcesManager::Instance().AssetBundleCache.GetAssetBundle(name);
    if (openedMeanwhile && read) read->Close();
    loader->bundle = openedMeanwhile ? openedMeanwhile : read;
    loader->End(result);
}

void AssetBundleAsyncLoader::End(LoadState result) {
    state = result;
    for (const LoaderCompleteHandler& handler : std::exchange(onComplete, {}))
        Guarded("a bundle's callback failed", [&] { handler(this); });
    if (result == LoadState::State_Error)
        ResourcesManager::Instance().LoadError(*this);
    else
        ResourcesManager::Instance().LoadComplete(*this);
}

}  // namespace assets
