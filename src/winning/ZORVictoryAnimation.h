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

// The words after a win, on a strip of paper: a large line and a smaller one below, in ink, or in the other colour for
// a new best. It stands in the scene and shows while a step has it.
class ZORVictoryAnimation : public engine::Component {
 public:
  // A largest and a smallest size: the text takes the largest at which it fits.
  using FontSizes = ZORIntTuple;

  engine::Ref<engine::AnimationClip> victoryAnimationClip() const { return _victoryAnimationClip; }
  engine::Ref<engine::ClipPlayer> victoryAnimation() const { return _victoryAnimation; }
  // Of its clip, in seconds.
  float GetDuration() const;

  // On a wide screen, which has little height to give, the words stand beside the cards, else above them.
  static bool StandsBesideCards();
  // What words and cards leave free on either side when they stand side by side, in canvas units.
  static float GetSideMargin();
  // Takes its place on the screen as it is now.
  void Place();
  // Left free above words and cards, in canvas units.
  float GetHeightAbove() const;

  void SetHeaderText(const std::string& argHeaderText, bool isNewRecord, const FontSizes& sizes);
  void SetSubheaderText(const std::string& argSubheaderText, bool isNewRecord, const FontSizes& sizes);
  void ShowForFullAnimations();
  // Only the words, at rest.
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
  engine::Ref<engine::RectTransform> canvasSquare;  // has the words
  engine::Ref<engine::RectTransform> portraitPosition;
  engine::Ref<engine::RectTransform> landscapePosition;
};

}  // namespace ZOR
