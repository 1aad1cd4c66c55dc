// Times the downloads of files. It records nothing yet.
#pragma once

#include "game/core/sub_system.h"

namespace framework {

class DownloadRecorder : public GlobalSystem<DownloadRecorder> {};

}  // namespace framework
