#pragma once

#include "common/math/Vector2.h"
#include "common/Signal.h"
#include "engine/graphics/Image.h"

#include <filesystem>
#include <memory>
#include <string>

union SDL_Event;

namespace Engine {

class Canvas;
class Texture;

// The game's window; with SDL's offscreen driver a picture in memory that is drawn alike.
class NativeWindow {
public:
    struct Settings {
        std::string Title;
        int Width = 1600; // in the desktop's units
        int Height = 900;
        bool IsFullScreen = false;
        bool NeedsScreen = false; // a picture in memory will do only where that driver was asked for
    };

    // Throws a message for the player when the machine has no screen or no OpenGL ES 3.
    explicit NativeWindow(const Settings& settings);
    ~NativeWindow();

    Common::Vector2 Size() const; // in the desktop's units, by which the mouse goes
    int Width() const;            // in pixels
    int Height() const;
    float DotsPerInch() const; // of its display; 0 if that is not known
    void Resize(int width, int height);
    bool IsFullScreen() const;
    void SetFullScreen(bool isFullScreen);

    // Another window may be in front, or a phone may show another program.
    bool HasFocus() const { return _hasFocus; }
    const Common::Signal<bool>& FocusChanged() const { return _focusChanged; }
    // A phone has put the program away or taken it out again.
    const Common::Signal<bool>& BackgroundChanged() const { return _backgroundChanged; }
    bool IsInBackground() const { return _isInBackground; }
    void SetKeepsScreenOn(bool keeps); // off: it may go dark when nobody touches it
    // The player wants to leave; the window stays until somebody ends it.
    const Common::Signal<>& CloseRequested() const { return _closeRequested; }
    void Handle(const SDL_Event& event);

    // Begins a frame of the window's size on the canvas. `time` is what moving materials go by, in seconds.
    void Begin(Canvas& canvas, double time = 0) const;
    void Show(Canvas& canvas);
    void Upload(const Texture& texture); // Sends it to the GPU now, and not when it is first drawn.
    bool WaitsForScreen() const;         // `Show` returns at the screen's pace
    int Calls() const;                   // that the last frame took on the graphics card
    void SetDetailed(bool detailed);     // off: large pictures show half their pixels, for weak devices

    // The canvas as the window would show it.
    Image Capture(Canvas& canvas);
    void Save(Canvas& canvas, const std::filesystem::path& path) { Capture(canvas).Save(path); }

private:
    struct State;
    std::unique_ptr<State> _state;
    bool _hasFocus = true; // without a screen it always has
    bool _isInBackground = false;
    Common::Signal<bool> _focusChanged;
    Common::Signal<bool> _backgroundChanged;
    Common::Signal<> _closeRequested;
};

} // namespace Engine
