#pragma once

#include <vector>

#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace ZOR {

// The templates of community events, which are only loaded when there is such an event.
struct ZORCommunityEventLazyLoadingDefinitions {
  ZORStringBackedGameObjectAsset choicePopupPath;
  ZORStringBackedGameObjectAsset startingSoonPopupPath;
  ZORStringBackedGameObjectAsset timeToPlayPopupPath;
  ZORStringBackedGameObjectAsset hubPopupPath;
  ZORStringBackedGameObjectAsset endPopupPath;
  ZORStringBackedGameObjectAsset unlockedPopupPath;
  std::vector<ZORStringBackedGameObjectAsset> resultsScreenHeaderComponentViewPaths;
  std::vector<ZORStringBackedGameObjectAsset> resultsScreenDetailsComponentViewPaths;
  ZORStringBackedGameObjectAsset playfieldButtonBarPath;

  void Fields(engine::FieldVisitor& fields);
};

struct ZORCommunityEventAudioHooks {
  ZORAudioHook pickChoiceCheckboxOn;
  ZORAudioHook pickChoiceCheckboxOff;
  ZORAudioHook pickChoiceConfirmation;
  ZORAudioHook hubWindowIn;
  ZORAudioHook endPopupWindowIn;
  ZORAudioHook endPopupCustomize;

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
