#include "engine/text/TextAtlas.h"

#include <gtest/gtest.h>

#include "engine/render/Texture.h"
#include "harness/Game.h"

namespace engine {
namespace {

using Rooms = std::vector<TextAtlas::Room>;

// Fills a texture with texts of this size. Returns the room that each text has in the texture.
Rooms FillPage(int width, int height) {
  TextPixels text;
  text.Start(width, height, false);
  Rooms rooms;
  do {
    rooms.push_back(TextAtlas::Add(text));
  } while (rooms.back().texture() == rooms.front().texture());
  rooms.pop_back();
  return rooms;
}

// When small texts are gone, their rooms in the texture must be joined, so that large texts fit in.
TEST(TextAtlasTest, RoomsOfSmallTextsBecomeOneForLargeTexts) {
  Game game;
  Rooms small = FillPage(500, 16);
  const auto page = small.front().texture();
  const size_t count = small.size();
  EXPECT_GT(count, 200u);
  TextAtlas::Room staying = std::move(small[count / 2]);
  small.clear();

  Rooms large = FillPage(500, 200);
  EXPECT_EQ(large.front().texture(), page);
  EXPECT_GT(large.size(), 12u) << "nearly as many as on an empty page";
  large.clear();
  EXPECT_EQ(FillPage(500, 16).size(), count - 1);
}

}  // namespace
}  // namespace engine
