// Short texts above all windows, one after another, each for its own time.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/routine.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace ui {

class TipTextNoticeController : public Component {
    COMPONENT(TipTextNoticeController)
public:
    // Three may wait, the one on the screen included; a fourth pushes out the oldest.
    static void Show(const Text& showText, float timeOut);
    // The one on the screen still goes as it would.
    static void Clear();

    void Created() override;

private:
    struct TipTextNoticeData {
        Text showText;
        float timeOut = 0;
    };

    void ShowAnim();
    void InEnd();
    void OutEnd();
    void DropOldest();

    Ref<LocalizeTextMeshUi> NoticeText;
    List<TipTextNoticeData> showTextList;
    bool IsAniming = false;
};

}  // namespace ui
