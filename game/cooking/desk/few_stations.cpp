/*
 * For levels from 1 to upTo, moves and enlarges the stations and their tap areas alike, so that a
 * touch still lands on what is drawn.
 */
#include "game/cooking/desk/few_stations.h"

#include "engine/base/strings.h"
#include "game/progress/client_mgr.h"

namespace cooking {

void FewStations::Fields(FieldList& f) {
    f("upTo", upTo);
    f("with", with);
    f("gapAt", gapAt);
    f("gap", gap);
    f("centre", centre);
    f("floor", floor);
    f("scale", scale);
}

// Before the desk looks where its stations are.
void FewStations::Created() {
    int level = progress::ClientMgr::Instance().PlayLevelId;
    if (level <= 0 || level > upTo) return;
    for (const Ref<Node>& area : node->Find("ResponseArea")->Children()) {
        Place(node->Find(area->Name()));
        Place(area);
    }
    for (const Text& name : Split(with, " ", EmptyPieces::Drop)) Place(node->Find(name));
}

void FewStations::Place(Ref<Node> station) const {
    Vec2 at = station->AnchoredPosition();
    if (at.x < gapAt) at.x += gap;
    // With the header's sample values, a station at x = -400 first comes to -170, then to (-170 +
    // 5) * 1.12 = -184.8. A y equal to floor stays.
    station->SetAnchoredPosition({(at.x - centre) * scale, floor + (at.y - floor) * scale});
    station->SetLocalScale(station->LocalScale() * scale);
}

}  // namespace cooking
