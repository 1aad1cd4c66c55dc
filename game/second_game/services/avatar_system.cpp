/*
 * Keeps the avatar and frame that the player wears, the ones he has unlocked, and the red points
 * on those he has not looked at. Heads and frames are rows of one table, told apart by their type,
 * and share one space of ids, in which 0 stands for no choice. What he earns goes through Unlock,
 * which writes the save first, then reports it and last announces the red points. The lists, hints
 * and pictures are all worked out from the table and the save when asked.
 */
#include "game/second_game/services/avatar_system.h"

#include "engine/base/numbers.h"
#include "engine/ui/image.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/services/brenvik_bi.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_text.h"

namespace second_game {

static const Brenvik::Avatar* FindAvatar(int id) {
    const Config<Brenvik::Avatar>* table = BrenvikConfig::GameConfig().AvatarConfig();
    return table ? table->TryGetById(id) : nullptr;
}

static List<const Brenvik::Avatar*> AvatarsWhere(const auto& test) {
    const Config<Brenvik::Avatar>* table = BrenvikConfig::GameConfig().AvatarConfig();
    return table ? table->FindAll(test) : List<const Brenvik::Avatar*>();
}

// Takes a pointer to the member, so one function reads any whole-number setting, and a missing
// global row gives 0.
static int GlobalOrZero(int Brenvik::Global::* setting) {
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    return global ? global->*setting : 0;
}

// --- the choice ------------------------------------------------------------------------------------------------------

int AvatarSystem::AvatarId() {
    // The default is not written into the save, so a player who never chose follows the
    // configuration when it changes.
    int chosen = BrenvikEnv::Save().AvatarId;
    return chosen ? chosen : GlobalOrZero(&Brenvik::Global::DefaultAvatarIcon);
}

int AvatarSystem::FrameId() {
    int chosen = BrenvikEnv::Save().AvatarFrameId;
    return chosen ? chosen : GlobalOrZero(&Brenvik::Global::DefaultAvatarFrame);
}

void AvatarSystem::Save(int avatarId, int frameId) {
    // Both ids are written and reported at each call, even if just one of them changed.
    BrenvikEnv::Save().AvatarId = avatarId;
    BrenvikEnv::Save().AvatarFrameId = frameId;
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventUseHead, ToText(avatarId));
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventUseAvatarFrame, ToText(frameId));
}

// --- unlocking -------------------------------------------------------------------------------------------------------

int AvatarSystem::UnlockLevel() { return GlobalOrZero(&Brenvik::Global::AvatarUnlockLv); }
bool AvatarSystem::IsUnlock() { return BrenvikEnv::IsArriveLevel(UnlockLevel()); }
bool AvatarSystem::IsUnlockAvatar(int id) { return BrenvikEnv::Save().UnlockedAvatars.contains(id); }

bool AvatarSystem::IsLevelReached(const Brenvik::Avatar& cfg) {
    // The level is kept as text. One that cannot be read counts as not reached, rather than as
    // level 0.
    std::optional<int> level = ParseInt(cfg.UnlockParam);
    return level && BrenvikEnv::IsArriveLevel(*level);
}

void AvatarSystem::RefreshUnlocked() {
    // The rows are gathered into a list before the loop starts, so unlocking inside it does not
    // disturb the filter.
    for (const Brenvik::Avatar* row : AvatarsWhere([](const auto& any) { return !IsUnlockAvatar(any.Id); })) {
        // Default ones go straight into the save, past the report and the red-point notice that
        // Unlock makes.
        if (row->UnlockType == AvatarUnlockType::Default) BrenvikEnv::Save().UnlockAvatar(row->Id, true);
        if (row->UnlockType == AvatarUnlockType::Level && IsLevelReached(*row)) Unlock(row->Id);
    }
}

void AvatarSystem::Unlock(int id) {
    // When the save refuses the id, nothing is reported or announced.
    if (!BrenvikEnv::Save().UnlockAvatar(id, false)) return;
    // The row is needed only to choose the event. An id without one stays unlocked and is still
    // announced.
    if (const Brenvik::Avatar* row = FindAvatar(id)) {
        bool isHead = row->Type == AvatarType::Avatar;
        BrenvikBi::SendGameEvent(isHead ? BrenvikEvent::GameEventGetHead : BrenvikEvent::GameEventGetAvatarFrame,
                                 ToText(id));
    }
    BrenvikAvatar::NotifyRedPointChanged();
}

void AvatarSystem::UnlockWarOrder(int avatarId) {
    const Brenvik::Avatar* row = FindAvatar(avatarId);
    // An id whose row is unlocked in another way is ignored, so this cannot hand out a level
    // avatar early.
    if (avatarId > 0 && row && row->UnlockType == AvatarUnlockType::WarOrder) Unlock(avatarId);
}

bool AvatarSystem::CheckUnlock(int id) {
    const Brenvik::Avatar* row = FindAvatar(id);
    if (!row) return false;
    // Level ones are judged by the level itself and not by the save, so this is true as soon as
    // the level is reached, even before RefreshUnlocked has entered them.
    if (row->UnlockType == AvatarUnlockType::Level) return IsLevelReached(*row);
    return row->UnlockType == AvatarUnlockType::Default || IsUnlockAvatar(id);
}

