/*
 * Holds separate helpers for pictures, figures and labels: a material that pales a graphic, a
 * skeleton and material loaded by path, films played from templates, and letters drawn around a
 * circle. Only the films work together: LoadVideoClip asks PreLoadVideoManager, which hands out a
 * clip it has kept or else loads one.
 */
#include "game/merge/spare/picture_widgets.h"

#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/motion/tween.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"

namespace merge {

constexpr float LockedSaturation = 0.6f, LockedBrightness = 0.85f, NettedOpacity = 0.7f;
constexpr float UnseenFilmSeconds = 1, OutOfSight = 10000;

// --- paling ----------------------------------------------------------------------------------------------------------

void FixedColor::SetWeblockSaturation() {
    // Set before the call below, which applies all four values. The opacity then lasts until
    // RecoverNormal.
    alpha = NettedOpacity;
    SetLockBoxSaturation();
}

void FixedColor::SetLockBoxSaturation() {
    Saturation = LockedSaturation;
    Brightness = LockedBrightness;
    Apply();
}

void FixedColor::RecoverNormal() {
    Saturation = Brightness = Contrast = alpha = 1;
    Apply();
}

void FixedColor::Apply() {
    Ref<Graphic> graphic = node->Get<Graphic>();
    if (!graphic) return;
    // Made at the first call and put on the graphic just then; later calls only change its values.
    if (!material) graphic->material = material = MakeMaterial("Color/FixColor");
    material->SetFloat("_Saturation", Saturation);
    material->SetFloat("_Brightness", Brightness);
    material->SetFloat("_Contrast", Contrast);
    material->SetFloat("_Alpha", alpha);
}

void FixedColor::Destroyed() {
    // Takes away its own material alone, so one that something else has put there since stays.
    if (Ref<Graphic> graphic = node->Get<Graphic>(); graphic && *graphic->material == material)
        graphic->material = nullptr;
}

// --- figures ---------------------------------------------------------------------------------------------------------

void ResSkeletonView::Fields(FieldList& f) {
    f("dataPath", dataPath);
    f("matPath", matPath);
    f("immediate", immediate);
}

void ResSkeletonView::Created() {
    if (dataPath.IsEmpty()) return DebugUtil::LogError("The ResSkeletonView of {0} has no data path", node->Name());
    if (immediate) StartExecute();
}

void ResSkeletonView::StartExecute() {
    ResourcesManager& resources = ResourcesManager::Instance();
    node->Get<Figure>()->skeleton = resources.LoadResource<Skeleton>(dataPath);
    // Without a path the graphic keeps the material it has.
    if (!matPath.IsEmpty()) node->Get<Graphic>()->material = resources.LoadResource<Material>(matPath);
}

void ResSkeletonView::Destroyed() {
    for (const Text& path : {dataPath, matPath})
        if (!path.IsEmpty()) ResourcesManager::Instance().ReleaseRes(path);
}

// --- films -----------------------------------------------------------------------------------------------------------

void PreLoadVideoManager::PreLoadVideo(TextView name) {
    Text path = Format("Video/{0}", name);
    // The key is the whole path, so "intro" is kept as "Video/intro", and a player finds it only
    // if its videoClipPath includes the folder. A clip that wasn't found leaves no entry, so the
    // next call tries again.
    if (Ref<Template> clip = LoadVideo(path)) videoClips[path] = clip;
}

Ref<Template> PreLoadVideoManager::LoadVideo(TextView path) const {
    Ref<Template> kept = videoClips.Get(path);
    // A clip loaded here is not entered in the map; PreLoadVideo does that.
    return kept ? kept : ResourcesManager::Instance().LoadResource<Template>(path, false, false);
}

void LoadVideoClip::PlayVideo() {
    Ref<Template> clip = PreLoadVideoManager::Instance().LoadVideo(videoClipPath);
    // Checked before the old film goes, so a missing clip leaves that one in place.
    if (!clip || !Picture()) return;
    if (film) film->Destroy();
    film = clip->Create(Picture());
    film->Get<Animator>()->Play("film");
}

void LoadVideoClip::SetRawImageActive(bool active) {
    if (Picture()) Picture()->SetActive(active);
}

void LoadVideoClip::FirstFrame() {
    Ref<Node> picture = Picture();
    if (!picture) return;
    // The place is captured here, before the line below moves the picture away, so the order of
    // the two matters. When the second is over the picture is also switched on, even if
    // SetRawImageActive hid it meanwhile.
    CallAfter(picture, UnseenFilmSeconds, [picture, place = picture->LocalPosition()] {
        picture->SetActive(true);
        picture->SetLocalPosition(place);
    });
    picture->SetLocalPosition({OutOfSight, OutOfSight});
}

// --- text on a circle ------------------------------------------------------------------------------------------------

void CircleText::Fields(FieldList& f) {
    Label::Fields(f);
    f("radius", radius);
    f("srcAngle", srcAngle);
    f("totalDegree", totalDegree);
}

bool CircleText::IsBlank(const PlacedGlyph& glyph) const { return text->View()[glyph.source] == ' '; }

List<float> CircleText::LetterAngles() const {
    const std::vector<PlacedGlyph>& glyphs = ShownSetting().block.glyphs;
    int letters = int(std::ranges::count_if(glyphs, [this](const PlacedGlyph& glyph) { return !IsBlank(glyph); }));
    // Letters are counted among the glyphs, blanks in the text. "AB C" over 180 degrees has 3
    // letters and 1 blank, so the step is 45, and from 90 the angles are 90, 45 and 0. Without
    // letters the step goes unused.
    float step = totalDegree / float(letters + std::ranges::count(text->View(), ' '));
    List<float> angles;
    for (int letter = 0; letter < letters; ++letter) angles.push_back(srcAngle - float(letter) * step);
    return angles;
}

void CircleText::Draw(Painter& painter) {
    if (text->IsEmpty()) return;
    const TextBlock& block = ShownSetting().block;
    const Matrix own = painter.Placement();
    const List<float> angles = LetterAngles();
    int letter = 0;
    // A copy, so that clearing its place below leaves the label's own setting as it was.
    for (PlacedGlyph glyph : block.glyphs) {
        if (IsBlank(glyph)) continue;
        glyph.at = {};
        TextBlock single{{glyph}, {{0, 1, 0, glyph.advance, 0}}, glyph.advance, block.capitals, block.capitals};
        // Turned from the label's own placement, not from the last letter's, or the angles would
        // add up. The counter moves on for letters alone, to match LetterAngles, which skips
        // blanks too.
        painter.Place(own * Matrix::Place({}, Quat::AngleAxis(angles[letter++], {0, 0, 1}), {1, 1, 1}));
        // Half the advance to the left centres the letter on its spoke. Half the height of the
        // capitals comes off the radius: 50 with capitals of 10 gives 45.
        painter.DrawText(*font ? *(*font)->font : KitFont(), single, {-glyph.advance / 2, radius - block.capitals / 2},
                         ShownLook());
    }
    // Whatever the painter draws next must not inherit the last letter's turn.
    painter.Place(own);
}

}  // namespace merge
