#include "screens/dialogs/DebugLogWindow.h"

#include <charconv>
#include <cstdint>

namespace Screens {

namespace {

// A text as it is, a number in digits, and a question mark for whatever has no words.
template <class... Numbers> std::string TextOf(const Gui::WindowArgs& args, std::size_t index) {
    if (const auto* text = args.TryGet<std::string>(index)) return *text;
    char digits[32] = "?";
    const auto write = [&](const auto* number) {
        if (number) *std::to_chars(digits, digits + sizeof digits - 1, *number).ptr = 0;
    };
    (write(args.TryGet<Numbers>(index)), ...);
    return digits;
}

} // namespace

void DebugLogWindow::Opened(const Gui::WindowArgs& args) {
    for (std::size_t i = 0; i < args.Count(); ++i)
        _messages.push_back(TextOf<int, std::int64_t, float, double>(args, i));
    _lines.Show(_messages, [](Line& line, const std::string& message) { line.Message.Set(message); });
}

} // namespace Screens
