/*
 * Keeps the pixels of a picture either in memory, with plain colours, or on the graphics card,
 * with colours multiplied by opacity. A picture begins with pixels or with a function that fetches
 * them; the first use on the card uploads them and empties the memory, and from then on reads and
 * writes go to the card and convert on the way. A stored picture keeps its function, so its pixels
 * can be dropped and fetched again, until a change makes it an ordinary one. The number of the
 * current context, 0 for none, decides whether a picture's names on the card still count.
 */
#include "engine/draw/texture.h"

#include <epoxy/gl.h>
#include <webp/decode.h>
#include <zlib.h>

#include "engine/base/log.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/texture_page.h"

#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#define STBIW_ZLIB_COMPRESS PackForPng
#define STBI_WRITE_NO_STDIO
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
// Declared ahead of the library, whose code calls it by way of the macro above.
static unsigned char* PackForPng(unsigned char* data, int size, int* packedSize, int level);
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

// Packs PNG data with zlib at level 3, whatever level the library asks for. The result comes from
// malloc because the library releases it with free; null makes it give up, and Png() then returns
// no bytes.
static unsigned char* PackForPng(unsigned char* data, int size, int* packedSize, int) {
    uLongf room = compressBound(size);
    auto* packed = static_cast<unsigned char*>(std::malloc(room));
    if (!packed || compress2(packed, &room, data, size, 3) != Z_OK) {
        std::free(packed);
        return nullptr;
    }
    *packedSize = int(room);
    return packed;
}

namespace engine {

namespace {

int currentContext = 0;

// Counts one owner less and goes on only for the last. The names on the card are dropped before
// the body is deleted, since nothing else knows them.
void LetGo(Texture::Body* body) {
    if (!body || --body->owners > 0) return;
    GiveBack(body);
    DropFromCard(body);
    delete body;
}

// Compares with the room that is left instead of adding, so that huge numbers can't overflow: at x
// = 200 in a picture 256 wide, a block may be up to 56 wide. An empty block passes.
bool Within(const Texture::Body* body, int x, int y, int width, int height) {
    return body && !body->released && x >= 0 && y >= 0 && width >= 0 && height >= 0 && width <= body->width - x &&
           height <= body->height - y;
}

// What is drawn just now is drawn on: putting pictures together may draw into others.
void Fetch(Texture::Body* body) {
    if (!body || !body->fetch || !body->pixels.empty()) return;
    GLint canvas = 0;
    if (currentContext) glGetIntegerv(GL_FRAMEBUFFER_BINDING, &canvas);
    // An ordinary picture gives its function away before the call, so it runs once, and a call
    // that leads back to this picture finds nothing to fetch. A stored one keeps it for the next
    // time.
    Function<Texture()> fetch = body->isStored ? body->fetch : std::exchange(body->fetch, nullptr);
    Texture whole = fetch();
    // A picture of another size than promised, or none, turns this one into none, because all
    // sizes worked out so far rest on the promise. A result that is on the card already has to be
    // read back; otherwise its pixels are moved over without a copy.
    if (whole.Width() == body->width && whole.Height() == body->height)
        body->pixels = whole.Inside()->name ? whole.Pixels() : std::move(whole.Inside()->pixels);
    else
        body->released = true;
    if (currentContext) glBindFramebuffer(GL_FRAMEBUFFER, unsigned(canvas));
}

// Turns multiplied colours back into plain ones, rounded. This isn't exact: 200 at opacity 128 is
// kept as 100 and comes back as 199. At opacity 0 the colour is lost, and a colour brighter than
// its opacity allows stops at 255.
void Divide(uint8_t* pixel) {
    if (pixel[3] == 0 || pixel[3] == 255) return;
    for (int i = 0; i < 3; ++i) pixel[i] = uint8_t(std::min(255, (pixel[i] * 255 + pixel[3] / 2) / pixel[3]));
}

// A stored picture that is changed can't be read again.
void KeepPixels(Texture::Body* body) {
    if (!body || !body->isStored) return;
    // Comes first, as the function is gone at the end. The card's copy is dropped too, so that the
    // pixels in memory are the one copy, which the next use on the card uploads.
    Fetch(body);
    GiveBack(body);
    DropFromCard(body);
    body->isStored = false;
    body->fetch = nullptr;
    body->parts.clear();
}

bool DecodeWebP(TextView file, int width, int height, uint8_t* rows, size_t stride) {
    WebPDecoderConfig config;
    if (!WebPInitDecoderConfig(&config)) return false;
    // Rows in the file run from the top, here from the bottom.
    config.options.flip = true;
    config.output.colorspace = MODE_RGBA;
    config.output.is_external_memory = true;
    // The last row needs no padding: 100 by 50 pixels with a stride of 512 take 49 * 512 + 400 =
    // 25488 bytes.
    config.output.u.RGBA = {
        .rgba = rows, .stride = int(stride), .size = stride * size_t(height - 1) + size_t(width) * 4};
    return WebPDecode(reinterpret_cast<const uint8_t*>(file.data()), file.size(), &config) == VP8_STATUS_OK;
}

// A damaged file leaves both at 0, and Decode makes no texture of that size.
Vec2 SizeOfWebP(TextView file) {
    int width = 0, height = 0;
    WebPGetInfo(reinterpret_cast<const uint8_t*>(file.data()), file.size(), &width, &height);
    return {float(width), float(height)};
}

bool IsWebP(TextView file) { return file.starts_with("RIFF"); }

void AppendBytes(void* text, void* data, int size) {
    static_cast<std::string*>(text)->append(static_cast<char*>(data), size);
}

}  // namespace

// Names from another context are forgotten but not deleted: the same numbers may belong to other
// pictures in the current one.
void DropFromCard(Texture::Body* body) {
    if (body->context == currentContext) {
        if (body->canvas) glDeleteFramebuffers(1, &body->canvas);
        if (body->name) glDeleteTextures(1, &body->name);
    }
    body->canvas = body->name = 0;
}

// Works on the texture that is bound, so bind it first. A smooth one that is shrunk is read from
// its smaller copies, which TextureOnCard makes when asked.
void ApplySampling(TextureSampling sampling) {
    GLint wrap = sampling.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, sampling.smooth ? GL_LINEAR_MIPMAP_NEAREST : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, sampling.smooth ? GL_LINEAR : GL_NEAREST);
}

