#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// A word about deck themes that players hear once.
class ZORDeckThemesPopup : public virtual ZAVISaveable {
 public:
  bool IsShown() const { return shown; }
  // False, and nothing happens, when it was shown before.
  bool TryShow(const engine::Callback<>& onDismissed);
  // The player may have heard it on another device.
  void MergeShownFlag(bool cloudFlag) { shown |= cloudFlag; }

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 protected:
  virtual void Show(const engine::Callback<>& onDismissed) const = 0;

 private:
  bool shown = false;
};

// There are themes now.
class ZORDeckThemesNewFeaturePopup final : public ZORDeckThemesPopup {
 protected:
  void Show(const engine::Callback<>& onDismissed) const override;
};

// The player has all of them.
class ZORDeckThemesEndOfContentPopup final : public ZORDeckThemesPopup {
 protected:
  void Show(const engine::Callback<>& onDismissed) const override;
};

}  // namespace ZOR
