/*
 * Keeps due prompts in order and opens one for each successful TryPopup. While poping is set, no
 * second routine can start; EndPoping clears it and tells the listeners. The story is checked when
 * the popup is asked for and again a frame later, since one may have begun in between.
 */
#include "game/services/ui_popup_manager.h"

#include "game/core/debug_util.h"
#include "game/core/routine_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/services/story_sub_system.h"
#include "game/ui/ui_interface.h"

namespace services {

static Text NameOfPrompt(PopupSubSystem::PopupType kind) {
    using enum PopupSubSystem::PopupType;
    return kind == LikeUs ? "LikeUs" : kind == RateUs ? "RateUs" : kind == BindFacebook ? "BindFacebook" : ToText(kind);
}

static bool PromptsMayShow() {
    try {
        return !services::StorySubSystem::Instance().IsShowing();
    } catch (const Error& error) {
        // An error counts as a no: the prompt stays in the queue.
        DebugUtil::LogError("{0}", error.Message());
        return false;
    }
}

static void ShowPrompt(PopupSubSystem::PopupType kind) {
    using enum PopupSubSystem::PopupType;
    if (kind == BindFacebook) UIInterface::Instance().ShowBindFaceBook("pop");
    if (kind == RateUs) UIInterface::Instance().ShowRateUsUI(true);
    if (kind == LikeUs) UIInterface::Instance().ShowLikeUsUI(true);
}

void UIPopupManager::Add(const PopupData& data) {
    DebugUtil::Log("UIPopupManager.Enqueue, data( type:{0}, level:{1})", NameOfPrompt(data.type), data.level);
    // Finds the first entry whose number is not lower. With 1, 3 and 5 queued, a 4 goes in before
    // the 5, while another 3 meets the first one and is dropped.
    auto place = std::ranges::lower_bound(datas, data.priority, {}, &PopupData::priority);
    if (place == datas.end() || place->priority != data.priority) datas.insert(place, data);
}

void UIPopupManager::TryPopup() {
    // The listeners are not told in these cases, unlike when a story is in the way.
    if (poping || datas.empty() || guide::GuideSubSystem::Instance().IsShowingGuide()) return;
    poping = PromptsMayShow();
    if (poping)
        RoutineManager::Instance().StartRoutine(PopUpInNextFrame());
    else
        EndPoping();
    DebugUtil::Log("UIPopupManager.PopupNext, and poping become {0}", poping);
}

Routine UIPopupManager::PopUpInNextFrame() {
    co_await NextFrame();
    if (PromptsMayShow()) {
        // There is still an entry, as only this routine removes any and poping keeps it the only
        // one. A prompt with a lower number that was added since the call goes first.
        PopupSubSystem::PopupType kind = datas.front().type;
        datas.RemoveAt(0);
        ShowPrompt(kind);
    }
    EndPoping();
}

void UIPopupManager::EndPoping() {
    // Cleared before the listeners are told, so that one of them can call TryPopup for the next
    // prompt.
    poping = false;
    onPopingEnd();
}

}  // namespace services
