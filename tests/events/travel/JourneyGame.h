#pragma once

#include "events/sagamap/MapEventGame.h"
#include "events/travel/ZORTravelEventsManager.h"

namespace ZOR {

// The whole game with the week's journey, from Tuesday to Friday: on a Wednesday, unless the test says otherwise.
class JourneyGame : public MapEventGame {
 public:
  explicit JourneyGame(const engine::Screen::Device& screen = {}, engine::DateTime now = {2026, 3, 4, 12})
      : MapEventGame(screen, now) {}

  static ZORTravelEventsManager& manager() { return *ZORTravelEventsManager::instance(); }
  static ZORSagaMapEventInstance& event() { return *manager().activeEvent(); }
};

}  // namespace ZOR
