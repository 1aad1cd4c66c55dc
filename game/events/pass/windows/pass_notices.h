// The pass's small windows that tell: its announcement, its rules, the gift of all levels, a building's preview.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/shared/town_preview_window.h"

namespace events::pass {

class BattlePassNoticeController : public EventWindow {
    COMPONENT(BattlePassNoticeController)
public:
    static void Open();

private:
    struct NoticeView : View {
        VIEW(NoticeView, "Prefabs/UI/Activities/BattlePass/BattlePassNotice")
        Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/PlayButton"};
        Bound<LocalizeTextMeshUi> playText{play, "Text"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<Node> tag{this, "Root/TagGroup"};
        Bound<LocalizeTextMeshUi> tagText{tag, "Text"};
    };

    void PrivateAwake() override;
    void EverySecond() override;
    void OnPlay();

    NoticeView view;
};

class BattlePassHelpController : public EventHelpWindow {
    COMPONENT(BattlePassHelpController)
public:
    static Ref<BattlePassHelpController> Open();

private:
    TextView Sound() const override { return "sfx_ui_battlepass_help"; }
};

// Tells who has finished every restaurant that all levels are his. The main window follows it.
class BattlePassDescriptionController : public EventWindow {
    COMPONENT(BattlePassDescriptionController)
public:
    static void Open();

    bool OnBack() override;

private:
    void PrivateAwake() override;
};

// Shows a stage of the pass's theme in the town, and leads back to the main window.
class BattlePassPreviewBuildingController : public TownPreviewWindow {
    COMPONENT(BattlePassPreviewBuildingController)
public:
    static void Open(int stageId);

private:
    void LeadBack() override;

    int themeId = 0, stageId = 0;
};

}  // namespace events::pass
