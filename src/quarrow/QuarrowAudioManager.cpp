#include "quarrow/QuarrowAudioManager.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "quarrow/QuarrowAudioHooks.h"
#include "quarrow/QuarrowGameLogic.h"

namespace ZOR {

namespace {

engine::PerGame<engine::Ref<QuarrowAudioManager>> TheGameInstance;

// After a mini-shuffle, each card returns this much later than the card before.
constexpr float CARD_STEP_SECONDS = 0.075f;

// The sound that plays when at least numCards cards fly back to the table after a mini-shuffle. With reduced
// animations, numCardsReduced is used instead of numCards.
struct DealSound {
  int32_t numCards;
  int32_t numCardsReduced;
  ZORAudioHook QuarrowAudioHooks::*hook;
};
constexpr DealSound DEAL_SOUNDS[] = {
    {17, 18, &QuarrowAudioHooks::longMiniShuffleCardDealSound},
    {13, 14, &QuarrowAudioHooks::mediumMiniShuffleCardDealSound},
    {7, 9, &QuarrowAudioHooks::shortMiniShuffleCardDealSound},
    {3, 3, &QuarrowAudioHooks::superShortMiniShuffleCardDealSound},
};

void PlayOfRow(const std::vector<ZORAudioHook>& hooks, int32_t index, const char* name) {
  if (index < 0 || index >= std::ssize(hooks)) {
    ZORLogger::LogError(std::string("Attempting to play ") + name + " Sound with index: " + std::to_string(index));
    return;
  }
  hooks[index].Play();
}

}  // namespace

ENGINE_COMPONENT(QuarrowAudioManager)

void QuarrowAudioManager::Fields(engine::FieldVisitor& fields) {
  ZORAudioManager::Fields(fields);
  fields.Needs("audioHooks", _audioHooks);
}

void QuarrowAudioManager::OnWake() {
  ZORAudioManager::OnWake();
  *TheGameInstance = this;
}

engine::Ref<QuarrowAudioManager> QuarrowAudioManager::gameInstance() {
  return *TheGameInstance;
}

engine::Ref<ZORCoreAudioHooks> QuarrowAudioManager::coreAudioHooks() const {
  return _audioHooks;
}

void QuarrowAudioManager::PlayCardFlingSound() {
  PlayRandom(_audioHooks->flingCardSounds);
}

void QuarrowAudioManager::PlayRowRevealSound(int32_t row) {
  PlayOfRow(_audioHooks->rowRevealSounds, row, "Row Reveal");
}

void QuarrowAudioManager::PlayRowCompleteSound(int32_t index) {
  PlayOfRow(_audioHooks->rowCompleteSounds, index, "Row Complete");
}

void QuarrowAudioManager::PlayCardLockSound() {
  PlayRandom(_audioHooks->cardLockSounds);
}

void QuarrowAudioManager::PlayMiniShuffleBoardClearSound() {
  PlayRandom(_audioHooks->miniShuffleBoardClearSounds);
}

void QuarrowAudioManager::PlayMiniShuffleCardDealSound(int32_t numCards) {
  const bool isReduced = ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled;
  for (const DealSound& sound : DEAL_SOUNDS) {
    if (numCards < (isReduced ? sound.numCardsReduced : sound.numCards)) continue;
    // The sound is long enough for a full table, so it's stopped when the last card lands.
    const float travelTime = isReduced ? 0.0f : QuarrowGameLogic::CARD_MOVE_TRAVEL_TIME;
    const float end = travelTime + CARD_STEP_SECONDS * (static_cast<float>(numCards) - 0.2f);
    ZORTimerManager::instance()->StartCountdownTimer(
        end, {this, [this, request = (*_audioHooks.*sound.hook).Play()] { StopRequest(request); }});
    return;
  }
  for (int32_t card = 0; card < numCards; ++card) {
    ZORTimerManager::instance()->StartCountdownTimer(static_cast<float>(card) * CARD_STEP_SECONDS,
                                                     {this, &QuarrowAudioManager::PlayCardFlingSound});
  }
}

}  // namespace ZOR