// Goes up with uploads, with new sampling on the card and with blocks written or copied there.
// Changes to pixels in memory count once they are uploaded.
uint64_t textureChanges = 0;

int GraphicsContext() { return currentContext; }
void SetGraphicsContext(int number) { currentContext = number; }

int LargestTexture() {
    GLint largest = 4096;
    if (currentContext) glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    return largest;
}

Text GraphicsApiName() { return currentContext ? reinterpret_cast<const char*>(glGetString(GL_VERSION)) : "none"; }

Texture MakeTexturePage(int width, int height, TextureFormat format, bool smooth) {
    // Too large a page is refused here, before the card is asked for it.
    Texture page = std::max(width, height) <= LargestTexture() ? Texture(width, height, format) : Texture();
    if (page.IsNone()) return {};
    page.Inside()->hasSmall = false;
    page.SetSampling({.smooth = smooth});
    return page;
}

// Has neither pixels nor a function to fetch them, so the card only makes room and uploads
// nothing: what it holds is undefined until something is drawn. Both sizes must be above 0.
Texture MakeCanvasPage(int width, int height) {
    Texture page = Texture::Later(width, height, {});
    page.Inside()->hasSmall = false;
    page.SetSampling({.smooth = false});
    return page;
}

Texture ComposeTexture(int width, int height, TextureFormat format, Function<Texture()> compose, bool stored) {
    // With a context the picture is composed at once and has the format that the function gives
    // it. Otherwise composing waits until the pixels are needed, and the format is noted on the
    // waiting picture.
    if (currentContext && !stored) return compose();
    Texture texture =
        stored ? Texture::Stored(width, height, std::move(compose)) : Texture::Later(width, height, std::move(compose));
    if (!texture.IsNone()) texture.Inside()->format = format;
    return texture;
}

Texture StoredInFile(int width, int height, Function<Bytes()> read) {
    Texture texture = Texture::Stored(width, height, [read] { return Texture::Decode(read()); });
    // The reader is kept twice: within the fetch function, which decodes, and here by itself, for
    // the bytes of the file as they are.
    if (!texture.IsNone()) texture.Inside()->readFile = read;
    return texture;
}

// Makes a second picture from the same reader, with its own place on the card and its own
// sampling. One that was changed is no longer stored and gives none.
Texture StoredAgain(const Texture& texture) {
    if (texture.IsNone() || !texture.Inside()->isStored) return {};
    Texture again = Texture::Stored(texture.Width(), texture.Height(), texture.Inside()->fetch);
    again.Inside()->format = texture.Format();
    again.Inside()->readFile = texture.Inside()->readFile;
    again.SetSampling(texture.Sampling());
    return again;
}

