#pragma once

#include <cstdint>
#include <string>

#include "foundation/ZORAsset.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
class RawImage;
class SceneObject;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORButton;

class ZORDailyStreakPromptElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> mainText;
  engine::Ref<engine::Label> dailyStreakBadgeNumber;
  engine::Ref<engine::SceneObject> streakBadge;
  engine::Ref<engine::RawImage> genericPopUpRawImage;
  engine::Ref<ZORButton> closeButton;
  engine::Ref<ZORButton> enableButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// After a win, asks whether reminders of the streak may come. Only the buttons close this prompt, so that nobody
// answers by mistake.
class ZORDailyStreakPromptController final : public ZORMultiLayoutScreen<ZORDailyStreakPromptElements> {
 public:
  void Configure(int32_t argStreak, const std::string& argMainText, bool argIsGenericRule,
                 const engine::Callback<>& argOnEnableButtonPressed, const engine::Callback<>& argOnCloseButtonPressed);

  bool HandleBackButtonPressed() override { return false; }
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORDailyStreakPromptElements& layout) override;

 private:
  int32_t streak = 0;
  std::string mainText;
  bool isGenericRule = false;
  ZORAsset<engine::Texture> imageAsset;
};

}  // namespace ZOR
