/*
 * Keeps one role and the figures that show it. A figure made by NewRoleFigure carries a RoleLink,
 * which lists it in childs and takes it out when its node is destroyed; the role dies with the
 * last of them, or earlier by force. Parent, texture and animation act on graphic, which moves to
 * another figure if its own goes. Init must run before the role can be shown.
 */
#include "game/avatar/role/role.h"

#include "engine/motion/figure_drawing.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/avatar/role/role_manager.h"
#include "game/core/debug_util.h"

namespace avatar {

constexpr const char* RestingAnimation = "idle";

// The Figure must be on the node before SetOwner, because IncRef searches for it and only logs an
// error if there is none.
static Ref<Figure> NewRoleFigure(Role& role, Ref<Node> parent) {
    Ref<Node> node = Node::Create("Role_" + role.roleId, parent);
    Ref<Figure> figure = node->Add<Figure>();
    node->Add<FigureGraphic>();
    node->Add<RoleLink>()->SetOwner(&role);
    return figure;
}

Role::Role(Text key, Text json, std::unique_ptr<StorageRole> ownRecord)
    : roleId(std::move(key)), dataJson(std::move(json)), ownRecord(std::move(ownRecord)) {}

void Role::Init(Ref<Skeleton> skeleton) {
    graphic = NewRoleFigure(*this, RoleManager::Instance().Backstage());
    graphic->skeleton = skeleton;
    SetAnimation(0, RestingAnimation, true);
    if ((*data().Skin).IsEmpty()) data().Skin = DollConfigManager::defaultSkin;
    if (data().Parts.empty()) WearDefaultSuit();
    UpdateDoll(GetPartsData());
}

// --- who shows it ----------------------------------------------------------------------------------------------------

void RoleLink::SetOwner(Ref<Role> role) {
    // Only a link without an owner counts its node, so setting one again doesn't list the figure
    // twice.
    if (!std::exchange(owner, role)) role->IncRef(node);
}

void RoleLink::Destroyed() {
    if (owner) owner->Destroy(false, node);
}

void Role::IncRef(Ref<Node> shower) {
    if (Ref<Figure> figure = shower ? shower->GetBelow<Figure>(true) : nullptr) return childs.push_back(figure);
    DebugUtil::LogError("IncRef fail {0}:, id:{1}", shower ? "graphic" : "go", roleId);
}

void Role::DecRef(Ref<Node> shower) {
    // A node that is being destroyed may have lost its figure already.
    childs.RemoveIf([&](Ref<Figure> figure) { return !figure || figure->node == shower.Get(); });
    // With A and B listed and graphic on A, the end of A makes B the graphic.
    if (!childs.empty() && !childs.Contains(graphic)) graphic = childs.front();
}

bool Role::Destroy(bool force, Ref<Node> shower) {
    if (isDead) return false;
    // Read before DecRef, which may turn graphic to another figure.
    Ref<Node> own = gameObject();
    DecRef(shower ? shower : own);
    if (!shower && own) own->Destroy();
    if (!childs.empty() && !force) return false;

    // Set before the figures go, so that a call that comes back through RoleLink ends at the first
    // test.
    isDead = true;
    TakeSkinHold(0);
    for (Ref<Figure> figure : std::exchange(childs, {})) figure->Destroy();
    graphic = nullptr;
    // That is its end: nothing may follow.
    if (RoleManager* roles = RoleManager::Existing()) roles->Forget(*this);
    return true;
}

void Role::TakeSkinHold(uint32_t newModelId) {
    // Only the old hold is given back here; the new id is merely remembered for the next call.
    if (DollCache* cache = DollCache::Existing()) cache->RemoveSkin(skinHold);
    skinHold = newModelId;
}

Ref<Node> Role::Clone(bool forceActive) {
    if (!graphic) {
        DebugUtil::LogError("clone source null:{0}", roleId);
        return nullptr;
    }
    // The copy shares this role: its link counts it, so the role lives on while the copy does,
    // unless forced.
    Ref<Figure> copy = NewRoleFigure(*this, GetPartent());
    copy->CopyLook(*graphic);
    copy->Play(RestingAnimation, true);
    copy->node->SetActive(forceActive || graphic->node->IsActive());
    return copy->node;
}

// --- on a screen -----------------------------------------------------------------------------------------------------

void Role::SetParent(Ref<Node> parent, bool keepWorldPosition) {
    Node& node = *gameObject();
    node.SetParent(parent ? parent : RoleManager::Instance().Backstage(),
                   keepWorldPosition ? Keep::World : Keep::Nothing);
    // Even when the world position is kept, the scale is set back to 1.
    node.SetLocalScale(1);
    if (!keepWorldPosition) node.SetLocalPosition({});
}

Texture Role::mainTexture() const {
    return graphic && graphic->Worn() ? DollUtility::MainTexture(*graphic->Worn()) : Texture();
}

void Role::SetFreeze(bool isFrozen) {
    if (graphic) graphic->stateSpeed = isFrozen ? 0 : 1;
}

bool Role::SetAnimation(int track, TextView animationName, bool loop) {
    if (!graphic || !graphic->Play(animationName, loop, track)) return false;
    // A single run, such as a change of clothes, falls back to idle; a loop needs nothing queued.
    if (!loop) graphic->Queue(RestingAnimation, true, track);
    return true;
}

const Skeleton::Animation* Role::FindAnimation(TextView animationName) const {
    return CanBeDressed() ? (*graphic->skeleton)->FindAnimation(animationName) : nullptr;
}

}  // namespace avatar
