/*
 * Shows given rewards in a window, one request at a time for each window class. The Open and
 * OpenCustom calls pack their arguments into a Data for Present, which opens the window or queues
 * the request in the one already open. OnOpenWindow takes the Data back out and makes an item for
 * each reward it can resolve. When the window is destroyed, its queue goes through Present again.
 */
#include "game/ui/rewards/common_get_reward_controller.h"

#include "engine/scene/scene.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/table_manager.h"
#include "game/config/tables/collection_tables.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"

namespace ui {

constexpr int MostRewardsInOneRow = 5;

// The class is a template parameter, so ordinary and special rewards each wait only for a window
// that GetOpenedWindow finds for their own class. Empty data opens nothing, and its onClosed isn't
// called here.
template <class Window>
void CommonGetRewardController::Present(const Data& data, int order) {
    if (data.Count() == 0) return;
    Ref<CommonGetRewardController> open = UIManager::GetOpenedWindow<Window>();
    if (open && open->IsWindowOpened()) {
        // The request is copied, as the caller's data won't last until then. It calls Present
        // again instead of opening directly, because another window may be open by that time.
        open->waiting.push_back([data, order] { Present<Window>(data, order); });
    } else {
        UIManager::OpenWindow<Window>(Window::Path, data, false, order);
    }
}

void CommonGetRewardController::Open(const Map<ResourceId, int>& rewards, RewardSource source, const Text& titleKey,
                                     bool flyToResBar, Function<void()> onClosed, Function<void()> onFlyEnd) {
    Present<CommonGetRewardController>({.rewards = rewards,
                                        .source = source,
                                        .onClosed = onClosed,
                                        .OnFlyEnd = onFlyEnd,
                                        .flyToResBar = flyToResBar,
                                        .titleKey = titleKey});
}

void CommonGetRewardController::Open(const List<UIItemData>& rewardsList, RewardSource source, bool flyToResBar,
                                     Function<void()> onClosed, Function<void()> onFlyEnd) {
    Map<ResourceId, int> rewards;
    // Entries with the same id are added up: 5 and 3 of one resource become a single item of 8.
    for (auto [id, count] : rewardsList) rewards[id] += count;
    Open(rewards, source, {}, flyToResBar, onClosed, onFlyEnd);
}

void CommonGetRewardController::Open(const List<int>& modelRewards, RewardSource source, bool flyToResBar,
                                     Function<void()> onClosed, Function<void()> onFlyEnd) {
    Present<CommonGetRewardController>({.modelRewards = modelRewards,
                                        .source = source,
                                        .onClosed = onClosed,
                                        .OnFlyEnd = onFlyEnd,
                                        .flyToResBar = flyToResBar});
}

void CommonGetRewardController::OpenCustom(const List<CustomReward>& rewards, const Text& titleKey,
                                           Function<void()> onClosed, int forceSortingOrder) {
    // Custom rewards bring their own icon, text and flight, so no source is given. The sorting
    // order is also kept if the request has to wait.
    Present<CommonGetRewardController>({.customRewards = rewards, .onClosed = onClosed, .titleKey = titleKey},
                                       forceSortingOrder);
}

void CommonGetSpecialRewardController::Open(const List<Ref<Sprite>>& spriteList, RewardSource source, bool flyToResBar,
                                            Function<void()> onClosed) {
    Present<CommonGetSpecialRewardController>(
        {.spriteList = spriteList, .source = source, .onClosed = onClosed, .flyToResBar = flyToResBar});
}

void CommonGetSpecialRewardController::Open(const List<int>& modelRewards, RewardSource source, bool flyToResBar,
                                            Function<void()> onClosed) {
    Present<CommonGetSpecialRewardController>(
        {.modelRewards = modelRewards, .source = source, .onClosed = onClosed, .flyToResBar = flyToResBar});
}

void CommonGetRewardController::HideBackgroundImage() {
    // Affects only a window that is open at this moment, so it has to be called after Open;
    // requests still waiting aren't touched.
    if (Ref open = UIManager::GetOpenedWindow<CommonGetRewardController>())
        open->view.cover->colour = Colour{0, 0, 0, 0};
}

void CommonGetRewardController::OnOpenWindow(const UIWindowData& given) {
    RewardWindow::OnOpenWindow(given);
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_rewardappear");
    Data data = given.Get<Data>();
    onClosed = data.onClosed;
    if (!data.titleKey.IsEmpty()) view.title->SetTerm(data.titleKey);

    // Five rewards still use rowForFew, six use rowForMany. The row is chosen before any id is
    // looked up, so an unknown reward that is skipped later doesn't change it.
    UseRow(data.Count() > MostRewardsInOneRow ? view.rowForMany : view.rowForFew);
    AddModels(data);
    AddResources(data);
    for (Ref<Sprite> sprite : data.spriteList) AddItem()->Init(sprite);
    for (const CustomReward& reward : data.customRewards)
        AddItem()->InitCustom(reward.Icon, reward.CountText, reward.OnFly);
    // Comes last, when all the items are in the row.
    FitRow();
}

void CommonGetRewardController::AddModels(const Data& data) {
    for (int id : data.modelRewards) {
        // An id without a row in the table is logged and skipped, and the other rewards still
        // appear.
        if (std::optional<TableModel> model = TableManager::Instance().GetTableByID<TableModel>(id)) {
            AddItem()->Init(*model, data.source, true, data.OnFlyEnd);
        } else {
            DebugUtil::LogError("Reward is null modelId:{0}", id);
        }
    }
}

void CommonGetRewardController::AddResources(const Data& data) {
    for (auto [id, amount] : data.rewards) {
        if (const TableGlobalItem* item = GameConfigManager::Instance().GetResConfigById(int(id))) {
            // OnFlyEnd is handed to each item, not kept once for the window.
            AddItem()->Init(*item, amount, data.source, data.flyToResBar, data.OnFlyEnd);
        } else {
            DebugUtil::LogError("Reward is null resourceId:{0}", NameOf(id));
        }
    }
}

bool CommonGetRewardController::OnBack() {
    // The click is heard only when the window can be closed, but OnCloseClick is called either
    // way.
    if (IsClosable()) PlayClickSound();
    OnCloseClick();
    return true;
}

// The first of those that have waited opens, and the others wait for that one.
void CommonGetRewardController::Destroyed() {
    // While the scene is quitting, the waiting requests are dropped, so no new window opens then.
    if (Scene::Current().IsQuitting()) return;
    // Put off until this destruction is over. With B and C waiting, B finds no open window and
    // opens; C then finds B and joins its queue, so the order holds.
    for (const Function<void()>& present : waiting) CallAfter(0, present);
}

}  // namespace ui
