// Two small windows: all that the gachapon can give, and one model, which pieces buy while it is missing.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/config/tables/collection_tables.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/ui_window_controller.h"

namespace avatar {

class UIAwardDetailsController : public UIWindowController {
    COMPONENT(UIAwardDetailsController)
public:
    static void Open();

private:
    // The three groups take the tiles that OnOpenWindow makes: rare models, all other models, and
    // resources.
    struct ListView : View {
        VIEW(ListView, "Prefabs/UI/UIFoodModel/UIAwardDetails")
        Bound<Button> close{this, "Root/close"};
        Bound<Node> content{this, "Root/AwardScrollView/Viewport/Content"};
        Bound<Node> rare{content, "RareGroup/Item"};
        Bound<Node> general{content, "GeneralGroup/Item"};
        Bound<Node> boosts{content, "BoostsGroup/Item"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    ListView view;
};

// Pages through the models of one theme. It is a resource bar host itself, so the pieces spent on
// an exchange have their icon and their parent node in this window.
class UIAwardDetailsPopupController : public UIWindowController, public IResBarHost {
    COMPONENT(UIAwardDetailsPopupController)
public:
    // Picks the theme and the model shown first. The index starts at 0 and is a place in the
    // theme's list, not a model's id.
    struct Data {
        int modelIndex = 0;  // in its theme
        int themeId = 0;
    };

    static void Open(const Data& data);
    int JumpOrder() const override { return 10; }
    // During a flight the back key counts as handled and the popup stays, in line with the close
    // button.
    bool OnBack() override { return isFlying || UIWindowController::OnBack(); }

    ResHostUI HostKind() const override { return ResHostUI::FoodModelDetailPopup; }
    // Ignores which resource is asked for, since pieces are the only one that this window deals
    // in.
    Ref<Node> GetResTransform(ResourceId) override { return view.pieceIcon; }
    Ref<Node> flyParentTransform() override { return node; }
    // Either kind of start sets the same flag and one FlyEnd clears it, so starts and ends need
    // not match in number.
    void FlyFromBegin() override { isFlying = true; }
    void FlyToBegin() override { isFlying = true; }
    void FlyEnd() override { isFlying = false; }

private:
    struct ModelView : View {
        VIEW(ModelView, "Prefabs/UI/UIFoodModel/UIAwardDetailsPopup")
        Bound<Image> icon{this, "Root/Icon"};
        Bound<Node> rareMark{this, "Root/FlagIcon"};
        Bound<LocalizeTextMeshUi> title{this, "Root/TitleText"};
        Bound<ScrollView> scroll{this, "Root/DetailsScroll"};
        Bound<LocalizeTextMeshUi> details{scroll, "Viewport/Content/DetailsText"};
        Bound<Node> buttons{this, "Root/ButtonGroup"};
        Bound<Button> exchange{buttons, "ExchangeBtn"};
        // Serves twice: as the target of the flight in OnExchange and as the parent of the first
        // price label.
        Bound<Node> flightsEnd{exchange, "BtnImage/ExchangeNum"};
        Bound<Node> tooDear{buttons, "NotExchangeBtn"};
        // One label for each of the two buttons. Refresh writes the cost to both, whichever button
        // is visible.
        Bound<LocalizeTextMeshUi> prices[2]{{flightsEnd, "__NumberText"},
                                            {tooDear, "BtnImage/ExchangeNum/__NumberText"}};
        Bound<Button> previous{buttons, "PreviouBtn"};
        Bound<Button> next{buttons, "NextBtn"};
        Bound<Node> pieces{this, "Root/ClipNum"};
        Bound<Node> pieceIcon{pieces, "__Image"};
        Bound<Button> close{this, "Root/close"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void Refresh();
    void Turn(int step);
    void OnExchange();

    ModelView view;
    // Loaded anew at each opening and not changed until the next, so index stays valid while the
    // player turns the pages.
    List<TableModel> models;
    // Must lie within models, as Refresh and OnExchange use it unchecked; Turn keeps it there.
    int index = 0;
    bool isFlying = false;  // it takes no taps meanwhile
};

}  // namespace avatar
