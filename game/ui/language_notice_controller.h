// A notice with a title, whose labels may each be in another language: it asks which language the game is to speak.
//
//     UIManager::OpenWindow<LanguageNoticeController>("Notice/LanguageNotice")->SetData(question);
#pragma once

#include "game/ui/notice_controller.h"

namespace ui {

struct LanguageNoticeUIData : NoticeUIData {
    Text TitleString = "";
    // With it, each label for which a language is given takes that language's font.
    bool IsSetFont = false;
    Text OkButtonFont, CancelButtonFont, DescFont, TitleFont;
};

struct LanguageNoticeView : View {
    VIEW(LanguageNoticeView, "Prefabs/UI/Notice/LanguageNotice")
    Bound<LocalizeTextMeshUi> title{this, "notice/Title/Title"};
};

class LanguageNoticeController : public NoticeWindow {
    COMPONENT(LanguageNoticeController)
public:
    static bool IsLockSystemBack();

    UIWindowType WindowType() const override { return UIWindowType::FullScreen; }
    void SetData(const LanguageNoticeUIData& data);

private:
    void PrivateAwake() override;
    void SetFont(const LanguageNoticeUIData& data);

    LanguageNoticeView head;
};

}  // namespace ui
