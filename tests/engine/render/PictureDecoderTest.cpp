#include "engine/render/PictureDecoder.h"

#include <SDL_error.h>
#include <gtest/gtest.h>

#include "engine/core/PerGame.h"
#include "engine/render/Texture.h"

namespace engine {
namespace {

std::string BigEndian(uint32_t number, int bytes) {
  std::string text;
  while (bytes-- > 0) text += static_cast<char>(number >> 8 * bytes);
  return text;
}

class PictureDecoderTest : public testing::Test {
 protected:
  PictureDecoderTest() {
    const auto texture = Texture::Create(20, 30);
    texture->Fill({1, 0.5f, 0, 1});
    png = texture->EncodeToPng();
    jpeg = texture->EncodeToJpeg();
  }
  ~PictureDecoderTest() override { PerGameBase::ResetAll(); }

  std::string png, jpeg;
};

TEST_F(PictureDecoderTest, ABrokenFileComesToAnEnd) {
  // The end of this file's text block is missing. A decoder could try to read the block for ever.
  constexpr size_t kHeader = 33;
  const std::string notes = BigEndian(20, 4) + "tEXt";
  for (const std::string& whole : {png, jpeg, png.substr(0, kHeader) + notes + png.substr(kHeader)}) {
    for (size_t size = 0; size < whole.size(); ++size) DecodePicture(std::string_view(whole).substr(0, size));
  }
  EXPECT_TRUE(DecodePicture(png));
  EXPECT_TRUE(DecodePicture(jpeg));
}

TEST_F(PictureDecoderTest, WhatWouldFillTheMemoryIsNeverDecoded) {
  constexpr size_t kPngSize = 16;  // the place of the size in a PNG file
  const size_t jpegSize = jpeg.find("\xFF\xC0") + 5;
  const std::pair<uint32_t, uint32_t> sizes[] = {{30000, 30000}, {16385, 1}, {1, 16385}, {16384, 16384}, {9000, 9000}};
  for (const auto& [width, height] : sizes) {
    std::string file = png;
    file.replace(kPngSize, 8, BigEndian(width, 4) + BigEndian(height, 4));
    EXPECT_FALSE(DecodePicture(file));
    EXPECT_STREQ(SDL_GetError(), "too large") << width;
    file = jpeg;
    file.replace(jpegSize, 4, BigEndian(height, 2) + BigEndian(width, 2));
    EXPECT_FALSE(DecodePicture(file));
    EXPECT_STREQ(SDL_GetError(), "too large") << width;
  }
  // This file describes the whole picture again and again, which would take too long to decode.
  const size_t scan = jpeg.find("\xFF\xDA");
  std::string rounds = jpeg;
  for (int i = 0; i < 200; ++i) rounds.insert(scan, jpeg.substr(scan, jpeg.size() - scan - 2));
  EXPECT_FALSE(DecodePicture(rounds));
  EXPECT_STREQ(SDL_GetError(), "too large");
}

}  // namespace
}  // namespace engine
