// A player at home who is logged in at the real server, and the ways to the windows of this room.
#pragma once

#include <gmock/gmock.h>

#include "engine/ui/input_field.h"
#include "engine/ui/rich_label.h"
#include "game/config/cooking/level_progress.h"
#include "game/ui/notice_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/real_server.h"
#include "tests/support/reports.h"

namespace services {

using home::Held;
using home::HomePath;
using home::IsUp;
using home::Windows;

inline const Text SettingsPath = Windows + "CommonSet(Clone)/CommonSet/";
inline const Text NoticeOk = Windows + "Notice(Clone)/notice/ButtonObject/RetryButton";
inline const Text NoticeCancel = Windows + "Notice(Clone)/notice/ButtonObject/MapButton";

struct Online : home::AtHome {
    explicit Online(RealServer& server, int pastLevel = 0)
        : AtHome({.pastLevel = pastLevel, .around = server.Serving(), .logsIn = true}) {}

    void OpenSettings() { Press(HomePath + "RightGroup/MenuButton/ButtonBg"); }
    // In place of what the field holds.
    void Type(TextView field, TextView text) {
        Find(field)->Get<InputField>()->SetValue("");
        Tap(field);
        Input::Current().ReportTyped(text);
        Run(0.1f);
    }
    // Whether any label that is shown has it.
    bool Says(TextView words) {
        return std::ranges::any_of(Find("Main/UI")->AllBelow<Label>(),
                                   [&](Ref<Label> label) { return label->text->View().find(words) != TextView::npos; });
    }
};

}  // namespace services
