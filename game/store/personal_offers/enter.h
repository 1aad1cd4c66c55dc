// The offers that go by the player's own way, not by the server's calendar.
#pragma once

namespace store {

void EnterPersonalOffers();

}  // namespace store
