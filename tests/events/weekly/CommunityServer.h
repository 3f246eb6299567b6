#pragma once

#include <atomic>
#include <map>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Json.h"
#include "harness/HttpServer.h"

namespace ZOR {

// An event as the maker would announce it, with up to four themes and six tiers.
struct CommunityEvent {
  std::string id = "summer";
  engine::DateTime start;
  engine::DateTime end;  // the first day after the event
  std::vector<int32_t> tiers = {100, 500, 1000};
  std::vector<std::string> themes = {"Harbour", "Orchard"};

  // Returns the remote parameters that announce the event.
  std::map<std::string, std::string> parameters() const;
};

// Stands in for the maker's service of community events. It adds up the wins of all players, if their requests are
// signed.
class CommunityServer {
 public:
  explicit CommunityServer(uint16_t port = 0);

  std::string address() const { return http.url(""); }
  std::atomic<int64_t> total = 0;         // what all players have won
  std::atomic<int32_t> numForgeries = 0;  // requests that weren't signed, or not for this event
  void Serve();                           // answers as usual again, after a test has set other answers
  static constexpr const char* PATH = "/events";

  HttpServer http;

 private:
  HttpServer::Reply Add(const HttpServer::Request& request);
};

}  // namespace ZOR
