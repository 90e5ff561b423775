#pragma once

#include "combat/Shipyard.h"
#include "engine/platform/NativeWindow.h"

#include <cstdlib>
#include <filesystem>
#include <string>

// A battlefield that is drawn. If MERIDIAN_PICTURES names a folder, each named picture is saved there at a larger size.
struct Stage : Shipyard {
    using Shipyard::Shipyard;

    static constexpr int Width = 320;

    // Starting the graphics driver takes a while, so all stages share a window. Off the screen it can't grow beyond
    // the size that it begins with.
    static Engine::NativeWindow& Window() {
        const int width = Folder() ? 1600 : Width;
        static Engine::NativeWindow window({.Title = "Test", .Width = width, .Height = width * 9 / 16});
        return window;
    }
    static const char* Folder() { return std::getenv("MERIDIAN_PICTURES"); }

    Engine::Image Capture(int width = Width) {
        Window().Resize(width, width * 9 / 16);
        Engine::Canvas canvas;
        Window().Begin(canvas);
        Context.Draw(canvas);
        return Window().Capture(canvas);
    }

    Engine::Image Look(const std::string& name, int savedWidth = 640) {
        if (Folder()) {
            std::filesystem::create_directories(Folder());
            Capture(savedWidth).Save(std::filesystem::path(Folder()) / (name + ".png"));
        }
        return Capture();
    }

    // Ends all units, and lets their effects run out.
    void Clear() {
        Scene().Clear();
        for (int i = 0; i < 2; ++i) Context.Tick(100);
    }

    // The number of pixels that a player would see to differ.
    static int Difference(const Engine::Image& first, const Engine::Image& second) {
        int count = 0;
        for (std::size_t i = 0; i < first.Pixels.size(); i += 4) {
            const auto differs = [&](std::size_t channel) {
                return std::abs(first.Pixels[i + channel] - second.Pixels[i + channel]) > 24;
            };
            count += differs(0) || differs(1) || differs(2);
        }
        return count;
    }
};
