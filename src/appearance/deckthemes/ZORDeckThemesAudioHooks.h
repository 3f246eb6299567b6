#pragma once

#include "engine/assets/Asset.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// What the screens of deck themes sound like.
class ZORDeckThemesAudioHooks final : public engine::Definition {
 public:
  // Plays one of those that the manager has: ZORDeckThemesAudioHooks::Play(&ZORDeckThemesAudioHooks::deckSelect).
  static std::shared_ptr<ZORAudioRequest> Play(ZORAudioHook ZORDeckThemesAudioHooks::*cue, int32_t timesToPlay = 1);

  ZORAudioHook newFeaturePopupShown;
  ZORAudioHook newFeatureAwesomeButton;
  ZORAudioHook deckSelectionPopupShown;
  ZORAudioHook deckSelect;
  ZORAudioHook closeButton;
  ZORAudioHook deckSelectionContinueButton;
  ZORAudioHook deckProgressLoop;             // while the bar fills
  ZORAudioHook deckProgressCapNoDeckEarned;  // at its end
  ZORAudioHook deckProgressCapDeckEarned;
  ZORAudioHook deckEarnedPopupShown;
  ZORAudioHook deckEarnedNotNowButton;
  ZORAudioHook deckEarnedApplyButton;
  ZORAudioHook endOfContentPopupShown;
  ZORAudioHook endOfContentCloseButton;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
