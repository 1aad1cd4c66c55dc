// A scripted scene in the town, as a template writes it. Each step is a node at the place where it happens:
//
//     <node name="Path">
//       <DecorationStoryActionPath area="101"/>
//       <node name="NpcPath">
//         <node at="2 1"/>                                                     walks there
//         <node><DecorationStoryAction type="Idle" direction="Down" seconds="2"/></node>
//       </node>
//       <node name="CameraPath"><node at="2 1"><DecorationStoryCameraAction type="Move"/></node></node>
//     </node>
#pragma once

#include "engine/scene/node.h"
#include "game/deco/spare/decoration_walk_direction.h"

namespace deco {

ENUM(DecorationStoryActionType, Walk, Idle, PlayAnimation, Build, PlayBuildingAnimation, PlayBuildingPointAnimation,
     BuildAll, TalkBubble, ShowMaskLoading, PlayStory, PlayDirectionAnimation, RemoveNpc, PlayUnlockNewRestaurantEffect,
     Fly)
ENUM(DecorationStoryCameraActionType, Init, Move, Size, MoveAndSize)

struct StoryFigureStep {
    DecorationStoryActionType Type = DecorationStoryActionType::Walk;
    DecorationWalkDirection Direction = DecorationWalkDirection::Up;
    float Duration = 1;  // a walk takes as long as its way
    Vec3 Position{};
    int AreaId = 0, BuildingPointId = 0, BuildingId = 0;
    Text AnimationName = "", NpcName = "", StoryName = "", Content = "";
    bool IsLoop = true;
};

struct StoryCameraStep {
    DecorationStoryCameraActionType Type = DecorationStoryCameraActionType::Init;
    float Duration = 1;
    Vec3 Position{};
    float Size = 1;  // half the height that it sees
};

struct StoryPath {
    int AreaId = 100;
    bool IsLoop = false;
};

struct DecorationStoryData {
    StoryPath path{};
    List<StoryFigureStep> actionList{};
    List<StoryCameraStep> cameraActionList{};
};

class DecorationStoryAction : public Component {
    COMPONENT(DecorationStoryAction)
public:
    StoryFigureStep step;
    void Fields(FieldList& f) override;
};

class DecorationStoryCameraAction : public Component {
    COMPONENT(DecorationStoryCameraAction)
public:
    StoryCameraStep step;
    void Fields(FieldList& f) override;
};

class DecorationStoryActionPath : public Component {
    COMPONENT(DecorationStoryActionPath)
public:
    StoryPath path;
    void Fields(FieldList& f) override;
};

// On the parent of a story's figures.
class DecorationStoryComponent : public Component {
    COMPONENT(DecorationStoryComponent)
public:
    int AreaId = 100;
    // How the scene begins, for its author.
    List<Text> NpcNameList;
    List<Vec3> NpcLocalPositionList;
    List<bool> NpcActiveList;
    Vec2 CameraInitPosition;
    float CameraInitSize = 5;

    void BindContentRoot(Ref<Node> root) { contentRoot = root; }
    // The origin when the map or the anchor is missing.
    Vec3 FindAreaBaseAnchor();
    void Fields(FieldList& f) override;

private:
    Ref<Node> contentRoot;
};

// How each figure shows its joy.
class DecorationStoryCenter : public Component {
    COMPONENT(DecorationStoryCenter)
public:
    struct NpcHappyData {
        Text NpcName;
        List<Text> AnimationNameList{};
        List<float> DurationList{};
    };
    List<Text> NpcHappyDataList;  // "Mia#clap,1.5#jump,2"; a template puts ";" between them

    List<NpcHappyData> GetHappyDataList() const;
    void Fields(FieldList& f) override;
};

// Names that authored clips may call. They have no effect.
class DecorationStoryControlCenter : public Component {
    COMPONENT(DecorationStoryControlCenter)
public:
    static void PlayBuildingAnimation() {}
    static void PlayBuildingPointAnimation() {}
    static void PlayEffect() {}
};

// For fields: "a;b;c".
std::optional<List<Text>> ReadStoryTexts(TextView text);
std::optional<List<float>> ReadStoryNumbers(TextView text);

}  // namespace deco