static bool IsEventPrize(const Brenvik::Avatar& row) {
    return row.UnlockType == AvatarUnlockType::WarOrder || row.UnlockType == AvatarUnlockType::MergeBoard;
}

// Event prizes stay out of the lists until he owns them. The other kinds are listed while locked
// too.
bool AvatarSystem::IsVisible(const Brenvik::Avatar& cfg) { return !IsEventPrize(cfg) || IsUnlockAvatar(cfg.Id); }

List<const Brenvik::Avatar*> AvatarSystem::GetAllAvatarCfg(AvatarType type) {
    auto rows = AvatarsWhere([&](const auto& row) { return row.Type == type && IsVisible(row); });
    // False sorts before true, so unlocked rows come first: an unlocked one with Sort 5 stands
    // before a locked one with Sort 1. Equal rows keep the table's order.
    std::ranges::stable_sort(rows, {}, [](auto* row) { return std::pair(!IsUnlockAvatar(row->Id), row->Sort); });
    return rows;
}

bool AvatarSystem::CheckClick(int cfgId, Ref<Node> root) {
    const Brenvik::Avatar* row = FindAvatar(cfgId);
    // False tells the caller that there is no hint to show, either for lack of a row or because
    // the kind of unlocking has none.
    if (!row || (!IsEventPrize(*row) && row->UnlockType != AvatarUnlockType::Level)) return false;
    // Only a level row puts its parameter, the level, into the text.
    Text hint = BrenvikText::Format(row->Localization, IsEventPrize(*row) ? List<Text>() : List{row->UnlockParam});
    EventDispatcherExtension::Invoke(GameEvent::AvatarBubbleEvent{hint, root ? root->Position() : Vec3()});
    return true;
}

// --- red points ------------------------------------------------------------------------------------------------------

bool AvatarSystem::HasRedPoint(int id) { return IsUnlock() && BrenvikEnv::Save().UnlockedAvatars.Get(id, 1) == 0; }

bool AvatarSystem::HasRedPoint(AvatarType type) {
    // Uses the rule for a single id. There an id that is missing from the save reads as 1 and
    // gives no point; only a stored 0 does.
    return !AvatarsWhere([&](const auto& row) { return row.Type == type && HasRedPoint(row.Id); }).empty();
}

void AvatarSystem::MarkLookedOver(int id) {
    // Before the feature opens its points are hidden. Marking them now would lose them before he
    // could see them.
    if (!IsUnlock()) return;
    BrenvikEnv::Save().MarkAvatarLookedOver(id);
    BrenvikAvatar::NotifyRedPointChanged();
}

void AvatarSystem::MarkLookedOver(std::initializer_list<AvatarType> types) {
    if (!IsUnlock()) return;
    for (auto* row : AvatarsWhere([&](const auto& any) { return std::ranges::count(types, any.Type) > 0; }))
        BrenvikEnv::Save().MarkAvatarLookedOver(row->Id);
    // One notice after the loop serves all the rows.
    BrenvikAvatar::NotifyRedPointChanged();
}

// --- pictures --------------------------------------------------------------------------------------------------------

Ref<Sprite> AvatarSystem::GetStaticItemSprite(int itemId) {
    const Brenvik::Avatar* row = FindAvatar(itemId);
    return row ? ResTool::GetSprite(row->IconAtlas, row->Icon) : nullptr;
}

void AvatarSystem::FillHeadItem(Ref<Node> trans, int avatarId, int frameId) {
    if (!trans) return;
    // The effects are switched off one by one and their parent is left alone. Parts that a prefab
    // lacks are passed over.
    for (TextView path : {"Root/AvatarVfx", "Root/FrameVfx"})
        if (Ref<Node> effects = trans->Find(path))
            for (Ref<Node> effect : effects->Children()) effect->SetActive(false);
    if (Ref<Node> redTip = trans->Find("Root/RedTip")) redTip->SetActive(false);
    for (auto [path, id] : {std::pair("Root/HeadIcon", avatarId), std::pair("Root/Frame", frameId)}) {
        Ref<Node> picture = trans->Find(path);
        if (!picture) continue;
        // With an id of 0 the old sprite stays, but the next line hides it.
        if (id) picture->Get<Image>()->sprite = GetStaticItemSprite(id);
        picture->SetActive(id != 0);
    }
}

void AvatarSystem::FillHeadItemById(Ref<Node> trans, int itemId) {
    const Brenvik::Avatar* row = FindAvatar(itemId);
    bool isHead = row && row->Type == AvatarType::Avatar;
    // One id fills either the head or the frame, and the other gets 0 and is hidden. An unknown id
    // hides both.
    FillHeadItem(trans, isHead ? itemId : 0, row && !isHead ? itemId : 0);
}

// --- the name --------------------------------------------------------------------------------------------------------

BrenvikAvatar::RenameResult BrenvikAvatar::Rename(TextView name) {
    // Until a handler is set, each name is answered as invalid.
    return Instance().RenameHandler ? Instance().RenameHandler(name) : RenameResult::Invalid;
}

Text BrenvikAvatar::PlayerName() {
    Text name = Instance().GetPlayerNameHandler();
    return name.IsNone() ? "" : name;
}

}  // namespace second_game
