// Makes the views that no window includes yet known to the content check and to `./play stub`.
#include "game/ui/bindings/award_views.h"
#include "game/ui/bindings/gallery_card_views.h"
#include "game/ui/bindings/gallery_event_views.h"
#include "game/ui/bindings/gallery_spin_views.h"
#include "game/ui/bindings/gallery_views.h"
#include "game/ui/bindings/store_views.h"
#include "game/ui/bindings/thanksgiving_puzzle_views.h"
#include "game/ui/bindings/thanksgiving_views.h"
