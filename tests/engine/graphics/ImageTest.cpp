#include "engine/graphics/Image.h"

#include <gmock/gmock.h>

using namespace std::string_view_literals;

namespace {

TEST(Image, RefusesOtherFormatsAndHugeSizesBeforeDecoding) {
    const std::pair<std::string_view, const char*> cases[] = {
        {"\x89PNG\r\n\x1A\n\0\0\0\x0DIHDR\0\0\x4E\x20\0\0\x4E\x20"sv, "20000 x 20000 pixels is too large"},
        // The small frame lies inside a segment, as a thumbnail does.
        {"\xFF\xD8\xFF\xE1\0\x0B\xFF\xC0\0\x11\x08\0\x01\0\x01\xFF\xFF\xC2\0\x11\x08\x4E\x20\x27\x10"sv,
         "10000 x 20000 pixels is too large"},
        {R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)", "neither PNG nor JPEG"},
        {"", "neither PNG nor JPEG"},
        {"\x89PNG\r\n\x1A\n", "ends in its header"},
        {"\xFF\xD8\xFF\xE1\xFF\xFF", "ends in its header"},
    };
    for (const auto& [file, message] : cases)
        EXPECT_THAT([bytes = std::as_bytes(std::span(file))] { Engine::Image::Decode(bytes); },
                    testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(message)));
}

} // namespace
