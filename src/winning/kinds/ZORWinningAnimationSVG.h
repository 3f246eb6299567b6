#pragma once

#include <array>

#include "engine/core/EnumNames.h"
#include "winning/kinds/ZORWinningAnimationCascade.h"
#include "winning/kinds/ZORWinningAnimationSVGParser.h"

namespace ZOR {

enum class ZORWinningAnimationSVGBeginType : int32_t { BASIC_DEAL = 0, DEAL_CORNERS = 1, PINPOINT = 2 };
constexpr auto NamesOf(ZORWinningAnimationSVGBeginType) {
  using enum ZORWinningAnimationSVGBeginType;
  return engine::Names<ZORWinningAnimationSVGBeginType>(
      {{"BASIC_DEAL", BASIC_DEAL}, {"DEAL_CORNERS", DEAL_CORNERS}, {"PINPOINT", PINPOINT}});
}

enum class ZORWinningAnimationSVGPerformanceType : int32_t {
  THROB = 0,
  WAVE_SCALE = 1,
  WAVE_ROTATE = 2,
  WAVE_FLIP = 3,
  WAVE_FLIP_3D = 4,
  TRAVEL_SPIRAL = 5,
  TRAVEL_BOUNCE = 6,
  REASSEMBLE = 7,
  TILT = 8,
  SWING = 9,
};
constexpr auto NamesOf(ZORWinningAnimationSVGPerformanceType) {
  using enum ZORWinningAnimationSVGPerformanceType;
  return engine::Names<ZORWinningAnimationSVGPerformanceType>({{"THROB", THROB},
                                                               {"WAVE_SCALE", WAVE_SCALE},
                                                               {"WAVE_ROTATE", WAVE_ROTATE},
                                                               {"WAVE_FLIP", WAVE_FLIP},
                                                               {"WAVE_FLIP_3D", WAVE_FLIP_3D},
                                                               {"TRAVEL_SPIRAL", TRAVEL_SPIRAL},
                                                               {"TRAVEL_BOUNCE", TRAVEL_BOUNCE},
                                                               {"REASSEMBLE", REASSEMBLE},
                                                               {"TILT", TILT},
                                                               {"SWING", SWING}});
}

enum class ZORWinningAnimationSVGWaveScanType : int32_t { SCAN_HORIZONTAL = 0, SCAN_VERTICAL = 1, SCAN_ORDERING = 2 };
constexpr auto NamesOf(ZORWinningAnimationSVGWaveScanType) {
  using enum ZORWinningAnimationSVGWaveScanType;
  return engine::Names<ZORWinningAnimationSVGWaveScanType>(
      {{"SCAN_HORIZONTAL", SCAN_HORIZONTAL}, {"SCAN_VERTICAL", SCAN_VERTICAL}, {"SCAN_ORDERING", SCAN_ORDERING}});
}

enum class ZORWinningAnimationSVGEndType : int32_t {
  SPLIT_HORIZONTAL = 0,
  SPLIT_VERTICAL = 1,
  SPLIT_FOUR_WAYS = 2,
  EXPLODE_CENTER = 3,
  RAIN = 4,
  VANISHING_POINT = 5,
  MOVE_TO_CORNERS = 6,
};
constexpr auto NamesOf(ZORWinningAnimationSVGEndType) {
  using enum ZORWinningAnimationSVGEndType;
  return engine::Names<ZORWinningAnimationSVGEndType>({{"SPLIT_HORIZONTAL", SPLIT_HORIZONTAL},
                                                       {"SPLIT_VERTICAL", SPLIT_VERTICAL},
                                                       {"SPLIT_FOUR_WAYS", SPLIT_FOUR_WAYS},
                                                       {"EXPLODE_CENTER", EXPLODE_CENTER},
                                                       {"RAIN", RAIN},
                                                       {"VANISHING_POINT", VANISHING_POINT},
                                                       {"MOVE_TO_CORNERS", MOVE_TO_CORNERS}});
}

// A figure of cards from a drawing. For each win, the beginning, the performance and the end are chosen at random, so
// one drawing gives many different animations.
class ZORWinningAnimationSVG final : public ZORWinningAnimationCascade {
 public:
  using BeginType = ZORWinningAnimationSVGBeginType;
  using PerformanceType = ZORWinningAnimationSVGPerformanceType;
  using WaveScanType = ZORWinningAnimationSVGWaveScanType;
  using EndType = ZORWinningAnimationSVGEndType;
  using Reading = ZORWinningAnimationSVGParser::Reading;

  static constexpr int32_t DEFAULT_NUM_WAVES = 3;

  ZORWinningAnimationSVG(engine::Ref<ZORDeck> argDeck, const Rects& rects, std::string svg, Reading svgReading);

  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  std::string GetAdditionalDescription() const override;

  BeginType beginType;
  PerformanceType performanceType;
  EndType endType;
  WaveScanType waveScanType;

 protected:
  void PositionCardsForBeginning() override;
  void BeginAnimation() override;
  void AnimateCardToDestination(Destination& cardDestination, float duration, float delay) override;
  void DoPerformanceAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  struct Scatter {  // where a card waits until the figure is put together
    glm::vec3 position;
    float turn;
  };

  void RandomizePresentationTypes();
  // Reduces a number of repetitions to what fits into the time limit.
  float FitToTimeLimit(float times) const;
  void Throb();
  void StartWaves();
  void DoWave();
  void PlayWave(const Destination& destination, float delay);
  float PlaceInWave(const Destination& destination) const;
  void Spiral(float time);
  void TravelAndBounce(float seconds);
  void Tilt(float time);
  glm::vec2 CornerOf(const Destination& destination) const;

  const std::string text;
  const Reading reading;
  int32_t numWaves = DEFAULT_NUM_WAVES;
  bool reverseWaveScan = false;
  bool flipOrientation = false;
  bool spiralClockwise = false;
  bool travelMovingLeft = false;
  bool travelMovingUp = false;
  glm::vec3 hierarchyStartPosition{0.0f};
  std::vector<Scatter> scatters;   // where each card waits at first
  glm::vec2 cornerDistance{0.0f};  // from the middle of the screen to places just outside its corners
  std::vector<engine::Ref<ZORTimerBase>> waveTimers;
};

}  // namespace ZOR
