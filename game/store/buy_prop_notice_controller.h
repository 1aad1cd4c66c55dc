// Offers a pack of a boost for gems. With too few of them the shop opens above it.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "game/config/cooking/boost_type.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/store/store_ui_model.h"
#include "game/ui/ui_window.h"

namespace store {

// The paths start at the window's node and must match the prefab's hierarchy letter for letter,
// odd spellings such as "Prpo" included.
struct BuyPropNoticeView : View {
    VIEW(BuyPropNoticeView, "Prefabs/UI/UIStore/BuyPropNotice")
    Bound<Node> notice{this, "notice"};
    Bound<LocalizeTextMeshUi> title{this, "notice/MiddleGroup/Title/TitleText"};
    Bound<Button> close{this, "notice/MiddleGroup/Title/close"};
    Bound<LocalizeTextMeshUi> desc{this, "notice/MiddleGroup/BuyPropMain/DescribeText"};
    Bound<Image> icon{this, "notice/MiddleGroup/BuyPropMain/EnergyGroup/Prpo"};
    // Sits below the icon's node, so hiding that node hides the number too.
    Bound<LocalizeTextMeshUi> number{this, "notice/MiddleGroup/BuyPropMain/EnergyGroup/Prpo/Number"};
    Bound<Button> buy{this, "notice/MiddleGroup/ButtonObject/Button"};
    Bound<LocalizeTextMeshUi> price{this, "notice/MiddleGroup/ButtonObject/Button/BtnImage/LivesText"};
};

class BuyPropNoticeController : public UIWindow {
    COMPONENT(BuyPropNoticeController)
public:
    static constexpr const char* Path = "UIStore/BuyPropNotice";
    // Shared by all these windows. Called with true when one begins to hold the level and with
    // false when it lets go, never twice in a row with the same value for one window.
    inline static Hook<void(bool paused)> PauseLevel;

    // Open packs it and OnOpenWindow unpacks it by this very type, so both must change together.
    struct Data {
        BoostTypeEnum boostType;
    };

    // With `needPauseGame` the running level stands still while it is open.
    static void Open(BoostTypeEnum boost, const StoreUIModel::IAPBIPara& biPara, bool needPauseGame);

protected:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    // The buttons are bound to these two virtual methods, so an override in a derived class is
    // what a click reaches.
    virtual void Close();
    virtual void OnBuyWithDiamondButtonClick();

    BuyPropNoticeView view;

private:
    void SetNeedPauseGame(bool pause);
    void RefreshUI(const BoostConfig& boost);

    BoostTypeEnum boostType{};
    // Set after OpenWindow has returned, so PrivateAwake and OnOpenWindow can't count on it. It
    // goes along with the purchase.
    StoreUIModel::IAPBIPara biPara;
    // Whether this window holds the level now. Comparing with it keeps a repeated request from
    // reaching PauseLevel.
    bool needPauseGame = false;
};

}  // namespace store
