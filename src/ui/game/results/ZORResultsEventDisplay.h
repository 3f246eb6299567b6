#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Label;
class RectTransform;
class Sprite;
}  // namespace engine

namespace ZOR {

// The part of the results screen that shows an event. Each kind of event derives its own class, whose template names
// the picture and the buttons.
class ZORResultsEventDisplay : public engine::Component {
 public:
  // argOnPressed should open the event. argCount is the number of puzzle pieces or watering cans that the player can
  // use; it is shown as a badge.
  void Configure(std::shared_ptr<engine::Sprite> argPicture, const engine::Callback<>& argOnPressed, int32_t argCount,
                 bool argIsDailyChallenge);
  void SetSubheaderText(const std::string& text);
  void SetDailyChallengeSubheaderText(const std::string& text);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void SetCount(int32_t count);

  engine::Ref<engine::Image> picture;
  engine::Ref<engine::RectTransform> countCarrier;
  std::vector<engine::Ref<engine::Button>> buttons;

 private:
  engine::Ref<engine::Label> subHeaderLabel;
  engine::Ref<engine::Label> dailyChallengeSubHeaderLabel;
};

}  // namespace ZOR
