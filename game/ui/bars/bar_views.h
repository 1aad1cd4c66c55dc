// The children of the currency bars. A window may bind these views to bars of its own make.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/scene/code_gen_view.h"

namespace ui {

// What most bars have.
struct IconAndNumberView : CodeGenView {
    // The views derived from this one inherit both paths, so each of their templates needs these
    // two nodes below BgImage.
    Bound<Image> icon{this, "BgImage/__Image"};
    Bound<Label> number{this, "BgImage/__NumberText"};
};

struct HomeCoinNumView : IconAndNumberView {
    VIEW(HomeCoinNumView, "bars/home_coin_num")
};

struct KeyNumView : IconAndNumberView {
    VIEW(KeyNumView, "bars/key_num")
};

// Beyond the icon and the number, its template needs a CheckButton.
struct NewKeyNumView : IconAndNumberView {
    VIEW(NewKeyNumView, "bars/new_key_num")
    Bound<Button> button{this, "BgImage/CheckButton"};
};

struct SummerDayCurrencyNumView : IconAndNumberView {
    VIEW(SummerDayCurrencyNumView, "bars/summer_day_currency_num")
};

struct DiamondNumView : IconAndNumberView {
    VIEW(DiamondNumView, "bars/diamond_num")
    Bound<Button> button{this, ""};
    // Bound as a button of its own, so it can take a click handler apart from `button`.
    Bound<Button> add{this, "BgImage/__AddButton"};
};

struct DiamondRedNumView : IconAndNumberView {
    VIEW(DiamondRedNumView, "bars/diamond_red_num")
    Bound<Button> button{this, ""};
    // Only a node here, unlike in DiamondNumView, so this field offers no click of its own.
    Bound<Node> add{this, "BgImage/__AddButton"};
};

// Stands apart from IconAndNumberView because its icon lies one level deeper and it has two
// numbers.
struct GachaponNumView : CodeGenView {
    VIEW(GachaponNumView, "bars/gacha_num")
    Bound<Button> button{this, ""};
    Bound<Image> icon{this, "BgImage/Image/__InfiniteImage"};
    // Sits beside the icon inside Image, while `number` below belongs to the bar's background.
    // Their node names differ only slightly, so they are easily mixed up.
    Bound<Label> iconNumber{this, "BgImage/Image/__NumberText"};
    Bound<Label> number{this, "BgImage/__NumText"};
    Bound<Node> add{this, "BgImage/AddButton/__AddImage"};
};

// Has no BgImage level: the icon and the number hang directly below the root, which rules out the
// shared base.
struct ClipNumView : CodeGenView {
    VIEW(ClipNumView, "bars/model_piece_num")
    Bound<Node, Image> self{this, ""};
    Bound<Image> icon{this, "__Image"};
    Bound<Label> number{this, "__NumberText"};
};

struct LifeNumView : CodeGenView {
    VIEW(LifeNumView, "bars/life_num")
    Bound<Button> button{this, ""};
    Bound<Image> icon{this, "BgImage/__LifeImage"};
    Bound<Label> number{this, "BgImage/__LifeImage/__NumberText"};
    // A child of the icon's node, as the number is, so hiding that node hides both.
    Bound<Node> unlimited{this, "BgImage/__LifeImage/__InfiniteImage"};
    // A localized text rather than a plain Label; ResBar has an overload of playNumberAnimation
    // for this type.
    Bound<LocalizeTextMeshUi> timer{this, "BgImage/__TimerText"};
    Bound<Node> add{this, "BgImage/AddButton/__AddImage"};
};

}  // namespace ui
