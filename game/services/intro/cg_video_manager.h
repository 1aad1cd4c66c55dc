// The intro, which plays once, before the first home screen. Its film is a state of the animator in "CG/UICGVideo".
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/scene/task.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/core/singletons.h"
#include "game/services/story_reports.h"

namespace services {

class CGVideoManager : public Manager<CGVideoManager> {
    COMPONENT(CGVideoManager)
public:
    // Done when the intro has stopped; at once when it isn't due. The callback runs when it has begun.
    Task<> TryStartCG(Function<void()> startCallBack);
    static void MarkSeen();
    bool IsVideoPlaying() const { return bool(video); }
    void StopVideo();

private:
    struct Parts : View {
        VIEW(Parts, "CG/UICGVideo")
        Bound<Animator> film{this, "RawImage_Video"};
        Bound<Button> skip{this, "SkipButton"};
        Bound<Label> text1{this, "Text1"};
        Bound<Label> text2{this, "Text2"};
    };

    bool PreloadVideo();
    Routine PlayVideo(Function<void()> started);
    void EndVideo(IntroEnd how);

    Ref<Node> video;
    Parts view;
};

}  // namespace services
