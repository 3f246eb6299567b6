#include "cards/atlas/ZORAtlas.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/render/Texture.h"
#include "engine/storage/Files.h"
#include "harness/Game.h"

namespace ZOR {

class ZORAtlasTest : public testing::Test {
 protected:
  ZORAtlasTest() {
    atlas.RegenerateAtlas({Picture("Cards/red", engine::Color{1, 0, 0, 1}, 10), Picture("blue", {0, 0, 1, 1}, 20)},
                          "1.0-red-blue");
  }
  static std::shared_ptr<engine::Texture> Picture(std::string name, const engine::Color& color, int side) {
    const auto picture = engine::Texture::Create(side, side);
    picture->name(std::move(name));
    picture->Fill(color);
    picture->Apply();
    return picture;
  }
  bool Loads(std::string_view code) { return loaded.LoadFromFile(path + ".png", code); }
  void Replace(const char* ending, std::string_view bytes) { engine::ReplaceFile(path + ending, bytes); }

  Game game;
  const std::string path = engine::Folders::Cache() + "/CardAtlasTest";
  ZORAtlas atlas, loaded;
};

TEST_F(ZORAtlasTest, ComesBackFromItsFiles) {
  ASSERT_TRUE(atlas.SaveToFile(path + ".png"));
  EXPECT_FALSE(Loads("1.1-red-blue"));
  ASSERT_TRUE(Loads("1.0-red-blue"));
  EXPECT_EQ(loaded.atlasDictionary, atlas.atlasDictionary);
  EXPECT_EQ(loaded.atlasTexture->size(), atlas.atlasTexture->size());
  const engine::Rect red = *loaded.Find("red");
  EXPECT_EQ(red.size() * loaded.atlasTexture->size(), glm::vec2(10.0f));
}

TEST_F(ZORAtlasTest, RefusesBrokenFiles) {
  ASSERT_TRUE(atlas.SaveToFile(path));
  std::string table;
  ASSERT_TRUE(engine::ReadFile(path + ".dat", table));
  Replace(".dat", table.substr(0, table.size() - 1));
  EXPECT_FALSE(Loads("1.0-red-blue"));
  Replace(".dat", "\2" + table.substr(1));  // a file of a later version
  EXPECT_FALSE(Loads("1.0-red-blue"));
  Replace(".dat", table);
  EXPECT_TRUE(Loads("1.0-red-blue"));
  Replace(".png", "no picture");
  EXPECT_FALSE(Loads("1.0-red-blue"));
  EXPECT_TRUE(loaded.ContainsSprite("red"));  // the pictures that were loaded before stay
}

TEST_F(ZORAtlasTest, GoesOnWhenItCannotBeSaved) {
  EXPECT_FALSE(atlas.SaveToFile(path + "/in/a/folder/that/is/missing"));
  EXPECT_TRUE(atlas.ContainsSprite("blue"));
  EXPECT_TRUE(atlas.atlasTexture);
}

}  // namespace ZOR
