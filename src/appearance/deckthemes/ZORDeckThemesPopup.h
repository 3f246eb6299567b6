#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// A message about deck themes that is shown only once.
class ZORDeckThemesPopup : public virtual ZAVISaveable {
 public:
  bool IsShown() const { return shown; }
  // Returns false and does nothing when the message was shown before.
  bool TryShow(const engine::Callback<>& onDismissed);
  // The player may have seen the message on another device.
  void MergeShownFlag(bool cloudFlag) { shown |= cloudFlag; }

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 protected:
  virtual void Show(const engine::Callback<>& onDismissed) const = 0;

 private:
  bool shown = false;
};

// Tells the player that there are deck themes.
class ZORDeckThemesNewFeaturePopup final : public ZORDeckThemesPopup {
 protected:
  void Show(const engine::Callback<>& onDismissed) const override;
};

// Tells the player that all themes are earned.
class ZORDeckThemesEndOfContentPopup final : public ZORDeckThemesPopup {
 protected:
  void Show(const engine::Callback<>& onDismissed) const override;
};

}  // namespace ZOR
