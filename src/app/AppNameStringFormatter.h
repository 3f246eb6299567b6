#pragma once

#include <string_view>

#include "engine/core/Ref.h"

namespace engine {
class Label;
}

namespace ZOR {

// For texts that name the app as the store does, in every language.
class AppNameStringFormatter {
 public:
  // The name takes the place {0}.
  static void SetFormatedString(engine::Ref<engine::Label> label, std::string_view format);
};

}  // namespace ZOR
