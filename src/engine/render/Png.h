#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace engine {

class Texture;

// Writes a PNG file from pixels of four bytes that aren't multiplied by alpha, with rows from the bottom up. Players
// wait while a picture is saved, so this is ten times as fast as the usual encoders, and the files are a little larger.
std::string EncodePng(const uint8_t* rgba, int width, int height);
// Takes the present picture of a texture, and returns a function that writes the PNG file on any thread. The function
// returns an empty text when there is no picture.
std::function<std::string()> PreparePng(const Texture& texture);

}  // namespace engine
