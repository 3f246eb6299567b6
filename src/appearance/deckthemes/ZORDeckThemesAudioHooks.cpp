#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"

#include "appearance/ZORDeckThemesManager.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

ENGINE_DEFINITION(ZORDeckThemesAudioHooks)

std::shared_ptr<ZORAudioRequest> ZORDeckThemesAudioHooks::Play(ZORAudioHook ZORDeckThemesAudioHooks::*cue,
                                                               int32_t timesToPlay) {
  if (!ZORAudioManager::instance()) return nullptr;
  return (ZORDeckThemesManager::instance()->audioHooks().*cue).Play(nullptr, 0.0f, timesToPlay);
}

void ZORDeckThemesAudioHooks::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("newFeaturePopupShown", newFeaturePopupShown);
  fields("newFeatureAwesomeButton", newFeatureAwesomeButton);
  fields("deckSelectionPopupShown", deckSelectionPopupShown);
  fields("deckSelect", deckSelect);
  fields("closeButton", closeButton);
  fields("deckSelectionContinueButton", deckSelectionContinueButton);
  fields("deckProgressLoop", deckProgressLoop);
  fields("deckProgressCapNoDeckEarned", deckProgressCapNoDeckEarned);
  fields("deckProgressCapDeckEarned", deckProgressCapDeckEarned);
  fields("deckEarnedPopupShown", deckEarnedPopupShown);
  fields("deckEarnedNotNowButton", deckEarnedNotNowButton);
  fields("deckEarnedApplyButton", deckEarnedApplyButton);
  fields("endOfContentPopupShown", endOfContentPopupShown);
  fields("endOfContentCloseButton", endOfContentCloseButton);
}

}  // namespace ZOR
