/*
 * Draws small scenes and compares single pixels of the result. At gives a pixel as three digits
 * from 0 to 9 for red, green and blue, so "900" is full red, and joined strings check several
 * pixels at once. The fixture sets up a camera, AddPatch puts something coloured in its view, and
 * a tick has to pass before a change shows on the screen. Render and Copy, in contrast, fill a
 * render target at once.
 */
#include "engine/draw/render_target.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/world/mesh_renderer.h"
#include "engine/world/sprite_renderer.h"
#include "engine/world/tile_map.h"
#include "tests/support/small_screen.h"

using namespace engine;

namespace {

// It sees (0, 0) at the lower left corner of the small screen, a unit to a pixel.
Ref<Camera> AddTownCamera() {
    Ref<Node> eye = Node::Create("eye");
    // A patch at depth 0 is 100 units away from here, which the far plane of 99 in a later test
    // relies on. A smaller depth is nearer to the camera.
    eye->SetPosition({30, 20, -100});
    eye->SetTag("MainCamera");
    Ref<Camera> camera = eye->Add<Camera>();
    camera->halfHeight = 20;
    return camera;
}

template <class T>
Ref<T> AddPatch(Colour colour, Rect area, float depth = 0) {
    // The node sits at the centre of the area. An area given as two numbers has no size, so {30,
    // 10} simply puts the node at that point.
    Ref<Node> node = Node::Create("patch");
    node->SetSize(area.Size());
    node->SetPosition({area.Centre(), depth});
    // A Graphic gets a canvas on its own node, added before the graphic itself. Tests reach that
    // canvas through the node to sort it.
    if (std::is_base_of_v<Graphic, T>) node->Add<Canvas>();
    Ref<T> patch = node->Add<T>();
    patch->colour = colour;
    return patch;
}

// 20 x 10 units, red on the left and blue on the right, with its pivot on the lower left corner.
Ref<Sprite> MakeFlag() {
    const uint8_t pixels[] = {255, 0, 0, 255, 0, 0, 255, 255};
    Texture texture(2, 1, pixels);
    // Without smoothing the two pixels keep a sharp border, so a sample is pure red or pure blue.
    // At 0.1 pixels to a unit, 2 x 1 pixels become 20 x 10 units.
    texture.SetSampling({.smooth = false});
    return MakeSprite(texture, {0, 0}, 0.1f);
}

class RendererTest : public SmallScreenTest {
protected:
    std::string Middle() {
        game.Tick();
        return At(30, 20);
    }
    static constexpr Rect Everywhere{0, 0, 60, 40};
    // Initialised after the base class, so the camera is there before a test body starts.
    Ref<Camera> camera = AddTownCamera();
};

}  // namespace

TEST_F(RendererTest, RenderersAndCanvasesLieByLayerThenOrderThenDepth) {
    Ref<MeshRenderer> red = AddPatch<MeshRenderer>(Red, Everywhere, 1);
    // Red at depth 1 hides blue at 2 and green at 3 while layer and order are equal. Each later
    // step lets a stronger rule win: order 1 lifts green over blue, the layer "UI" lifts blue over
    // that order, and within one layer the order decides again.
    Ref<MeshRenderer> green = AddPatch<MeshRenderer>(Green, Everywhere, 3);
    Ref<Canvas> blue = AddPatch<Surface>(Blue, Everywhere, 2)->node->Get<Canvas>();
    EXPECT_EQ(Middle(), "900");
    red->node->SetActive(false);
    EXPECT_EQ(Middle(), "009");
    green->order = 1;
    EXPECT_EQ(Middle(), "090");
    blue->sortingLayer = "UI";
    EXPECT_EQ(Middle(), "009");
    green->sortingLayer = "UI";
    EXPECT_EQ(Middle(), "090");
    green->SetEnabled(false);
    AddPatch<Surface>(Red, Everywhere, 5)->node->Get<Canvas>()->sortingLayer = "UI";
    EXPECT_EQ(Middle(), "009") << "of two canvases the nearer one, not the later one";
}

