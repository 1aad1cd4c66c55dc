/*
 * Shows one of five shortage panels and runs the caller's callbacks when the player leaves it.
 * Open brings up the window, PrivateAwake wires the buttons, and SetData then picks the panel and
 * stores the callbacks those buttons run, so SetData has to follow Open at once. The stored notice
 * type also steers ShowFragment, which fills in icons, and OnGoTo, which may move the view in the
 * town first.
 */
#include "game/deco/notices/ui_world_build_short_notice_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/home_events.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_world.h"
#include "game/framework/my_game.h"
#include "game/framework/my_main.h"
#include "game/ui/client_helper.h"
#include "game/ui/ui_manager.h"

namespace deco {

constexpr int FriendshipNodeId = 3100030;
constexpr int NormalFragmentType = 1;

Ref<UIWorldBuildShortNoticeController> UIWorldBuildShortNoticeController::Open() {
    return UIManager::OpenWindow<UIWorldBuildShortNoticeController>("UIWorld/UIWorldBuildShortNotice");
}

void UIWorldBuildShortNoticeController::PrivateAwake() {
    view.Bind(node);
    for (Ref<Node> panel : view.Panels()) BindEvent("TargetButton", panel, &UIWorldBuildShortNoticeController::OnGoTo);
    // The close button runs closed, while a panel's TargetButton goes through OnGoTo and runs goTo
    // instead.
    BindEvent(view.close, [this] {
        closed();
        CloseWindowWithinUIMgr(false);
    });
}

void UIWorldBuildShortNoticeController::SetData(NoticeType type, bool hasClose, Function<void()> gotoCallback,
                                                Function<void()> closeCallback, const TableItem* building) {
    // ShowFragment reads noticeType, so it has to be set before the call at the end.
    noticeType = type;
    goTo = std::move(gotoCallback);
    closed = std::move(closeCallback);
    view.close.node->SetActive(hasClose);
    // The type is the index of its panel: FriendCoin is 2, so the third panel goes on and the
    // other four go off.
    for (Ref<Node> panel : view.Panels()) panel->SetActive(panel == view.Panels()[int(type)]);
    if (building) ShowFragment(building->openResource);
}

void UIWorldBuildShortNoticeController::ShowFragment(int fragmentId) {
    const ui::ClientHelper& helper = *MyMain::myGame().ClientHelper;
    if (noticeType == NoticeType::FragmentGuide) {
        helper.SetRewardItemIcon(view.guideProp, ResourceId(fragmentId));
        view.guideType->sprite = helper.GetFragmentCornerSprite(fragmentId);
    }
    // A guide notice ends here too, having filled its own two images above.
    if (noticeType != NoticeType::Fragment) return;
    helper.SetRewardItemIcon(view.fragmentProp, ResourceId(fragmentId));
    const FragementConfig* row =
        FindRow(GameConfigManager::Instance().FragementConfigs, &FragementConfig::Id, fragmentId);
    // Without a row the prop icon is already set and the box keeps the sprite it had.
    if (!row) return;
    view.fragmentBox->sprite = ResourcesManager::Instance().GetSpriteVariant(
        "CommonGameAtlas", row->Type == NormalFragmentType ? "Common_Icon_Box_Normal_1" : "Common_Icon_Box_Perfect_1");
}

void UIWorldBuildShortNoticeController::OnGoTo() {
    EventDispatcher::Instance().DispatchEvent(DecoUIEvent(DecoUIStatus::Normal));
    if (noticeType == NoticeType::FriendCoin) DecoManager::Current()->CurrentWorld->FocusNode(FriendshipNodeId);
    goTo();
    CloseWindowWithinUIMgr(false);
}

}  // namespace deco
