/*
 * Follows one camera through the code that finds, draws, copies and photographs with it. Render
 * targets come from the fixture's factory, which is also made the global one, so a target that a
 * renderer gives back can be found again by asking the factory for the same size. Refs are tested
 * as false to see that an object is gone.
 */
#include <gmock/gmock.h>

#include "game/framework/scene/render_texture_factory.h"
#include "game/framework/spare/scene_renderer.h"
#include "game/ui/camera_manager.h"
#include "tests/support/test_game.h"

namespace framework::cameras_test {

struct Cameras : testing::Test {
    TestGame game;
    RenderTextureFactory factory;
    Ref<Camera> camera = ui::CameraManager::CreateCamera("Portrait");
    Cameras() { factory.ToGlobal(); }
};

TEST_F(Cameras, TheMainOneIsKeptWhileItIsOffAndLookedForOnceItIsGone) {
    EXPECT_FALSE(ui::CameraManager::MainCamera());
    camera->node->SetTag("MainCamera");
    EXPECT_EQ(ui::CameraManager::MainCamera(), camera);

    Ref<Camera> next = ui::CameraManager::CreateCamera("Town");
    next->node->SetTag("MainCamera");
    camera->SetEnabled(false);
    // Being switched off does not cost the first camera its place, although another now bears the
    // tag. Destroying it leads to a new search.
    EXPECT_EQ(ui::CameraManager::MainCamera(), camera);
    ui::CameraManager::DestroyCamera(camera);
    EXPECT_EQ(ui::CameraManager::MainCamera(), next);
}

TEST_F(Cameras, TheFactoryKeepsTwoSparesOfASize) {
    Ref<RenderTarget> a = factory.Create("a", 8, 8, 24), b = factory.Create("b", 8, 8, 24);
    Ref<RenderTarget> c = factory.Create("c", 8, 8, 24);
    // Destroying a twice must not fill both spare places. So a and b are kept, and c is one too
    // many and is destroyed, which empties the Ref still held here.
    for (Ref<RenderTarget> target : {a, a, b, c}) factory.Destroy(target);
    EXPECT_FALSE(c);

    factory.SetAntiAliasing(0);
    // Depth 0 does not match the spares of depth 24, so both are still there for the next request,
    // which gets b under a new name and with the new sample count.
    EXPECT_EQ(factory.Create("flat", 8, 8, 0)->depthBits, 0);
    EXPECT_EQ(factory.Create("again", 8, 8, 24), b);
    EXPECT_EQ(b->name, "again");
    EXPECT_EQ(b->samples, 0);
    EXPECT_EQ(factory.Create("small", 4, 4, 24)->Width(), 4);
    factory.ClearUnUsed();
    EXPECT_FALSE(a);
}

TEST_F(Cameras, ARendererCountsFromItsLastCallAndGivesItsTargetBack) {
    Ref<RawImage> image = Node::Create("Picture", game.AddCanvas())->Add<RawImage>();
    image->node->SetSize({16.7f, 8});
    SceneRenderer renderer("portrait", camera, image);
    // After the second round 3 s have passed since the first call but 1.5 s since the last, so the
    // camera is still on. Another 0.6 s make 2.1, more than the 2 asked for.
    for (int call = 0; call < 2; ++call) {
        renderer.Render(2);
        game.Run(1.5f);
        EXPECT_TRUE(camera->IsEnabled());
    }
    game.Run(0.6f);
    EXPECT_FALSE(camera->IsEnabled());

    Ref<RenderTarget> target = camera->target;
    renderer.Dispose();
    EXPECT_TRUE(image->texture->IsNone());
    // The width of 16.7 was cut to 16, so a request for 16 by 8 gets the returned target.
    EXPECT_EQ(factory.Create("next", 16, 8, 24), target);
}

TEST_F(Cameras, AVisitorCopiesOnePictureEachTimeItIsArmed) {
    Ref<CameraTextureVisitor> visitor = camera->node->Add<CameraTextureVisitor>();
    visitor->SetCopyRTOnce(true);
    game.Tick();
    // Set a frame too late: the earlier request has lapsed, and nothing is copied.
    visitor->RT = factory.Create("copy", 8, 8, 0);
    game.Tick();
    EXPECT_THAT(game.log, testing::IsEmpty());

    visitor->SetCopyRTOnce(true);
    game.Run(0.1f);
    EXPECT_EQ(game.log.size(), 1u);
}

TEST_F(Cameras, APhotographIsAsLargeAsTheTarget) {
    EXPECT_FALSE(PhotoGrapher(camera).CamCapture());
    camera->target = factory.Create("photo", 16, 8, 24);
    camera->node->SetActive(false);
    EXPECT_EQ(Texture::Decode(PhotoGrapher(camera).CamCapture().value()).Size(), (Vec2{16, 8}));
}

}  // namespace framework::cameras_test
