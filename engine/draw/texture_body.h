// What a texture is made of, for the sources of this room.
#pragma once

#include "engine/base/bytes.h"
#include "engine/base/function.h"
#include "engine/draw/texture.h"

namespace engine {

// Where a picture lies on the pages that many share, in their cells.
struct PlaceOnPage {
    int page = -1, x = 0, y = 0, across = 0, high = 0;
    int pixelsInOne = 1;  // of the picture, along each side: 1 or 2
    friend bool operator==(const PlaceOnPage&, const PlaceOnPage&) = default;
};
constexpr double NeverSeen = -INFINITY, JustSeen = INFINITY;

// What a packed texture was put together from, and where it lies there.
struct PackedPart {
    Texture picture;
    Rect place;
};

struct Texture::Body {
    int owners = 1;
    int width = 0, height = 0;
    TextureFormat format = TextureFormat::Full;
    TextureSampling sampling;
    std::vector<uint8_t> pixels;  // until they are on the graphics card
    unsigned name = 0;            // on the graphics card, 0 when not there yet
    unsigned canvas = 0;          // what draws into it, 0 when nobody has
    int context = 0;              // the graphics context that knows these names
    bool small = false;           // its smaller copies are up to date
    bool hasSmall = true;         // it has any
    bool released = false;
    Function<Texture()> fetch;           // gives the pixels when they are first needed
    bool isStored = false;               // and again whenever they are
    Function<engine::Bytes()> readFile;  // of a stored one that lies in a file of its own
    std::vector<PackedPart> parts;       // of one whose parts can all be read again
    PlaceOnPage place;
    double lastSeen = NeverSeen;  // of a stored one: the time, or since the last picture of the screen
};

// The texture on the graphics card, put there if need be; 0 when it is none. Its smaller copies take long to make, and
// whoever draws it at its own size needs none.
unsigned TextureOnCard(Texture::Body* body, bool withSmall = true);
// Its place on the card, without pixels if it wasn't there.
unsigned RoomOnCard(Texture::Body* body);
// All of it will be drawn anew: what waits to be put on the card needn't be.
void ForgetPixels(Texture::Body* body);
// Draw into the texture from now on. Its smaller copies are made anew when it is next drawn.
bool DrawInto(Texture::Body* body);

// The pixels as the card wants them. False when there are none.
bool FetchForCard(Texture::Body* body);
void MultiplyByOpacity(uint8_t* pixels, size_t count);
// The same of a file that holds a picture of this size, into rows that begin so many bytes apart.
bool DecodeForCard(TextView file, int width, int height, uint8_t* rows, size_t stride);
void DropFromCard(Texture::Body* body);
void ApplySampling(TextureSampling sampling);  // to the texture that is bound

// Counts whatever changes the pixels of a texture on the card.
extern uint64_t textureChanges;

// Counts the graphics contexts of this run; 0 as long as there is none. Names of an earlier one are void.
int GraphicsContext();
void SetGraphicsContext(int number);

}  // namespace engine
