// The state in which the player is at home: the town, with the home screen over it. It is entered with a
// FsmParamDecoration. Leaving it only hides the town, so the way back from a level loads nothing.
#pragma once

#include "game/framework/fsm_param_decoration.h"

namespace home {

class StateDecoration : public IFsmState {
public:
    FsmParamDecoration StateParam;  // of the last entry

    FsmStateType Type() const override { return FsmStateType::Decoration; }
    // False when files that the town needs can't be had.
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void EnterFinish() override { Arrive(); }
    void Exit() override;

    void PlayBgMusic() override;

private:
    Task<bool> loadWorldAsync();
    void EnterRestaurants() const;
    int WorldToShow() const;
    Task<> Arrive();
    void showWorldMainUI(bool playedStory, bool isCheckingPopup) const;
    void ShowEventOfRestaurant() const;

    int lastWorldId = 0;  // shown when the state was last left
    int exits = 0;        // tells a step that has waited that its entry is over
};

}  // namespace home
