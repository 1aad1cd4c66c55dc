/*
 * Keeps the list of enabled cameras and converts between pixels of a camera's picture and points
 * of the world. Everything rests on HeightAt, the height of the world seen at a distance, so both
 * projections share the same conversions. Distances are measured along the camera's forward axis,
 * and pixels count from the picture's corner, not its centre.
 */
#include "engine/draw/camera.h"

#include "engine/draw/display.h"
#include "engine/draw/render_target.h"

namespace engine {

constexpr float RadiansOfDegree = 0.017453292f;

static std::vector<Camera*> enabledCameras;

void Camera::Fields(FieldList& f) {
    f("orthographic", orthographic);
    f("halfHeight", halfHeight);
    f("fieldOfView", fieldOfView);
    f("near", near);
    f("far", far);
    f("order", order);
    f("layers", layers);
    f("background", background);
}

void Camera::Enabled() { enabledCameras.push_back(this); }

// The list holds plain pointers, so a camera must be off it before it is destroyed.
void Camera::Disabled() { std::erase(enabledCameras, this); }

Ref<Camera> Camera::Main() {
    for (Camera* camera : enabledCameras)
        if (camera->node->Tag() == "MainCamera") return camera;
    return nullptr;
}

Scratch<Ref<Camera>> Camera::All() {
    Scratch<Ref<Camera>> all;
    auto isBefore = [](int order, const Ref<Camera>& other) { return order < other->order; };
    // Inserting after equals keeps cameras of the same order in the order of their enabling.
    for (Camera* camera : enabledCameras)
        all.insert(std::upper_bound(all.begin(), all.end(), *camera->order, isBefore), camera);
    return all;
}

Scratch<Ref<Camera>> Camera::OnScreen() {
    Scratch<Ref<Camera>> cameras = All();
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return bool(*camera->target); });
    return cameras;
}

Vec2 Camera::PictureSize() const { return *target ? (*target)->Picture().Size() : Display::Current().Size(); }

float Camera::Aspect() const {
    Vec2 size = PictureSize();
    return size.x / size.y;
}

float Camera::HeightAt(float distance) const {
    // With a field of view of 90 degrees, 5 units away, this is 2 * 5 * tan(45°) = 10.
    return 2 * (orthographic ? halfHeight : distance * std::tan(fieldOfView * RadiansOfDegree / 2));
}

float Camera::PixelAt(float distance) const { return HeightAt(distance) / PictureSize().y; }

Vec3 Camera::ToScreen(Vec3 worldPoint) const {
    Vec3 seen = node->Rotation().Inverse() * (worldPoint - node->Position());
    float pixel = PixelAt(seen.z);
    // In perspective nothing has a height at the eye itself, so such a point goes to the centre
    // instead of dividing by zero. Behind the camera z is negative and the place is mirrored, so
    // callers should look at z.
    Vec2 fromCentre = pixel == 0 ? Vec2() : seen.XY() / pixel;
    return {PictureSize() / 2 + fromCentre, seen.z};
}

Vec3 Camera::ToWorld(Vec3 screenPoint) const {
    Vec2 fromCentre = screenPoint.XY() - PictureSize() / 2;
    return node->Position() + node->Rotation() * Vec3(fromCentre * PixelAt(screenPoint.z), screenPoint.z);
}

Ray Camera::RayThrough(Vec2 pixel) const {
    // Starts on the near plane; a second point one unit deeper gives the direction.
    Vec3 start = ToWorld({pixel, near});
    return {start, (ToWorld({pixel, near + 1}) - start).Normalised()};
}

Frustum Camera::SeenSpace() const {
    Vec3 eye = node->Position(), forward = node->Forward(), right = node->Right(), up = node->Up();
    Frustum space;
    space.planes[0] = Plane::Through(eye + forward * near, forward);
    space.planes[1] = Plane::Through(eye + forward * far, -forward);
    Vec3 sides[] = {right, -right, up, -up};
    for (int i = 0; i < 4; ++i) {
        float half = HeightAt(1) / 2 * (i < 2 ? Aspect() : 1);
        // All normals point inwards. Orthographic sides are moved out by half the picture, while
        // in perspective they pass through the eye and tilt: at 90 degrees half is 1, and the
        // normal lies midway between side and forward.
        space.planes[2 + i] = orthographic ? Plane::Through(eye - sides[i] * half, sides[i])
                                           : Plane::Through(eye, (sides[i] + forward * half).Normalised());
    }
    return space;
}

}  // namespace engine
