#include "engine/device/Reports.h"

#include <fcntl.h>
#include <unistd.h>

#include <deque>
#include <fstream>

#include "engine/core/PerGame.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

// An event that says all of the player takes 24 KB.
constexpr size_t kMostKept = 400;

struct Kept {
  std::deque<Report> latest;
  std::ofstream file;
};
PerGame<Kept> Log;

// Only the player may read it, since it says who plays.
void Open(std::ofstream& file) {
  const std::string path = Folders::Cache() + "/reports.log";
  ::unlink(path.c_str());
  const int made = ::open(path.c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, 0600);
  if (made >= 0) ::close(made);
  file.open(path);
}

}  // namespace

void Reports::Send(std::string_view service, std::string_view subject, Json content) {
  if (!Log->file.is_open()) Open(Log->file);
  Log->file << service << ": " << subject;
  if (!content.isNull()) Log->file << ' ' << content.ToText();
  Log->file << std::endl;

  Log->latest.push_back({std::string(service), std::string(subject), std::move(content)});
  if (Log->latest.size() > kMostKept) Log->latest.pop_front();
}

std::vector<Report> Reports::Sent(std::string_view service, std::string_view subject) {
  std::vector<Report> found;
  for (const Report& report : Log->latest) {
    if (report.service == service && (subject.empty() || report.subject == subject)) found.push_back(report);
  }
  return found;
}

}  // namespace engine
