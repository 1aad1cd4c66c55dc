// What the merge game's templates can put on a picture, a figure or a text.
#pragma once

#include "engine/assets/template.h"
#include "engine/ui/label.h"
#include "game/core/singletons.h"

namespace merge {

// Beside a graphic, pales it. The values show with the next of the three calls.
class FixedColor : public Component {
    COMPONENT(FixedColor)
public:
    float Saturation = 1, Brightness = 1, Contrast = 1;

    void SetWeblockSaturation();
    // Leaves the opacity as it is.
    void SetLockBoxSaturation();
    void RecoverNormal();

    void Destroyed() override;

private:
    void Apply();

    float alpha = 1;
    Ref<Material> material;
};

// Beside a Figure and its graphic, gives them what they show by path, and lets go of that at its end.
class ResSkeletonView : public Component {
    COMPONENT(ResSkeletonView)
public:
    Text dataPath, matPath;
    bool immediate = true;  // else it waits for StartExecute

    void StartExecute();

    void Fields(FieldList& f) override;
    void Created() override;
    void Destroyed() override;
};

// Films are templates with a state "film", as the intro is.
class PreLoadVideoManager : public Singleton<PreLoadVideoManager> {
public:
    // From the folder "Video".
    void PreLoadVideo(TextView name);
    // None where there is none.
    Ref<Template> LoadVideo(TextView path) const;

private:
    Map<Text, Ref<Template>> videoClips;
};

// Plays a film in its first child, which stays out of sight for the first second.
class LoadVideoClip : public Component {
    COMPONENT(LoadVideoClip)
public:
    Text videoClipPath{""};

    void PlayVideo();
    void SetRawImageActive(bool active);

    void Fields(FieldList& f) override { f("videoClipPath", videoClipPath); }
    void Created() override { PlayVideo(); }
    void FirstFrame() override;

private:
    Ref<Node> Picture() const { return node->ChildCount() > 0 ? node->Children()[0] : nullptr; }

    Ref<Node> film;
};

// Its letters stand on a circle around the pivot, and go round with the clock from `srcAngle` left of the top.
class CircleText : public Label {
    COMPONENT(CircleText)
public:
    Shown<float> radius{50}, srcAngle{90}, totalDegree{180};

    // Of each letter, in degrees against the clock. A blank takes no step, but makes all steps smaller.
    List<float> LetterAngles() const;

    void Fields(FieldList& f) override;
    void Draw(Painter& painter) override;

private:
    bool IsBlank(const PlacedGlyph& glyph) const;
};

// Named styles, as a designer writes them down.
struct TextStyleParam {
    bool IsLock = false;
    Text Name, MaterialSuffix;
    float CharacterSpacing = 0, WordSpacing = 0, LineSpacing = 0, ParagraphSpacing = 0;
    Ref<engine::FontAsset> FontAsset;
    Ref<FontMaterial> Material;
};
using TextStyleSettings = List<TextStyleParam>;

}  // namespace merge
