// How the second game says something: in the host's notice, or in a line that goes by itself.
#pragma once

#include "game/second_game/framework/ui_view.h"

namespace second_game {

struct BrenvikNoticePopup {
    // In the player's language. A button without a text has its usual one.
    struct Data {
        Text Title{};  // the host's notice shows none
        Text Desc{};
        Text ConfirmText{}, CancelText{};
        bool ShowCancel = false;
        bool ShowClose = true;  // without it the back key is locked too
        Function<void()> OnConfirm{}, OnCancel{};
        // Once, however it ends, and before the other two: also when another notice takes its place.
        Function<void()> OnClose{};
        bool FavoursCancel = false;  // it is the green one
    };

    static void Show(const Data& data);
    static void ShowMessage(const Text& desc, const Text& title = {}, const Text& confirm = {},
                            Function<void()> onClosed = {});
};

class UIBrenvikTips : public UIView {
    COMPONENT(UIBrenvikTips)
public:
    static constexpr TextView TemplatePath = "Brenvik/UI/Tips/UICommonTips";
    struct Data {
        Text Message;
    };

    // A term, or a finished text. It is dropped while another is shown.
    static void Show(const Text& message);

private:
    void OnOpen(const UIData& data) override;
    void OnOpenFinish() override { Close(); }
};

}  // namespace second_game
