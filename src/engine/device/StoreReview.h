#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"

namespace engine {

enum class StoreReviewError : int32_t { NoError, ErrorRequestingFlow, ErrorLaunchingFlow, PlayStoreNotFound };

constexpr auto NamesOf(StoreReviewError) {
  using E = StoreReviewError;
  return Names<E>({{"NoError", E::NoError},
                   {"ErrorRequestingFlow", E::ErrorRequestingFlow},
                   {"ErrorLaunchingFlow", E::ErrorLaunchingFlow},
                   {"PlayStoreNotFound", E::PlayStoreNotFound}});
}

// The store's own dialog over the game, in which players rate the game. The game doesn't learn what they do there. On a
// desktop, Request and Launch show nothing and succeed.
class StoreReview {
 public:
  using Answer = Callback<StoreReviewError>;

  // Request prepares the dialog, which takes a moment. Then Launch shows it.
  static void Request(Answer onAnswered);
  static void Launch(Answer onClosed);

  // For tests: what the store answers to Request and to Launch.
  static void storeAnswers(StoreReviewError toRequest, StoreReviewError toLaunch);
  static int32_t timesShown();
};

}  // namespace engine
