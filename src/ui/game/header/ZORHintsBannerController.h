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

// A strip above the table that explains a hint.
class ZORHintsBannerController final : public ZORMultiLayoutUI<ZORHintsBannerElements> {
 public:
  void SetHintText(const std::string& text);
  // With a negative fadeOutSeconds, the banner stays until CancelHintUI is called.
  void ShowBannerWithText(const std::string& text, float fadeInSeconds, float showSeconds, float fadeOutSeconds,
                          const engine::Callback<>& onFadeOutCompleted = nullptr);
  void CancelHintUI();

  void SetCanvasPosition(float x, float y);
  float GetHeight() const;
  void SetWidth(float width);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::CanvasGroup> hintFadeTarget;
  std::shared_ptr<ZORCanvasGroupAlphaTweener> fadeInTweener;
  std::shared_ptr<ZORCanvasGroupAlphaTweener> fadeOutTweener;
};

}  // namespace ZOR
