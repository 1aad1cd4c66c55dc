// A hidden screen for testers, in development builds only. It empties the download folder, copies and downloads every
// bundle anew, opens each, and tries every template in it. What fails is written in red.
#pragma once

#include "engine/assets/assets.h"
#include "engine/base/boxed.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "game/assets/legacy/version_info.h"

namespace assets {

// The way in: two controls of any screen, each tapped exactly so often, and all that twice.
class EnterAssetCheck : public Component {
    COMPONENT(EnterAssetCheck)
public:
    static constexpr int RequiredTaps = 5;

    void LeftOnClick();
    void RightOnClick();

private:
    void Enter();

    int leftCnt = 0, rightCnt = 0;
    int loopTime = 1;  // passes that are wanted after this one
    bool enter = false;
};

class AssetCheck : public Component {
    COMPONENT(AssetCheck)
public:
    Ref<ScrollView> scrollControl;
    Ref<Label> text;

    // Puts this screen in the place of the game's, for the rest of the run.
    static void CheckStart();

    // With `refreshEndLine` it replaces the last line, if that was written so too.
    void Log(TextView value, bool refreshEndLine = false);
    void Fail(TextView value);
    void Warning(TextView value);
    void Result();

    void Fields(FieldList& f) override;
    void FirstFrame() override { Start(Check()); }

private:
    Routine Check();
    Routine InitVersion();
    Routine CheckInitPackage();
    bool CopyShipped(TextView file, TextView md5);
    Routine DownLoadAllAsset();
    Routine CheckAllAsset();
    Routine CheckAsset(List<Text> bundleNames);
    void CheckObjects(AssetSource& bundle, TextView bundleName);
    void CheckTemplateIn(TextView bundleName, TextView name, TextView xml);
    // The first line of a phase stays, and the later ones replace each other.
    void BeginProgress(TextView pattern);
    void LogProgress(TextView pattern, int done, int total);
    Routine ScrollToBottom();

    std::string logValue;
    size_t lastIndex = 0;  // where the last line begins
    bool lastRefreshEndLine = false;
    Boxed<VersionInfo> localVersion, remoteVersion;
    bool fail = false;
};

}  // namespace assets
