// Tells what a building lacks beside gems and keys, with a button that leads to more. Open it, then give it its data.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "game/config/tables/deco_tables.h"
#include "game/ui/ui_window.h"

namespace deco {

// A path is looked up under the node named first, so fragmentProp is sought below fragmentBox, not
// below the board. Moving a node in the prefab means changing its path here.
struct BuildShortView : View {
    VIEW(BuildShortView, "Prefabs/UI/UIWorld/UIWorldBuildShortNotice")
    Bound<Node> board{this, "UIWorldBuildShortNotice"};
    Bound<Button> close{board, "TopGroup/CloseButton"};
    Bound<Node> homeCoin{board, "ShortCoinToSpinNotice"};
    Bound<Node> spin{board, "ShortChipToSpinNotice"};
    Bound<Node> friendCoin{board, "ShortFriendshipToStealNotice"};
    Bound<Node> fragment{board, "ShortFragmentToSpinNotice"};
    Bound<Image> fragmentBox{fragment, "SwitchGroup/BoxImage"};
    Bound<Image> fragmentProp{fragmentBox, "UIWorldMainBuildInformationItem/PropImage"};
    Bound<Node> guide{board, "ShortFragmentToBuildGuideNotice"};
    Bound<Image> guideProp{guide, "SwitchGroup/UIWorldMainBuildInformationItem/PropImage"};
    Bound<Image> guideType{guide, "SwitchGroup/UIWorldMainBuildInformationItem/CoinTypeGroup/TypeImage"};

    // In the order of NoticeType.
    std::array<Ref<Node>, 5> Panels() const {
        // SetData indexes this array with the notice type, so a new type needs a panel at the same
        // position.
        return {homeCoin.node, spin.node, friendCoin.node, fragment.node, guide.node};
    }
};

class UIWorldBuildShortNoticeController : public UIWindow {
    COMPONENT(UIWorldBuildShortNoticeController)
public:
    // The values run from 0 to 4 and double as positions in Panels().
    enum class NoticeType { HomeCoin, Spin, FriendCoin, Fragment, FragmentGuide };

    static Ref<UIWorldBuildShortNoticeController> Open();
    // The building is read during the call and its pointer is not kept. It matters for the two
    // fragment types; for the others ShowFragment changes nothing.
    void SetData(NoticeType type, bool hasClose, Function<void()> gotoCallback, Function<void()> closeCallback,
                 const TableItem* building = nullptr);

private:
    void PrivateAwake() override;
    void ShowFragment(int fragmentId);
    void OnGoTo();

    BuildShortView view;
    NoticeType noticeType{};
    // Both come from SetData.
    Function<void()> goTo, closed;
};

}  // namespace deco
