#include "game/ui/notice_controller.h"

namespace ui {

void NoticeController::SetData(NoticeUIData data) { Data = std::move(data); }

}  // namespace ui
