#pragma once

#include <string_view>

#include "engine/core/Ref.h"

namespace engine {
class Label;
}

namespace ZOR {

// Sets texts that contain the app's name. The name is English in every language, as in the store.
class AppNameStringFormatter {
 public:
  // The name replaces "{0}" in the format.
  static void SetFormatedString(engine::Ref<engine::Label> label, std::string_view format);
};

}  // namespace ZOR
