/*
 * Tests components that swap the sprite of an image or the texture of a mesh for an item of a
 * bank, chosen by its index. An index that the bank doesn't have leaves the picture as it is. The
 * mesh tests also tell apart a swap in a shared material and a swap in a renderer's own copy.
 */
#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Image.h"
#include "harness/FreshGame.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/framework/widgets/ZORHotSwapMeshRenderer.h"

namespace ZOR {
namespace {

class HotSwapTest : public FreshGame {
 protected:
  // Each item of the bank is named by its index.
  template <class Bank, class Item>
  static std::shared_ptr<Bank> MakeBank(size_t size, Item make) {
    const auto bank = engine::Make<Bank>();
    for (size_t i = 0; i < size; ++i) {
      bank->items.push_back(make());
      bank->items.back()->name(std::to_string(i));
    }
    return bank;
  }
  static std::shared_ptr<engine::Texture> MakeTexture() { return engine::Texture::Create(4, 4); }
  static std::shared_ptr<engine::Sprite> MakeSprite() { return engine::Sprite::Create(MakeTexture()); }
};

TEST_F(HotSwapTest, ShowsOnlyWhatTheBankHas) {
  const auto swapper = Add<ZORHotSwapImage>();
  swapper->SwapTo(0);  // has no effect without an image and a bank
  const auto image = swapper->object()->AddComponent<engine::Image>();
  const auto large = MakeBank<ZORHotSwapImageBank>(5, MakeSprite), small = MakeBank<ZORHotSwapImageBank>(3, MakeSprite);
  swapper->bank(large);
  // Index 4 is the last of five items. The two after it lie outside the bank, so sprite "4" must
  // stay.
  for (const int32_t index : {4, 5, -1}) swapper->SwapTo(index);
  EXPECT_EQ(image->sprite()->name(), "4");
  swapper->bank(small);
  // Index 4 comes down to 3, the number of items in the small bank. No item has that index, so the
  // image keeps its sprite from the large bank.
  EXPECT_EQ(swapper->GetCurrentHotSwapImageIndex(), 3);
  EXPECT_EQ(image->sprite(), large->items[4]);
}

TEST_F(HotSwapTest, ChangesOneMaterialOfAMesh) {
  const auto bank = MakeBank<ZORHotSwapTextureBank>(2, MakeTexture);
  const auto renderer = Add<engine::MeshRenderer>();
  const std::shared_ptr<engine::Material> first = engine::Material::Create(), second = engine::Material::Create();
  renderer->sharedMaterials({first, second});

  const auto shared = renderer->object()->AddComponent<ZORHotSwapMeshRendererSharedMaterial>();
  shared->bank(bank);
  shared->SwapTo(1);
  EXPECT_EQ(first->mainTexture(), bank->items[1]);
  // The renderer has two materials, so 7 is brought down to the last one. The current texture is
  // applied to it at once, without another SwapTo.
  shared->materialIndex(7);
  EXPECT_EQ(second->mainTexture(), bank->items[1]);
  shared->SwapTo(2);
  EXPECT_EQ(second->mainTexture(), bank->items[1]);

  const auto own = renderer->object()->AddComponent<ZORHotSwapMeshRendererMaterial>();
  own->bank(bank);
  own->SwapTo(0);
  // The renderer now uses a copy of the first material, and the swap changed that copy. The
  // original keeps the texture it got before, so other users of it would see no change.
  EXPECT_EQ(renderer->sharedMaterial()->mainTexture(), bank->items[0]);
  EXPECT_EQ(first->mainTexture(), bank->items[1]);
}

}  // namespace
}  // namespace ZOR
