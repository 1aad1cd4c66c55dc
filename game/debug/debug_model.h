// The switches of the developer's tools, and the tabs of their menu.
#pragma once

#include "game/core/settings/configuration_controller.h"
#include "game/core/singletons.h"
#include "game/debug/debug_cfg.h"

namespace debug {

class DebugModel : public Manager<DebugModel> {
    COMPONENT(DebugModel)
public:
    // The inspector shows them under this class's name.
    bool OpenAllModule = false;  // what unlocks at a later level is there at once
    bool CloseDebug = false;     // a development build shows no more than a release
    bool CloseFPS = true;        // the overlays show nothing
    bool FBVersion = false;      // the build for the social network, which downloads no updates

    void Fields(FieldList& f) override;

    // Whether the buttons are there that lead to it.
    bool CanShowDebugUI() const {
        return ConfigurationController::Instance().IsDevelopment() && !CloseDebug && !FBVersion;
    }
    bool IsFBVersion() const { return FBVersion; }
    void SwitchFPS();

    // Its own two, and those of the DebugMoudule.
    static List<DebugTabCfg> GetTabCfg();
    static List<DebugCfg> GetCommonCfg();
    static List<DebugCfg> GetNewCfg();
    static void CloseUI();

private:
    Ref<Node> overlays;
};

}  // namespace debug
