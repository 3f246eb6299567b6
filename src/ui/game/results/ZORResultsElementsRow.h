#pragma once

#include "engine/scene/Component.h"
#include "ui/game/results/ZORResultsData.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace ZOR {

class ZORRotationTweener;
class ZORStateColors;
class ZORTimerBase;

// A row of the results: the player's value, which counts up, and the value to beat.
class ZORResultsElementsRow : public engine::Component {
 public:
  void Configure(const ZORResultDataRow& argRow, bool argPlayScoreAudio);
  void SetVisible(bool visible);
  bool ShowsRival() const;  // whether the value to beat is visible

  // The star marks a new record.
  void StartStarRotation(float secondsPerTurn);
  void StopStarRotation();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  // Returns whether the value counts up.
  bool SetColumnValue(const engine::Ref<engine::Label>& label, const ZORResultsValue& value);
  void CountUp(const engine::Ref<engine::Label>& label, const ZORResultsTweenedValue& value);
  void OnCountedUp(const engine::Ref<engine::Label>& label);
  void StartScoreAudio();
  void StopScoreAudio();

  engine::Ref<engine::Label> rowTitle;
  engine::Ref<engine::Label> leftColumnValue;
  engine::Ref<engine::Label> rightColumnValue;
  engine::Ref<engine::ClipPlayer> personalRecordStar;
  engine::Ref<engine::Label> leaderboardRanking;
  engine::Ref<ZORStateColors> labelColors;

  std::shared_ptr<ZORRotationTweener> starRotationTweener;
  engine::Ref<ZORTimerBase> scoreCountUpAudioTimer;  // plays the counting sound of both columns
};

}  // namespace ZOR
