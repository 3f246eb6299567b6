#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// Writes two lower-case digits for each byte.
std::string ToHex(std::string_view bytes);

// Base64 in the standard alphabet, with padding and without line breaks. FromBase64 skips white space and returns false
// for any other wrong character.
std::string ToBase64(std::string_view bytes);
bool FromBase64(std::string_view text, std::string& bytes);

// Gunzip returns false when the data is broken, or when the result is longer than `limit`: a small file must not be
// able to fill the memory.
std::string Gzip(std::string_view bytes);
bool Gunzip(std::string_view gzip, size_t limit, std::string& bytes);

// Turns everything but letters, digits and "-._~" into "%XX" for each UTF-8 byte.
std::string PercentEncode(std::string_view text);
// Turns each "%XX" back into its byte. A "%" without two digits stays as it is.
std::string PercentDecode(std::string_view text);
// Like PercentDecode, for texts from web forms, in which "+" stands for a blank.
std::string FormDecode(std::string_view text);

// A new random identifier: 32 lower-case digits in groups of 8, 4, 4, 4 and 12.
std::string NewGuid();

}  // namespace engine
