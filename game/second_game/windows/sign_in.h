// The seven days' presents, on the host's calendar. Today's is claimed as it is, or twice over for money.
#pragma once

#include "game/home/daily/ui_beginner_sign_in_controller.h"
#include "game/second_game/offers/seven_sign.h"

namespace second_game {

// One day, on the host's card.
class BrenvikSignInCell : public Component {
    COMPONENT(BrenvikSignInCell)
public:
    enum class State { Future, CanClaim, Claimed, Missed };

    // Once. Of more than three rewards it shows the first three.
    void Set(int dayIndex, const List<ItemAmount>& rewards, State state);

private:
    void ShowSeveral(const List<ItemAmount>& rewards, Ref<Node> icon, Ref<Node> number);
};

class BrenvikSignInController : public UIBeginnerSignInController {
    COMPONENT(BrenvikSignInController)
public:
    using Model = SevenSignModel;
    static constexpr int Days = Model::DaysOfWeek, DoubleShopId = 1;
    static constexpr TextView DoubleTerm = "Brenvik_UI_button_SevendayReward02";

    static void Open();
    static bool IsOpen() { return bool(UIManager::GetOpenedWindow<BrenvikSignInController>()); }
    // "[11,100][101,2]"
    static Text ItemsToString(const List<ItemAmount>& items);

    // Unlike the host's, it claims nothing.
    bool OnBack() override;

private:
    struct SignInButtons : View {
        VIEW(SignInButtons, "Brenvik/UI/SignIn/SignInButtons")
        Bound<Button> claim{this, "ClaimButton"}, claimed{this, "ClaimedButton"}, twice{this, "DoubleButton"};
        Bound<LocalizeTextMeshUi> twiceText{twice, "Text"};
    };

    void Init() override;
    void Refresh() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnClaimClick() override;
    void OnDoubleClick();
    void AddCells();
    void OnNewDay();
    void ShowGranted(const List<ItemAmount>& rewards);

    SignInButtons buttons;
    List<Ref<BrenvikSignInCell>> brenvikCells;
    const Brenvik::Shop* shop = nullptr;
    bool paying = false;
};

}  // namespace second_game
