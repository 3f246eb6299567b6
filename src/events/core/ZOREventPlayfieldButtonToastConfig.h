#pragma once

#include "engine/core/Ref.h"
#include "ui/manager/toasts/ZORToastConfig.h"

namespace ZOR {

class ZOREventManagerBase;

// A short message of an event beside its button on the table. A waiting message is dropped when the event has ended or
// is completed.
//
//   ui->EnqueueToast(ToastType::EventPlayfieldButton,
//                    engine::Make<ZOREventPlayfieldButtonToastConfig>(this, text, {this, &Manager::OnToastTapped}));
class ZOREventPlayfieldButtonToastConfig : public ZORToastConfig {
 public:
  static constexpr float SHOW_SECONDS = 4.0f;

  ZOREventPlayfieldButtonToastConfig(engine::Ref<ZOREventManagerBase> owner, std::string text,
                                     engine::Callback<> tappedCB = nullptr, engine::Callback<> dismissedCB = nullptr,
                                     engine::Callback<> showingCB = nullptr)
      : ZORToastConfig(std::move(text), ToastImages::None, SHOW_SECONDS, std::move(tappedCB), std::move(dismissedCB),
                       false, std::move(showingCB)),
        owner(owner) {}

  bool IsStillValid() const override;
  engine::Ref<ZORToastController> GetToastInstance() override;

 private:
  const engine::Ref<ZOREventManagerBase> owner;
};

}  // namespace ZOR
