#include "engine/text/TextAtlas.h"

#include <gtest/gtest.h>

#include "engine/render/Texture.h"
#include "harness/Game.h"

namespace engine {
namespace {

using Rooms = std::vector<TextAtlas::Room>;

// Until a text would need another page; that one isn't kept.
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

// Texts come and go in all sizes for hours, while a few stay.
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
