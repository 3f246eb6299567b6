#include "cards/ZORCustomizationOptions.h"

#include <fstream>

#include "cards/ZORCustomBackgroundDefinition.h"
#include "engine/assets/Assets.h"
#include "engine/render/Screen.h"
#include "harness/FreshGame.h"

namespace ZOR {

class ZORCustomizationOptionsTest : public FreshGame {
 protected:
  std::string BackgroundFor(int32_t id) const { return options->GetBackgroundForIdOrDefault(id)->name; }

  std::shared_ptr<ZORCustomizationOptions> options = engine::Assets::Load<ZORCustomizationOptions>("cards/Looks");
};

TEST_F(ZORCustomizationOptionsTest, FallsBackToTheDefault) {
  EXPECT_EQ(BackgroundFor(1), "Calm");
  EXPECT_EQ(BackgroundFor(99), "Felt");
  options->GetBackgroundForId(1)->IsActive(false);
  EXPECT_EQ(BackgroundFor(1), "Felt");
  EXPECT_EQ(options->GetBackgroundForId(1)->name, "Calm");
  EXPECT_FALSE(options->GetBackgroundForId(99));
}

TEST_F(ZORCustomizationOptionsTest, OffersThePlayersPhotoWhileBothPicturesAreThere) {
  EXPECT_EQ(options->GetCustomBackground()->name, "Felt");
  std::ofstream(ZORCustomBackgroundDefinition::GetPortraitName()) << "a photo";
  EXPECT_EQ(options->GetCustomBackground()->name, "Felt");
  std::ofstream(ZORCustomBackgroundDefinition::GetLandscapeName()) << "the same";
  const auto photo = options->GetCustomBackground();
  EXPECT_EQ(photo->name, "CustomBackground");
  engine::Screen::Simulate({{.width = 1080, .height = 1920}});
  EXPECT_EQ(photo->GetDefaultAssetName(), ZORCustomBackgroundDefinition::GetPortraitName());
  engine::Screen::Simulate({{.width = 1920, .height = 1080}});
  EXPECT_TRUE(photo->ShouldReloadBackground());
  EXPECT_EQ(photo->GetDefaultAssetName(), ZORCustomBackgroundDefinition::GetLandscapeName());
}

TEST_F(ZORCustomizationOptionsTest, TakesDownloadedBackgroundsInOnce) {
  const auto shown = options->GetBackgroundForId(1);
  const size_t count = options->GetCustomizationBackgrounds().size();
  const auto downloaded = engine::Make<ZORBackgroundDefinition>(*shown);
  downloaded->name = "Calmer";
  options->AddDynamicBackgrounds({downloaded});
  options->AddDynamicBackgrounds({downloaded});
  EXPECT_EQ(options->GetCustomizationBackgrounds().size(), count);
  EXPECT_EQ(options->GetCustomizationBackgrounds()[1]->name, "Calmer");
  EXPECT_EQ(shown->name, "Calm");  // the old definition stays, since the table may still show it
}

}  // namespace ZOR
