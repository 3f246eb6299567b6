#include "engine/device/Reports.h"

#include <fcntl.h>
#include <unistd.h>

#include <deque>
#include <fstream>

#include "engine/core/PerGame.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

constexpr size_t kMostKept = 400;

// A report with its content as text, which takes much less memory than Json.
struct KeptReport {
  std::string service, subject, content;
};

struct Kept {
  std::deque<KeptReport> latest;
  std::ofstream file;
};
PerGame<Kept> Log;

// Creates the file so that only the player can read it, since reports tell who plays.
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
  std::string text = content.isNull() ? "" : content.ToText();
  if (!text.empty()) Log->file << ' ' << text;
  Log->file << std::endl;

  Log->latest.push_back({std::string(service), std::string(subject), std::move(text)});
  if (Log->latest.size() > kMostKept) Log->latest.pop_front();
}

std::vector<Report> Reports::Sent(std::string_view service, std::string_view subject) {
  std::vector<Report> found;
  for (const KeptReport& report : Log->latest) {
    if (report.service != service || (!subject.empty() && report.subject != subject)) continue;
    found.push_back({report.service, report.subject, {}});
    if (!report.content.empty()) Json::Parse(report.content, found.back().content);
  }
  return found;
}

}  // namespace engine
