#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZORDealObjectiveBase.h"
#include "events/core/ZOREventManagerBase.h"
#include "foundation/ZORStringBackedAsset.h"
#include "goals/ZAVIObjectiveEventManager.h"
#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

class ZOREventObjectiveScheduledCollection;
class ZORGameLogic;
class ZORObjectiveHeaderTheme;

// The kinds of events with deals of their own. Each level is a deal that asks for something, which the header shows.
// Who gets stuck may try the same deal once more; after that another objective is drawn, which may be easier. A kind
// says which objective a level has, and shows its map.
class ZORObjectiveEventManagerBase : public ZOREventManagerBase,
                                     public virtual ZAVIDealEventManager,
                                     public virtual ZAVIObjectiveEventManager {
 public:
  using Objective = std::shared_ptr<ZORDealObjectiveBase>;

  // Null between two events.
  const Objective& currentDealObjective() const { return level.objective; }
  // The next retry brings another objective.
  bool WillNextDealEase() const { return level.numReplays >= REPLAYS_REQUIRED_FOR_EASING; }
  // Back to the event's deal if it is in play, else on to the next one.
  void DealNextEventGame();
  // The map closes when the next deal begins.
  virtual void DismissSagaMap() {}
  // A game with several kinds of deals has a set of objectives for each, and may turn to another one.
  int32_t activeDealObjectiveSetIndex() const { return _activeDealObjectiveSetIndex; }
  void activeDealObjectiveSetIndex(int32_t set) { _activeDealObjectiveSetIndex = set; }
  std::vector<Objective> GetAllDealObjectives(int32_t set) const;
  // The player can't reach what is asked for, and loses the deal.
  void OnDealObjectiveFailed();
  // The number of badges for so many levels.
  int32_t GetBadgeStatusForLevel(int32_t levelsCompleted) const;

  bool IsPlayingEventDeal() const override { return ZOREventManagerBase::IsPlayingEventDeal(); }
  bool HasEventToPlay() const override { return IsEventInProgress(); }
  void AssignNextDealObjective() override;
  int32_t GetCurrentDealNumber() const override;
  void OnEventGameDealt() override;
  void OnMoveRecorded() override { EvaluateAfterMove(false); }
  void OnMovePerformed() override { EvaluateAfterMove(true); }
  void OnDealComplete() override;
  void OnDealLost() override { ShowFailedPopup(); }
  void OnEventDealReset(bool argIsReplayingSameDeal) override;
  void ReplayDealObjective() override;
  // For who has failed, and is told what comes: the same deal once, then another one.
  void ReplayOrEaseDealObjective();
  bool ShouldQuickPlayForCurrDealObjective(const engine::Ref<ZORCard>& argNextCard) const override;
  bool AttemptOverrideTapToMoveLogic(const ZORTouchCardGroup& argCardsTapped) override;
  std::vector<ZORMoveData> GetUsefulObjectiveMoves(const std::vector<ZORMoveData>& argUsefulMoves) const override;
  engine::Ref<ZORMessageBoxController> CreateNoMoreMovesPopup() override {
    return CreateSoftFailPopup(Stuck::OutOfMoves);
  }
  std::string noMoreMovesPopupName() const override { return softFailPopupName(); }

  void PlayObjectiveHeaderIntroInAudio() override;
  void PlayObjectiveHeaderIntroUpAudio() override;
  void PlayObjectiveVictorySound() override;
  // Only while its objective can still be reached, and not where the player is to reach it by hand.
  bool ShouldAutoCompleteForCurrDealObjective() const override;
  bool ShouldShowObjectiveWinningSequence() const override { return false; }
  float GetObjectiveWinningSequenceDelay() const override { return 0.0f; }

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void ResetPlayerAccountData() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  static ZORGameLogic& Logic();

  // The type that its deals have.
  ZORDealBaseType GetEventDealType() const override = 0;
  // Lists of objectives, one for each set. They are read when a level needs one.
  using ObjectiveLists = std::vector<ZORStringBackedAsset>;
  // That of the set in use. Missing without one.
  std::shared_ptr<ZOREventObjectiveScheduledCollection> GetActiveObjectives(const ObjectiveLists& lists) const;
  std::vector<Objective> GetAllActiveObjectives(const ObjectiveLists& lists) const;
  // Asked before each new level: whether the game has turned to another set.
  virtual bool UpdateActiveObjectiveType() { return false; }
  // In the names of remote parameters.
  virtual std::string GetObjectiveTypeName(int32_t set) const { return {}; }
  std::string GetActiveObjectiveTypeName() const { return GetObjectiveTypeName(_activeDealObjectiveSetIndex); }

  // What the next level asks for, and something in its place for who can't do that. Null when nothing is planned.
  virtual Objective GetDealObjective() const = 0;
  virtual Objective GetAlternativeDealObjective() const { return GetDealObjective(); }
  // A remote parameter may put another one in its place. Null when it stays.
  virtual Objective GetReplacement(const ZORDealObjectiveBase& objective) const { return nullptr; }
  // An empty one of the kind, to be loaded.
  virtual Objective CreateDealObjective() const { return engine::Make<ZORDealObjectiveBase>(); }
  // After such a win, offer to try again in place of the map.
  bool HasMissedObjective() const { return level.isMissed; }
  void ShowFailedPopup();
  void UpdateHeaderProgress();
  // For analytics: the deal was lost, no move is left, or none that leads to the objective.
  virtual std::string failedPopupName() const;
  virtual std::string softFailPopupName() const;
  virtual std::string outOfReachPopupName() const;

  // Whether only wins show that the player wants to hear of these events. For the others each deal does.
  virtual bool CountsEngagementByWins() const { return ShouldTrackEngagement(); }
  // The deal in play was taken away, as another device has got further. The message leads on to the map.
  void ShowCloudProgressSyncPopup();
  // The same when no level is left. Otherwise the play menu comes by itself.
  virtual bool TellsOfLastLevelWonElsewhere() const { return false; }
  virtual LocKey::ZOR ProgressSyncButton() const;  // of that message

  // An open prompt becomes that of the next event, else it goes with its own.
  virtual bool DoPromptsFollowTheEvents() const { return false; }
  // The header needs the toolbar's room.
  virtual bool ShouldHideToolbarToShowHeaderObjective() const { return false; }
  // So many levels bring the first badge, the second, and so on.
  virtual const std::vector<int32_t>& GetBadgeLevels() const { return dealsToBadgeStatus; }
  // As many as the kind has pictures for.
  virtual int32_t GetMaxBadges() const { return 5; }

  // As its file has it; missing when the event doesn't know it.
  virtual engine::Ref<ZORObjectiveGoal> GetObjectiveGoalFromGoalID(int32_t argGoalId) const;
  ZORDealObjectiveBase::FindGoal GoalFinder() const;

  // The keys under which the objective, its replays and its set are saved.
  struct SavedNames {
    std::string objectivePrefix;
    std::string numReplays;
    std::string objectiveSet;
  };
  virtual SavedNames savedNames() const;
  // That of a device which is further on. One that was eased for its player stays so.
  void TakeOverObjective(ZAVIStorageReader& cloud);

  ObjectiveLists allDealObjectives;  // set in the scene, under the name that the kind gives them

  void OnWake() override;
  void HandleEventStarted(const Event& event) override;
  bool CloseExpiredEvent(const Event& event) override;
  void MergeActiveEvent(const ZOREventInstance& cloud) override;

 private:
  static constexpr int32_t REPLAYS_REQUIRED_FOR_EASING = 1;

  // The level that the player is at.
  struct Level {
    Objective objective;
    int32_t numReplays = 0;           // with this objective
    bool isMissed = false;            // the last deal was won, but not as the objective asks
    bool hasAskedOutOfReach = false;  // whether the player goes on though the objective can't be reached
  };
  Level LoadLevel(ZAVIStorageReader& reader) const;

  // No move is left, or none that leads to the objective.
  enum class Stuck : uint8_t { OutOfMoves, OutOfReach };
  engine::Ref<ZORMessageBoxController> CreateSoftFailPopup(Stuck stuck);
  void Retry(const std::string& entryPointPrefix);
  void AskOnceWhenOutOfReach();

  std::shared_ptr<ZORObjectiveGoal> CurrentGoal() const;
  bool IsObjectiveToBeMet() const;
  void InitializeUIForCurrentDealObjective();
  void OnCloseCloudProgressSyncPopupPressed();
  bool ShouldEvaluateDealObjective() const;
  void EvaluateAfterMove(bool hasBeenPerformed);
  void EvaluateInFrame();
  void OnCardFlipped(engine::Ref<ZORCard> card);
  void ResetDealObjectiveProgress();
  void LeaveEventThatIsNotOn();

  // Set in the scene.
  std::vector<engine::Ref<ZORObjectiveGoal>> objectiveGoalsLibrary;
  std::vector<engine::Ref<ZORObjectiveGoal>> objectiveGoalsWithoutAutoComplete;
  engine::Ref<ZORObjectiveHeaderTheme> defaultHeaderTheme;
  std::vector<int32_t> dealsToBadgeStatus;

  Level level;
  int32_t _activeDealObjectiveSetIndex = 0;
  engine::Ref<ZORMessageBoxController> failedPopup;
  // What the header says, so that it is written only when that changes.
  int32_t shownProgress = -1;
  int32_t shownMaximum = -1;
};

}  // namespace ZOR
