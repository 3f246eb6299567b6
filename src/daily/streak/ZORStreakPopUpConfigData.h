#pragma once

#include <cstdint>

#include "ui/framework/localisation/LocString.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// A streak at which players are asked whether reminders may come, and the text of that question.
struct ZORStreakPopUpConfigData {
  int32_t streakCount = 0;
  LocString popupBodyText;  // {0} is the length of the streak

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
