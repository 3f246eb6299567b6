#include "engine/core/Log.h"
#include "engine/device/Java.h"
#include "engine/device/Phone.h"
#include "engine/render/RenderDevice.h"
#include "harness/FreshGame.h"
#include "ui/framework/widgets/ZORNativeTextHandler.h"

namespace ZOR {
namespace {

using Atlas = std::shared_ptr<ZORNativeTextAtlas>;

class NativeTextTest : public FreshGame {
 protected:
  ZORNativeTextHandler::OnNativeTextAtlasCreated Keep() {
    return ZORNativeTextHandler::OnNativeTextAtlasCreated([this](Atlas atlas) { atlases.push_back(atlas); });
  }
  std::vector<Atlas> atlases;
};

TEST_F(NativeTextTest, DrawsEachTextOnce) {
  ZORNativeTextHandler::RenderTextToAtlas({"Ωmega", "한국어", "Ωmega"}, 40.0f, 400.0f, Keep(),
                                          {1.0f, 0.5f, 0.0f, 1.0f});
  ASSERT_TRUE(atlases.size() == 1 && atlases[0]);
  EXPECT_EQ(atlases[0]->atlasDictionary.size(), 2u);
  for (const auto& [text, place] : atlases[0]->atlasDictionary) {
    EXPECT_GT(place.width, 0.0f) << text;
    EXPECT_LE(place.yMax(), 1.0f) << text;
  }
  ZORNativeTextHandler::RenderTextToAtlas({}, 40.0f, 400.0f, Keep());
  EXPECT_FALSE(atlases.at(1));
}

// The phone may answer requests late, in another order or with wrong data.
TEST_F(NativeTextTest, KeepsRequestsApartAndChecksTheirPictures) {
  std::vector<std::shared_ptr<engine::JavaProxy>> requests;
  engine::Phone::Answer("com.kestrine.zavnativeandroidutils.ZORTextRenderer", "RenderText",
                        [&requests](const engine::JavaCall& call) {
                          requests.push_back(call.Argument<std::shared_ptr<engine::JavaProxy>>(3));
                          return nullptr;
                        });
  for (const char* text : {"a", "b", "c"}) ZORNativeTextHandler::RenderTextToAtlas({text}, 40.0f, 400.0f, Keep());

  const std::string picture = "Picture";
  engine::Phone::Answer(picture, "GetAtlasWidth", 1);
  engine::Phone::Answer(picture, "GetAtlasHeight", 2);
  // A white pixel above a black one.
  engine::Phone::Answer(picture, "GetAtlasColors", std::vector<int32_t>{-1, 0x7F000000});
  for (const char* list : {"GetPackedX", "GetPackedY", "GetPackedWidths", "GetPackedHeights"}) {
    engine::Phone::Answer(picture, list, std::vector<float>{1.0f});
  }
  requests[1]->Invoke("OnNativeTextRendered", {engine::Phone::NewObject(picture)});
  requests[0]->Invoke("OnNativeTextRendered", {engine::Phone::NewObject(picture)});
  ASSERT_EQ(atlases.size(), 2u);
  EXPECT_TRUE(atlases[0]->ContainsSprite("b"));
  EXPECT_TRUE(atlases[1]->ContainsSprite("a"));
  EXPECT_EQ(engine::RenderDevice::PixelsOf(*atlases[0]->atlasTexture),
            (std::vector<uint8_t>{0, 0, 0, 127, 255, 255, 255, 255}));

  engine::Phone::Answer(picture, "GetPackedX", std::vector<float>{});
  requests[2]->Invoke("OnNativeTextRendered", {engine::Phone::NewObject(picture)});
  ASSERT_EQ(atlases.size(), 3u);
  EXPECT_FALSE(atlases[2]);
}

}  // namespace
}  // namespace ZOR
