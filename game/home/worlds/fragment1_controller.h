// Tells how many keys a locked round still lacks, and leads to the level that has the next one.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/models/level_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

struct Fragment1View : View {
    VIEW(Fragment1View, "Prefabs/UI/Common/Fragment1")
    Bound<LocalizeTextMeshUi> keys{this, "Fragment1/Text1"};
    Bound<Button> find{this, "Fragment1/Button"};
    Bound<LocalizeTextMeshUi> findText{find, "BurronText_Green"};
    Bound<Node> findKey{find, "Image"};
    Bound<Button> close{this, "Fragment1/close"};
};

class Fragment1Controller : public UIWindow {
    COMPONENT(Fragment1Controller)
public:
    // The level that it is about may be none.
    static void Open(int playerKeys, int keysCost, Ref<LevelModel> levelModel);

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void Init(int playerKeys, int keysCost, Ref<LevelModel> levelModel);
    void OnBtnFindKey();

    Fragment1View view;
    Ref<LevelModel> level;
    bool lacksKeys = false;
};

}  // namespace home