TEST_F(RendererTest, EachCameraDrawsItsLayersBetweenItsPlanes) {
    Ref<MeshRenderer> red = AddPatch<MeshRenderer>(Red, Everywhere);
    red->order = 9;
    AddPatch<MeshRenderer>(Green, Everywhere)->node->SetLayer(1);
    // The layers of a camera are a bit mask: 1 admits layer 0 and 2 admits layer 1.
    camera->layers = 1;
    Ref<Camera> later = AddTownCamera();
    later->layers = 2;
    // The later camera draws over the first, so green wins although red has order 9; a renderer's
    // order counts only within its camera.
    later->order = 1;
    EXPECT_EQ(Middle(), "090");
    // Green at distance 100 now lies behind the far plane, and the first camera's picture shows
    // through.
    later->far = 99;
    EXPECT_EQ(Middle(), "900");
    red->node->Destroy();
    EXPECT_EQ(Middle(), "000");
}

TEST_F(RendererTest, ASpriteStandsOnItsPivotAndMirrorsAboutIt) {
    Ref<SpriteRenderer> flag = AddPatch<SpriteRenderer>({}, {30, 10});
    flag->sprite = MakeFlag();
    game.Tick();
    EXPECT_EQ(At(25, 15) + At(35, 15) + At(45, 15) + At(35, 25), "000900009000");
    // Mirroring swings the flag to the left of its pivot at x = 30: red now covers 20 to 30 and
    // blue 10 to 20.
    flag->mirrored = true;
    game.Tick();
    EXPECT_EQ(At(15, 15) + At(25, 15) + At(35, 15), "009900000");
    EXPECT_TRUE(flag->Contains({15, 15}));
    EXPECT_FALSE(flag->Contains({35, 15}));

    // Bounds have to be right for a hidden node too. The mirrored flag reaches from -20 to 0
    // across and 0 to 10 up; doubled and turned by 90 degrees that is -20 to 0 across and -40 to 0
    // up, and the pivot at (30, 10) moves it to 10 and -30 at the low corner.
    flag->node->SetActive(false);
    flag->node->SetLocalEuler({0, 0, 90});
    flag->node->SetLocalScale(2);
    EXPECT_NEAR(flag->Bounds().low.x, 10, 1e-3);
    EXPECT_NEAR(flag->Bounds().low.y, -30, 1e-3);
    EXPECT_NEAR(flag->Bounds().high.y, 10, 1e-3);
}

TEST_F(RendererTest, TilesLieOnTheirGrid) {
    Ref<Atlas> atlas = Assets::Current().Keep(std::make_unique<Atlas>());
    atlas->Replace("flag", *MakeFlag());
    Ref<TileMap> map = AddPatch<TileMap>({}, {20, 30});
    map->atlas = atlas;
    map->cell = Vec2{20, 10};
    // Spaces part the columns and a slash starts the next row below. A dot leaves its cell empty,
    // and so does a name the atlas lacks.
    map->tiles = "flag . / unknown flag";
    game.Tick();
    EXPECT_EQ(At(25, 35) + At(45, 35) + At(25, 25) + At(45, 25), "900000000900");
    map->tiles = ". / flag";
    map->grid = TileGrid::Isometric;
    // On the isometric grid one row down means half a cell left and half a cell down: (20, 30)
    // less (10, 5).
    EXPECT_EQ(map->Bounds().low, Vec3(10, 25));
}

TEST_F(RendererTest, EachPartOfAMeshHasItsMaterialAndOverridesHoldForOneRenderer) {
    // The copy is taken before the colour is set, so flagged does not inherit it.
    Ref<Material> half = MakeMaterial("Sprites/Default"), flagged = half->Copy();
    half->SetColour("_Color", {0.44f, 0.44f, 0, 1});
    flagged->SetTexture("_MainTex", MakeFlag()->region.texture);
    Ref<MeshRenderer> other = AddPatch<MeshRenderer>({}, {40, 0, 20, 40});
    other->material = half;
    Ref<MeshRenderer> square = AddPatch<MeshRenderer>({}, {});
    // The parts are the lower right triangle, the upper left one, and one that names point 99 of
    // only four. The last must not disturb the other two.
    square->mesh = Assets::Current().Keep(
        std::make_unique<Mesh>(std::vector<MeshPoint>{{{0, 0}}, {{40, 0}}, {{40, 40}}, {{0, 40}}},
                               std::vector<Mesh::Triangles>{{0, 1, 2}, {0, 2, 3}, {0, 1, 99}}));
    square->SetMaterials({half, flagged});
    game.Tick();
    EXPECT_EQ(At(30, 10) + At(10, 30) + At(50, 20), "440900440");
    // The tint multiplies the material's colour: 0.44 x 1.5 = 0.66 turns the red digit from 4 into
    // 6. The square shares the material but keeps its 4, as overrides belong to the renderer.
    other->overrides.SetColour("_SelectColor", {1.5f, 1, 1, 1});
    game.Tick();
    EXPECT_EQ(At(30, 10) + At(50, 20), "440640") << "a tint above 1 brightens";
    other->overrides.SetColour("_Color", Blue);
    game.Tick();
    EXPECT_EQ(At(50, 20), "009");
}

