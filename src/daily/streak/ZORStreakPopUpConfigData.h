#pragma once

#include <cstdint>

#include "ui/framework/localisation/LocString.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// A streak at which the player is asked whether reminders may come, and with what words.
struct ZORStreakPopUpConfigData {
  int32_t streakCount = 0;
  LocString popupBodyText;  // {0} is the streak

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
