#include "cards/atlas/ZORCardDefinition.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "cards/atlas/ZORCardLoader.h"
#include "engine/core/PerGame.h"
#include "foundation/ZORAssetLoaders.h"

namespace ZOR {

namespace {

engine::PerGame<glm::vec2>& MatchSize() {
  static engine::PerGame<glm::vec2> size(glm::vec2(0.0f));
  return size;
}

float UsualLength(const std::string& folder) {
  if (folder.starts_with("1x")) return glm::length(ZORCardLoader::CARDSIZE_1X);
  if (folder.starts_with("2x")) return glm::length(ZORCardLoader::CARDSIZE_2X);
  if (folder.starts_with("3x")) return glm::length(ZORCardLoader::CARDSIZE_3X);
  return 0.0f;
}

}  // namespace

glm::vec2 ZORCardLayoutDefinition::matchWidthHeight() {
  return *MatchSize();
}

void ZORCardLayoutDefinition::matchWidthHeight(glm::vec2 size) {
  *MatchSize() = size;
}

int32_t ZORCardLayoutDefinition::GetValueOfMatch() const {
  float length = glm::length(customCardWidthHeight);
  if (length < 1.0f) length = UsualLength(layoutSubFolder);
  const float tooLong = length - glm::length(matchWidthHeight());
  // Enlarged pictures look worse than shrunk ones, so a picture that is too small costs more.
  const float cost = tooLong < 0.0f ? tooLong * -3.0f : tooLong;
  return std::numeric_limits<int32_t>::max() - static_cast<int32_t>(std::nearbyint(cost));
}

void ZORCardLayoutDefinition::Fields(engine::FieldVisitor& fields) {
  ZORLayoutDefinition::Fields(fields);
  fields("customCardWidthHeight", customCardWidthHeight);
}

std::vector<ZORAsset<engine::Texture>> ZORCardFaceDefinition::LoadAllCardFaces() const {
  return ZORAssetBundleAssetLoader::LoadAllAssetsFromBundle<engine::Texture>(GetRelativeAssetBundlePath());
}

std::vector<std::string> ZORCardFaceDefinition::GetResourceFileNames() const {
  return cardList->GetCardAssetNames(resourceName);
}

std::vector<std::string> ZORCardFaceDefinition::GetCustomizationUIAssetNames(ZORLayoutOrientations) const {
  return previewCards->GetCardAssetNames(resourceName);
}

void ZORCardFaceDefinition::Fields(engine::FieldVisitor& fields) {
  ZORCardDefinition::Fields(fields);
  fields.Needs("cardList", cardList);
  fields.Needs("previewCards", previewCards);
  fields("is4ColorCardFace", is4ColorCardFace);
  fields("isDark", isDark);
  fields("lockedInk", lockedInk);
}

void ZORShadowLayoutDefinition::Fields(engine::FieldVisitor& fields) {
  ZORLayoutDefinition::Fields(fields);
  fields("posOffset", posOffset);
  fields("emptyMiddlePercent", emptyMiddlePercent);
}

}  // namespace ZOR
