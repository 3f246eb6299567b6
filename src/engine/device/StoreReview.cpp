#include "engine/device/StoreReview.h"

#include "engine/core/PerGame.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {

struct State {
  StoreReviewError toRequest = StoreReviewError::NoError;
  StoreReviewError toLaunch = StoreReviewError::NoError;
  int32_t timesShown = 0;
};

PerGame<State> Current;

}  // namespace

void StoreReview::Request(Answer onAnswered) {
  Frame::OnMainThread(Callback<>([onAnswered] { onAnswered(Current->toRequest); }));
}

void StoreReview::Launch(Answer onClosed) {
  if (Current->toLaunch == StoreReviewError::NoError) Current->timesShown++;
  Frame::OnMainThread(Callback<>([onClosed] { onClosed(Current->toLaunch); }));
}

void StoreReview::storeAnswers(StoreReviewError toRequest, StoreReviewError toLaunch) {
  Current->toRequest = toRequest;
  Current->toLaunch = toLaunch;
}

int32_t StoreReview::timesShown() {
  return Current->timesShown;
}

}  // namespace engine
