#pragma once

#include "events/sagamap/MapEventGame.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "events/travel/ZORTravelSouvenirScrapbookElements.h"

namespace ZOR {

// A journey lasts from Tuesday to Monday, and this game begins on a Wednesday.
class JourneyGame : public MapEventGame<ZORTravelEventsManager> {
 public:
  explicit JourneyGame(const engine::Screen::Device& screen = {}, engine::DateTime now = {2026, 3, 4, 12})
      : MapEventGame(screen, now) {}
};

// A souvenir journey lasts from Friday to Thursday, and this game begins on a Saturday.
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
