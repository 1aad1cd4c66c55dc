// A stand-in for the home screen: a window with a row of all currency bars.
#pragma once

#include "game/config/cooking/game_config_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/bars/life_number.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/ui_window_controller.h"
#include "tests/support/running_game.h"

namespace ui {

// Opens as a window and acts as host for the bars on it, so they can be tested without the main
// screen. Open puts the template in place, PrivateAwake then adds the bar components to its nodes,
// and countsEnded tells a test how many number animations have reported their end.
class BarHost : public UIWindowController, public IResBarHost {
    COMPONENT(BarHost)
public:
    Ref<progress::LifeNumber> lives;
    Ref<progress::HomeCoinNum> coins;
    Ref<progress::DiamondNum> gems;
    Ref<progress::KeyNum> keys;
    int countsEnded = 0;

    // The template has to be in the assets before OpenWindow asks for it by name.
    static Ref<BarHost> Open(TestGame& game) {
        game.assets.Put("Prefabs/UI/BarHost.xml", R"(<template><node name="BarHost" fill="0">
            <Surface face="#B5E37A #7CC653"/>
            <row name="Top" gap="16" anchor="top" size="900 50" at="0 -20">
              <bars.life_num/><bars.home_coin_num/><bars.diamond_num/><bars.key_num/>
            </row>
            <row name="More" gap="12" anchor="top" size="990 50" at="0 -100">
              <bars.diamond_red_num/><bars.gacha_num/><bars.new_key_num/><bars.model_piece_num/>
              <bars.summer_day_currency_num/>
            </row></node></template>)");
        return UIManager::OpenWindow<BarHost>("BarHost");
    }

    ResHostUI HostKind() const override { return ResHostUI::MainUI; }
    Ref<Node> flyParentTransform() override { return node; }
    // Coins and gems are the only kinds with an icon to lead to; any other id, even that of the
    // keys in the same row, gives nullptr.
    Ref<Node> GetResTransform(ResourceId id) override {
        if (id == ResourceId::Coin) return coins->Icon()->node;
        return id == ResourceId::Gem ? gems->Icon()->node : nullptr;
    }
    void OnNumberAnimationEnd() override { ++countsEnded; }

    // Takes the name of a bar's node, such as "GachaNum", and no path, as it searches all levels
    // below the window.
    Text NumberOf(TextView bar) const { return node->FindDescendant(bar)->GetBelow<Label>()->text; }

private:
    // The bars of the top row are kept in fields; those of the second row are only added, and a
    // test reads them through NumberOf.
    void PrivateAwake() override {
        lives = GetItem("Top/LifeNum")->Add<progress::LifeNumber>();
        coins = GetItem("Top/HomeCoinNum")->Add<progress::HomeCoinNum>();
        gems = GetItem("Top/DiamondNum")->Add<progress::DiamondNum>();
        keys = GetItem("Top/KeyNum")->Add<progress::KeyNum>();
        GetItem("More/DiamondRedNum")->Add<progress::DiamondRedNum>();
        GetItem("More/GachaNum")->Add<progress::GachaNum>();
        GetItem("More/NewKeyNum")->Add<progress::NewKeyNum>();
        GetItem("More/ModelPieceNum")->Add<progress::ModelPieceNum>();
        GetItem("More/SummerDayCurrencyNum")->Add<progress::SummerDayCurrencyNum>();
    }
};

}  // namespace ui
