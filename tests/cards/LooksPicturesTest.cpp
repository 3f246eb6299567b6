#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "cards/ZORCustomizationOptions.h"
#include "engine/assets/Assets.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

float Brightness(const engine::Color& color) {
  const auto light = [](float part) {
    return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
  };
  return 0.2126f * light(color.r) + 0.7152f * light(color.g) + 0.0722f * light(color.b);
}

// Returns the contrast as accessibility guidelines define it: 1 for equal colours, 21 for black on white.
float Contrast(float one, float other) {
  return (std::max(one, other) + 0.05f) / (std::min(one, other) + 0.05f);
}

// The brightness of a card's paper and of its least visible ink.
struct Card {
  float paper = 0.0f;
  float ink = 0.0f;
  float contrast() const { return Contrast(paper, ink); }
};

Card Look(const engine::Texture& picture) {
  std::vector<float> inks;
  const auto at = [&picture](int x, int y) { return Brightness(picture.GetPixel(x, y)); };
  const int width = picture.width(), height = picture.height();
  Card card{at(width / 2, height - 5), 0.0f};
  for (int y = height / 10; y < height * 9 / 10; ++y) {
    for (int x = width / 10; x < width * 9 / 10; ++x) inks.push_back(at(x, y));
  }
  std::erase_if(inks, [&card](float ink) { return Contrast(card.paper, ink) < 2.0f; });
  // Skips the weakest fifth of the inks: these pixels lie on the blurred edge between ink and paper.
  const auto weakest = inks.begin() + static_cast<ptrdiff_t>(inks.size() / 5);
  std::ranges::nth_element(inks, weakest, {}, [&card](float ink) { return Contrast(card.paper, ink); });
  card.ink = *weakest;
  return card;
}

}  // namespace

class LooksPicturesTest : public testing::Test {
 protected:
  Game game;
  std::shared_ptr<ZORCustomizationOptions> looks = engine::Assets::Load<ZORCustomizationOptions>("cards/Looks");
};

TEST_F(LooksPicturesTest, AreAllThereInEverySize) {
  const auto check = [](ZORResourceDefinition& look) {
    for (const std::string& name : look.GetResourceFileNames()) {
      const auto picture = look.LoadAsset(name);
      ASSERT_TRUE(picture && picture.asset()->width() > 1) << look.name << ": " << name;
    }
  };
  const engine::Screen::Device kDevices[] = {{.width = 1080, .height = 1920}, {.width = 2048, .height = 1536}};
  for (const engine::Screen::Device& device : kDevices) {
    engine::Screen::Simulate({device});
    for (const glm::vec2 size : {glm::vec2(67, 100), {102, 152}, {142, 212}, {188, 280}, {282, 420}}) {
      ZORCardLayoutDefinition::matchWidthHeight(size);
      for (const auto& face : looks->GetCustomizationCardFaces()) check(*face);
      for (const auto& back : looks->GetCustomizationCardBacks()) {
        if (back->UniqueId() >= 0) check(*back);
      }
    }
  }
  for (const auto& table : looks->GetCustomizationBackgrounds()) {
    if (table->UniqueId() < 0) continue;
    check(*table);
    EXPECT_TRUE(table->LoadAsset(table->miniAsset)) << table->name;
  }
}

TEST_F(LooksPicturesTest, TextsCanBeReadOnEveryTable) {
  const float text = Brightness(engine::Color(1.0f, 0.973f, 0.91f));
  for (const auto& table : looks->GetCustomizationBackgrounds()) {
    if (table->UniqueId() < 0) continue;
    const auto picture = engine::Texture::FromFile(
        "build/made/assets/AssetBundles/Android/" + table->assetBundleName + ".bundle/" + table->resourceName + ".jpg",
        {}, engine::Pixels::Keep);
    ASSERT_TRUE(picture) << table->name;
    constexpr int kPlace = 32, kStep = 4;  // in pixels; brightness is measured in squares as large as a letter
    float brightest = 0.0f;
    for (int y = 0; y < picture->height(); y += kPlace) {
      for (int x = 0; x < picture->width(); x += kPlace) {
        float sum = 0.0f;
        for (int i = 0; i < kPlace * kPlace / kStep; i += kStep) {
          sum += Brightness(picture->GetPixel(x + i % kPlace, y + i / kPlace * kStep));
        }
        brightest = std::max(brightest, sum / (kPlace * kPlace / kStep / kStep));
      }
    }
    EXPECT_GE(Contrast(text, brightest), 4.5f) << table->name;
  }
}

TEST_F(LooksPicturesTest, CardsCanBeReadAndLockedOnesRecognisedOnEveryTable) {
  constexpr const char* kCards[] = {"card_s2", "card_h4", "card_c5", "card_d3"};
  ZORCardLayoutDefinition::matchWidthHeight({102, 152});
  const auto material = engine::Assets::Load<engine::Material>("materials/card")->Copy();
  const auto lookAt = [&material](const std::shared_ptr<engine::Texture>& picture, const engine::Color& state) {
    const auto target = engine::RenderTarget::Create(picture->width(), picture->height());
    engine::Graphics::Clear(*target);
    material->color(state);
    engine::Graphics::Blit(picture, *target, material);
    const auto seen = engine::Texture::Create(picture->width(), picture->height());
    engine::Graphics::ReadPixels(*target, {0, 0, picture->size().x, picture->size().y}, *seen);
    return Look(*seen);
  };
  for (const auto& face : looks->GetCustomizationCardFaces()) {
    const bool isForWeakSight = face->name.starts_with("Clear");
    for (const char* name : kCards) {
      const auto picture = face->LoadAsset(name);
      const Card open = lookAt(picture.asset(), engine::Color::White);
      EXPECT_GE(open.contrast(), isForWeakSight ? 7.0f : 3.0f) << face->name << " " << name;
      for (const auto& table : looks->GetCustomizationBackgrounds()) {
        engine::Material::Globals().SetColor("_LockedPaper", table->lockedPaper);
        engine::Material::Globals().SetFloat("_LockedInk", table->lockedInk);
        engine::Material::Globals().SetFloat("_LockedFaceInk", face->lockedInk);
        const Card locked = lookAt(picture.asset(), {0.5f, 0.5f, 0.5f});
        const std::string what = face->name + " on " + table->name + ", " + name;
        EXPECT_GE(locked.contrast(), isForWeakSight ? 4.5f : 2.5f) << what;
        EXPECT_GE(std::max(Contrast(open.paper, locked.paper), Contrast(open.ink, locked.ink)), 1.4f) << what;
      }
    }
  }
}

}  // namespace ZOR
