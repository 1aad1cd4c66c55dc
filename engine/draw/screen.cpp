/*
 * Brings up OpenGL ES 3, either in an SDL window or in an EGL context without a surface, and gives
 * the game one place to draw. A screen with a window draws into framebuffer 0, one without into a
 * texture of its own, and most methods branch on that. The kind of context is shared by the whole
 * process: a window needs that there is none yet, while a picture uses whichever is there. A
 * context has to be current before its version is checked, and is numbered after that, so that
 * textures can tell whose names they hold.
 */
#include "engine/draw/screen.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <cstdio>

#include "engine/base/error.h"
#include "engine/draw/texture_body.h"

namespace engine {

namespace {

enum class ContextKind { None, Memory, Window };
ContextKind contextKind = ContextKind::None;
// Counts up and isn't set back when a window closes. A window, its end and then a picture give the
// numbers 1, 0 and 2, so a texture that still holds names from context 1 sees that they mean
// nothing in context 2.
int contextsMade = 0;

void StartContext(ContextKind kind) {
    contextKind = kind;
    SetGraphicsContext(++contextsMade);
}

void CheckVersion() {
    // The version comes as ten times the major number plus the minor: 2.0 gives 20 and fails, 3.0
    // gives 30 and passes.
    if (epoxy_gl_version() < 30) throw Error("The graphics driver is too old: OpenGL ES 3 is needed");
}

// Without a screen the library may still start, on a driver that draws nowhere.
bool StartVideo() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return false;
    TextView driver = SDL_GetCurrentVideoDriver();
    if (driver != "offscreen" && driver != "dummy" && driver != "evdev") return true;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
}

// One context without a window serves all pictures of the run.
void UseMemoryContext() {
    if (contextKind != ContextKind::None) return;
    if (!epoxy_has_egl()) throw Error("No graphics driver: EGL is missing");
    EGLDisplay display = EGL_NO_DISPLAY;
    if (epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"))
        display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
    if (display == EGL_NO_DISPLAY) display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    if (display == EGL_NO_DISPLAY || !eglInitialize(display, nullptr, nullptr))
        throw Error("No graphics driver that draws without a window");
    eglBindAPI(EGL_OPENGL_ES_API);
    // Surface type 0 asks for no kind of surface. Left out, EGL would look for a configuration
    // that can draw to windows, which a driver without any may not have.
    const EGLint wanted[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    eglChooseConfig(display, wanted, &config, 1, &count);
    EGLContext context = count ? eglCreateContext(display, config, EGL_NO_CONTEXT, version) : EGL_NO_CONTEXT;
    // Current without a surface, the context has no framebuffer 0 to draw into; the textures' own
    // canvases take its place.
    if (context == EGL_NO_CONTEXT || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context))
        throw Error("The graphics driver offers no OpenGL ES 3 without a window");
    CheckVersion();
    StartContext(ContextKind::Memory);
}

}  // namespace

Screen Screen::Picture(int width, int height) {
    UseMemoryContext();
    Screen screen;
    screen.picture = Texture(width, height);
    return screen;
}

Screen Screen::Window(const Text& title, int width, int height) {
    if (contextKind != ContextKind::None)
        throw Error("Open the window first, and only one: something is drawn already");
    if (!StartVideo()) throw Error("There is no screen here: --headless runs without one");
    // SDL reads these when it makes the window and the context, so they have to be set before
    // both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // what is solid has a canvas of its own
    Screen screen;
    screen.window = SDL_CreateWindow(title.Chars(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                     SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!screen.window) throw Error(Text("The window can't be opened: ") + SDL_GetError());
    // The screen owns the window already, so an error from here on closes it, and the context with
    // it, through the destructor.
    screen.context = SDL_GL_CreateContext(screen.window);
    if (!screen.context) throw Error(Text("The window offers no OpenGL ES 3: ") + SDL_GetError());
    CheckVersion();
    StartContext(ContextKind::Window);
    return screen;
}

Screen::Screen(Screen&& other) noexcept
    : window(std::exchange(other.window, nullptr)),
      context(std::exchange(other.context, nullptr)),
      picture(std::move(other.picture)),
      hasShown(other.hasShown) {}

Screen::~Screen() {
    if (!window) return;
    if (context) {
        // The context goes before its window, and the window before the video system. Number 0
        // then tells the textures that outlive it to forget their names without calling the
        // driver.
        SDL_GL_DeleteContext(context);
        contextKind = ContextKind::None;
        SetGraphicsContext(0);
    }
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

int Screen::Width() const {
    int width = picture.Width();
    if (window) SDL_GL_GetDrawableSize(window, &width, nullptr);
    return width;
}

int Screen::Height() const {
    int height = picture.Height();
    if (window) SDL_GL_GetDrawableSize(window, nullptr, &height);
    return height;
}

void Screen::Resize(int width, int height) {
    if (window) return SDL_SetWindowSize(window, width, height);
    picture = Texture(width, height);
}

float Screen::Density() const {
    if (!window) return 1;
    int width = 0;
    SDL_GetWindowSize(window, &width, nullptr);
    // A window 800 units wide with 1600 pixels to draw on gives 2. One without any width counts as
    // 1, which spares a division by zero.
    return width > 0 ? float(Width()) / width : 1;
}

void Screen::Show() {
    hasShown = true;
    if (window) return SDL_GL_SwapWindow(window);
    glFlush();
}

void Screen::WaitForDisplay(bool wait) {
    if (window) SDL_GL_SetSwapInterval(wait);
}

std::vector<uint8_t> Screen::Pixels() const {
    if (!window) return picture.Pixels();
    std::vector<uint8_t> pixels(size_t(Width()) * Height() * 4);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
}

bool Screen::Save(const Text& path) const {
    std::string bytes = Texture(Width(), Height(), Pixels().data()).Png();
    FILE* file = std::fopen(path.Chars(), "wb");
    if (!file) return false;
    bool written = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // The file is closed even after a short write. Closing also writes out what is still buffered,
    // so a full disk may show only here.
    return std::fclose(file) == 0 && written;
}

void Screen::DrawHere() {
    if (window)
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    else
        DrawInto(picture.Inside());
}

}  // namespace engine
