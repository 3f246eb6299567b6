#include "engine/assets/Assets.h"
#include "foundation/ZORAssetBundleResource.h"
#include "foundation/ZORResourceDefinition.h"
#include "foundation/ZORStringBackedAsset.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using engine::Texture;

class ZORAssetTest : public FreshGame {
 protected:
  void SetUp() override {
    Add<ZORTimerManager>();
    engine::Assets::Folders().insert(engine::Assets::Folders().begin(), root);
    const auto picture = Texture::Create(2, 2);
    for (const char* path : {"pictures/one.png", "AssetBundles/Android/test/cards.bundle/card_h12.png",
                             "AssetBundles/Android/test/cards.bundle/card_s01.png", "pictures/two.5x.png"}) {
      std::filesystem::create_directories(std::filesystem::path(root + "/" + path).parent_path());
      engine::ReplaceFile(root + "/" + path, picture->EncodeToPng());
    }
  }
  void TearDown() override {
    engine::Assets::Folders().erase(engine::Assets::Folders().begin());
    engine::Assets::UnloadUnused();
  }
  void Pass(float seconds) {
    for (int i = 0; i < 10; ++i) {
      ZORTimerManager::instance()->DoUpdate({seconds / 10.0f, seconds / 10.0f});
      engine::Leftovers::Free();
    }
  }
};

TEST_F(ZORAssetTest, StaysAWhileAfterTheLastHandle) {
  ZORAsset<Texture> first = ZORResourcesAssetLoader::LoadAsset<Texture>("Assets/Resources/pictures/one.png");
  ZORAsset<Texture> second = ZORResourcesAssetLoader::LoadAsset<Texture>("pictures/one");
  ASSERT_TRUE(first);
  EXPECT_EQ(first.asset().get(), second.asset().get());
  const engine::Ref<Texture> texture = first.asset();

  first.Unload();
  first.Unload();
  Pass(1.0f);
  EXPECT_TRUE(texture);
  second.Unload();
  Pass(0.05f);
  // The picture is used again in time, so the wait for its unloading begins anew.
  second = ZORResourcesAssetLoader::LoadAsset<Texture>("pictures/one");
  EXPECT_EQ(second.asset().get(), texture.get());
  second = {};
  Pass(0.08f);
  EXPECT_TRUE(texture);
  Pass(0.08f);
  EXPECT_FALSE(texture);
}

// Code that is running may still use objects that it has just released.
TEST_F(ZORAssetTest, UnloadingLeavesTheRestOfTheFrameItsObjects) {
  struct Step : engine::Object {
    explicit Step(bool* freed) : isFreed(freed) {}
    ~Step() override { *isFreed = true; }
    bool* isFreed;
  };
  bool isFreed = false;
  engine::Assets::Load<Texture>("pictures/one");
  engine::Make<Step>(&isFreed);
  EXPECT_GT(engine::Assets::UnloadUnused(), 0);
  EXPECT_FALSE(isFreed);
  engine::Leftovers::Free();
  EXPECT_TRUE(isFreed);
}

TEST_F(ZORAssetTest, LoadsFromBundlesAndFiles) {
  EXPECT_TRUE(ZORAssetBundleAssetLoader::LoadAsset<Texture>("test/cards", "card_h12.png"));
  EXPECT_FALSE(ZORAssetBundleAssetLoader::LoadAsset<Texture>("test/cards", "missing"));
  EXPECT_FALSE(ZORAssetBundleAssetLoader::LoadAsset<Texture>("no/bundle", "card_h12"));
  EXPECT_EQ(ZORAssetBundleAssetLoader::LoadAllAssetsFromBundle<Texture>("test/cards").size(), 2u);

  EXPECT_TRUE(ZORResourcesAssetLoader::LoadAsset<Texture>("pictures/two.5x"));
  EXPECT_TRUE(ZORResourcesAssetLoader::LoadAsset<Texture>("Resources/pictures/two.5x.png"));

  const std::string file = root + "/pictures/one.png";
  const ZORAsset<Texture> before = ZORFileAssetLoader::LoadTexture(file, {});
  EXPECT_EQ(ZORFileAssetLoader::LoadTexture(file, {}).asset().get(), before.asset().get());
  std::filesystem::last_write_time(file, std::filesystem::last_write_time(file) + std::chrono::seconds(1));
  EXPECT_NE(ZORFileAssetLoader::LoadTexture(file, {}).asset().get(), before.asset().get());
  EXPECT_FALSE(ZORFileAssetLoader::LoadTexture(root + "/missing.png", {}));
}

TEST_F(ZORAssetTest, DefinitionsNameWhatIsLoadedLater) {
  ZORAssetBundleTextureResourceDefinition definition("test/cards", "card_s01");
  ZORAssetBundleResource<Texture> resource;
  EXPECT_TRUE(definition.IsSet());
  EXPECT_EQ(resource.GetAsset(definition).get(), resource.GetAsset(definition).get());
  EXPECT_TRUE(resource.isLoaded());
  resource.UnloadIfNeeded();
  EXPECT_FALSE(resource.isLoaded());
  EXPECT_FALSE(ZORAssetBundleTextureResourceDefinition("None", "x").IsSet());
  EXPECT_EQ(resource.GetAsset(ZORAssetBundleTextureResourceDefinition("test/cards", "missing")), nullptr);

  EXPECT_TRUE(ZORStringBackedAsset("Assets/Resources/pictures/one.png").LoadFromResources<Texture>());
  EXPECT_FALSE(ZORStringBackedAsset().LoadFromResources<Texture>());
}

TEST_F(ZORAssetTest, TheBestLayoutThatMatchesIsTaken) {
  using Devices = ZORLayoutDevices;
  ZORLayoutResourceDefinition<ZORLayoutDefinition> option;
  option.assetBundleName = "cards";
  option.definitions.resize(3);
  const char* const folders[] = {"tablet", "phone", "phone2"};
  const Devices devices[] = {Devices::Tablet, Devices::Phone, Devices::Phone};
  for (size_t i = 0; i < 3; ++i) {
    option.definitions[i].layoutSubFolder = folders[i];
    option.definitions[i].targetLayout.device = devices[i];
  }
  EXPECT_EQ(option.GetLayoutForType({.device = Devices::Phone}).layoutSubFolder, "phone");
  EXPECT_EQ(option.GetLayoutForType({.device = static_cast<Devices>(4)}).layoutSubFolder, "phone2");
  EXPECT_TRUE(option.IsOptionAvailableForDeviceType());
  EXPECT_EQ(option.GetRelativeAssetBundlePath(), "tablet/cards");
}

}  // namespace
}  // namespace ZOR
