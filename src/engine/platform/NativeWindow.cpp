#include "engine/platform/NativeWindow.h"

#include "engine/graphics/Canvas.h"
#include "engine/graphics/rendering/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>
#include <optional>
#include <stdexcept>

namespace Engine {
namespace {

bool IsOffscreen() {
    return std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen") == 0;
}

// SDL draws into memory by itself when it finds nothing better.
bool LacksScreen() {
    const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    return IsOffscreen() && !(asked && *asked);
}

// On a desktop that is too small for it, the window shrinks in proportion and leaves room for its frame.
SDL_Point FitToDesktop(int width, int height) {
    constexpr float largestShare = 0.92f;
    SDL_Rect desktop;
    if (IsOffscreen() || SDL_GetDisplayUsableBounds(0, &desktop) != 0) return {width, height};
    const float scale = std::min(
        {1.0f, largestShare * float(desktop.w) / float(width), largestShare * float(desktop.h) / float(height)});
    return {int(float(width) * scale), int(float(height) * scale)};
}

} // namespace

struct NativeWindow::State {
    SDL_Window* Handle = nullptr;
    SDL_GLContext Context = nullptr;
    std::optional<Renderer> Drawing;

    ~State() {
        Drawing.reset();
        if (Context) SDL_GL_DeleteContext(Context);
        if (Handle) SDL_DestroyWindow(Handle);
        SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER);
    }
};

NativeWindow::NativeWindow(const Settings& settings) : _state(std::make_unique<State>()) {
    const auto fail = [](const std::string& message) {
        throw std::runtime_error(message + " (" + SDL_GetError() + ")");
    };
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1"); // it closes windows before it leaves the game
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the click that brings the player back presses its button
    const std::string noScreen = "The game finds no screen to open its window on.";
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail(noScreen);
    if (settings.NeedsScreen && LacksScreen()) throw std::runtime_error(noScreen);
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER); // without it there are no gamepads, and the game goes on

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    const std::uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                (settings.IsFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    const auto size = FitToDesktop(settings.Width, settings.Height);
    _state->Handle =
        SDL_CreateWindow(settings.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
    const std::string noGraphics = "The game needs OpenGL ES 3, and this machine's graphics driver doesn't offer it.";
    if (!_state->Handle) fail(noGraphics);
    _state->Context = SDL_GL_CreateContext(_state->Handle);
    if (!_state->Context) fail(noGraphics);
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput(); // outside a text field the keys are the game's, not an input method's
    _state->Drawing.emplace();
}

NativeWindow::~NativeWindow() = default;

Common::Vector2 NativeWindow::Size() const {
    int width = 0, height = 0;
    SDL_GetWindowSize(_state->Handle, &width, &height);
    return {float(width), float(height)};
}

int NativeWindow::Width() const {
    int width = 0;
    SDL_GL_GetDrawableSize(_state->Handle, &width, nullptr);
    return width;
}

float NativeWindow::DotsPerInch() const {
    float dots = 0;
    return SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(_state->Handle), nullptr, &dots, nullptr) == 0 ? dots : 0;
}

int NativeWindow::Height() const {
    int height = 0;
    SDL_GL_GetDrawableSize(_state->Handle, nullptr, &height);
    return height;
}

void NativeWindow::Resize(int width, int height) {
    SDL_SetWindowSize(_state->Handle, width, height);
}

bool NativeWindow::IsFullScreen() const {
    return SDL_GetWindowFlags(_state->Handle) & SDL_WINDOW_FULLSCREEN_DESKTOP;
}

void NativeWindow::SetFullScreen(bool isFullScreen) {
    if (isFullScreen != IsFullScreen())
        SDL_SetWindowFullscreen(_state->Handle, isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void NativeWindow::Handle(const SDL_Event& event) {
    if (event.type == SDL_QUIT) _closeRequested.Fire();
    if (event.type == SDL_APP_WILLENTERBACKGROUND || event.type == SDL_APP_DIDENTERFOREGROUND) {
        _isInBackground = event.type == SDL_APP_WILLENTERBACKGROUND;
        _backgroundChanged.Fire(_isInBackground);
    }
    if (event.type != SDL_WINDOWEVENT) return;
    const bool isGained = event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED;
    if (!isGained && event.window.event != SDL_WINDOWEVENT_FOCUS_LOST) return;
    _hasFocus = isGained;
    _focusChanged.Fire(isGained);
}

void NativeWindow::SetKeepsScreenOn(bool keeps) {
    keeps ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool NativeWindow::WaitsForScreen() const {
    const bool isSeen = !(SDL_GetWindowFlags(_state->Handle) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
    return isSeen && SDL_GL_GetSwapInterval() != 0 && !IsOffscreen();
}

void NativeWindow::Begin(Canvas& canvas, double time) const {
    canvas.Begin(Width(), Height(), time);
}

void NativeWindow::Show(Canvas& canvas) {
    _state->Drawing->Draw(*canvas._frame);
    glFlush(); // Without a screen nothing else does, and the waiting pictures would fill the memory.
    SDL_GL_SwapWindow(_state->Handle);
}

void NativeWindow::Upload(const Texture& texture) {
    _state->Drawing->Upload(texture);
}

void NativeWindow::SetDetailed(bool detailed) {
    _state->Drawing->SetDetailed(detailed);
}

int NativeWindow::Calls() const {
    return _state->Drawing->Calls();
}

Image NativeWindow::Capture(Canvas& canvas) {
    const auto& frame = *canvas._frame;
    _state->Drawing->Draw(*canvas._frame);
    Image image{frame.Width, frame.Height, std::vector<std::uint8_t>(std::size_t(frame.Width) * frame.Height * 4)};
    glReadPixels(0, 0, image.Width, image.Height, GL_RGBA, GL_UNSIGNED_BYTE, image.Pixels.data());
    image.FlipRows();
    return image;
}

} // namespace Engine
