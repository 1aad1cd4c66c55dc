// One dressed figure with its record: the player's own, which is the saved one, or a preview. The RoleManager makes and
// owns it. It is shown by its own node and by copies of that, and lives as long as any of them.
#pragma once

#include "game/avatar/doll/doll_manager.h"
#include "game/save/meta/collection_records.h"

namespace avatar {

using DollManager::SlotList;

class Role : public Object {
public:
    // Without a record of its own it shows and changes the saved one.
    Role(Text key, Text json, std::unique_ptr<StorageRole> ownRecord);
    // Makes its node and dresses it; a record without parts gets the gender's normal suit. Then see `error`.
    void Init(Ref<Skeleton> skeleton);

    const Text roleId, dataJson;
    Text error;  // of the last dressing
    bool isMain = false, isDead = false;

    StorageRole& data() const;
    int gender() const { return data().Gender; }
    int refCount() const { return childs.size(); }
    uint32_t modelId() const { return skinHold; }

    // --- Who shows it (role.cpp) ---

    void IncRef(Ref<Node> shower);
    void DecRef(Ref<Node> shower);
    // Gives back that node's reference, or else its own node's. True when it has ended, by force or for want of any.
    bool Destroy(bool force, Ref<Node> shower = nullptr);
    // A further node that looks as it does now.
    Ref<Node> Clone(bool forceActive);

    Ref<Figure> GetGraphic() const { return graphic; }
    Ref<Node> gameObject() const { return graphic ? graphic->node : nullptr; }
    Ref<Node> GetPartent() const { return graphic ? graphic->node->Parent() : nullptr; }
    // At scale 1, and unless it keeps its place at the parent's origin.
    void SetParent(Ref<Node> parent, bool keepWorldPosition);
    Texture mainTexture() const;
    bool freeze() const { return graphic && graphic->stateSpeed == 0; }
    void SetFreeze(bool isFrozen);
    // After one that doesn't loop it rests again. False for an unknown name.
    bool SetAnimation(int track, TextView animationName, bool loop);
    const Skeleton::Animation* FindAnimation(TextView animationName) const;

    // --- What it shows, which may be other parts than those of its record (role_look.cpp) ---

    void UpdateDoll(const PartsMap& parts);
    // Quicker, where the slots tell all in which `parts` differs from what it shows.
    void UpdatePart(const SlotList& slots, const PartsMap& parts);
    void UpdatePartImpl(int partId);
    void Eliminate(const SlotList& slots);
    // Without parts, those of its record. A record without colours gets the gender's.
    void UpdateDollColor(const PartsMap* parts = nullptr);
    void UpdateCellColor(int type, int colourId, const PartsMap* parts = nullptr);
    // Also writes it down.
    void SetColor(int type, int colourId, const PartsMap* parts = nullptr);
    void ResetDollColor();
    static Colour GetColourById(int gender, int colourId);

    // These add to the list the cells that it lacks: to show one part in the place of another, or to show or hide one.
    static void GenEliminateInfo(int showId, int hideId, SlotList& slots);
    static void GenPartEliminateInfo(int partId, SlotList& slots, bool hide);

    // --- Its record (role_record.cpp) ---

    PartsMap GetPartsData() const;
    int GetPartByType(int type) const { return data().Parts.Get(type); }
    // What is worn is owned. A negative id takes the type off.
    void SetPart(int type, int partId, bool updateDisplay = false);
    void SetPartsData(const PartsMap& parts);
    // Answers what it took off, or 0.
    int DemountPart(int type);
    void ClearPartsData() { data().Parts.Clear(); }

    const SavedMap<int, StorageDollPart>& GetOwnedAllParts() const { return data().OwnedParts; }
    const StorageDollPart* GetOwnedPartsFromType(int type) const { return data().OwnedParts.Find(type); }
    void SetOwnedPart(int type, int partId);
    void ClearOwnedParts() { data().OwnedParts.Clear(); }

    const SavedList<int>& GetOwnedSuits() const { return data().OwnedSuit; }
    void SetOwnedSuit(int suitId);
    void ClearOwnedSuit() { data().OwnedSuit.Clear(); }
    int GetUsedSuit() const { return data().UseShopSuit; }
    void SetUsedSuit(int suitId);
    // Also takes off what doesn't go with it, and puts on what is missing then.
    PartsMap WithPartPutOn(PartsMap worn, int type, int partId) const;
    // On the role's own face the gender's normal clothes, with these put on in their order.
    PartsMap GenSuitParts(const PartsMap& suitParts) const;

    const SavedMap<int, int>& GetColorsData() const { return data().Colors; }
    int GetColorIdByType(int type) const { return data().Colors.Get(type); }
    void SetColorsData(int type, int colourId) { data().Colors.Set(type, colourId); }

    // All of it, or only how it looks.
    Text CloneRoleJsonData() const;
    Text CloneDollJsonData() const;
    std::unique_ptr<StorageRole> CloneRoleData() const;
    std::unique_ptr<StorageRole> CloneDollData() const;
    // Its look and all that it owns; who it is stays as it is there.
    void CopyWardrobeTo(StorageRole& record) const;

private:
    void WearDefaultSuit();
    bool CanBeDressed() const { return graphic && *graphic->skeleton; }
    void TakeSkinHold(uint32_t newModelId);
    void CopyLookTo(StorageRole& record) const;

    std::unique_ptr<StorageRole> ownRecord;
    Ref<Figure> graphic;       // of its own node, or of the copy that has outlived it
    List<Ref<Figure>> childs;  // all that show it
    DollSkin useSkin;
    uint32_t skinHold = 0;
};

// On every node that shows a role: holds one reference to it.
class RoleLink : public Component {
    COMPONENT(RoleLink)
public:
    void SetOwner(Ref<Role> role);
    void Destroyed() override;

private:
    Ref<Role> owner;
};

}  // namespace avatar
