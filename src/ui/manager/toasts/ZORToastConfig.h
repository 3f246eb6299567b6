#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "ui/framework/widgets/ToastImages.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

class ZORToastController;

// What one toast shows, for how long, and what happens then:
//
//   const auto toast = engine::Make<ZORToastConfig>(text, ToastImages::None, 4.0f);
//   toast->canBeDismissedEarly = false;
//   ui->EnqueueToast(ZAVUIManager::ToastType::DealInfo, toast);
class ZORToastConfig : public engine::Object {
 public:
  const std::string text;
  const ToastImages icon;
  const float showDuration;  // seconds, from the end of its way in
  const engine::Callback<> tappedCB;
  const engine::Callback<> dismissedCB;  // it has left the screen
  const bool shouldUnderlineTextIfTappable;
  const engine::Callback<> showingCB;  // runs when the toast begins to come in

  bool canBeDismissedEarly = true;  // by a touch on the cards
  // Anchored position upright and lying. 0: where the template has it.
  float portraitYPosition = 0.0f;
  float landscapeYPosition = 0.0f;

  ZORToastConfig(std::string text, ToastImages icon, float showDuration, engine::Callback<> tappedCB = nullptr,
                 engine::Callback<> dismissedCB = nullptr, bool shouldUnderlineTextIfTappable = false,
                 engine::Callback<> showingCB = nullptr)
      : text(std::move(text)),
        icon(icon),
        showDuration(showDuration),
        tappedCB(std::move(tappedCB)),
        dismissedCB(std::move(dismissedCB)),
        shouldUnderlineTextIfTappable(shouldUnderlineTextIfTappable),
        showingCB(std::move(showingCB)) {}

  // Whether it says the same.
  virtual bool Equals(const ZORToastConfig& other) const { return text == other.text && icon == other.icon; }
  // Asked when its turn has come.
  virtual bool IsStillValid() const { return true; }
  // The view of a toast at one of the buttons round the cards: each button brings its own.
  virtual engine::Ref<ZORToastController> GetToastInstance() { return nullptr; }
};

}  // namespace ZOR
