#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Json.h"

namespace engine {

// What the app tells outside services for analytics, attribution and crash reports. Nothing is sent to them from here.
// Reports are kept for tests, and written to reports.log in the cache folder for players who want to read them.
struct Report {
  std::string service;
  std::string subject;
  Json content;
};

class Reports {
 public:
  static void Send(std::string_view service, std::string_view subject, Json content = {});
  // The latest reports to a service, the oldest first. With a subject, returns only the reports on this subject.
  static std::vector<Report> Sent(std::string_view service, std::string_view subject = {});
};

}  // namespace engine
