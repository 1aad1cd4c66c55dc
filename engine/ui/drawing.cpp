#include "engine/ui/drawing.h"

#include "engine/base/error.h"
#include "engine/draw/display.h"
#include "engine/draw/screen.h"
#include "engine/ui/canvases.h"
#include "engine/ui/control.h"

namespace engine {

// What is fainter can't be told from the background.
constexpr float LeastAlpha = 1.0f / 512;

static Drawing* currentDrawing = nullptr;

Drawing::Drawing() { currentDrawing = this; }

Drawing::~Drawing() { currentDrawing = nullptr; }

Drawing& Drawing::Current() {
    if (!currentDrawing) throw Error("no engine is running");
    return *currentDrawing;
}

void Drawing::ShowOn(Screen* newScreen) {
    screen = newScreen;
    painter = screen ? std::make_unique<Painter>() : nullptr;
    PictureChanged();
}

void Drawing::Step() {
    if (!screen || shown == pictureChanges) return;
    shown = pictureChanges;
    ++pictures;
    std::vector<Ref<Camera>> cameras = Camera::All();
    Vec2 size = Display::Current().Size();
    painter->Begin(*screen, {0, 0, size.x, size.y}, cameras.empty() ? Colour{0, 0, 0, 1} : *cameras[0]->background);
    DrawCanvases();
    painter->End();
    screen->Show();
}

void Drawing::DrawCanvases() {
    for (const CanvasSheet* sheet : Canvases::Current().Sheets()) {
        Ref<Camera> shownBy = sheet->outermost->ShownBy();
        const Camera* camera = shownBy.Get();
        if (camera && !(camera->layers >> sheet->canvas->node->Layer() & 1)) continue;
        for (const CanvasItem& item : sheet->items) {
            if (item.alpha < LeastAlpha) continue;
            UseMask(item.mask, camera);
            const Matrix& place = item.graphic->node->ToWorld();
            PlaceOn(item.graphic->control ? item.graphic->control->Posed(place) : place, camera);
            painter->Tint({1, 1, 1, item.alpha});
            try {
                item.graphic->Draw(*painter);
            } catch (...) {
                LogCaught(item.graphic->Type().name);
            }
        }
        UseMask(-1, camera);
    }
}

void Drawing::PlaceOn(Matrix place, const Camera* camera) {
    if (camera) {
        Quat turn = camera->node->Rotation().Inverse();
        place.right = turn * place.right;
        place.up = turn * place.up;
        place.origin = turn * (place.origin - camera->node->Position());
        float pixel = camera->PixelAt(place.origin.z);
        float scale = pixel > 0 ? 1 / pixel : 0;
        place.right = place.right * scale;
        place.up = place.up * scale;
        place.origin = place.origin * scale + Vec3(Display::Current().Size() / 2);
    }
    painter->Place(place);
}

// Closes the masks that the next graphic doesn't lie in, and opens those that it does.
void Drawing::UseMask(int mask, const Camera* camera) {
    if (mask == (openMasks.empty() ? -1 : openMasks.back())) return;
    const std::vector<CanvasMask>& masks = Canvases::Current().Masks();
    std::vector<int> wanted;
    for (int i = mask; i >= 0; i = masks[static_cast<size_t>(i)].outer) wanted.insert(wanted.begin(), i);
    size_t same = 0;
    while (same < std::min(wanted.size(), openMasks.size()) && wanted[same] == openMasks[same]) ++same;
    for (; openMasks.size() > same; openMasks.pop_back()) painter->CloseClip();
    for (; openMasks.size() < wanted.size(); openMasks.push_back(wanted[openMasks.size()])) {
        const Node& node = *masks[static_cast<size_t>(wanted[openMasks.size()])].mask->node;
        PlaceOn(node.ToWorld(), camera);
        painter->OpenClip(node.LocalRect());
    }
}

}  // namespace engine
