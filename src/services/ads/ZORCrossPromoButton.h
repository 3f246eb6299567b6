#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <utility>

#include "engine/scene/Component.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORTweenSequenceController;

// Heights and times of an animation in which the buttons of other games hop one after another to attract attention.
struct ZORCrossPromoButtonPulse {
  float startAnimDelay = 0.3f;
  float buttonAnimInBetweenDelay = 0.08f;
  float buttonAnimHeight1 = 60.0f;
  float buttonAnimHeight2 = 24.0f;
  float buttonDropHeight = 10.0f;
  float buttonAnimUp1Duration = 0.16f;
  float buttonAnimUp2Duration = 0.12f;
  float buttonAnimDropDuration = 0.12f;
  ZORTweenerBaseTweenEasing buttonAnimEasing = ZORTweenerBaseTweenEasing::IOSEaseInOut;

  void Fields(engine::FieldVisitor& fields);
};

// A button with the picture and title of another game. It is hidden while no game is assigned to its tag.
class ZORCrossPromoButton : public engine::Component {
 public:
  // Shows the game that is assigned to the button's tag, and later each new one.
  void Init();
  virtual bool IsCrossPromoButtonReady() const;
  void ImpressionAction() const;  // call this when the player has seen the game

  const std::string& crossPromoTag() const { return _crossPromoTag; }
  void crossPromoTag(std::string tag) { _crossPromoTag = std::move(tag); }
  // Can also be called on a template. So pictures of the right size can be requested before the button is created.
  glm::vec2 GetCrossPromoImageSize() const;
  // Adds this button's hop to a sequence. `number` is the button's index in the row; later buttons hop later.
  void AnimateButtonPulse(ZORTweenSequenceController& sequence, const ZORCrossPromoButtonPulse& pulse, size_t number);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void SetupCrossPromoButton();
  virtual void ClickAction();
  void SetImageAndTitle(std::shared_ptr<engine::Texture> texture, const std::string& title);

 private:
  void OnCrossPromoAdReady(const std::string& tag);

  std::string _crossPromoTag;
  engine::Ref<ZAVTMPButton> button;
  engine::Ref<engine::RawImage> image;
};

}  // namespace ZOR
