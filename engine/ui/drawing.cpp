/*
 * Draws renderers, solids and canvases onto the screen and into render targets. A step first
 * serves requests for single pictures, then stops unless something has changed since the last one;
 * otherwise it renders the cameras that have targets and draws the screen. There, sheets whose
 * pictures are still lacking are held back, and what a covering graphic hides is skipped. Work
 * that isn't finished reports a change, which is what brings the next step back here. The painter,
 * the cover and the stack of open masks are shared by these paths.
 */
#include "engine/ui/drawing.h"

#include <ranges>

#include "engine/base/error.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/draw/effect.h"
#include "engine/draw/glyph_atlas.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/render_target.h"
#include "engine/draw/screen.h"
#include "engine/scene/engine.h"
#include "engine/scene/layers.h"
#include "engine/solid/solid_painter.h"
#include "engine/solid/solids.h"
#include "engine/ui/canvases.h"
#include "engine/ui/control.h"
#include "engine/ui/surface.h"
#include "engine/world/renderer.h"

namespace engine {

// What is fainter can't be told from the background.
constexpr float LeastAlpha = 1.0f / 512;

constexpr double CalmSpeed = 0.3;  // screen heights a second; so slowly a phone's screen is crossed in six seconds
constexpr double LivelySeconds = 0.25;
constexpr int QuickPictures = 6;  // in a row; in fewer things only come, go, turn round or wave

constexpr int LongestWait = 120;  // pictures; what lacks then still comes, but at once
constexpr int LongestStill = 12;  // the same while the screen stands still

// The lowest place in layer 0 with order 0: solids lie under whatever has that layer and order at
// a finite distance, but above a lower order.
constexpr DrawingRank SolidsRank{0, 0, -INFINITY};

static Drawing* currentDrawing = nullptr;

namespace {

struct SeenRenderer {
    DrawingRank rank;
    Renderer* renderer;
};

// From the lowest to the topmost.
Scratch<SeenRenderer> RenderersSeenBy(const Camera& camera) {
    Scratch<SeenRenderer> seen;
    Frustum space = camera.SeenSpace();
    // Depth is measured along the camera's direction, not as the distance to its position, so
    // things side by side on a plane facing it rank alike.
    Plane lens = Plane::Through(camera.node->Position(), camera.node->Forward());
    for (Renderer* renderer : Renderer::All()) {
        if (!renderer->IsLive() || !(camera.layers >> renderer->node->Layer() & 1)) continue;
        // Shadows and glows reach beyond the bounds.
        Box bounds = renderer->Bounds();
        if (!space.Sees(Box::Around(bounds.Centre(), bounds.Size() * 2))) continue;
        float depth = lens.Distance(renderer->node->Position());
        seen.push_back({{SortingLayers().Index(*renderer->sortingLayer), renderer->order, -depth}, renderer});
    }
    std::sort(seen.begin(), seen.end(), [](const SeenRenderer& a, const SeenRenderer& b) {
        // The serial settles equal ranks, so that such renderers don't change places from one
        // picture to the next.
        return a.rank != b.rank ? a.rank < b.rank : a.renderer->Serial() < b.renderer->Serial();
    });
    return seen;
}

// Without a camera these are the overlays.
bool IsSeenBy(const CanvasSheet& sheet, const Camera* camera) {
    if (sheet.outermost->ShownBy().Get() != camera) return false;
    return !camera || camera->layers >> sheet.outermost->node->Layer() & 1;
}

}  // namespace

Drawing::Drawing() { currentDrawing = this; }

Drawing::~Drawing() { currentDrawing = nullptr; }

Drawing& Drawing::Current() {
    if (!currentDrawing) throw Error("no engine is running");
    return *currentDrawing;
}

void Drawing::ShowOn(Screen* newScreen) {
    screen = newScreen;
    if (screen && !painter) painter = std::make_unique<Painter>();
    if (!screen) lackingBelow = lackingAbove = 0;
    PictureChanged();
}

void Drawing::Step() {
    HandOverPictures();
    wasPutOff = isPutOff;
    if (!screen || isPutOff || shown == pictureChanges) return;
    for (Ref<Camera> camera : Camera::All())
        if (*camera->target) Render(*camera, **camera->target);
    // Noted after the targets, since BeginOn reports a change for each, and before the screen,
    // since a change reported while drawing that must lead to another picture.
    shown = pictureChanges;
    DrawScreen();
}

void Drawing::DrawScreen() {
    Scratch<Ref<Camera>> cameras = Camera::OnScreen();
    Vec2 size = Display::Current().Size();
    painter->Begin(*screen, {0, 0, size.x, size.y}, cameras.empty() ? Colour{0, 0, 0, 1} : *cameras[0]->background);
    const std::vector<CanvasSheet*>& sheets = Canvases::Current().Sheets();
    AwaitPictures(sheets);
    if (StandsStill(sheets)) return;
    // Must follow AwaitPictures, because a sheet that is held back isn't drawn and so can't cover
    // anything.
    cover = FindCover(cameras, sheets);
    // True for the first picture after a cover has gone. What lay beneath was prepared by
    // PrepareCovered meanwhile, so it is shown at once and not held back sheet by sheet.
    if (std::exchange(isCovered, cover != nullptr) && !cover)
        for (CanvasSheet* sheet : sheets) {
            sheet->canvas->isWhole = true;
            sheet->isAwaited = false;
        }
    bool wasAllAskedFor = PrepareCovered(cameras, sheets);
    for (Ref<Camera> camera : cameras) DrawSeenBy(camera.Get(), sheets);
    DrawSeenBy(nullptr, sheets);
    // The flag turns false on a blank screen, or once LongestStill pictures in a row have been
    // late.
    DrawnPicture latest = painter->End(!screen->IsBlank() && latePictures < LongestStill);
    DrawnPicture solids = SolidPainter::Current().EndPicture();
    latest.calls += solids.calls;
    latest.moved = std::max(latest.moved, solids.moved);
    latePictures = latest.isLate ? latePictures + 1 : 0;
    // A late picture is neither counted nor shown; the reported change makes the next step try
    // again.
    if (latest.isLate) return PictureChanged();
    // While PrepareCovered skips known things beneath a cover, their pictures go unasked for
    // though they will be needed again, hence the second argument.
    GiveUnseenPicturesBack(Engine::Current().wallClock.RealSeconds(), wasAllAskedFor);
    if (!latest.isNew) return;
    last = latest;
    ++pictures;
    double now = Engine::Current().clock.unscaledTime, passed = now - std::exchange(lastShownAt, now);
    // On a screen 1000 pixels high with 60 pictures a second, the limit is 0.3 * 1000 / 60 = 5
    // pixels from one picture to the next. One slower picture starts the count again.
    quickPictures = last.moved > CalmSpeed * size.y * passed ? quickPictures + 1 : 0;
    if (quickPictures >= QuickPictures) livelyUntil = now + LivelySeconds;
    screen->Show();
}

// What opens is seen once all its pictures are there: it comes whole, and nothing else waits for it.
void Drawing::AwaitPictures(const std::vector<CanvasSheet*>& sheets) {
    // DrawSheet skips everything before the cover, so one left over would keep pictures from being
    // asked for.
    cover = nullptr;
    bool areReady = true;
    for (const CanvasSheet* sheet : sheets) {
        if (sheet->canvas->isWhole || screen->IsBlank()) continue;
        painter->BeginForesight();
        DrawSheet(*sheet, sheet->outermost->ShownBy().Get(), true);
        // No early way out: the sheets after one that lacks something must ask for their pictures
        // too.
        areReady &= painter->EndForesight();
    }
    // After 120 pictures of waiting the sheets count as ready whatever they lack. Until then a
    // single unready sheet holds back the others that aren't whole yet.
    areReady |= lackingAbove == LongestWait;
    for (CanvasSheet* sheet : sheets) {
        sheet->canvas->isWhole |= areReady;
        sheet->isAwaited = !sheet->canvas->isWhole;
    }
    lackingAbove = areReady ? 0 : lackingAbove + 1;
    // Without this the next step would find nothing changed, and the waiting would not go on.
    if (lackingAbove > 0) PictureChanged();
}

// One window may make way for another. While that is awaited, what lies below both would flash up, so the last picture
// stays.
bool Drawing::StandsStill(const std::vector<CanvasSheet*>& sheets) {
    auto seen = std::ranges::count(sheets, false, &CanvasSheet::isAwaited);
    // If three sheets were seen and one closes while its successor is awaited, two are left and
    // the last picture stays, for 12 pictures at most. If a window opens and none closes, the
    // number doesn't fall and drawing goes on.
    if (lackingAbove == 0 || lackingAbove > LongestStill || seen >= seenSheets) {
        seenSheets = seen;
        return false;
    }
    // DrawScreen returns before the painter's End() in this case, so the pages and glyphs are
    // filled from here.
    FillPages();
    FillGlyphs();
    return true;
}

bool Drawing::IsAwaited(const Node& node) const {
    if (!screen) return false;
    // Only canvases with a sheet of their own are marked whole, so a canvas that is part of
    // another is judged by the one it belongs to.
    Ref<Canvas> canvas = CanvasOf(node);
    while (canvas && !canvas->ownOrder && !canvas->IsOutermost()) canvas = CanvasOf(*canvas->node->Parent());
    return canvas && !canvas->isWhole;
}

// What comes while something covers the screen is made ready for when that goes, together with what lies there already.
// Answers whether all was asked for, here or because nothing is covered.
bool Drawing::PrepareCovered(const std::vector<Ref<Camera>>& cameras, const std::vector<CanvasSheet*>& sheets) {
    // The highest serial and the number of solids tell whether something has come since the last
    // time, without comparing the things themselves.
    std::pair<uint64_t, size_t> present{0, Solid::All().size()};
    for (const Renderer* renderer : Renderer::All()) present.first = std::max(present.first, renderer->Serial());
    bool isKnown = cover && present == below, isReady = !cover || isKnown;
    if (!isReady) {
        // With a cover set, renderers, solids and the sheets' lower graphics would be skipped. It
        // is taken away for the rehearsal and put back afterwards for the real drawing.
        const Graphic* usual = std::exchange(cover, nullptr);
        painter->BeginForesight();
        for (const Ref<Camera>& camera : cameras) DrawSeenBy(camera.Get(), sheets);
        DrawSeenBy(nullptr, sheets);
        // What has just come may bring more with it in the next picture.
        if (painter->EndForesight()) below = present;
        cover = usual;
    }
    // Even a complete rehearsal counts as lacking once, so another picture follows. If that finds
    // the same things present, the wait is over; after 120 pictures it is given up and they count
    // as known.
    lackingBelow = isReady || lackingBelow == LongestWait ? 0 : lackingBelow + 1;
    if (lackingBelow > 0)
        PictureChanged();
    else
        below = present;
    return !isKnown;
}

bool Drawing::IsCalm() const { return lackingAbove == 0 && Engine::Current().clock.unscaledTime > livelyUntil; }

// The last thing that hides all that is drawn before it. Most that fill the screen are plain surfaces.
const Graphic* Drawing::FindCover(const std::vector<Ref<Camera>>& cameras, const std::vector<CanvasSheet*>& sheets) {
    // Searches from the top down, overlays first and then the last camera, so the first hit is the
    // topmost cover and the most is skipped.
    auto findOn = [&](const Camera* camera) -> const Graphic* {
        for (const CanvasSheet* sheet : std::views::reverse(sheets)) {
            if (!IsSeenBy(*sheet, camera) || sheet->isAwaited) continue;
            for (const CanvasItem& item : std::views::reverse(sheet->items))
                if (CoversScreen(item, camera)) return item.graphic;
        }
        return nullptr;
    };
    const Graphic* found = findOn(nullptr);
    for (const Ref<Camera>& camera : std::views::reverse(cameras))
        if (!found) found = findOn(camera.Get());
    return found;
}

bool Drawing::CoversScreen(const CanvasItem& item, const Camera* camera) {
    auto* surface = item.alpha >= 1 && item.mask < 0 ? dynamic_cast<const Surface*>(item.graphic) : nullptr;
    // A control could sink or shrink the surface and bare an edge, and a material may draw it
    // otherwise than its colours say.
    if (!surface || *surface->look != Surface::Look::Plain || surface->control || *surface->material) return false;
    Gradient face = surface->face->value_or(Gradient());
    bool isRound = surface->radius->value_or(Corners()) != Corners();
    if (isRound || std::min({surface->colour->a, face.top.a, face.bottom.a}) < 1) return false;
    // The painter is used as a calculator here: PlaceOn turns the place into pixels, and it is
    // read back without anything being drawn.
    PlaceOn(surface->node->ToWorld(), camera);
    Matrix place = painter->Placement();
    Rect area = surface->node->LocalRect();
    Vec2 low = place.Point({area.x, area.y}).XY(), high = place.Point({area.Right(), area.Top()}).XY();
    Vec2 size = Display::Current().Size();
    // Without a turn or slant two opposite corners are enough. On a screen of 1000 by 750, corners
    // at (-5, 0) and (1000, 760) cover it, while a left edge at 1 doesn't.
    return place.right.y == 0 && place.up.x == 0 && low.x <= 0 && low.y <= 0 && high.x >= size.x && high.y >= size.y;
}

bool Drawing::BeginOn(const RenderTarget& target, Colour background) {
    Texture picture = target.Picture();
    if (!painter || !GraphicsContext() || picture.IsNone()) return false;
    painter->Begin(picture, {0, 0, picture.Size().x, picture.Size().y}, background);
    // The target's picture may itself be shown somewhere, so new contents call for a new picture.
    // After true the caller has to end the painting.
    PictureChanged();
    return true;
}

void Drawing::Render(Camera& camera, RenderTarget& target) {
    if (!BeginOn(target, camera.background)) return;
    Ref<RenderTarget> usual = camera.target;
    // Canvases take their size from their camera's picture, so they are fitted while the camera
    // has this target, and once more after the old one is back.
    camera.target = &target;
    Canvases::Current().FitToScreen();
    DrawSeenBy(&camera, Canvases::Current().SheetsOf(&camera));
    painter->End();
    SolidPainter::Current().EndPicture();
    camera.target = usual;
    Canvases::Current().FitToScreen();
}

void Drawing::Copy(const Texture& picture, RenderTarget& target) {
    // A picture can't be read while it is being drawn into, so copying one onto itself does
    // nothing.
    if (picture == target.Picture() || !BeginOn(target, {0, 0, 0, 0})) return;
    painter->DrawSprite(picture, {0, 0, float(target.Width()), float(target.Height())});
    painter->End();
}

void Drawing::AfterNextPicture(Ref<Camera> camera, Function<void(const Texture&)> take) {
    wantedPictures.push_back({camera, std::move(take)});
}

void Drawing::HandOverPictures() {
    // The list is emptied before the loop, so a request made from within a callback waits for the
    // next step and doesn't disturb the iteration.
    for (const WantedPicture& wanted : std::exchange(wantedPictures, {})) {
        if (!wanted.camera) continue;
        Vec2 size = wanted.camera->PictureSize();
        RenderTarget target(int(size.x), int(size.y));
        Render(*wanted.camera, target);
        try {
            wanted.take(target.Picture());
        } catch (...) {
            LogCaught("a camera's picture");
        }
    }
}

// A canvas lies on top of a renderer of the same rank.
void Drawing::DrawSeenBy(const Camera* camera, const std::vector<CanvasSheet*>& sheets) {
    Scratch<SeenRenderer> renderers = camera ? RenderersSeenBy(*camera) : Scratch<SeenRenderer>();
    auto next = renderers.begin();
    bool areSolidsDue = camera != nullptr;
    auto drawSolidsUnder = [&](const DrawingRank& rank) {
        // Paints the solids at most once per camera, as soon as something of their rank or above
        // is due. Beneath a cover they are used up unpainted. The call after the loops serves a
        // camera with nothing above them.
        if (rank >= SolidsRank && std::exchange(areSolidsDue, false) && !cover)
            SolidPainter::Current().Paint(*camera, *painter);
    };
    auto drawNextRenderer = [&] {
        drawSolidsUnder(next->rank);
        DrawRenderer(*next++->renderer, *camera);
    };
    for (const CanvasSheet* sheet : sheets) {
        // Renderers and sheets are both sorted by rank, so they are merged in one pass; this
        // requires the sheets in the order that Canvases gives.
        if (!IsSeenBy(*sheet, camera) || sheet->isAwaited) continue;
        while (next != renderers.end() && next->rank <= sheet->rank) drawNextRenderer();
        drawSolidsUnder(sheet->rank);
        DrawSheet(*sheet, camera);
    }
    while (next != renderers.end()) drawNextRenderer();
    drawSolidsUnder(SolidsRank);
}

void Drawing::DrawRenderer(Renderer& renderer, const Camera& camera) {
    if (cover) return;
    PlaceOn(renderer.node->ToWorld(), &camera);
    painter->Tint({});
    // One renderer that throws is logged and the rest are still drawn. The effect is closed after
    // the handler, so it is closed either way.
    try {
        renderer.UseMaterial(*painter, 0);
        renderer.Draw(*painter);
    } catch (...) {
        LogCaught(renderer.Type().name);
    }
    painter->CloseEffect();
}

// Ahead of its time it is drawn as it will soon be: what still fades in or swells is there, in its size.
void Drawing::DrawSheet(const CanvasSheet& sheet, const Camera* camera, bool isAhead) {
    constexpr float MostGrowth = 1.3f;
    float unit = sheet.canvas->node->ToWorld().right.Length();
    for (const CanvasItem& item : sheet.items) {
        if (cover && item.graphic != cover) continue;
        // From the cover on, everything is drawn again, including later sheets and the renderers
        // between them.
        cover = nullptr;
        if (item.alpha < LeastAlpha && !isAhead) continue;
        const Node& node = *item.graphic->node;
        UseMask(item.mask, camera);
        Matrix place = item.graphic->control ? item.graphic->control->Posed(node.ToWorld()) : node.ToWorld();
        place.origin += item.shift;
        // A graphic at 0.8 of its canvas's scale is prepared for a growth of 1.25; one at 0.5
        // would need 2 and gets 1.3.
        if (isAhead) painter->ForeseeGrowth(Clamp(unit / place.right.Length(), 1.0f, MostGrowth));
        PlaceOn(place, camera);
        painter->Tint({1, 1, 1, item.alpha});
        const Material* material = item.graphic->material->Get();
        if (material) painter->UseEffect(EffectOf(material, {}, node.LocalRect()));
        try {
            item.graphic->Draw(*painter);
        } catch (...) {
            LogCaught(item.graphic->Type().name);
        }
        if (material) painter->CloseEffect();
    }
    // Closes what is still open, so that no mask cuts the next sheet or renderer.
    UseMask(-1, camera);
}

void Drawing::PlaceOn(Matrix place, const Camera* camera) {
    if (camera) {
        Quat turn = camera->node->Rotation().Inverse();
        place.right = turn * place.right;
        place.up = turn * place.up;
        place.origin = turn * (place.origin - camera->node->Position());
        float pixel = camera->PixelAt(place.origin.z);
        // Where a pixel measures 0.01 world units, a point 2 units beside the axis lands 200
        // pixels from the picture's middle. Where PixelAt gives nothing above 0 the thing shrinks
        // to a point, which avoids dividing by 0 or turning it over.
        float scale = pixel > 0 ? 1 / pixel : 0;
        place.right = place.right * scale;
        place.up = place.up * scale;
        place.origin = place.origin * scale + Vec3(camera->PictureSize() / 2);
    }
    painter->Place(place);
}

// Closes the masks that the next graphic doesn't lie in, and opens those that it does.
void Drawing::UseMask(int mask, const Camera* camera) {
    if (mask == (openMasks.empty() ? -1 : openMasks.back())) return;
    const std::vector<CanvasMask>& masks = Canvases::Current().Masks();
    Scratch<int> wanted;
    // Goes from the innermost mask outwards but inserts at the front, so the outermost comes
    // first, as in openMasks.
    for (int i = mask; i >= 0; i = masks[static_cast<size_t>(i)].outer) wanted.insert(wanted.begin(), i);
    size_t same = 0;
    while (same < std::min(wanted.size(), openMasks.size()) && wanted[same] == openMasks[same]) ++same;
    // With masks 0 and 1 open and 0 and 2 wanted, 1 is closed, 0 stays and 2 is opened inside it.
    // Clips are nested, so they close from the innermost outwards.
    for (; openMasks.size() > same; openMasks.pop_back()) painter->CloseClip();
    for (; openMasks.size() < wanted.size(); openMasks.push_back(wanted[openMasks.size()])) {
        const CanvasMask& opened = masks[static_cast<size_t>(wanted[openMasks.size()])];
        Matrix place = opened.mask->node->ToWorld();
        place.origin += opened.shift;
        PlaceOn(place, camera);
        painter->OpenClip(opened.mask->node->LocalRect(), *opened.mask->radius);
    }
}

}  // namespace engine
