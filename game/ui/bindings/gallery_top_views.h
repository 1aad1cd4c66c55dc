// The resource bar at the top of the collection gallery and of its pop-ups.
#pragma once

#include "engine/motion/animator.h"
#include "game/ui/bindings/binding.h"

namespace ui {

struct GalleryTopUIView : CentredView {
    VIEW(GalleryTopUIView, "Prefabs/UI/Gallery/GalleryTopUI")
    Bound<Animator> coin{this, "TopUILayout/__Coin"};
    Bound<Image> coinIcon{coin, "__CoinIcon"};
    BoundText coinText{coin, "__CoinText"};
    Bound<Animator> debris{this, "TopUILayout/__Debris"};
    BoundText debrisText{debris, "__DebrisText"};
    Bound<Animator> puzzleDebris{this, "TopUILayout/__PuzzleDebris"};
    BoundText puzzleDebrisText{puzzleDebris, "__PuzzleDebrisText"};
};

}  // namespace ui