TEST_F(RendererTest, ACameraWithATargetDrawsThereAndOnlyWhenSomethingChanged) {
    Ref<MeshRenderer> left = AddPatch<MeshRenderer>(Red, {0, 0, 30, 40});
    RenderTarget target(8, 8);
    camera->target = &target;
    camera->background = Blue;
    // The camera no longer draws to the screen, so its picture is seen only through this frame,
    // which covers x from 20 to 40. At x = 5 the screen stays black.
    Ref<Node> frame = Node::Create("frame", game.AddCanvas("Canvas", {60, 40}));
    frame->SetSize({20, 20});
    frame->Add<RawImage>()->texture = target.Picture();
    game.Tick();
    EXPECT_EQ(At(5, 20) + At(24, 20) + At(36, 20), "000900009");

    int64_t before = Drawing::Current().PicturesDrawn();
    // Several frames without a change must not draw a single new picture; the new colour
    // afterwards must reach the frame within one tick.
    game.Run(0.1f);
    EXPECT_EQ(Drawing::Current().PicturesDrawn(), before);
    left->colour = Green;
    game.Tick();
    EXPECT_EQ(At(24, 20), "090");
}

TEST_F(RendererTest, AHiddenCameraRendersOnceWithItsCanvases) {
    AddPatch<MeshRenderer>(Red, {0, 0, 30, 40});
    AddPatch<Surface>(Green, {30, 0, 30, 40})->node->Get<Canvas>()->camera = camera;
    camera->node->SetActive(false);
    RenderTarget photo(20, 20), small(4, 4);
    Drawing::Current().Render(*camera, photo);
    EXPECT_EQ(At(photo.Picture(), 5, 10) + At(photo.Picture(), 15, 10), "900090");
    Drawing::Current().Copy(photo.Picture(), small);
    EXPECT_EQ(At(small.Picture(), 0, 2) + At(small.Picture(), 3, 2), "900090");
    // Rendering into a 20 x 20 target must not leave the camera with that size.
    EXPECT_EQ(camera->PictureSize(), Vec2(60, 40));
    EXPECT_EQ(Middle(), "000");
}

TEST_F(RendererTest, TheNextPictureIsHandedOverOnceAndStillShown) {
    Ref<MeshRenderer> patch = AddPatch<MeshRenderer>(Red, Everywhere);
    std::string seen;
    // Appending instead of assigning makes a second call visible, as "090090". The colour changes
    // after the request, so the picture handed over has to be the coming one.
    Drawing::Current().AfterNextPicture(camera, [&](const Texture& picture) { seen += At(picture, 59, 39); });
    patch->colour = Green;
    game.Tick();
    EXPECT_EQ(Middle(), "090");
    EXPECT_EQ(seen, "090");
}

TEST(RenderTargets, AreBlankAndOfTheRightSizeInAGameThatIsShownNowhere) {
    TestGame game{{60, 40}};
    Ref<Camera> camera = AddTownCamera();
    AddPatch<MeshRenderer>({}, {0, 0, 60, 40});
    RenderTarget photo(3, 2);
    Drawing::Current().Render(*camera, photo);
    // With nothing to show on, the target still has its size but holds only zeros: 3 x 2 pixels of
    // 4 bytes.
    EXPECT_EQ(photo.Picture().Pixels(), std::vector<uint8_t>(3 * 2 * 4));
    Vec2 handed;
    Drawing::Current().AfterNextPicture(camera, [&](const Texture& picture) { handed = picture.Size(); });
    game.Tick();
    EXPECT_EQ(handed, Vec2(60, 40));
    photo.Release();
    EXPECT_TRUE(photo.Picture().IsNone());
}
