#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/ZORTuple.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
class Label;
}  // namespace engine

namespace ZOR {

// The words after a win, on a strip of paper: a large line, and a smaller one below. For a new record the words have
// another colour.
class ZORVictoryAnimation : public engine::Component {
 public:
  // The largest and the smallest font size. The text gets the largest size at which it fits.
  using FontSizes = ZORIntTuple;

  engine::Ref<engine::AnimationClip> victoryAnimationClip() const { return _victoryAnimationClip; }
  engine::Ref<engine::ClipPlayer> victoryAnimation() const { return _victoryAnimation; }
  // How many seconds victoryAnimationClip takes.
  float GetDuration() const;

  // Whether the words stand beside the cards, as on wide screens, or above the cards, as on all other screens.
  static bool StandsBesideCards();
  // The free space to the left and right when the words stand beside the cards, in canvas units.
  static float GetSideMargin();
  // Moves the words to their place on a screen of the present size.
  void Place();
  // The free height above the words, in canvas units. 0 when the words stand beside the cards.
  float GetHeightAbove() const;

  void SetHeaderText(const std::string& argHeaderText, bool isNewRecord, const FontSizes& sizes);
  void SetSubheaderText(const std::string& argSubheaderText, bool isNewRecord, const FontSizes& sizes);
  void ShowForFullAnimations();
  // Shows the words without movement and decorations.
  void ShowForReducedAnimations();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  struct Look {
    engine::Color header, subheader;

    void Fields(engine::FieldVisitor& fields);
  };
  const Look& LookFor(bool isNewRecord) const { return isNewRecord ? blue : golden; }
  static void SetText(const engine::Ref<engine::Label>& label, const std::string& text, const engine::Color& color,
                      const FontSizes& sizes);
  void SetDecorationsActive(bool active);

  // Set in the scene.
  engine::Ref<engine::AnimationClip> _victoryAnimationClip;
  engine::Ref<engine::ClipPlayer> _victoryAnimation;
  engine::Ref<engine::Label> headerLabel;
  engine::Ref<engine::Label> subheaderLabel;
  Look golden;
  Look blue;
  std::vector<engine::Ref<engine::SceneObject>> decorations;
  engine::Ref<engine::RectTransform> canvasSquare;  // contains the header and the subheader
  engine::Ref<engine::RectTransform> portraitPosition;
  engine::Ref<engine::RectTransform> landscapePosition;
};

}  // namespace ZOR
