/*
 * Runs an ImGui context inside a scene node. Create makes the node and starts the context with its
 * font texture; after that, Frame hands over the input, runs the contents between NewFrame and
 * Render, and notes where named widgets lie. Draw turns the finished draw data into engine meshes.
 * ImGui counts y downwards from the top left corner and the node counts it upwards, so y changes
 * its sign wherever positions cross. Frame and Draw make their own context current first, since
 * ImGui keeps one global pointer to it.
 */
#include "game/debug/gui/immediate_gui.h"

#include <imgui.h>

#include <filesystem>

#include "engine/assets/template.h"
#include "engine/draw/painter.h"
#include "engine/scene/engine.h"
#include "engine/scene/node.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/debug/debug_cfg.h"

namespace debug {

namespace {

constexpr const char* GuiFontFile = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";
constexpr float GuiFontSize = 26;

constexpr std::pair<ImGuiKey, const char*> GuiKeys[] = {
    {ImGuiKey_Backspace, "Backspace"}, {ImGuiKey_Delete, "Delete"},
    {ImGuiKey_Enter, "Return"},        {ImGuiKey_Tab, "Tab"},
    {ImGuiKey_LeftArrow, "Left"},      {ImGuiKey_RightArrow, "Right"},
    {ImGuiKey_Home, "Home"},           {ImGuiKey_End, "End"}};

// White, and as opaque as the library has drawn them.
Texture DrawLetters(ImFontAtlas& fonts, const Text& rareLetters) {
    ImFontGlyphRangesBuilder wanted;
    wanted.AddRanges(fonts.GetGlyphRangesDefault());
    wanted.AddText(rareLetters.Chars());
    // The atlas keeps only a pointer to these ranges, so they have to live until
    // GetTexDataAsRGBA32 has built it.
    ImVector<ImWchar> ranges;
    wanted.BuildRanges(&ranges);
    // Without the file no font is added, and ImGui builds the atlas with its built-in one, which
    // lacks the Chinese letters.
    if (std::filesystem::exists(GuiFontFile)) fonts.AddFontFromFileTTF(GuiFontFile, GuiFontSize, nullptr, ranges.Data);
    unsigned char* pixels;
    int width, height;
    fonts.GetTexDataAsRGBA32(&pixels, &width, &height);
    // The pixels belong to the atlas and are freed by ClearTexData, so the texture is made before
    // that. The glyph measures stay in the atlas for the layout.
    Texture letters(width, height, pixels);
    fonts.ClearInputData();
    fonts.ClearTexData();
    return letters;
}

void FitStyleToFingers(ImGuiStyle& style) {
    style.FramePadding = {10, 5};
    style.ItemSpacing = {8, 6};
    style.ScrollbarSize = 26;
    style.FrameRounding = style.ChildRounding = 6;
    style.Colors[ImGuiCol_WindowBg] = {0.1f, 0.08f, 0.16f, 0.94f};
}

}  // namespace

Ref<ImmediateGui> ImmediateGui::Create(Ref<Node> parent, float shareOfScreen, const Text& rareLetters) {
    Ref<ImmediateGui> gui = CreateFromTemplate("debug/gui", parent)->GetBelow<ImmediateGui>();
    // Spans the full height of the parent from its left edge; a share of 0.4 takes the left 40
    // percent of its width.
    gui->node->SetAnchors({0, 0}, {shareOfScreen, 1});
    gui->Start(rareLetters);
    return gui;
}

void ImmediateGui::Start(const Text& rareLetters) {
    context = ImGui::CreateContext();
    ImGui::SetCurrentContext(context);
    ImGuiIO& io = ImGui::GetIO();
    // Without these names ImGui writes no settings or log file.
    io.IniFilename = io.LogFilename = nullptr;
    // Lets the static Name find the gui whose frame is being built.
    io.UserData = this;
    // Each key is mapped to itself, so that KeysDown can be indexed by the ImGuiKey.
    for (auto [key, name] : GuiKeys) io.KeyMap[key] = key;
    // The atlas has to be built before the first NewFrame.
    letters = DrawLetters(*io.Fonts, rareLetters);
    FitStyleToFingers(ImGui::GetStyle());
}

ImmediateGui::~ImmediateGui() {
    if (context) ImGui::DestroyContext(context);
}

Vec2 ImmediateGui::ToLocal(Vec2 fromTopLeft) const {
    return {fromTopLeft.x, -fromTopLeft.y};  // that corner is the node's pivot
}

void ImmediateGui::HandOverInput() {
    Input& input = Input::Current();
    ImGuiIO& io = ImGui::GetIO();
    const PrimaryPointer& pointer = input.Pointer();
    // When the pointer has no local position, {-1, 1} becomes the mouse position (-1, -1), just
    // outside the top left corner, where it touches no widget.
    Vec2 local = ScreenToLocal(pointer.position, *node, nullptr).value_or(Vec2{-1, 1});
    io.DisplaySize = {node->Size().x, node->Size().y};
    // ImGui needs a time step above 0, so a frame time of 0 counts as 0.001.
    io.DeltaTime = std::max<float>(Engine::Current().clock.unscaledFrameTime, 0.001f);
    io.MousePos = {local.x, -local.y};
    io.MouseDown[0] = pointer.isDown;
    io.MouseWheel = input.Wheel();
    for (auto [key, name] : GuiKeys) io.KeysDown[key] = input.WentDown(name);
    if (!input.Typed().IsEmpty()) io.AddInputCharactersUTF8(input.Typed().Chars());
    // ImGui sets WantTextInput while a text field is active. The gui is the typist for just that
    // long, and otherwise gives the role up.
    if (io.WantTextInput)
        input.typist = this;
    else
        Disabled();
}

void ImmediateGui::Disabled() {
    // Clears the role only if this gui holds it, so another typist keeps its own.
    if (Input::Current().typist.Get() == this) Input::Current().typist = nullptr;
}

void ImmediateGui::Frame() {
    if (!context) return;
    ImGui::SetCurrentContext(context);
    HandOverInput();
    // Places last for one frame, so a widget that is no longer drawn is not found.
    places.clear();
    ImGui::NewFrame();
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
    ImGui::Begin("Gui", nullptr, ImGuiWindowFlags_NoTitleBar | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoMove);
    // An Error in the contents is caught here, so End and Render still run and the frame is
    // completed. A GUIScroll that is open at that point closes its child as it is destroyed.
    RunLogged(contents);
    ImGui::End();
    ImGui::Render();
    PictureChanged();
}

void ImmediateGui::Name(const Text& name) {
    // A widget that is scrolled out of sight gets no place.
    if (!ImGui::IsItemVisible()) return;
    ImVec2 low = ImGui::GetItemRectMin(), high = ImGui::GetItemRectMax();
    // Notes the centre: a widget from (10, 20) to (110, 60) gives (60, 40), still with y
    // downwards.
    static_cast<ImmediateGui*>(ImGui::GetIO().UserData)->places[name] = {(low.x + high.x) / 2, (low.y + high.y) / 2};
}

std::optional<Vec2> ImmediateGui::PlaceOf(const Text& name) const {
    const Vec2* place = places.Find(name);
    if (!place) return std::nullopt;
    Vec2 local = ToLocal(*place);
    // From the node's space to the world and then to the screen, where a touch can be aimed.
    return WorldToScreen(node->ToWorld().Point({local.x, local.y, 0}), nullptr);
}

void ImmediateGui::Draw(Painter& painter) {
    if (!context) return;
    ImGui::SetCurrentContext(context);
    // Null until a first frame has been rendered, and then nothing is drawn.
    const ImDrawData* drawn = ImGui::GetDrawData();
    for (int list = 0; drawn && list < drawn->CmdListsCount; ++list) {
        const ImDrawList& commands = *drawn->CmdLists[list];
        // Converted once for the list, as the indices of all its commands point into the same
        // vertices.
        std::vector<MeshPoint> points;
        for (const ImDrawVert& point : commands.VtxBuffer) {
            ImVec4 colour = ImGui::ColorConvertU32ToFloat4(point.col);
            points.push_back({ToLocal({point.pos.x, point.pos.y}),
                              {point.uv.x, point.uv.y},
                              {colour.x, colour.y, colour.z, colour.w}});
        }
        for (const ImDrawCmd& command : commands.CmdBuffer) {
            // A command owns ElemCount indices of the list, starting at IdxOffset.
            const ImDrawIdx* first = commands.IdxBuffer.Data + command.IdxOffset;
            const ImVec4& clip = command.ClipRect;
            // ImGui gives left, top, right and bottom, while the painter gets the lower left
            // corner and the size: (10, 20, 110, 80) becomes {10, -80, 100, 60}.
            painter.OpenClip({clip.x, -clip.w, clip.z - clip.x, clip.w - clip.y});
            painter.DrawMesh(points, {first, first + command.ElemCount}, letters);
            painter.CloseClip();
        }
    }
}

}  // namespace debug
