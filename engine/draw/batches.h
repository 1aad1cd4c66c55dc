// Collects the corners of everything that is drawn in one picture, and sends them to the graphics card in few calls.
// Things that don't overlap may change places, so that a screen of buttons becomes all surfaces, all sprites, all
// letters; what overlaps keeps its order. For the sources of this room.
#pragma once

#include "engine/draw/moved_places.h"
#include "engine/draw/painter.h"
#include "engine/draw/programs.h"
#include "engine/draw/texture_body.h"

namespace engine {

struct ClipArea {
    Rect pixels;  // whole pixels of the target
    bool round = false;
    RoundClip corners{};
};

// A buffer on the card that knows what it holds, and is sent only what differs.
struct CardBuffer {
    unsigned name = 0;
    std::vector<uint8_t> held;
    size_t room = 0;

    bool Holds(const std::vector<uint8_t>& content) const;
    size_t Send(unsigned target, const std::vector<uint8_t>& content);  // how many bytes went
};

class Batches {
public:
    Batches() = default;
    ~Batches();
    Batches(const Batches&) = delete;

    void Begin(int width, int height, Colour background);
    // Draws everything, unless it is the same as the last time and `mayRest`, or much is lacking and it `mayBeLate`.
    DrawnPicture End(bool mayRest, bool mayBeLate);

    // Which of the clips counts for what follows.
    int AddClip(const ClipArea& clip);
    void UseClip(int clip) { currentClip = clip; }
    const ClipArea& Clip() const { return clips[currentClip]; }

    // The effect on what follows; one of kind 0 is none.
    void UseEffect(const PlacedEffect& effect);

    // Room for corners that touch at most these pixels; null when none of them can be seen. Indices count from the
    // first of these corners.
    template <class Corner>
    Corner* Add(ProgramKind kind, unsigned texture, Rect touched, int corners, const uint32_t* indices, int count) {
        return static_cast<Corner*>(AddCorners(kind, texture, touched, corners, indices, count));
    }
    // The same for four-cornered pieces, each in the order lower left, lower right, upper right, upper left.
    template <class Corner>
    Corner* AddQuads(ProgramKind kind, unsigned texture, Rect touched, int quads) {
        return static_cast<Corner*>(AddCorners(kind, texture, touched, quads * 4, nullptr, quads * 6));
    }

private:
    struct Batch {
        ProgramKind kind;
        unsigned texture;
        int clip, effect;
        Rect whole;
        std::vector<Rect> parts;
        std::vector<uint32_t> indices;
    };
    void WritePlan();
    bool IsAsBefore() const;
    float Moved();
    void Draw();
    void* AddCorners(ProgramKind kind, unsigned texture, Rect touched, int corners, const uint32_t* indices, int count);
    Batch& Choose(ProgramKind kind, unsigned texture, Rect touched);

    int width = 0, height = 0;
    Colour background;
    int currentClip = 0, currentEffect = 0;
    std::vector<PlacedEffect> effects;
    std::vector<ClipArea> clips;
    std::vector<Batch> batches;  // kept from picture to picture with their memory; the first `used` are alive
    int used = 0;
    double pixels = 0;

    // By program kind, and the indices.
    static constexpr int Buffers = ProgramKinds + 1;
    std::vector<uint8_t> contents[Buffers];
    CardBuffer buffers[3][Buffers];  // in turns: the card may still be reading what it got last
    int turn = 0;
    MovedPlaces places;
    std::vector<double> plan, drawnPlan;  // all that a picture depends on beside them, in numbers
    unsigned layout = 0;
    int context = 0;
};

}  // namespace engine
