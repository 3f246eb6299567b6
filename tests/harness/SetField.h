#pragma once

#include <string_view>

#include "engine/core/Ref.h"

namespace engine {
class Component;
class Object;
}  // namespace engine

// Sets a field as the file of a scene would, also one that the class keeps to itself: by the text that stands in files,
// or to an object or component.
//
//   SetField(*options, "offset", "5 6");
//   SetField(*manager, "audioHooks", "audio/QuarrowAudioHooks");
//   SetField(*container, "hideParameters.localPivot", "BottomLeft");
//   SetField(*ui, "sharedBackgroundDimmer", dimmer);
void SetField(engine::Component& owner, std::string_view name, std::string_view text);
void SetField(engine::Component& owner, std::string_view name, engine::Ref<engine::Object> target);
