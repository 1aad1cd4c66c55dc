/*
 * Finds templates by a part of their name and shows them one at a time, round and round. Open
 * lists the pages, builds a canvas for the paper and a higher one for the arrows, and shows the
 * first page. From then on the arrows and the Left and Right keys all go through Show, which
 * destroys the old page before it creates the next. A page hangs below the paper, unless its
 * template holds a camera.
 */
#include "game/launch/gallery.h"

#include "engine/assets/template.h"
#include "engine/base/error.h"
#include "engine/draw/kit.h"
#include "engine/draw/painter.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace launch {

using namespace engine;

namespace {

constexpr TextView PageFolder = "gallery/", PageExtension = ".xml";
constexpr Colour PaperTop = Rgb(0xFFE8BE), PaperBottom = Rgb(0xFAD092);
constexpr Colour ArrowDisc = Rgb(0x5A2D1B, 0.55f), ArrowMark = Rgb(0xFFFFFF);
constexpr Vec2 ArrowTouchArea{48, 88};
constexpr float ArrowRadius = 17;
constexpr int ArrowOrder = 1'000'000;  // above whatever a page brings

class GalleryPaper : public Graphic {
    COMPONENT(GalleryPaper)
public:
    void Draw(Painter& painter) override { painter.DrawSurface(node->LocalRect(), {.face = {PaperTop, PaperBottom}}); }
};

// Here step only decides which way the mark points; what a click does lies in turn, which has to
// be set before the first one.
class GalleryArrow : public Graphic, public ClickHandler {
    COMPONENT(GalleryArrow)
public:
    int step = 1;
    Function<void()> turn;

    void OnClick(const PointerEvent&) override { turn(); }
    void Draw(Painter& painter) override {
        Vec2 centre = node->LocalRect().Centre();
        // With step 1 the tip lies 4 to the right of the centre and both ends 2 to the left; -1
        // mirrors that.
        float tip = 4.0f * step;
        painter.DrawEllipse(centre, {ArrowRadius, ArrowRadius}, ArrowDisc);
        painter.DrawCurve({centre + Vec2{-tip / 2, 7}, centre + Vec2{tip, 0}, centre + Vec2{-tip / 2, -7}}, 4,
                          ArrowMark);
    }
};

Ref<Canvas> AddScreenCanvas(TextView name, Ref<Node> parent) {
    Ref<Canvas> canvas = Node::Create(name, parent)->Add<Canvas>();
    canvas->takesTouches = canvas->fillsScreen = true;
    canvas->FitToScreen();
    return canvas;
}

// Templates in folders below are parts of pages.
std::vector<Text> PagesNamed(TextView wanted) {
    // "prefabs/ui/mail/shop" splits into the folder "prefabs/ui/mail/" and the name part "shop".
    // Without a slash the search is in PageFolder. A slash at the end leaves an empty name part,
    // which every page contains.
    size_t slash = wanted.rfind('/');
    TextView folder = slash == TextView::npos ? PageFolder : wanted.substr(0, slash + 1);
    TextView namePart = slash == TextView::npos ? wanted : wanted.substr(slash + 1);
    std::vector<Text> pages;
    for (const Text& file : Assets::Current().ListFiles(folder)) {
        TextView name = file.View().substr(folder.size());
        if (!name.ends_with(PageExtension) || name.find('/') != TextView::npos) continue;
        name.remove_suffix(PageExtension.size());
        if (name.find(namePart) != TextView::npos) pages.push_back(Text(folder) + name);
    }
    return pages;
}

Text NoSuchPage(TextView namePart) {
    Text known;
    // An empty name part lists all pages of PageFolder, even if another folder was asked for.
    for (const Text& page : PagesNamed("")) known = known + " " + page.View().substr(PageFolder.size());
    if (known.IsEmpty()) return "The gallery has no pages: content/gallery is empty";
    return "The gallery has no page \"" + Text(namePart) + "\". It has:" + known;
}

}  // namespace

Ref<Gallery> Gallery::Open(TextView namePart) {
    std::vector<Text> pages = PagesNamed(AssetPath(namePart));
    // Thrown before the first node is made, so a failed Open leaves nothing in the scene.
    if (pages.empty()) throw Error(NoSuchPage(namePart));
    Ref<Gallery> gallery = Node::Create("Gallery")->Add<Gallery>();
    gallery->pages = std::move(pages);
    gallery->paper = AddScreenCanvas("Paper", gallery->node)->node;
    gallery->paper->Add<GalleryPaper>();

    Ref<Canvas> front = AddScreenCanvas("Arrows", gallery->node);
    front->order = ArrowOrder;
    gallery->arrows = front->node;
    gallery->AddArrow("Previous", -1);
    gallery->AddArrow("Next", 1);
    if (gallery->pages.size() == 1) gallery->HideArrows();
    gallery->Show(0);
    return gallery;
}

void Gallery::AddArrow(TextView name, int step) {
    Ref<Node> place = Node::Create(name, arrows);
    // One point serves as anchor and as pivot: {0, 0.5} lays the area's left edge on the left edge
    // of the screen at half height, {1, 0.5} its right edge on the right.
    Vec2 edge{step < 0 ? 0.0f : 1.0f, 0.5f};
    place->SetAnchors(edge, edge);
    place->SetPivot(edge);
    place->SetSize(ArrowTouchArea);
    Ref<GalleryArrow> arrow = place->Add<GalleryArrow>();
    arrow->step = step;
    // shown is read at the click, not now, so the step counts from the page that is up by then.
    arrow->turn = [this, step] { Show(shown + step); };
}

void Gallery::Show(int number) {
    int count = static_cast<int>(pages.size());
    // The remainder keeps its sign in C++: with 5 pages, -1 gives -1, then 4, the last page; 5
    // gives 0. Open never leaves pages empty, so count isn't 0.
    shown = (number % count + count) % count;
    if (page) page->DestroyNow();
    Ref<Template> design = Assets::Current().Load<Template>(pages[shown]);
    // Asked of the template before anything is created, because the answer decides the parent. A
    // template that didn't load leaves the bare paper.
    bool hasCamera = design && design->root->GetBelow<Camera>(true);
    paper->SetActive(!hasCamera);
    if (design) page = design->Create(hasCamera ? nullptr : paper);
}

void Gallery::Frame() {
    if (Input::Current().WentDown("Left")) Show(shown - 1);
    if (Input::Current().WentDown("Right")) Show(shown + 1);
}

}  // namespace launch
