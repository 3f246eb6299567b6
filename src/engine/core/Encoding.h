#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// Lower-case digits, two a byte.
std::string ToHex(std::string_view bytes);

// The standard alphabet with padding and no line breaks. Reading skips white space and answers false for anything else.
std::string ToBase64(std::string_view bytes);
bool FromBase64(std::string_view text, std::string& bytes);

// One gzip member. Reading stops with false at broken data, and at more than the limit, so that a small file can't fill
// the memory.
std::string Gzip(std::string_view bytes);
bool Gunzip(std::string_view gzip, size_t limit, std::string& bytes);

// Everything but letters, digits and "-._~" becomes "%XX" of its UTF-8 bytes.
std::string PercentEncode(std::string_view text);
// A "%" without two digits stays as it is.
std::string PercentDecode(std::string_view text);
// The same for what a web form wrote, in which "+" stands for a blank.
std::string FormDecode(std::string_view text);

// A new random identifier: 32 lower-case digits in groups of 8, 4, 4, 4 and 12.
std::string NewGuid();

}  // namespace engine
