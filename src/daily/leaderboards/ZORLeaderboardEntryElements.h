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

// The name of a player. The phone has drawn all names into one picture, and this part shows one of them.
class ZORWinningDealLeaderboardAliasRenderer : public engine::Component {
 public:
  // The rectangle is in shares of the texture's size.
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
  // Shows the name as a picture from the atlas, or as ordinary text if the atlas is null.
  void SetEntryName(const std::string& argUserAlias, const ZORAtlas* argAtlas);
  // Shows a medal for one of the first places, otherwise nothing. Call this after SetHiglighted, which changes the same
  // colours.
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
