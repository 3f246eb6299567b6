#include "daily/leaderboards/ZORLeaderboardEntryElements.h"

#include "cards/atlas/ZORAtlas.h"
#include "engine/core/Format.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

ENGINE_COMPONENT(ZORWinningDealLeaderboardAliasRenderer)
ENGINE_COMPONENT(ZORLeaderboardEntryElements)

void ZORWinningDealLeaderboardAliasRenderer::SetImageData(std::shared_ptr<engine::Texture> argTexture,
                                                          const engine::Rect& argUvRect) {
  image->texture(std::move(argTexture));
  image->uvRect(argUvRect);
  image->SetNativeSize();
}

void ZORWinningDealLeaderboardAliasRenderer::SetColor(const engine::Color& color) {
  image->color(color);
}

void ZORWinningDealLeaderboardAliasRenderer::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("image", image);
}

void ZORLeaderboardEntryElements::SetHiglighted(bool argIsHighlighted) {
  highlightedBackground->SetActive(argIsHighlighted);
  const engine::Color& color = argIsHighlighted ? highlightedTextColor : normalTextColor;
  for (const auto& label : {leftLabel, middleLabel, rightLabel}) label->color(color);
  aliasRenderer->SetColor(color);
}

void ZORLeaderboardEntryElements::SetLeftLabelText(const std::string& text) {
  leftLabel->text(text);
}

void ZORLeaderboardEntryElements::SetRightLabelText(const std::string& text) {
  rightLabel->text(text);
}

void ZORLeaderboardEntryElements::SetEntryName(const std::string& argUserAlias, const ZORAtlas* argAtlas) {
  middleLabel->object()->SetActive(!argAtlas);
  if (!argAtlas) middleLabel->text(argUserAlias);
  const bool isDrawn = argAtlas && argAtlas->ContainsSprite(argUserAlias);
  aliasRenderer->object()->SetActive(isDrawn);
  if (isDrawn) {
    aliasRenderer->SetImageData(argAtlas->atlasTexture, *argAtlas->Find(argUserAlias));
  } else if (argAtlas) {
    ZORLogger::LogWarning(
        engine::Format("The leaderboard username alias atlas does not contain expected sprite: {0}", argUserAlias));
  }
}

void ZORLeaderboardEntryElements::ShowMedalFor(size_t index) {
  for (size_t i = 0; i < medals.size(); ++i) medals[i]->SetActive(i == index);
  if (index < medals.size()) leftLabel->color(medalTextColor);
}

void ZORLeaderboardEntryElements::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("highlightedBackground", highlightedBackground);
  fields.Needs("leftLabel", leftLabel);
  fields.Needs("middleLabel", middleLabel);
  fields.Needs("rightLabel", rightLabel);
  fields.Needs("aliasRenderer", aliasRenderer);
  fields("medals", medals);
  fields("normalTextColor", normalTextColor);
  fields("highlightedTextColor", highlightedTextColor);
  fields("medalTextColor", medalTextColor);
}

}  // namespace ZOR
