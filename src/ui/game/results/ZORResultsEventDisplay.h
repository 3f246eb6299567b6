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

// What the results say of an event that the deal counted for. A kind of event names these parts in its template.
class ZORResultsEventDisplay : public engine::Component {
 public:
  // The picture, the button that leads there, and how many pieces or cans wait.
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
