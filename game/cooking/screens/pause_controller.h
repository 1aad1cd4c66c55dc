// The pause window of an ordinary level. Boosts that are chosen in it are paid for and begin when the level goes on.
#pragma once

#include "engine/ui/image.h"
#include "game/config/cooking/boost_type.h"
#include "game/cooking/screens/level_pause_base_controller.h"
#include "game/cooking/start/level_boost_row.h"

namespace cooking {

struct PauseView : View {
    VIEW(PauseView, "Prefabs/UI/Cooking/Common/Pause")
    Bound<Node> root{this, "Pause"};
    Bound<Button> close{root, "close"};
    Bound<Button> discard{root, "MidUI/DiscardButton"};
    Bound<Node> doubleClick{discard, "Icon2"};
    Bound<Node> tripleClick{discard, "Icon3"};
    Nested<LevelBoostView> superCook{root, "PropsGroup/Prop1"};
    Nested<LevelBoostView> doubleCoin{root, "PropsGroup/Prop2"};
    Nested<LevelBoostView> instantCook{root, "PropsGroup/Prop3"};
    Nested<LevelBoostView> autoServe{root, "PropsGroup/Prop4"};
};

class PauseController : public LevelPauseBaseController {
    COMPONENT(PauseController)
public:
    void Init(Ref<cooking::LevelCollection> lc) override;
    void OnClickClose() override;
    void OnClickContinue() override;
    bool OnBack() override;
    void Frame() override;

private:
    struct Slot {
        BoostTypeEnum boost;
        LevelBoostView& view;
        bool isChosen = false;
    };

    Ref<Node> Root() const override { return view.root; }
    void InitUI() override;
    // The sign of the taps that throw food away.
    void Refresh();
    void OnRefreshBoostStoreEvent();
    void InitBoostButton(Slot& slot);
    bool IsRecommended(BoostTypeEnum boost) const;
    void OnClickBoost(Slot& slot);

    PauseView view;
    std::optional<LevelStartModel> levelStartModel;  // none for a level of another world
    Slot slots[4] = {{BoostTypeEnum::SupperCook, *view.superCook},
                     {BoostTypeEnum::DoubleProfit, *view.doubleCoin},
                     {BoostTypeEnum::InstantCook, *view.instantCook},
                     {BoostTypeEnum::AutoServe, *view.autoServe}};
    float sinceRefresh = 0;
};

}  // namespace cooking
