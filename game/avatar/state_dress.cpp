/*
 * Runs the wardrobe as a game state. Before entry it loads the atlas, opens the figure model with
 * a callback that opens the suit shop, and waits until that callback has run. Entering then leaves
 * the wardrobe again if no shop is open. On exit the window is closed before its atlas is
 * unloaded.
 */
#include "game/avatar/state_dress.h"

#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/creation/create_role_ui_model.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/avatar/dress/dress_ui_controller.h"
#include "game/avatar/dress/dress_ui_model.h"
#include "game/deco/deco_manager.h"
#include "game/ui/ui_manager.h"

namespace avatar {

constexpr TextView DressAtlas = "DressUI";
constexpr int DressShopPollMs = 100;

Task<bool> StateDress::PreEnterAsync(AnyFsmParam) {
    PlayBgMusic();
    ResourcesManager::Instance().LoadSpriteAtlasVariant(DressAtlas);
    ResourcesManager::Instance().GetSpriteVariant(DressAtlas, "ui_dressUI_BG");

    // The callback finishes its own copy of this source, and the loop below polls for that; as
    // long as the callback hasn't run, the state isn't entered.
    TaskSource<> opened;
    auto openShop = [opened](bool) {
        DressUIModel::Instance().OpenShop(ShopType::Suit, SubShopType::Suit);
        opened.Finish();
    };
    CreateRoleUIModel::Instance().Open(openShop, false);
    while (!opened.GetTask().IsDone()) co_await Milliseconds(DressShopPollMs);
    co_return true;
}

void StateDress::EnterFinish() {
    if (!DressUIModel::Instance().IsShopOpen()) LeaveWardrobe();
}

void StateDress::Update(float) { DollCache::Instance().OnUpdate(); }

// The curtain has ended it.
void StateDress::PlayBgMusic() { deco::DecoManager::PlayBgMusic(); }

void StateDress::Exit() {
    UIManager::CloseWindow<DressUIController>();
    Assets::Current().UnloadUnused();
    OpUtils::UnloadSpriteAtlas(DressAtlas);
}

}  // namespace avatar
