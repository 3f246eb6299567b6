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

// One figure of the results, which is counted up, beside the one to beat.
class ZORResultsElementsRow : public engine::Component {
 public:
  void Configure(const ZORResultDataRow& argRow, bool argPlayScoreAudio);
  void SetVisible(bool visible);
  bool ShowsRival() const;  // the one to beat

  // Marks a new best, for as long as the screen shows.
  void StartStarRotation(float secondsPerTurn);
  void StopStarRotation();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  // Answers whether the value is counted up.
  bool SetColumnValue(const engine::Ref<engine::Label>& label, const ZORResultsValue& value);
  void CountUp(const engine::Ref<engine::Label>& label, const ZORResultsTweenedValue& value);
  void OnCountedUp(const engine::Ref<engine::Label>& label);
  void StartScoreAudio();
  void StopScoreAudio();

  // Set in the template.
  engine::Ref<engine::Label> rowTitle;
  engine::Ref<engine::Label> leftColumnValue;
  engine::Ref<engine::Label> rightColumnValue;
  engine::Ref<engine::ClipPlayer> personalRecordStar;
  engine::Ref<engine::Label> leaderboardRanking;
  engine::Ref<ZORStateColors> labelColors;

  std::shared_ptr<ZORRotationTweener> starRotationTweener;
  engine::Ref<ZORTimerBase> scoreCountUpAudioTimer;  // one for the whole row
};

}  // namespace ZOR
