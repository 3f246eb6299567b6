#include "cards/atlas/ZORCardLoader.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "cards/ZORCard.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/atlas/ZORCardAtlasLoaderLogic.h"
#include "engine/assets/Assets.h"
#include "engine/render/Collider.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "harness/Game.h"

namespace ZOR {

using Orientation = ZORLayoutOrientations;

TEST(ZORCardLayoutDefinitionTest, PrefersPicturesThatAreLargeEnough) {
  ZORCardLayoutDefinition small, large, own;
  small.layoutSubFolder = "2x/phone";
  large.layoutSubFolder = "3x/phone";
  own.customCardWidthHeight = {102.0f, 152.0f};
  const auto prefersLarge = [&](glm::vec2 size) {
    ZORCardLayoutDefinition::matchWidthHeight(size);
    EXPECT_EQ(small.GetValueOfMatch(), own.GetValueOfMatch());
    return large.GetValueOfMatch() > small.GetValueOfMatch();
  };
  EXPECT_FALSE(prefersLarge({102.0f, 152.0f}));
  EXPECT_EQ(small.GetValueOfMatch(), std::numeric_limits<int32_t>::max());
  EXPECT_FALSE(prefersLarge({122.0f, 182.0f}));
  EXPECT_TRUE(prefersLarge({126.0f, 188.0f}));
}

class ZORCardLoaderTest : public testing::Test {
 protected:
  ZORCardLoaderTest() {
    art = {looks->GetCardFaceForId(7), looks->GetCardBackForId(0),
           engine::Ref<ZORCardShadowDefinition>(looks->GetShadowDefinitions().front())};
    loader->onCardAtlasChanged += {loader, [this] { ++changes; }};
  }
  // Another thread writes the files, and DoestAtlasFileExist() waits until that thread has finished.
  bool Exists(const char* file) const {
    ZORCardAtlasLoaderLogic(engine::Assets::Load<engine::Material>("materials/card"), 1.0f)
        .DoestAtlasFileExist(Orientation::Portrait, art);
    return std::filesystem::exists(engine::Folders::Cache() + "/" + file);
  }

  Game game{"scenes/test/Cards"};
  std::shared_ptr<ZORCustomizationOptions> looks = engine::Assets::Load<ZORCustomizationOptions>("cards/Looks");
  engine::Ref<ZORCardLoader> loader = engine::Scenes::FindComponent<ZORCardLoader>();
  ZORCardArt art;
  int changes = 0;
};

TEST_F(ZORCardLoaderTest, MakesANewAtlasOnlyWhenPicturesChange) {
  loader->Init({100.0f, 149.0f}, {100.0f, 149.0f});
  loader->LoadForLayout(Orientation::Portrait, art);
  loader->LoadForLayout(Orientation::Portrait, art);
  loader->LoadForLayout(Orientation::Landscape, art);
  EXPECT_EQ(changes, 1);
  EXPECT_TRUE(Exists("CardAtlas.png"));
  EXPECT_FALSE(Exists("CardAtlasPortrait.png"));

  // The cards are larger in landscape, so each orientation needs its own pictures.
  loader->SetTargetPixelSize({100.0f, 149.0f}, {180.0f, 268.0f});
  loader->LoadForLayout(Orientation::Landscape, art);
  const auto large = loader->GetRawBackImage(*art.back);
  loader->LoadForLayout(Orientation::Portrait, art);
  EXPECT_EQ(changes, 3);
  EXPECT_TRUE(Exists("CardAtlasPortrait.png") && Exists("CardAtlasLandscape.png"));
  const auto small = loader->GetRawBackImage(*art.back);
  EXPECT_EQ(small.uvCoords.size() * small.atlasTexture->size(), glm::vec2(142.0f, 212.0f));
  EXPECT_NE(small.atlasTexture, large.atlasTexture);
}

TEST_F(ZORCardLoaderTest, GivesEachSideItsPicture) {
  loader->Init({188.0f, 280.0f}, {188.0f, 280.0f});
  loader->LoadForLayout(Orientation::Portrait, art);
  const auto card = engine::SceneObject::Create("Card")->AddComponent<ZORCard>();
  card->Init(ZORCardRank::Queen, ZORCardSuit::Hearts);
  loader->CreateCard(*card);
  loader->SetCardImage(*card, ZORCardSide::Front, *art.face, -1.0f, 1.0f);
  loader->SetCardImage(*card, ZORCardSide::Back, *art.back, 0.5f, 2.0f);

  const engine::Mesh& mesh = *card->cardComponents().filter->sharedMesh();
  const engine::Rect queen = loader->GetRawFrontImage(ZORCardSuit::Hearts, ZORCardRank::Queen, *art.face).uvCoords;
  const engine::Rect back = loader->GetRawBackImage(*art.back).uvCoords;
  EXPECT_EQ(mesh.uv()[0], queen.min());
  EXPECT_NEAR(mesh.vertices()[2].x, 0.5f * 188.0f / 280.0f, 1e-5f);
  // The back is seen from behind, so the left edge of its picture lies on the right.
  EXPECT_EQ(mesh.uv()[4], back.min());
  EXPECT_EQ(mesh.vertices()[4], glm::vec3(0.5f, -1.0f, 0.0f));
}

}  // namespace ZOR
