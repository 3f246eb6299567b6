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
  engine::DateTime end;  // the first day after it
  std::vector<int32_t> tiers = {100, 500, 1000};
  std::vector<std::string> themes = {"Harbour", "Orchard"};

  // The remote parameters that announce it.
  std::map<std::string, std::string> parameters() const;
};

// The maker's service of community events: it adds up what players send, if they signed it, and has an invented crowd.
class CommunityServer {
 public:
  explicit CommunityServer(uint16_t port = 0);

  std::string address() const { return http.url(""); }
  std::atomic<int64_t> total = 0;         // what all players have won
  std::atomic<int32_t> numForgeries = 0;  // requests that weren't signed, or not for this event
  void Serve();                           // as usual again, after a test has answered in its own way
  static constexpr const char* PATH = "/events";

  HttpServer http;

 private:
  HttpServer::Reply Add(const HttpServer::Request& request);
};

}  // namespace ZOR
