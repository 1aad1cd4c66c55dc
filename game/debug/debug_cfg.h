// The commands of the developer menus. Each gets the texts of the menu's two inputs, and reads what it needs of them.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace debug {

struct DebugInputs {
    Text first = "", second = "";

    bool HasBoth() const { return !first.IsEmpty() && !second.IsEmpty(); }
};

struct DebugCfg {
    Text TitleStr;
    Function<void(const DebugInputs&)> ClickCallBack;
};
using Comand = DebugCfg;

struct DebugTabCfg {
    Text TitleStr;
    List<DebugCfg> Cfg;
};

// An Error for a text that is no such number.
int WholeNumber(TextView text);
float DecimalNumber(TextView text);

// False, and a line in the log, when it has stopped with an Error.
bool RunLogged(const Function<void()>& command);

}  // namespace debug
