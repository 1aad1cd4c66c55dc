// How the rooms below reach the level window and its notices.
#pragma once

namespace home {

void EnterLevelWindow();

}  // namespace home
