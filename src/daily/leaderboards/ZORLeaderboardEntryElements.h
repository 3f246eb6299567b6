#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
class RawImage;
class SceneObject;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORAtlas;

// The name of another player, cut out of the picture in which the phone has drawn all names.
class ZORWinningDealLeaderboardAliasRenderer : public engine::Component {
 public:
  // The rectangle is in shares of the texture.
  void SetImageData(std::shared_ptr<engine::Texture> argTexture, const engine::Rect& argUvRect);
  void SetColor(const engine::Color& color);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RawImage> image;
};

// A row of a leaderboard: rank, name and value.
class ZORLeaderboardEntryElements : public engine::Component {
 public:
  void SetHiglighted(bool argIsHighlighted);
  void SetLeftLabelText(const std::string& text);
  void SetRightLabelText(const std::string& text);
  // From the atlas, or without one as text.
  void SetEntryName(const std::string& argUserAlias, const ZORAtlas* argAtlas);
  // The first places have a medal each, under their rank. After SetHiglighted.
  void ShowMedalFor(size_t index);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::SceneObject> highlightedBackground;
  engine::Ref<engine::Label> leftLabel;
  engine::Ref<engine::Label> middleLabel;
  engine::Ref<engine::Label> rightLabel;
  engine::Ref<ZORWinningDealLeaderboardAliasRenderer> aliasRenderer;
  std::vector<engine::Ref<engine::SceneObject>> medals;
  engine::Color normalTextColor;
  engine::Color highlightedTextColor;
  engine::Color medalTextColor;
};

}  // namespace ZOR
