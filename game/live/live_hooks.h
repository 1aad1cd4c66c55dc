// What the live events' ground asks of the rooms above it.
#pragma once

#include "engine/base/map.h"
#include "game/assets/download_info.h"
#include "game/core/hook.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace live::LiveHooks {

// The AssetCheckManager's: what is missing, and its download.
using NeedSet = Map<Text, Text>;
inline Hook<NeedSet(int localMapId)> GetMapResNeedToDownload;
inline Hook<NeedSet(EActivityType)> GetActivityDecoResNeedToDownload;
inline Hook<List<SharedDownload>(const NeedSet&, Function<void(bool)> onFinish, bool urgent)> DownloadFiles;

// StarterPackModel::CheckIfCanOpen.
inline Hook<bool()> CanOpenStarterPack;
// SaleModel's, after each list of events.
inline Hook<void()> TryPullBundleRes;

}  // namespace live::LiveHooks
