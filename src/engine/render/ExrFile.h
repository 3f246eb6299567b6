#pragma once

#include <string>

namespace engine {

class Texture;

// Writes a texture as an OpenEXR file with four channels of 32-bit fractions, not compressed. Empty, with a logged
// error, when the texture has no picture.
std::string EncodeToExr(const Texture& texture);

}  // namespace engine
