#include "game/assets/legacy/res_fake_info.h"

#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/cooking_game_config_controller.h"
#include "game/core/debug_util.h"

RECORD(assets::BaseVersionFileItem)
RECORD(assets::BaseFolderInfo)
RECORD(assets::CookingFolderInfo)
RECORD(assets::CookingMapInfo)
RECORD(assets::BaseResFakeInfo)

namespace assets {

Text BaseResFakeInfo::UrlOn(TextView server) const {
    return Format("{0}{1}/{2}", server, FilePathTools::targetName, ToLower(DownloadABPath));
}

CookingGameFakeInfo::CookingGameFakeInfo(bool inInitialPacket, TextView localPath, TextView remotePath)
    : BaseResFakeInfo{.InInitialPacket = inInitialPacket} {
    VersionCode = CookingGameConfigController::Instance().ResVersionCode;
    LocalABPath = Format("{0}.ab", localPath);
    DownloadABPath = TargetPath = Format("{0}/{1}.ab", VersionCode, remotePath);
}

Text CookingGameFakeInfo::GetDownLoadUrl() const {
    return UrlOn(CookingGameConfigController::Instance().ResServerURL());
}

Text CookingGameFakeInfo::GetDownLoadUrlForInitial() const {
    return UrlOn(CookingGameConfigController::Instance().Res_Server_URL_Beta);
}

void CommonResUtils::AddPlaceholderFile(TextView path) {
    Files& files = Engine::Current().files;
    if (!files.Exists(path) && files.CreateFolder(path)) DebugUtil::LogError("成功创建{0}", path);
    Text file = PathBelow(path, "placeholder.txt");
    if (!files.Exists(file) && !files.Write(file, "this is a placeholder_file for buildAssetBundles\n"))
        DebugUtil::LogError("{0} can't be written", file);
}

}  // namespace assets
