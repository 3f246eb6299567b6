#pragma once

#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/game/header/ZORHintsBannerElements.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

class ZORCanvasGroupAlphaTweener;

// A strip over the table that says what a hint shows.
class ZORHintsBannerController final : public ZORMultiLayoutUI<ZORHintsBannerElements> {
 public:
  void SetHintText(const std::string& text);
  // The banner fades in, stays, and fades out. With a negative fadeOutSeconds it stays until it is cancelled.
  void ShowBannerWithText(const std::string& text, float fadeInSeconds, float showSeconds, float fadeOutSeconds,
                          const engine::Callback<>& onFadeOutCompleted = nullptr);
  void CancelHintUI();

  void SetCanvasPosition(float x, float y);
  float GetHeight() const;
  void SetWidth(float width);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::CanvasGroup> hintFadeTarget;
  // Made when they are first needed.
  std::shared_ptr<ZORCanvasGroupAlphaTweener> fadeInTweener;
  std::shared_ptr<ZORCanvasGroupAlphaTweener> fadeOutTweener;
};

}  // namespace ZOR
