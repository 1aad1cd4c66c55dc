// The player's head, the frame around it and his name: which there are, which he has, and which are new to him.
#pragma once

#include "engine/scene/callbacks.h"
#include "engine/scene/node.h"
#include "game/core/singletons.h"
#include "game/second_game/config/game_rows.h"

namespace second_game {

class AvatarSystem : public Singleton<AvatarSystem> {
public:
    bool IsGuidance = false;  // the guidance's second step has been done

    // The chosen ones, or else the table's.
    static int AvatarId();
    static int FrameId();
    // The caller announces it: BrenvikAvatar::NotifyAvatarChanged.
    static void Save(int avatarId, int frameId);

    // Whether he may choose at all.
    static bool IsUnlock();
    static int UnlockLevel();

    // Those that are free, or due at his level.
    static void RefreshUnlocked();
    // With a red point.
    static void Unlock(int id);
    static void UnlockWarOrder(int avatarId);
    static bool IsUnlockAvatar(int id);
    // Also one that is his by right, and has not been noted yet.
    static bool CheckUnlock(int id);
    static bool IsLevelReached(const Brenvik::Avatar& cfg);
    static bool IsVisible(const Brenvik::Avatar& cfg);
    // What he has first.
    static List<const Brenvik::Avatar*> GetAllAvatarCfg(AvatarType type);
    // Says what a locked one waits for, by an AvatarBubbleEvent; false when there is nothing to say.
    static bool CheckClick(int cfgId, Ref<Node> root);

    static bool HasRedPoint() { return HasRedPoint(AvatarType::Avatar) || HasRedPoint(AvatarType::Frame); }
    static bool HasRedPoint(AvatarType type);
    static bool HasRedPoint(int id);
    static void MarkLookedOver(int id);
    static void MarkLookedOver(std::initializer_list<AvatarType> types);

    // These fill a <seaside.head>; 0 hides the head or the frame.
    static Ref<Sprite> GetStaticItemSprite(int itemId);
    static void FillHeadItem(Ref<Node> trans, int avatarId, int frameId);
    static void FillPlayerHeadItem(Ref<Node> trans) { FillHeadItem(trans, AvatarId(), FrameId()); }
    static void FillHeadItemById(Ref<Node> trans, int itemId);
};

class BrenvikAvatar : public Singleton<BrenvikAvatar> {
public:
    enum class RenameResult { Ok, BadLength, Invalid };

    Callbacks<> OnAvatarChanged, OnRedPointChanged;
    static void NotifyAvatarChanged() { Instance().OnAvatarChanged(); }
    static void NotifyRedPointChanged() { Instance().OnRedPointChanged(); }

    // The name is the host's, which fills these.
    Function<RenameResult(TextView name)> RenameHandler;
    Function<Text()> GetPlayerNameHandler;
    static RenameResult Rename(TextView name);
    static Text PlayerName();
};

}  // namespace second_game
