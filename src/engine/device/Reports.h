#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Json.h"

namespace engine {

// What the app tells services outside: analytics, attribution, crash reports. None of them is reached from here. What
// they would hear is kept for tests, and written to reports.log in the cache folder for whoever wants to know what the
// app tells.
struct Report {
  std::string service;
  std::string subject;
  Json content;
};

class Reports {
 public:
  static void Send(std::string_view service, std::string_view subject, Json content = {});
  // The latest ones, the oldest first; of one service, or of one subject when it is named.
  static std::vector<Report> Sent(std::string_view service, std::string_view subject = {});
};

}  // namespace engine
