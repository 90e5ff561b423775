#pragma once

#include <string>
#include <string_view>

namespace Common {

// Takes the first character off a UTF-8 text. Bytes that are no UTF-8 come out one by one as U+FFFD; an empty text
// gives 0.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

// What words are made of, in any script. The same on every device, whatever its language.
bool IsLetter(char32_t character);

// Latin, Greek and Cyrillic have upper case letters; everything else stays as it is.
std::string ToUpperCase(std::string_view text);
bool EqualsIgnoringCase(std::string_view first, std::string_view second);

} // namespace Common
