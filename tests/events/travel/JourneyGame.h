#pragma once

#include "events/sagamap/MapEventGame.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "events/travel/ZORTravelSouvenirScrapbookElements.h"

namespace ZOR {

// From Tuesday to Monday: on a Wednesday, unless the test says otherwise.
class JourneyGame : public MapEventGame<ZORTravelEventsManager> {
 public:
  explicit JourneyGame(const engine::Screen::Device& screen = {}, engine::DateTime now = {2026, 3, 4, 12})
      : MapEventGame(screen, now) {}
};

// From Friday to Thursday: on a Saturday.
class SouvenirGame : public MapEventGame<ZORTravelSouvenirEventsManager> {
 public:
  explicit SouvenirGame(const engine::Screen::Device& screen = {}, engine::DateTime now = {2026, 3, 7, 12})
      : MapEventGame(screen, now) {}

  static bool IsScrapbookShowing() {
    const auto book = engine::Scenes::FindComponent<ZORTravelSouvenirScrapbookElements>();
    return book && book->isShowing();
  }
};

}  // namespace ZOR
