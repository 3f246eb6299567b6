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

// The store's own sheet on which players give stars, over the game. What they do there stays between them and the
// store. A desktop has no store: there nothing shows, and both steps succeed.
class StoreReview {
 public:
  using Answer = Callback<StoreReviewError>;

  // The sheet must be asked for before it can show, which takes a moment.
  static void Request(Answer onAnswered);
  static void Launch(Answer onClosed);

  // What the phone says to both steps, for tests.
  static void storeAnswers(StoreReviewError toRequest, StoreReviewError toLaunch);
  static int32_t timesShown();
};

}  // namespace engine
