#pragma once

#include <string>

namespace engine {

class Texture;

// The picture as an OpenEXR file: four channels of 32-bit numbers, not compressed. Empty, and a logged error, when
// there is none.
std::string EncodeToExr(const Texture& texture);

}  // namespace engine