// Multiplies the pixels in place, so call it once for each fetch and upload right after: a second
// call would darken them again, and Read would take them for plain colours.
bool FetchForCard(Texture::Body* body) {
    Fetch(body);
    MultiplyByOpacity(body->pixels.data(), body->pixels.size() / 4);
    return !body->released;
}

// The card keeps colours multiplied by their opacity, so that edges stay clean when a picture is enlarged or shrunk.
// Without a branch, so that many pixels are done at once.
void MultiplyByOpacity(uint8_t* pixels, size_t count) {
    for (size_t i = 0; i < count; ++i, pixels += 4)
        for (int part = 0; part < 3; ++part) {
            // Divides by 255 with shifts: 200 at opacity 128 gives 25728, plus its upper byte 100
            // makes 25828, and that shifted by 8 is 100. At opacity 255 a colour stays as it is.
            unsigned product = pixels[part] * pixels[3] + 128u;
            pixels[part] = uint8_t((product + (product >> 8)) >> 8);  // by 255, rounded
        }
}

bool DecodeForCard(TextView file, int width, int height, uint8_t* rows, size_t stride) {
    Vec2 size{float(width), float(height)};
    if (IsWebP(file)) {
        // WebP is decoded straight into the caller's rows, so they may be partly written when this
        // returns false.
        if (SizeOfWebP(file) != size || !DecodeWebP(file, width, height, rows, stride)) return false;
    } else {
        Texture whole = Texture::Decode(file);
        if (whole.Size() != size) return false;
        for (int y = 0; y < height; ++y)
            std::copy_n(&whole.Inside()->pixels[size_t(y * width) * 4], width * 4, rows + size_t(y) * stride);
    }
    // Row by row, because the stride may be wider than the picture, and what lies between rows
    // isn't ours.
    for (int y = 0; y < height; ++y) MultiplyByOpacity(rows + size_t(y) * stride, size_t(width));
    return true;
}

unsigned RoomOnCard(Texture::Body* body) {
    if (body->name && body->context == currentContext) return body->name;
    body->context = currentContext;
    // A canvas from an earlier context is void in this one; DrawInto makes another when it finds
    // 0.
    body->canvas = 0;
    glGenTextures(1, &body->name);
    glBindTexture(GL_TEXTURE_2D, body->name);
    // The number of sizes down to a single pixel: 300 wide gives 9, namely 300, 150, 75, 37, 18,
    // 9, 4, 2 and 1. Size and levels are fixed from here on.
    glTexStorage2D(GL_TEXTURE_2D, body->hasSmall ? std::bit_width(unsigned(std::max(body->width, body->height))) : 1,
                   body->format == TextureFormat::Half ? GL_RGBA4 : GL_RGBA8, body->width, body->height);
    ApplySampling(body->sampling);
    return body->name;
}

// Without its smaller copies, which would be made in vain before the next change.
static unsigned PutOnCard(Texture::Body* body) {
    if (!body || body->released || !currentContext) return 0;
    if (body->name && body->context == currentContext) return body->name;
    if (!FetchForCard(body)) return 0;
    RoomOnCard(body);
    if (!body->pixels.empty())
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, body->width, body->height, GL_RGBA, GL_UNSIGNED_BYTE,
                        body->pixels.data());
    // Swapping with an empty vector gives the memory back, where clear() would keep it reserved.
    std::vector<uint8_t>().swap(body->pixels);
    body->small = false;
    ++textureChanges;
    return body->name;
}

unsigned TextureOnCard(Texture::Body* body, bool withSmall) {
    unsigned name = PutOnCard(body);
    if (name && body->isStored) NoteSeen(body);
    // The smaller copies are made when first asked for after a change and serve until the next
    // one, so a picture that changes often doesn't pay for them each time.
    if (name && withSmall && !body->small && body->hasSmall) {
        glBindTexture(GL_TEXTURE_2D, name);
        glGenerateMipmap(GL_TEXTURE_2D);
        body->small = true;
    }
    return name;
}

// Pixels that aren't uploaded yet are lost: the card then makes room only, with undefined content
// until it is drawn on. A picture that is on the card already keeps what it shows there.
void ForgetPixels(Texture::Body* body) {
    if (!body || body->isStored || !currentContext) return;
    body->fetch = nullptr;
    std::vector<uint8_t>().swap(body->pixels);
}

