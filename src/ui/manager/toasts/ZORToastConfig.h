#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "ui/framework/widgets/ToastImages.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

class ZORToastController;

// Describes a toast:
//
//   const auto toast = engine::Make<ZORToastConfig>(text, ToastImages::None, 4.0f);
//   toast->canBeDismissedEarly = false;
//   ui->EnqueueToast(ZAVUIManager::ToastType::DealInfo, toast);
class ZORToastConfig : public engine::Object {
 public:
  const std::string text;
  const ToastImages icon;
  const float showDuration;  // in seconds, without the slides in and out
  const engine::Callback<> tappedCB;
  const engine::Callback<> dismissedCB;  // runs when the toast has left the screen
  const bool shouldUnderlineTextIfTappable;
  const engine::Callback<> showingCB;  // runs when the toast begins to slide in

  bool canBeDismissedEarly = true;  // whether a touch on the cards ends the toast
  // The toast's height on the screen. With 0, the toast stays where its template has it.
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

  // Whether both toasts tell the player the same.
  virtual bool Equals(const ZORToastConfig& other) const { return text == other.text && icon == other.icon; }
  // Asked right before the toast would show. With false, the toast is dropped.
  virtual bool IsStillValid() const { return true; }
  // The view for a toast of the type EventPlayfieldButton. Other types have a view in the toast manager.
  virtual engine::Ref<ZORToastController> GetToastInstance() { return nullptr; }
};

}  // namespace ZOR
