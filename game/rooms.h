// The rooms of the game, one folder and one namespace each. A room sees the names of those that it stands on; anything
// else it calls by its room, and only from its source files: progress::ClientMgr::Instance().
#pragma once

// clang-format off
namespace engine {}
namespace core      { using namespace engine; }
namespace save      { using namespace core; }
namespace config    { using namespace save; }
namespace net       { using namespace config; }
namespace assets    { using namespace net; }
namespace framework { using namespace assets; }
namespace ui        { using namespace framework; }

// The features stand side by side.
namespace account        { using namespace ui; }
namespace ads            { using namespace ui; }
namespace analytics      { using namespace ui; }
namespace avatar         { using namespace ui; }
namespace cooking        { using namespace ui; }
namespace deco           { using namespace ui; }
namespace events         { using namespace ui; }
namespace home           { using namespace ui; }
namespace merge          { using namespace ui; }
namespace progress       { using namespace ui; }
namespace second_game    { using namespace ui; }
namespace services       { using namespace ui; }
namespace sorting_puzzle { using namespace ui; }
namespace store          { using namespace ui; }

// These two may know all others.
namespace debug  { using namespace ui; }
namespace launch { using namespace ui; }

// Small shared operations that any room may add to, in headers of one theme each.
namespace CommonUtils { using namespace ui; }
// clang-format on
