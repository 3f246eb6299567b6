#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/core/Clock.h"
#include "events/weekly/CommunityServer.h"

// A server of community events for a game on this machine. The server invents other players, who win a deal every
// second or so, and an event that began today.
int main() {
  constexpr uint16_t PORT = 8074;
  ZOR::CommunityServer server(PORT);
  const engine::DateTime today = engine::Clock::Now().date();
  const ZOR::CommunityEvent event{.start = today,
                                  .end = today.AddDays(7),
                                  .tiers = {60, 300, 900, 2000},
                                  .themes = {"Harbour Lights", "Orchard", "Northern Winter"}};
  engine::Json parameters = engine::Json::Object();
  for (const auto& [name, value] : event.parameters()) parameters.Set(name, value);
  const engine::Json phone = engine::Json::Object(
      {{"com.kestrine.advertising.EngineAdControl", engine::Json::Object({{"getAdparamString", parameters}})}});
  std::printf(
      "The address, for assets/settings/CommunityServer.xml:\n<values productionValue=\"%s\"/>\n\n"
      "The event, for phone.json in the folder of the preferences:\n%s\n\n",
      server.address().c_str(), phone.ToText().c_str());
  while (true) {
    std::printf("\r%lld wins, asked %zu times ", static_cast<long long>(server.total), server.http.requests().size());
    std::fflush(stdout);
    std::this_thread::sleep_for(std::chrono::seconds(1));
    server.total += std::rand() % 3;
  }
}