bool DrawInto(Texture::Body* body) {
    // Drawing is a change, so a stored picture becomes an ordinary one first; else fetching it
    // again would undo what was drawn.
    KeepPixels(body);
    if (!PutOnCard(body)) return false;
    if (!body->canvas) {
        glGenFramebuffers(1, &body->canvas);
        glBindFramebuffer(GL_FRAMEBUFFER, body->canvas);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, body->name, 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, body->canvas);
    // Taken as changed from here on. Read and Copy, which use the canvas for reading alone, put
    // the mark back.
    body->small = false;
    return true;
}

Texture::Texture(int width, int height, TextureFormat format) : Texture(width, height, nullptr) {
    if (body) body->format = format;
}

Texture::Texture(int width, int height, const uint8_t* pixels) {
    if (width <= 0 || height <= 0) return;
    body = new Body{.width = width, .height = height};
    size_t size = size_t(width) * height * 4;
    pixels ? body->pixels.assign(pixels, pixels + size) : body->pixels.resize(size);
}

Texture::Texture(const Texture& other) : body(other.body) {
    if (body) ++body->owners;
}

// The parameter is a copy already, or was moved in. After the swap it holds the old picture and
// lets go of it at the end, which also makes assigning a texture to itself harmless.
Texture& Texture::operator=(Texture other) noexcept {
    std::swap(body, other.body);
    return *this;
}

Texture::~Texture() { LetGo(body); }

Texture Texture::Decode(TextView bytes, int limit) {
    auto* data = reinterpret_cast<const stbi_uc*>(bytes.data());
    if (IsWebP(bytes)) {
        Vec2 size = SizeOfWebP(bytes);
        Texture texture = std::max(size.x, size.y) <= float(limit) ? Texture(int(size.x), int(size.y)) : Texture();
        bool isWhole = !texture.IsNone() && DecodeWebP(bytes, texture.Width(), texture.Height(),
                                                       texture.body->pixels.data(), size_t(texture.Width()) * 4);
        return isWhole ? texture : Texture();
    }
    int width = 0, height = 0, parts = 0;
    // Looks at the header first, so that a picture over the limit is turned down before memory is
    // taken for its pixels. The library counts bytes in an int, hence the check of the length.
    if (bytes.size() > size_t(INT_MAX) || !stbi_info_from_memory(data, int(bytes.size()), &width, &height, &parts) ||
        width > limit || height > limit)
        return {};
    stbi_set_flip_vertically_on_load_thread(1);
    stbi_uc* pixels = stbi_load_from_memory(data, int(bytes.size()), &width, &height, &parts, 4);
    if (!pixels) return {};
    Texture texture(width, height, pixels);
    stbi_image_free(pixels);
    return texture;
}

Texture Texture::Later(int width, int height, Function<Texture()> fetch) {
    Texture texture;
    if (width > 0 && height > 0) texture.body = new Body{.width = width, .height = height, .fetch = std::move(fetch)};
    return texture;
}

Texture Texture::Stored(int width, int height, Function<Texture()> read) {
    Texture texture = Later(width, height, std::move(read));
    if (texture.body) texture.body->isStored = true;
    return texture;
}

// A released picture still tells its width, height and format, so ask this to learn whether there
// is anything to draw.
bool Texture::IsNone() const { return !body || body->released; }
int Texture::Width() const { return body ? body->width : 0; }
int Texture::Height() const { return body ? body->height : 0; }
TextureFormat Texture::Format() const { return body ? body->format : TextureFormat::Full; }
TextureSampling Texture::Sampling() const { return body ? body->sampling : TextureSampling(); }

void Texture::SetSampling(TextureSampling sampling) {
    if (IsNone() || body->sampling == sampling) return;
    body->sampling = sampling;
    // A picture that isn't on the card yet gets its sampling when RoomOnCard makes its place.
    if (!body->name || body->context != currentContext) return;
    glBindTexture(GL_TEXTURE_2D, body->name);
    ApplySampling(sampling);
    ++textureChanges;
}

// Counts by format, wherever the pixels are just now, and without smaller copies: 256 by 256 is
// 262144 bytes, or 131072 in Half.
size_t Texture::Bytes() const {
    return IsNone() ? 0 : size_t(body->width) * body->height * (body->format == TextureFormat::Half ? 2 : 4);
}

