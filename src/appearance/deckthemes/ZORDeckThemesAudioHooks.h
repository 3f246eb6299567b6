#pragma once

#include "engine/assets/Asset.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// The sounds of the screens for deck themes.
class ZORDeckThemesAudioHooks final : public engine::Definition {
 public:
  // Plays a sound: ZORDeckThemesAudioHooks::Play(&ZORDeckThemesAudioHooks::deckSelect).
  static std::shared_ptr<ZORAudioRequest> Play(ZORAudioHook ZORDeckThemesAudioHooks::*cue, int32_t timesToPlay = 1);

  ZORAudioHook newFeaturePopupShown;
  ZORAudioHook newFeatureAwesomeButton;
  ZORAudioHook deckSelectionPopupShown;
  ZORAudioHook deckSelect;
  ZORAudioHook closeButton;
  ZORAudioHook deckSelectionContinueButton;
  ZORAudioHook deckProgressLoop;             // while the progress bar fills
  ZORAudioHook deckProgressCapNoDeckEarned;  // when the progress bar stops
  ZORAudioHook deckProgressCapDeckEarned;
  ZORAudioHook deckEarnedPopupShown;
  ZORAudioHook deckEarnedNotNowButton;
  ZORAudioHook deckEarnedApplyButton;
  ZORAudioHook endOfContentPopupShown;
  ZORAudioHook endOfContentCloseButton;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
