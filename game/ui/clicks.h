// Buttons click when they are tapped: `OnClick(view.buy, this, &ShopCell::OnBuy);`. Windows have BindEvent for it.
#pragma once

#include "engine/ui/button.h"
#include "game/rooms.h"

namespace ui {

void PlayClickSound();

// The code is a method or a lambda, and lives as long as its owner. Listeners that the button has already stay.
template <class Owner, class Code>
void OnClick(Ref<Button> button, Owner* owner, Code code, bool playAudio = true) {
    if (playAudio) button->clicked.Add(owner, &PlayClickSound);
    button->clicked.Add(owner, code);
}

}  // namespace ui
