// Sells one big food for gems in the middle of a level, which is paused meanwhile:
//
//     UIManager::OpenWindow<BigMagicPuddingStoreController>(BigMagicPuddingStoreController::Path)->Init(level);
#pragma once

#include "game/cooking/screens/level_window.h"

namespace cooking {

struct BigMagicPuddingStoreView : View {
    VIEW(BigMagicPuddingStoreView, "Prefabs/UI/Cooking/Common/BigMagicPuddingStore")
    Bound<Button> close{this, "BigMagicPuddingStore/close"};
    Bound<Button> buy{this, "BigMagicPuddingStore/Button"};
    Bound<LocalizeTextMeshUi> price{buy, "NumberText"};
};

class BigMagicPuddingStoreController : public LevelWindow {
    COMPONENT(BigMagicPuddingStoreController)
public:
    static constexpr const char* Path = "Cooking/Common/BigMagicPuddingStore";

    void Init(Ref<cooking::LevelCollection> lc);
    bool OnBack() override;

private:
    void PrivateAwake() override;
    void OnClickBuy();
    void OnClickClose();

    BigMagicPuddingStoreView view;
};

}  // namespace cooking
