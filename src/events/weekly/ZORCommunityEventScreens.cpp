#include "events/weekly/ZORCommunityEventScreens.h"

#include "engine/scene/Fields.h"

namespace ZOR {

void ZORCommunityEventLazyLoadingDefinitions::Fields(engine::FieldVisitor& fields) {
  fields("choicePopupPath", choicePopupPath);
  fields("startingSoonPopupPath", startingSoonPopupPath);
  fields("timeToPlayPopupPath", timeToPlayPopupPath);
  fields("hubPopupPath", hubPopupPath);
  fields("endPopupPath", endPopupPath);
  fields("unlockedPopupPath", unlockedPopupPath);
  fields("resultsScreenHeaderComponentViewPaths", resultsScreenHeaderComponentViewPaths);
  fields("resultsScreenDetailsComponentViewPaths", resultsScreenDetailsComponentViewPaths);
  fields("playfieldButtonBarPath", playfieldButtonBarPath);
}

void ZORCommunityEventAudioHooks::Fields(engine::FieldVisitor& fields) {
  fields("pickChoiceCheckboxOn", pickChoiceCheckboxOn);
  fields("pickChoiceCheckboxOff", pickChoiceCheckboxOff);
  fields("pickChoiceConfirmation", pickChoiceConfirmation);
  fields("hubWindowIn", hubWindowIn);
  fields("endPopupWindowIn", endPopupWindowIn);
  fields("endPopupCustomize", endPopupCustomize);
}

}  // namespace ZOR
