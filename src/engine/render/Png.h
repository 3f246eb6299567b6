#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace engine {

class Texture;

// A PNG file of pixels with four plain bytes each, rows from the bottom up. Ten times as fast as the usual encoders,
// whose files are a few hundredths smaller: a player waits while an atlas or a photo is saved.
std::string EncodePng(const uint8_t* rgba, int width, int height);
// Prepares the PNG file of a texture as it is now. What it returns does the work, on any thread, and gives an empty
// text when there is no picture.
std::function<std::string()> PreparePng(const Texture& texture);

}  // namespace engine
