/*
 * Checks the front door for message boxes, prompts and outside pages against a running game whose
 * clock, device and native calls are replaced. Boxes are asked for in one frame and come up in a
 * later one, so time has to pass between the request and the look at the window. The other results
 * are read from the prompt subsystem, the list of opened addresses and the recorded native calls.
 */
#include "game/ui/ui_interface.h"

#include <gtest/gtest.h>

#include "game/services/popup_sub_system.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace ui {

TEST(UIInterface, ABoxMayAskForTheNextWhileItCloses) {
    RunningGame game;
    // Runs from the first box's OK button, so the request for the second box arrives while the
    // first is closing and must not be lost with it.
    auto next = [] { UIInterface::Instance().ShowMsgBox({.content = "Really?"}); };
    UIInterface::Instance().ShowMsgBox({.content = "Quit?", .onButtonOk = next});
    // The request is put off: the box is there after the next tick, not at once.
    EXPECT_FALSE(UIManager::GetOpenedWindow<UIMsgBoxController>());
    game.Tick();
    UIManager::GetOpenedWindow<UIMsgBoxController>()->BtnSure_Click();
    game.Run(1);
    EXPECT_EQ(UIManager::GetOpenedWindow<UIMsgBoxController>()
                  ->GetItem<LocalizeTextMeshUi>("GeneralPopupContent/Text")
                  ->GetText(),
              "Really?");
}

TEST(UIInterface, WhateverIsLackingTheBoxSpeaksOfCoins) {
    RunningGame game;
    game.Run(1);
    UIInterface::Instance().ShowLackResMsgBox(ResourceId::Gem);
    game.Run(1);
    auto box = UIManager::GetOpenedWindow<UIMsgBoxWithTextureController>();
    // The title is the same even though gems were asked for.
    EXPECT_EQ(box->GetItem<LocalizeTextMeshUi>("BaseBoard/TitleText")->GetText(), "Out of Coins");
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(UIInterface, TheBindingPromptStaysAwayForADay) {
    RunningGame game;
    // Has to be in place before OnGameResReady, as the prompts are set up there.
    game.assets.Put("Configs/GlobalAndDecoration/global_popup.json", R"([{"type": "fb_reward"}])");
    // Five hours off universal time, so that mixing it with local time would shift the limit and
    // fail one of the checks below.
    game.clock.zoneMinutes = -300;
    services::PopupSubSystem& prompts = services::PopupSubSystem::Instance();
    prompts.OnGameResReady();
    UIInterface::Instance().ShowBindFaceBook("pop");
    game.clock.Advance(23.9 * 3600);
    EXPECT_FALSE(prompts.CanPopUp({services::PopupSubSystem::PopupType::BindFacebook}));
    // 23.9 + 0.2 = 24.1 hours after the prompt, just past a full day.
    game.clock.Advance(0.2 * 3600);
    EXPECT_TRUE(prompts.CanPopUp({services::PopupSubSystem::PopupType::BindFacebook}));
}

TEST(UIInterface, TheFanPageOpensInTheAppOrElseInTheBrowser) {
    RunningGame game;
    UIInterface::Instance()._OpenFacebookFanpage();
    EXPECT_EQ(game.device.openedAddresses, List<Text>{"https://example.com/community"});

    game.native.results["isFacebookInstalled"] = true;
    UIInterface::Instance()._OpenFacebookFanpage();
    // Still the one address from the first call: with the app installed the page goes through the
    // native call instead.
    EXPECT_EQ(game.device.openedAddresses.size(), 1);
    EXPECT_TRUE(game.native.calls.back().View().ends_with("(https://example.com/community, 0)"));
}

}  // namespace ui
