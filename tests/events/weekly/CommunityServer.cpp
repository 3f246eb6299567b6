#include "events/weekly/CommunityServer.h"

#include "engine/core/Encoding.h"
#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

using engine::Json;

// The ids of card back, table and card face for each theme. An id's index in its row is also the type of the reward.
constexpr int32_t LOOKS[][3] = {{8, 5, 8}, {9, 7, 10}, {10, 9, 11}, {11, 6, 9}};

Json TiersOf(size_t theme, size_t numTiers) {
  Json tiers = Json::List();
  for (size_t i = 0; i < numTiers; i++) {
    const auto reward = [&](size_t look) {
      return Json::Object({{"resourceID", LOOKS[(theme + look / 3) % 4][look % 3]}, {"resourceType", look % 3}});
    };
    Json rewards = Json::List({reward(i)});
    if (i == 3) rewards.Add(reward(i + 1));  // the fourth tier has a second reward
    tiers.Add(rewards);
  }
  return tiers;
}

std::string Print(engine::DateTime date) {
  return engine::Format("{0}/{1}/{2}", date.month(), date.day(), date.year());
}

Json ListOf(const std::vector<int32_t>& numbers) {
  Json list = Json::List();
  for (const int32_t number : numbers) list.Add(number);
  return list;
}

}  // namespace

std::map<std::string, std::string> CommunityEvent::parameters() const {
  Json variants = Json::Object();
  for (size_t i = 0; i < themes.size(); i++) {
    variants.Set(std::to_string(i), Json::Object({{"ID", "theme" + std::to_string(i)},
                                                  {"name", themes[i]},
                                                  {"rewards", TiersOf(i, tiers.size())}}));
  }
  const Json config = Json::Object({{"serverID", 7},
                                    {"helperThresholds", ListOf({2, 4, 6, 8, 10, 12, 14})},
                                    {"helperTiers", ListOf({1000, 10'000, 100'000})},
                                    {"startDate", Print(start)},
                                    {"endDate", Print(end)},
                                    {"tierRequirements", ListOf(tiers)}});
  return {{"CommunityEvent_DynamicKeys", Json::List({id}).ToText()},
          {"CommunityEvent_" + id + "_Config", config.ToText()},
          {"CommunityEvent_" + id + "_Variants", variants.ToText()}};
}

CommunityServer::CommunityServer(uint16_t port) : http(port) {
  Serve();
}

void CommunityServer::Serve() {
  http.Answer(PATH, [this](const HttpServer::Request& request) { return Add(request); });
}

HttpServer::Reply CommunityServer::Add(const HttpServer::Request& request) {
  std::map<std::string, std::string> query;
  for (const std::string& part : engine::Split(request.query, "&")) {
    const size_t equals = part.find('=');
    if (equals != std::string::npos) {
      query[engine::PercentDecode(part.substr(0, equals))] = engine::PercentDecode(part.substr(equals + 1));
    }
  }
  std::string signedText;
  for (const char* name : {"e", "ed", "g", "p", "s[0]", "sd", "sv[0]", "v"}) {
    signedText += engine::PercentEncode(query[name]);
  }
  if (query["signature"] != ZORUtil::CalcMD5(signedText + QUARROW_COMMUNITY_SALT) || query["e"] != "7") {
    numForgeries++;
    return {.status = 403, .body = R"({"success": false, "payload": "wrong signature"})"};
  }
  int64_t wins = 0;
  engine::ParseWhole(query["sv[0]"], wins);
  total += wins;
  const Json stats = Json::List({Json::Object({{"id", 1}, {"stat_id", 2}, {"value", 999'999}}),
                                 Json::Object({{"id", 2}, {"stat_id", 1}, {"value", total.load()}})});
  const Json event = Json::Object({{"id", "7"}, {"platform", "android"}, {"stats", stats}});
  return {.body = Json::Object({{"success", true}, {"payload", Json::Object({{"event_obj", event}})}}).ToText()};
}

}  // namespace ZOR
