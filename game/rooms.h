// The rooms of the game, one folder and one namespace each, from the ground up. A room sees and includes only those
// that it stands on, in sources as in headers (tools/check_rooms.sh reads the order here). The ways up are events and
// hooks: game/core/hook.h.
#pragma once

// clang-format off
// The ground, which knows no feature.
namespace engine {}
namespace core      { using namespace engine; }
namespace net       { using namespace core; }
namespace save      { using namespace net; }
namespace config    { using namespace save; }
namespace analytics { using namespace config; }
namespace assets    { using namespace analytics; }
namespace framework { using namespace assets; }
namespace ui        { using namespace framework; }

namespace account   { using namespace ui; }
namespace guide     { using namespace account; }
namespace ads       { using namespace guide; }
namespace live      { using namespace ads; }
namespace progress  { using namespace live; }
namespace store     { using namespace progress; }
namespace deco      { using namespace store; }
namespace avatar    { using namespace deco; }
namespace services  { using namespace avatar; }
namespace cooking   { using namespace services; }
namespace home      { using namespace cooking; }

// The leaves: nothing below names them, nor one the other. Each folder of events/ is a leaf, which stands on
// events/shared.
namespace events         { using namespace home; }
namespace merge          { using namespace home; }
namespace second_game    { using namespace home; }
namespace sorting_puzzle { using namespace second_game; }

// These two may know all others.
namespace debug  { using namespace home; }
namespace launch { using namespace debug; }

// Small shared operations that any room may add to, in headers of one theme each.
namespace CommonUtils { using namespace home; }
// clang-format on
