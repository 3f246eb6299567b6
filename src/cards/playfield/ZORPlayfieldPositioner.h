#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/Geometry.h"

namespace engine {
class Camera;
}

namespace ZOR {

class ZORPlayfield;
enum class PivotPreset : int32_t;

// Knows for one way to hold the device how large cards are and where the stacks of the playfield stand. Sizes that a
// game sets are for a screen whose shorter side has 2048 pixels.
class ZORPlayfieldPositioner {
 public:
  static constexpr float CARD_SHADOW_HEIGHT_PHONE = 1.109375f;  // for a card of height 1
  static constexpr float CARD_SHADOW_HEIGHT_TABLET = 1.1022279f;
  static constexpr float CARD_SHADOW_WIDTH_HEIGHT_RATIO = 0.6806033f;
  static constexpr float MORE_SQUARE_CUTOFF = 1.6f;
  // What a victory takes from the cards, in canvas units: the bar of levels, and the words below it or beside them.
  static constexpr float QUICK_VICTORY_BAR_HEIGHT = 400.0f;
  static constexpr float VICTORY_WORDS_HEIGHT = 480.0f;
  static constexpr float VICTORY_WORDS_WIDTH = 1010.0f;
  static constexpr float VICTORY_MARGIN = 60.0f;

  virtual ~ZORPlayfieldPositioner() = default;
  ZORPlayfieldPositioner(const ZORPlayfieldPositioner&) = delete;
  ZORPlayfieldPositioner& operator=(const ZORPlayfieldPositioner&) = delete;

  // What the camera shows.
  const engine::Rect& cameraRect() const { return _cameraRect; }
  void cameraRect(const engine::Rect& rect) { _cameraRect = rect; }
  // A card as it is now.
  const engine::Rect& cardRect() const { return _cardSize.rect; }
  float cardScale() const { return _cardSize.scale; }

  bool IsPortrait() const { return _cameraRect.width < _cameraRect.height; }
  bool IsScreenMoreSquare() const;
  // Pixels for a unit of the sizes that a game sets.
  float GetCameraScaleFactor() const { return GetCameraScaleFactor(_cameraRect); }
  static float GetCameraScaleFactor(const engine::Rect& argCameraRect);

  virtual void InitializeLayout() {}
  virtual void LayoutCardStacks() = 0;

  // What header and toolbar leave of the camera's rectangle.
  virtual engine::Rect GetPlayfieldRect() const;
  virtual float GetPlayfieldTopOffset() const;
  virtual float GetPlayfieldLeftOffset() const;
  virtual float GetPlayfieldRightOffset() const;
  virtual float GetPlayfieldBottomOffset() const;
  float GetHeaderButtonWidth() const;
  virtual engine::Rect ModifyPlayfieldRectForQuickWinningAnimation(const engine::Rect& playfieldRect) const;
  // Where the cards lie while words tell of a win. The given height, in canvas units, stays free above both.
  engine::Rect GetRoomBesideWords(const engine::Rect& playfieldRect, float heightAbove) const;

  // Where cards wait for a deal, below the screen.
  virtual glm::vec3 GetDealStartingPosition() const;
  virtual float GetToolbarToggleWorldYPosition() const;
  virtual glm::vec2 GetFloatingButtonOffset() const { return glm::vec2(0.0f); }
  virtual PivotPreset GetFloatingButtonPivot() const;

  // A card around 0,0, and its scale, for a camera that shows this rectangle.
  struct CardSize {
    float scale = 0.0f;
    engine::Rect rect;
  };
  CardSize CalculateCardRectAndScalerForPlayfield(const engine::Rect& argCameraRect) const;

  // To whole pixels: down on small screens, up on others.
  static float GetPixelAlignedCoord(float coord);
  static glm::vec3 GetPixelAlignedVector(glm::vec3 v);

  static engine::Rect CalcCameraRect(const engine::Camera& camera);
  static glm::vec2 ConvertPlayfieldPointToScreenSpace(glm::vec2 point) { return {point.x, -point.y}; }
  float ConvertCanvasSpaceScalarToPlayfieldSpace(float scalar) const;
  float ConvertPlayfieldSpaceScalarToCanvasSpace(float scalar) const;

 protected:
  explicit ZORPlayfieldPositioner(ZORPlayfield& argPlayfield) : playfield(argPlayfield) {}

  // In the world.
  virtual float CalculateCardWidth(const engine::Rect& argCameraRect) const = 0;
  // Sizes the cards of the deck for the camera's rectangle.
  void SizeCards();

  ZORPlayfield& playfield;

 private:
  engine::Rect _cameraRect;
  CardSize _cardSize;
};

}  // namespace ZOR
