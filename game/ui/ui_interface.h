// Shortcuts to the common message boxes and the social prompts. It opens nothing yet.
#pragma once

#include "game/core/singletons.h"

namespace ui {

class UIInterface : public Singleton<UIInterface> {
public:
    void ShowRateUsUI(bool /*automatic*/) {}
    void ShowLikeUsUI(bool /*automatic*/) {}
    void ShowBindFaceBook(TextView /*position*/) {}
};

}  // namespace ui
