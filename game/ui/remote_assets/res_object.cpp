/*
 * Load takes one counted hold on a record, copies a template or material, and hands the result to
 * onReady. Dispose, which the destructor also calls, destroys copied nodes and gives the hold
 * back; a second call finds nothing to release.
 */
#include "game/ui/remote_assets/res_object.h"

#include "engine/assets/template.h"
#include "engine/draw/material.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace ui {

void ResObject::Load(Ref<AssetData> record) {
    // After Dispose a late record is ignored, and onReady doesn't run.
    if (!record || disposed) return;
    if (assetData) return DebugUtil::LogError("A {0} load asset twice.", "ResObject");
    if (auto* source = dynamic_cast<Template*>(record->asset.Get())) copiedNodes = source->Create(nullptr);
    if (auto* source = dynamic_cast<Material*>(record->asset.Get())) copiedMaterial = source->Copy();
    assetData = record;
    ++record->refCount;
    onReady(GetInstance());
}

Ref<Object> ResObject::GetInstance() const {
    if (copiedNodes) return copiedNodes;
    if (copiedMaterial) return copiedMaterial;
    return assetData ? assetData->asset : nullptr;
}

// The asset itself stays for other holders, and until the manager's clean-up.
void ResObject::Dispose() {
    if (copiedNodes) copiedNodes->Destroy();
    // Only the step from 1 to 0 sets the time by which the manager's clean-up sorts.
    if (assetData && --assetData->refCount == 0) assetData->lastUsingTime = Engine::Current().clock.gameTime;
    copiedNodes = nullptr;
    copiedMaterial = nullptr;
    assetData = nullptr;
    onReady = nullptr;
    disposed = true;
}

}  // namespace ui
