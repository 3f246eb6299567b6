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

// Decides for one orientation of the device how large the cards are and where the stacks stand. Derived classes give
// all sizes for a screen whose shorter side has 2048 pixels.
class ZORPlayfieldPositioner {
 public:
  static constexpr float CARD_SHADOW_HEIGHT_PHONE = 1.109375f;  // for a card of height 1
  static constexpr float CARD_SHADOW_HEIGHT_TABLET = 1.1022279f;
  static constexpr float CARD_SHADOW_WIDTH_HEIGHT_RATIO = 0.6806033f;
  static constexpr float MORE_SQUARE_CUTOFF = 1.6f;
  // How much room the celebration of a win takes from the cards, in canvas units. The bar shows the player's level, and
  // the words stand below the bar or beside the cards.
  static constexpr float QUICK_VICTORY_BAR_HEIGHT = 400.0f;
  static constexpr float VICTORY_WORDS_HEIGHT = 480.0f;
  static constexpr float VICTORY_WORDS_WIDTH = 1010.0f;
  static constexpr float VICTORY_MARGIN = 60.0f;

  virtual ~ZORPlayfieldPositioner() = default;
  ZORPlayfieldPositioner(const ZORPlayfieldPositioner&) = delete;
  ZORPlayfieldPositioner& operator=(const ZORPlayfieldPositioner&) = delete;

  // The part of the world that the camera shows.
  const engine::Rect& cameraRect() const { return _cameraRect; }
  void cameraRect(const engine::Rect& rect) { _cameraRect = rect; }
  // The present size of a card, as a rectangle around 0,0 and as a scale.
  const engine::Rect& cardRect() const { return _cardSize.rect; }
  float cardScale() const { return _cardSize.scale; }

  bool IsPortrait() const { return _cameraRect.width < _cameraRect.height; }
  bool IsScreenMoreSquare() const;
  // Converts sizes for a screen whose shorter side has 2048 pixels to pixels of this screen.
  float GetCameraScaleFactor() const { return GetCameraScaleFactor(_cameraRect); }
  static float GetCameraScaleFactor(const engine::Rect& argCameraRect);

  virtual void InitializeLayout() {}
  virtual void LayoutCardStacks() = 0;

  // The part of the screen that header and toolbar leave free for the cards.
  virtual engine::Rect GetPlayfieldRect() const;
  virtual float GetPlayfieldTopOffset() const;
  virtual float GetPlayfieldLeftOffset() const;
  virtual float GetPlayfieldRightOffset() const;
  virtual float GetPlayfieldBottomOffset() const;
  float GetHeaderButtonWidth() const;
  virtual engine::Rect ModifyPlayfieldRectForQuickWinningAnimation(const engine::Rect& playfieldRect) const;
  // Returns where the cards lie while words celebrate a win. The topmost part of the screen stays free: heightAbove is
  // its height in canvas units.
  engine::Rect GetRoomBesideWords(const engine::Rect& playfieldRect, float heightAbove) const;

  // Where cards wait for a deal, below the screen.
  virtual glm::vec3 GetDealStartingPosition() const;
  virtual float GetToolbarToggleWorldYPosition() const;
  virtual glm::vec2 GetFloatingButtonOffset() const { return glm::vec2(0.0f); }
  virtual PivotPreset GetFloatingButtonPivot() const;

  // The scale of a card, and its size as a rectangle around 0,0.
  struct CardSize {
    float scale = 0.0f;
    engine::Rect rect;
  };
  CardSize CalculateCardRectAndScalerForPlayfield(const engine::Rect& argCameraRect) const;

  // Round to whole pixels: down on small screens, up on large ones.
  static float GetPixelAlignedCoord(float coord);
  static glm::vec3 GetPixelAlignedVector(glm::vec3 v);

  static engine::Rect CalcCameraRect(const engine::Camera& camera);
  static glm::vec2 ConvertPlayfieldPointToScreenSpace(glm::vec2 point) { return {point.x, -point.y}; }
  float ConvertCanvasSpaceScalarToPlayfieldSpace(float scalar) const;
  float ConvertPlayfieldSpaceScalarToCanvasSpace(float scalar) const;

 protected:
  explicit ZORPlayfieldPositioner(ZORPlayfield& argPlayfield) : playfield(argPlayfield) {}

  // In units of the table's world.
  virtual float CalculateCardWidth(const engine::Rect& argCameraRect) const = 0;
  // Sizes the cards of the deck for the camera's rectangle.
  void SizeCards();

  ZORPlayfield& playfield;

 private:
  engine::Rect _cameraRect;
  CardSize _cardSize;
};

}  // namespace ZOR
