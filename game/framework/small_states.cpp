#include "game/framework/small_states.h"

#include "engine/motion/tweens.h"
#include "game/assets/download_manager.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/create_role_ui_model.h"
#include "game/avatar/doll_cache.h"
#include "game/avatar/dress_ui_model.h"
#include "game/framework/my_main.h"
#include "game/services/op_utils.h"
#include "game/ui/ui_manager.h"

namespace framework {

constexpr TextView DressAtlas = "DressUI";
constexpr int DressShopPollMs = 100;

Task<bool> StateActivity::PreEnterAsync(AnyFsmParam param) {
    param.Expect<FsmParamEnterActivity>();
    co_return true;
}

void StateActivity::Exit() {
    Tweens::Current().CompleteAll();
    ui::UIManager::Instance().ClearAllWindows();
    DownloadManager::Instance().AbortAllDownloadTask();
}

Task<bool> StateDress::PreEnterAsync(AnyFsmParam) {
    ResourcesManager::Instance().LoadSpriteAtlasVariant(DressAtlas);
    ResourcesManager::Instance().GetSpriteVariant(DressAtlas, "ui_dressUI_BG");

    TaskSource<> opened;
    auto openShop = [opened](bool) {
        avatar::DressUIModel::Instance().OpenShop(avatar::ShopType::Suit, avatar::SubShopType::Suit);
        opened.Finish();
    };
    avatar::CreateRoleUIModel::Instance().Open(openShop, false);
    while (!opened.GetTask().IsDone()) co_await Milliseconds(DressShopPollMs);
    co_return true;
}

void StateDress::Update(float) { avatar::DollCache::Instance().OnUpdate(); }

void StateDress::Exit() {
    Assets::Current().UnloadUnused();
    services::OpUtils::UnloadSpriteAtlas(DressAtlas);
}

Task<bool> StateTransition::PreEnterAsync(AnyFsmParam param) {
    onward = param;
    co_return true;
}

void StateTransition::EnterFinish() {
    AnyFsmParam param = std::exchange(onward, nullptr);
    if (auto* next = param.As<FsmParamTransition>()) Main::Game().Fsm.ChangeState(next->nextState, next->nextParam);
}

}  // namespace framework
