// A key rides on its block for as long as a lock waits for it, and then flies to each lock that it has opened.
#include "game/sorting_puzzle/view/board_view.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {

constexpr float KeyWaitGuard = 3;  // seconds after which a key flies, even if its block still moves

void BoardView::OnUnlock(const BoardEvent& event) {
    if (!Look->UsePlate() || !Look->Model("Key") || !IsLive()) return;
    // This provisional time, 5 s ahead, keeps the locks on show while the key waits. LaunchKey
    // replaces it with one that fits the flight.
    for (const Text& id : event.Targets) lockHeld[id] = GameTime() + KeyWaitGuard + 2;
    keyWaiting.push_back({event.Block, event.Targets, GameTime(), GameTime()});
}

void BoardView::CancelKeyFlights() {
    for (FlyingKey& flying : std::exchange(keyFlying, {})) {
        // The routine must stop before its node goes, since it moves that node in each frame.
        flying.flight.Stop();
        if (flying.key) flying.key->Destroy();
    }
    keyWaiting.clear();
    lockHeld.clear();
}

// Keys are matched to their blocks first and flights ticked afterwards, so a key that is due can
// be taken from the map in the same pass.
void BoardView::SyncKeys() {
    for (const BayRuntime& bay : rt->Bays)
        for (const BlockRuntime& block : bay.Cells) SyncKeyOf(block);
    for (const BlockRuntime& block : rt->Belt) SyncKeyOf(block);
    TickKeyFlights();
}

void BoardView::SyncKeyOf(const BlockRuntime& block) {
    if (block.KeyColor.IsEmpty() || !Look->UsePlate()) return;
    // The rules may have opened the lock already, which would make the key unwanted. While it
    // waits for its flight it is left for LaunchKey to take.
    if (std::ranges::any_of(keyWaiting, [&](const KeyFlight& one) { return one.Block.Uid == block.Uid; })) return;
    const ShownBlock* shown = blocks.Find(block.Uid);
    bool isWanted = shown && !block.Hidden && std::ranges::count(rt->Bays, block.KeyColor, &BayRuntime::Lock) > 0;
    // Nothing to do when the key is there and wanted, or neither.
    if (isWanted == keys.contains(block.Uid)) return;
    if (!isWanted) {
        keys[block.Uid]->Destroy();
        keys.erase(block.Uid);
    } else if (Ref<Node> key = MakeKey(block.KeyColor)) {
        PlaceKey(*(keys[block.Uid] = key), block.Uid);
    }
}

Ref<Node> BoardView::MakeKey(const Text& color) {
    Ref<Node> key = Look->Instantiate("Key", built);
    if (!key) return nullptr;
    key->SetName("Key_" + color);
    key->SetLocalScale(Look->ArtKeyScale * Look->PlateScale);
    Look->TintArt(*key, color);
    return key;
}

// It is hidden with its block, under a cover or in a tunnel.
void BoardView::PlaceKey(Node& key, int uid) const {
    const ShownBlock* shown = blocks.Find(uid);
    key.SetActive(shown && shown->visual->node->IsActive());
    if (!shown) return;
    Quat face = FlatFace();
    key.SetRotation(face);
    // The lift is upwards in the world; the right and up offsets are turned with the key's face.
    key.SetPosition(shown->visual->DisplayPosition() + WorldUp * Look->ArtKeyLift +
                    face * Vec3(Look->ArtKeyScreenRight, Look->ArtKeyScreenUp));
}

bool BoardView::KeyBlockMoving(int uid) const {
    const ShuffleMove* move = shuffleMoves.Find(uid);
    return IsAnimating(uid) || (move && IsShuffleMoving(move->Bay));
}

// A key waits until its block has come to rest, unless that rides the belt.
void BoardView::TickKeyFlights() {
    // Counting down keeps the remaining indices valid when an entry is removed.
    for (int i = keyWaiting.size() - 1; i >= 0; --i) {
        KeyFlight& flight = keyWaiting[i];
        // The delay counts from the last frame in which the block moved, whereas the guard counts
        // from the unlock. A block that keeps moving so loses its key after 3 s.
        if (KeyBlockMoving(flight.Block.Uid)) flight.Still = GameTime();
        bool hasWaited = GameTime() - flight.Still >= Look->KeyFlyDelay || GameTime() - flight.Since >= KeyWaitGuard;
        if (!hasWaited && !rt->OnBelt(flight.Block.Uid)) continue;
        LaunchKey(flight);
        keyWaiting.RemoveAt(i);
    }
}

void BoardView::LaunchKey(const KeyFlight& flight) {
    int uid = flight.Block.Uid;
    Ref<Node> key = keys.Get(uid);
    // The key leaves the map here, so SyncKeyOf can no longer destroy it in flight.
    keys.erase(uid);
    // A block that is shown but had no key yet gets one now, placed where its flight begins.
    if (!key && blocks.contains(uid)) PlaceKey(*(key = MakeKey(flight.Block.KeyColor)), uid);
    keyFlying.RemoveIf([](const FlyingKey& flying) { return !flying.key; });
    for (int i = 0; i < flight.Locks.size(); ++i) {
        float delay = Look->KeyFlyStagger * i;
        // Without a key the 0 frees the lock at once. Otherwise the time covers the flight plus a
        // spare second: by default the second lock is held for 0.08 + 0.45 + 0.15 + 1 = 1.68 s.
        // FlyKey ends the hold earlier, on arrival.
        lockHeld[flight.Locks[i]] = key ? GameTime() + delay + Look->KeyFlyTime + Look->KeyVanishTime + 1 : 0;
        if (!key) continue;
        // The first lock gets the key itself and each further one a copy.
        Ref<Node> flying = i == 0 ? key : key->Copy();
        flying->SetActive(true);
        keyFlying.push_back({flying, Start(FlyKey(flying, flight.Locks[i], delay))});
    }
}

// Key and id are taken by value because the routine goes on after its caller has returned.
Routine BoardView::FlyKey(Ref<Node> key, Text lockId, float delay) {
    Vec3 from = key->Position(), size = key->LocalScale();
    if (delay > 0) co_await Seconds(delay);
    for (float time = 0; time < Look->KeyFlyTime; time += FrameTime()) {
        float share = SmoothShare(time / Look->KeyFlyTime);
        // The landing point is asked for in each frame, so the key follows a lock that moves.
        key->SetPosition(Lerp(from, LockLandPoint(lockId, from), share) +
                         WorldUp * (4 * Look->KeyFlyArc * share * (1 - share)));
        co_await NextFrame();
    }
    for (float time = 0; time < Look->KeyVanishTime; time += FrameTime()) {
        key->SetPosition(LockLandPoint(lockId, from));
        key->SetLocalScale(size * (1 - time / Look->KeyVanishTime));
        co_await NextFrame();
    }
    key->Destroy();
    // Ending the hold lets the lock itself go, now that the key has vanished at it.
    lockHeld.erase(lockId);
}

Vec3 BoardView::LockLandPoint(TextView bayId, Vec3 fallback) const {
    const BayView* view = ViewOf(bayId);
    // Without a lock to aim at, the key rises and comes down where it started.
    if (!view || !view->Lock) return fallback;
    Ref<Node> body = view->Lock->FindDescendant("suo");
    return (body ? body : view->Lock)->Position() + WorldUp * Look->KeyLandLift;
}

}  // namespace sorting_puzzle
