#pragma once

#include "common/Signal.h"

#include <any>
#include <concepts>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Gui {

// Decides which windows stand side by side, and which push others away.
enum class WindowClass {
    HudElement, // panels over the map or a battle; they come back when nothing stands in their way
    TopLevel,   // fills the screen, everything below it closes
    Singleton,  // one of its kind at a time; comes back like a panel
    Common,
    ModalDialog, // wants an answer before anything else goes on
    Balloon,     // a short message over everything
};
enum class WindowExitCode { Ok, Cancel, Option1, Option2 };
enum class EscapeKeyAction { None, Block, Close };

// Whether a window of the class `mine` may not open while one of the class `other` is open, and so on.
bool CantBeOpenedDueTo(WindowClass mine, WindowClass other);
bool MustBeClosedDueTo(WindowClass mine, WindowClass other);
bool MustBeDisabledDueTo(WindowClass mine, WindowClass other);
bool HasHigherClosePriority(WindowClass mine, WindowClass other);
bool MustBeOpenedAutomatically(WindowClass mine);

// What a window is told when it opens, in the order that it expects.
class WindowArgs {
public:
    WindowArgs() = default;
    template <class First, class... Others>
    requires(!std::same_as<std::remove_cvref_t<First>, WindowArgs>) explicit WindowArgs(First first, Others... others) {
        Add(std::move(first));
        (Add(std::move(others)), ...);
    }

    // Every text becomes a `std::string`.
    template <class T> void Add(T value) {
        if constexpr (std::convertible_to<T, std::string_view>)
            _args.emplace_back(std::string(std::move(value)));
        else
            _args.emplace_back(std::move(value));
    }

    std::size_t Count() const { return _args.size(); }
    template <class T> const T& Get(std::size_t index) const { return std::any_cast<const T&>(_args.at(index)); }
    template <class T> const T* TryGet(std::size_t index) const {
        return index < _args.size() ? std::any_cast<T>(&_args[index]) : nullptr;
    }

private:
    std::vector<std::any> _args;
};

struct WindowOpenedSignal : Common::Signal<std::string> {}; // by its id
struct WindowClosedSignal : Common::Signal<std::string, WindowExitCode> {};
struct EscapeKeyPressedSignal : Common::Signal<> {}; // and no window has taken it

// What the manager sees of a window. It reports its opening and closing through the signals.
class Window {
public:
    virtual ~Window() = default;
    virtual std::string Id() const = 0;
    virtual WindowClass Class() const = 0;
    virtual EscapeKeyAction EscapeAction() const = 0;
    virtual void Open(const WindowArgs& args) = 0;
    virtual void Close(WindowExitCode code) = 0;
    virtual bool IsVisible() const = 0;
    virtual bool IsEnabled() const = 0;
    virtual void SetEnabled(bool enabled) = 0;
};

} // namespace Gui
