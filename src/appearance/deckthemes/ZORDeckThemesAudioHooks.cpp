#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORDeckThemesAudioHooks)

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