bool Texture::Write(int x, int y, int width, int height, const uint8_t* pixels) {
    KeepPixels(body);
    // A picture that is to be fetched later is fetched before the block goes in, so that the rest
    // of it is there too. The check comes after this, since a failed fetch leaves none.
    Fetch(body);
    if (!Within(body, x, y, width, height)) return false;
    if (!body->pixels.empty()) {
        for (int row = 0; row < height; ++row)
            std::copy_n(pixels + size_t(row) * width * 4, size_t(width) * 4,
                        &body->pixels[(size_t(y + row) * body->width + x) * 4]);
        return true;
    }
    if (!PutOnCard(body)) return false;
    // Multiplied in a copy, as the caller's pixels are plain and stay untouched.
    std::vector<uint8_t> block(pixels, pixels + size_t(width) * height * 4);
    MultiplyByOpacity(block.data(), block.size() / 4);
    glBindTexture(GL_TEXTURE_2D, body->name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, block.data());
    body->small = false;
    ++textureChanges;
    return true;
}

bool Texture::Read(int x, int y, int width, int height, uint8_t* pixels) const {
    Fetch(body);
    if (!Within(body, x, y, width, height)) return false;
    if (!body->pixels.empty()) {
        for (int row = 0; row < height; ++row)
            std::copy_n(&body->pixels[(size_t(y + row) * body->width + x) * 4], size_t(width) * 4,
                        pixels + size_t(row) * width * 4);
        // A stored picture doesn't hold on to what was fetched for reading, so reading it again
        // fetches again. Take larger blocks where possible.
        if (body->isStored) std::vector<uint8_t>().swap(body->pixels);
        return true;
    }
    bool fresh = body->small;
    // The canvas stays bound afterwards; whoever was drawing elsewhere has to bind that again.
    if (!DrawInto(body)) return false;
    body->small = fresh;
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    for (size_t i = 0; i < size_t(width) * height * 4; i += 4) Divide(pixels + i);
    return true;
}

bool Texture::Copy(const Texture& from, int fromX, int fromY, int width, int height, int x, int y) {
    if (!Within(from.body, fromX, fromY, width, height) || !Within(body, x, y, width, height) ||
        body->format != from.body->format)
        return false;
    // Goes by way of memory without a card, for a copy within one picture, where source and target
    // may overlap, and from a stored one, which DrawInto would turn into an ordinary one.
    if (!currentContext || from == *this || from.body->isStored) {
        std::vector<uint8_t> block(size_t(width) * height * 4);
        return from.Read(fromX, fromY, width, height, block.data()) && Write(x, y, width, height, block.data());
    }
    bool fresh = from.body->small;
    if (!PutOnCard(body) || !DrawInto(from.body)) return false;
    from.body->small = fresh;
    // Bound again because DrawInto may have bound the source while uploading it. The copy runs
    // from the bound canvas to the bound texture, so colours stay multiplied and lose nothing.
    glBindTexture(GL_TEXTURE_2D, body->name);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, x, y, fromX, fromY, width, height);
    body->small = false;
    ++textureChanges;
    return true;
}

std::vector<uint8_t> Texture::Pixels() const {
    if (IsNone()) return {};
    std::vector<uint8_t> pixels(size_t(Width()) * Height() * 4);
    if (!Read(0, 0, Width(), Height(), pixels.data())) pixels.clear();
    return pixels;
}

std::string Texture::Png() const {
    std::string bytes;
    std::vector<uint8_t> pixels = Pixels();
    if (pixels.empty()) return bytes;
    // Pixels begin with the lowest row, files with the highest.
    stbi_flip_vertically_on_write(1);
    stbi_write_png_to_func(AppendBytes, &bytes, Width(), Height(), 4, pixels.data(), Width() * 4);
    return bytes;
}

std::string Texture::Jpeg(int quality) const {
    std::string bytes;
    std::vector<uint8_t> pixels = Pixels();
    if (pixels.empty()) return bytes;
    stbi_flip_vertically_on_write(1);
    // The library takes quality 0 for its default, so 0 becomes 1 here. JPEG has no opacity, and
    // that part is left out.
    stbi_write_jpg_to_func(AppendBytes, &bytes, Width(), Height(), 4, pixels.data(), Clamp(quality, 1, 100));
    return bytes;
}

void Texture::Release() {
    if (IsNone()) return;
    GiveBack(body);
    DropFromCard(body);
    std::vector<uint8_t>().swap(body->pixels);
    body->fetch = nullptr;
    body->parts.clear();
    // The mark is in the shared body, so all copies of the texture turn none together; the body
    // itself lasts until its last owner goes.
    body->released = true;
}

}  // namespace engine
