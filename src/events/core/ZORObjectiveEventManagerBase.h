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

// The base of managers whose events have their own deals. Each level is a deal with an objective, which the header
// shows. A player who fails can try the same deal once more, and then gets another objective.
class ZORObjectiveEventManagerBase : public ZOREventManagerBase,
                                     public virtual ZAVIDealEventManager,
                                     public virtual ZAVIObjectiveEventManager {
 public:
  using Objective = std::shared_ptr<ZORDealObjectiveBase>;

  // Null when no event is active.
  const Objective& currentDealObjective() const { return level.objective; }
  // Whether the next retry brings another objective.
  bool WillNextDealEase() const { return level.numReplays >= REPLAYS_REQUIRED_FOR_EASING; }
  // Returns to the event's deal if it is in play, or else deals the next one.
  void DealNextEventGame();
  // Closes the event's map, if there is one.
  virtual void DismissSagaMap() {}
  // The index of the set of objectives in use. A game with several kinds of deals has a set for each kind.
  int32_t activeDealObjectiveSetIndex() const { return _activeDealObjectiveSetIndex; }
  void activeDealObjectiveSetIndex(int32_t set) { _activeDealObjectiveSetIndex = set; }
  std::vector<Objective> GetAllDealObjectives(int32_t set) const;
  // Loses the deal, since the player can't reach the objective.
  void OnDealObjectiveFailed();
  // The number of badges for this number of completed levels.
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
  // After the first failure, deals the same deal again. After the second failure, deals another deal, if possible with
  // an easier objective.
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
  // False when the objective can't be reached, and for goals that the player must reach by hand.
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

  ZORDealBaseType GetEventDealType() const override = 0;
  // Files with objectives, one file for each set. A file is read when a level needs an objective.
  using ObjectiveLists = std::vector<ZORStringBackedAsset>;
  // Return the objectives for the present kind of deals, which activeDealObjectiveSetIndex names.
  std::shared_ptr<ZOREventObjectiveScheduledCollection> GetActiveObjectives(const ObjectiveLists& lists) const;
  std::vector<Objective> GetAllActiveObjectives(const ObjectiveLists& lists) const;
  // Called before each new level. Returns whether the game has changed to another set of objectives.
  virtual bool UpdateActiveObjectiveType() { return false; }  // never in this game: each event has only one set
  // The name of a set of objectives in remote parameters. Empty in this game.
  virtual std::string GetObjectiveTypeName(int32_t set) const { return {}; }
  std::string GetActiveObjectiveTypeName() const { return GetObjectiveTypeName(_activeDealObjectiveSetIndex); }

  // The objective of the next level, and another one for a player who fails twice. Null when no objective is planned.
  virtual Objective GetDealObjective() const = 0;
  virtual Objective GetAlternativeDealObjective() const { return GetDealObjective(); }
  // The objective that a remote parameter sets in place of this one. Null when there is no such parameter.
  virtual Objective GetReplacement(const ZORDealObjectiveBase& objective) const { return nullptr; }
  // Makes an empty objective, which LoadMyData then fills.
  virtual Objective CreateDealObjective() const { return engine::Make<ZORDealObjectiveBase>(); }
  // Whether the last deal was won without reaching its objective. Then the player is offered another try.
  bool HasMissedObjective() const { return level.isMissed; }
  void ShowFailedPopup();
  void UpdateHeaderProgress();
  // The names of three message boxes in analytics: the deal is lost, no move is left, the objective is out of reach.
  virtual std::string failedPopupName() const;
  virtual std::string softFailPopupName() const;
  virtual std::string outOfReachPopupName() const;

  // Whether only a win counts as a sign that the player still wants prompts of these events. Otherwise playing a deal
  // is enough.
  virtual bool CountsEngagementByWins() const { return ShouldTrackEngagement(); }
  // Tells the player that the deal in play was ended because another device has got further. The button leads to the
  // map.
  void ShowCloudProgressSyncPopup();
  // Whether the player is told that the last level was won on another device. Otherwise the play menu opens without a
  // message.
  virtual bool TellsOfLastLevelWonElsewhere() const { return false; }
  virtual LocKey::ZOR ProgressSyncButton() const;  // the button of ShowCloudProgressSyncPopup

  // If true, a prompt of an event stays open when the event ends and the next one begins. If false, the prompt closes.
  virtual bool DoPromptsFollowTheEvents() const { return false; }
  virtual bool ShouldHideToolbarToShowHeaderObjective() const { return false; }  // never in this game
  // The numbers of levels that bring the first badge, the second badge, and so on.
  virtual const std::vector<int32_t>& GetBadgeLevels() const { return dealsToBadgeStatus; }
  // The number of badges for which there are pictures.
  virtual int32_t GetMaxBadges() const { return 5; }

  // The goal as its file defines it. Missing when the event has no such goal.
  virtual engine::Ref<ZORObjectiveGoal> GetObjectiveGoalFromGoalID(int32_t argGoalId) const;
  ZORDealObjectiveBase::FindGoal GoalFinder() const;

  // The keys under which the objective, its replays and its set are saved.
  struct SavedNames {
    std::string objectivePrefix;
    std::string numReplays;
    std::string objectiveSet;
  };
  virtual SavedNames savedNames() const;
  // Takes over the objective of a device on which the player has got further. If the objective was made easier there,
  // it stays easier here.
  void TakeOverObjective(ZAVIStorageReader& cloud);

  ObjectiveLists allDealObjectives;  // set in the scene, under a name that each derived class chooses

  void OnWake() override;
  void HandleEventStarted(const Event& event) override;
  bool CloseExpiredEvent(const Event& event) override;
  void MergeActiveEvent(const ZOREventInstance& cloud) override;

 private:
  static constexpr int32_t REPLAYS_REQUIRED_FOR_EASING = 1;

  struct Level {
    Objective objective;
    int32_t numReplays = 0;           // with this objective
    bool isMissed = false;            // the last deal was won without reaching the objective
    bool hasAskedOutOfReach = false;  // the player was told that the objective is out of reach
  };
  Level LoadLevel(ZAVIStorageReader& reader) const;

  // No move is left at all, or no move that leads to the objective.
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
  // The progress that the header shows. The header is only updated when these numbers change.
  int32_t shownProgress = -1;
  int32_t shownMaximum = -1;
};

}  // namespace ZOR
