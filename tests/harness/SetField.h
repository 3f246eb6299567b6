#pragma once

#include <string_view>

#include "engine/core/Ref.h"

namespace engine {
class Component;
class Object;
}  // namespace engine

// Sets a field as a scene file would, even a private one. The value is written as in scene files, or is an object or
// component.
//
//   SetField(*options, "offset", "5 6");
//   SetField(*manager, "audioHooks", "audio/QuarrowAudioHooks");
//   SetField(*container, "hideParameters.localPivot", "BottomLeft");
//   SetField(*ui, "sharedBackgroundDimmer", dimmer);
void SetField(engine::Component& owner, std::string_view name, std::string_view text);
void SetField(engine::Component& owner, std::string_view name, engine::Ref<engine::Object> target);
